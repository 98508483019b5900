/*
 * Builds, moves, copies and takes down trees of scene objects. A new object starts unborn and
 * merely stores its components; BeBorn marks the whole tree, and UpdateActive works out what is
 * active and hands the affected components to Scenes. World places are worked out on demand and
 * marked old when a place or parent changes. Destroy unlinks a tree and queues it with Scenes; Die
 * and the destructor take it apart.
 */
#include "engine/scene/SceneObject.h"

#include "engine/runtime/Scope.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TreeChanges.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

// Children are owned through plain pointers. One that is deleted alone must have left its parent's
// list, or it would be deleted twice.
SceneObject::~SceneObject() {
    for (SceneObject* const child : children)
        delete child;
}

Scene& SceneObject::GetScene() const {
    const SceneObject* top = this;
    while (top->parent)
        top = top->parent;
    return *top->scene;
}

std::string SceneObject::Path() const {
    if (!parent)
        return "";
    const std::string above = parent->Path();
    return above.empty() ? name : above + "/" + name;
}

SceneObject* SceneObject::FindTagged(std::string_view wanted) {
    if (tag == wanted)
        return this;
    for (SceneObject* const child : children)
        if (SceneObject* const found = child->FindTagged(wanted))
            return found;
    return nullptr;
}

SceneObject* SceneObject::Find(std::string_view path) {
    if (path.empty())
        return this;
    // For "Panel/Close", end is 5 and rest is "Close". The last name has no slash, so rest is
    // empty and the call on the child returns the child itself.
    const size_t end = path.find('/');
    const std::string_view rest = end == path.npos ? "" : path.substr(end + 1);
    // Several may have the name; the first that leads on counts.
    for (SceneObject* const child : children)
        if (child->name == path.substr(0, end))
            if (SceneObject* const found = child->Find(rest))
                return found;
    return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* above = parent; above; above = above->parent)
        if (above == &other)
            return true;
    return false;
}

SceneObject& SceneObject::AddChild(std::string childName) {
    SceneObject& child = *new SceneObject;
    child.name = std::move(childName);
    // Needed before UpdateActive, which leaves unborn objects inactive.
    child.isBorn = isBorn;
    child.Attach(*this);
    child.UpdateActive();
    return child;
}

void SceneObject::Attach(SceneObject& newParent) {
    parent = &newParent;
    newParent.children.push_back(this);
    Moved();
}

// The parent pointer stays: SetSiblingIndex inserts through it, and after Destroy, Path, GetScene
// and IsDestroyed still climb along it.
void SceneObject::Leave() {
    if (isActive)
        TreeChanges::Add();
    if (parent)
        std::erase(parent->children, this);
}

void SceneObject::SetParent(SceneObject& newParent, bool keepsWorldPlace) {
    if (!parent)
        throw std::logic_error("The topmost object of a scene can't stand on another one.");
    // A ring of parents would keep the loops that climb to the top from ending.
    if (&newParent == this || newParent.IsBelow(*this))
        throw std::logic_error("'" + Path() + "' can't stand on itself or on what is below it.");
    if (isDestroyed)
        return;
    // Read before the move, since Attach changes the parent and marks the world place as old.
    const Transform place = World();
    Leave();
    Attach(newParent);
    if (keepsWorldPlace)
        SetWorld(place);
    UpdateActive();
}

int SceneObject::SiblingIndex() const {
    return parent ? int(std::ranges::find(parent->children, this) - parent->children.begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index) {
    if (!parent || isDestroyed)
        return;
    Leave();
    auto& siblings = parent->children;
    // The index counts without the object itself. With A, B, C, moving A to 1 leaves B, C and
    // gives B, A, C; 2 is then beyond the end and gives B, C, A.
    const bool isInside = index >= 0 && size_t(index) < siblings.size();
    siblings.insert(isInside ? siblings.begin() + index : siblings.end(), this);
}

void SceneObject::SetActive(bool active) {
    isSwitchedOn = active;
    UpdateActive();
}

// First all flags, then the callbacks, which may switch again.
void SceneObject::UpdateActive() {
    std::vector<Component*> changed;
    const auto update = [&](const auto& self, SceneObject& object) -> void {
        const bool isOn = object.isBorn && object.isSwitchedOn && (!object.parent || object.parent->isActive);
        // Children depend on their parent through isActive alone, so an unchanged flag ends the
        // walk on this branch.
        if (isOn == object.isActive)
            return;
        object.isActive = isOn;
        for (const auto& component : object.components)
            changed.push_back(component.get());
        for (SceneObject* const child : object.children)
            self(self, *child);
    };
    const bool wasActive = isActive;
    update(update, *this);
    if (isActive != wasActive)
        TreeChanges::Add();
    for (Component* const component : changed)
        Scenes::Current().Refresh(*component);
}

void SceneObject::Destroy() {
    if (isDestroyed)
        return;
    // Set first, so a second call does nothing and the tree is queued once. Objects below keep
    // their own flag unset; IsDestroyed finds out by asking upwards.
    isDestroyed = true;
    Leave();
    Scenes::Current().deadObjects.push_back(this);
}

bool SceneObject::IsDestroyed() const {
    return isDestroyed || (parent && parent->IsDestroyed());
}

void SceneObject::BeBorn() {
    const auto mark = [](const auto& self, SceneObject& object) -> void {
        object.isBorn = true;
        for (SceneObject* const child : object.children)
            self(self, *child);
    };
    // The whole tree is marked before callbacks can run, so a component that one of them adds
    // further down comes to life at once.
    mark(mark, *this);
    UpdateActive();
}

// The components go first: their destructors may still ask for their object.
void SceneObject::Die() {
    components.clear();
    EndLifetime();
    for (SceneObject* const child : children)
        child->Die();
}

Component& SceneObject::Add(const Class& type) {
    const std::shared_ptr<Component> component = type.Create<Component>();
    Add(component, nullptr);
    return *component;
}

void SceneObject::Add(const std::shared_ptr<Component>& component, Scope* scope) {
    component->object = this;
    components.push_back(component);
    // On an unborn object the scope goes unused; injection waits until the tree is brought to
    // life.
    if (!isBorn)
        return;
    TreeChanges::Add();
    // Injection precedes Create, so the component comes to life with its injected values. It is
    // skipped when no scope is given or found.
    if (scope || (scope = Scenes::ScopeOf(this)))
        scope->Inject(*component);
    Scenes::Current().Create({component.get()});
}

const Transform& SceneObject::World() const {
    if (isWorldOld) {
        world = parent ? parent->World() * local : local;
        isWorldOld = false;
    }
    return world;
}

void SceneObject::Moved() {
    // Stopping here relies on World bringing parents up to date before their children: below an
    // old object, nothing is left to mark.
    if (isWorldOld)
        return;
    isWorldOld = true;
    for (SceneObject* const child : children)
        child->Moved();
}

void SceneObject::SetLocal(const Transform& place) {
    local = place;
    Moved();
}

void SceneObject::SetWorld(const Transform& place) {
    SetLocal(parent ? parent->World().Inverse(place) : place);
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(parent ? parent->World().InversePoint(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
}

void SceneObject::CopyTo(SceneObject& copy) const {
    // First all objects and components, so that references can be led to the copies.
    Copier copier;
    std::vector<std::pair<Whole, void*>> pairs;
    const auto build = [&](const auto& self, const SceneObject& from, SceneObject& to) -> void {
        to.name = from.name;
        to.tag = from.tag;
        to.local = from.local;
        to.isSwitchedOn = from.isSwitchedOn;
        // Points to the object but owns nothing, because the tree deletes its objects.
        copier.copies[&from] = std::shared_ptr<void>(std::shared_ptr<void>(), &to);
        for (const auto& component : from.components) {
            const Whole whole = Whole::Of(*component);
            const std::shared_ptr<void> made = whole.type.Create();
            copier.copies[whole.object] = made;
            to.Add(whole.type.Share<Component>(made), nullptr);
            pairs.emplace_back(whole, made.get());
        }
        for (const SceneObject* const child : from.children)
            self(self, *child, to.AddChild(""));
    };
    build(build, *this, copy);
    for (const auto& [from, to] : pairs)
        from.type.Copy(from.object, to, copier);
}

SceneObject& SceneObject::Copy(SceneObject* newParent, Scope* scope) {
    if (!newParent)
        newParent = parent;
    if (!newParent)
        throw std::logic_error("The topmost object of a scene can only be copied below another one.");
    SceneObject& copy = *new SceneObject;
    try {
        CopyTo(copy);
    } catch (...) {
        copy.Destroy();
        throw;
    }
    // Attached after CopyTo is done, so a copy placed below its own source doesn't go on copying
    // itself. Bring comes after, as it may look for a scope above the tree.
    copy.Attach(*newParent);
    Scenes::Current().Bring(copy, scope);
    return copy;
}

} // namespace Engine
