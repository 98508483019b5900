/*
 * Keeps the open scenes, brings trees of objects to life and runs the callbacks of their
 * components in the phases of the frame. A tree passes through Bring, which injects it, then
 * Create, which calls OnCreate and, by way of Refresh, OnEnable. Refresh also puts components on
 * the starting and running lists, which RunStarts and RunRepeated work through. What is destroyed
 * waits on the dead lists until DestroyDead ends it. The flags isStarting and isRunning on a
 * component say which list it stands in and keep it from being listed twice.
 */
#include "engine/scene/Scene.h"

#include "engine/runtime/Program.h"
#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/ObjectRecord.h"
#include "engine/scene/ScopeObject.h"

#include <algorithm>
#include <tuple>

namespace Engine {

// So many objects of a scene are built in each frame while it loads.
static constexpr int ObjectsPerFrame = 400;

namespace {

// A part that fails doesn't keep the others from running.
void Call(Component& component, void (Component::*callback)()) {
    try {
        (component.*callback)();
    } catch (const std::exception& failure) {
        Log::Exception(failure, component.Object().Path() + ": " + Class::NameOf(typeid(component)));
    }
}

void CollectComponents(const SceneObject& tree, std::vector<Component*>& all) {
    for (const auto& component : tree.Components())
        all.push_back(component.get());
    for (const SceneObject* const child : tree.Children())
        CollectComponents(*child, all);
}

} // namespace

Scenes& Scenes::Current() {
    return Program::Part<Scenes>();
}

Scenes::Scenes() : lasting(MakeScene("Lasting")) {
    FrameLoop& loop = FrameLoop::Current();
    loop.On(Phase::Start).AddListener(this, &Scenes::RunStarts);
    loop.On(Phase::Physics).AddListener(this, [this] {
        RunRepeated(Component::PhysicsStep, &Component::OnPhysicsStep);
    });
    loop.On(Phase::Update).AddListener(this, [this] { RunRepeated(Component::Frame, &Component::OnFrame); });
    loop.On(Phase::Late).AddListener(this, &Scenes::RunLateFrames);
    loop.On(Phase::Late).AddListener(this, &Scenes::RunStarts); // nobody sees what hasn't started
    loop.On(Phase::Destroy).AddListener(this, &Scenes::DestroyDead);
}

Scenes::~Scenes() {
    // Close takes the scene off the list, which ends the loop. DestroyDead is then called directly
    // rather than left to its phase.
    while (!open.empty())
        Close(*open.back());
    lasting->Root().Destroy();
    DestroyDead();
}

std::unique_ptr<Scene> Scenes::MakeScene(std::string name) {
    auto scene = std::make_unique<Scene>();
    SceneObject& root = *new SceneObject;
    root.name = std::move(name);
    root.scene = scene.get();
    root.isBorn = root.isActive = true;
    scene->root = &root;
    return scene;
}

Scene& Scenes::Add(std::string name) {
    return Add(MakeScene(std::move(name)));
}

Scene& Scenes::Add(std::unique_ptr<Scene> scene) {
    Scene& added = *open.emplace_back(std::move(scene));
    if (!active)
        active = &added;
    return added;
}

bool Scenes::Exists(const std::string& name) {
    return ObjectRecords::Exists("Scenes/" + name);
}

// The name and the callback are taken by value because they must outlive the caller's arguments
// while the coroutine waits.
Task<Scene*> Scenes::Load(std::string name, std::function<void(float)> onProgress) {
    const std::string file = "Scenes/" + name;
    ObjectBuilder builder(ObjectRecords::Load(file), file + ".json");
    while (builder.Step(ObjectsPerFrame)) {
        if (onProgress)
            onProgress(builder.Progress());
        co_await NextFrame();
    }
    auto loaded = std::make_unique<Scene>();
    loaded->root = &builder.Finish();
    loaded->root->name = name;
    loaded->root->scene = loaded.get();
    // Listed before Bring, so that callbacks running in it can already find the scene; it has to
    // be taken off again when Bring throws.
    Scene& scene = Add(std::move(loaded));
    try {
        Bring(scene.Root(), nullptr);
    } catch (...) {
        Close(scene);
        throw;
    }
    if (onProgress)
        onProgress(1);
    co_return &scene;
}

Task<> Scenes::Unload(Scene& scene, std::function<void(float)> onProgress) {
    Close(scene);
    // Close takes the scene off the list at once, but its objects end in the Destroy phase, so
    // this waits on before it reports 1.
    co_await Next(Phase::EndOfFrame);
    co_await NextFrame();
    if (onProgress)
        onProgress(1);
}

void Scenes::Close(Scene& scene) {
    const auto place = std::ranges::find(open, &scene, &std::unique_ptr<Scene>::get);
    if (place == open.end())
        return;
    scene.Root().Destroy();
    // The Scene must outlive its tree, whose objects may still lead to it in their last callbacks.
    // DestroyDead frees it at its end.
    closed.push_back(std::move(*place));
    open.erase(place);
    if (active == &scene)
        active = open.empty() ? nullptr : open.front().get();
}

Scene* Scenes::Find(std::string_view name) const {
    const auto found =
        std::ranges::find(open, name, [](const auto& scene) -> std::string_view { return scene->Name(); });
    return found == open.end() ? nullptr : found->get();
}

Scene& Scenes::Active() const {
    return active ? *active : *lasting;
}

std::vector<SceneObject*> Scenes::Roots() const {
    std::vector<SceneObject*> roots;
    for (const auto& scene : open)
        roots.push_back(&scene->Root());
    roots.push_back(&lasting->Root());
    return roots;
}

SceneObject* Scenes::FindObject(std::string_view path) const {
    for (SceneObject* const root : Roots())
        if (SceneObject* const found = root->Find(path))
            return found;
    return nullptr;
}

Scope* Scenes::ScopeOf(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (const auto* scope = object->Get<ScopeObject>(); scope && scope->IsBuilt())
            return &scope->Container();
    return nullptr;
}

void Scenes::Bring(SceneObject& tree, Scope* scope) {
    std::vector<Component*> components;
    CollectComponents(tree, components);
    try {
        // Comes before BeBorn and Create, as OnCreate may already use what was injected. One
        // failure here destroys the whole tree.
        Inject(tree, scope ? scope : ScopeOf(tree.Parent()));
    } catch (...) {
        tree.Destroy();
        throw;
    }
    tree.BeBorn();
    Create(components);
    // Containers start only after the components collected above have had OnCreate, and in tree
    // order, not by priority.
    for (Component* const component : components)
        if (auto* const own = dynamic_cast<ScopeObject*>(component); own && own->IsBuilt())
            own->StartContainer();
}

// A scope in the tree takes over for everything on and below its object, as soon as it is built.
void Scenes::Inject(SceneObject& tree, Scope* scope) {
    if (auto* const own = tree.Get<ScopeObject>()) {
        if (scope)
            scope->Inject<Component>(*own);
        if (!own->isBuiltByHand)
            own->Prepare(scope);
        // Stops here whether or not the scope was prepared: what lies below must not get the outer
        // scope. InjectBelow goes on from there with the scope it is given.
        return;
    }
    if (scope)
        for (const auto& component : tree.Components())
            scope->Inject(*component);
    for (SceneObject* const child : tree.Children())
        Inject(*child, scope);
}

void Scenes::InjectBelow(SceneObject& tree, Scope& scope) {
    for (const auto& component : tree.Components())
        if (!dynamic_cast<ScopeObject*>(component.get()))
            scope.Inject(*component);
    for (SceneObject* const child : tree.Children())
        Inject(*child, &scope);
}

// Takes a copy, as Bring still needs its list in tree order. Three components with the priorities
// 0, -5 and 0 are created second, first and third; their numbers follow that order, and RunStarts
// settles ties by them.
void Scenes::Create(std::vector<Component*> components) {
    std::ranges::stable_sort(components, {}, [](const Component* c) { return c->CreatePriority(); });
    for (Component* const component : components) {
        component->number = ++born;
        Call(*component, &Component::OnCreate);
    }
    for (Component* const component : components) {
        // Set only now: until then Refresh takes the component as off, so none of this list gets
        // OnEnable before all have had OnCreate.
        component->isCreated = true;
        Refresh(*component);
    }
}

// Calls OnEnable or OnDisable when the component has begun or ceased to be at work.
void Scenes::Refresh(Component& component) {
    const bool isOn = component.isCreated && !component.isDestroyed && component.IsActive();
    if (isOn == component.isOn)
        return;
    // Stored before the callbacks, which may switch the component again and so come back here.
    component.isOn = isOn;
    if (!isOn) {
        Call(component, &Component::OnDisable);
        return;
    }
    // A component that was switched off may still stand in either list, where it is passed over;
    // the flags prevent a second entry when it is back on.
    if (!component.isStarted && !component.isStarting) {
        component.isStarting = true;
        starting.push_back(&component);
    }
    if (component.repeated && !component.isRunning) {
        component.isRunning = true;
        running.push_back(&component);
    }
    Call(component, &Component::OnEnable);
}

// Those born in a start get theirs in the same frame.
void Scenes::RunStarts() {
    while (!starting.empty()) {
        // The list is taken away first, since OnStart may add to it; the loop goes round until no
        // start brings another.
        std::vector<Component*> now = std::exchange(starting, {});
        std::ranges::sort(now, {}, [](const Component* c) { return std::tuple(c->StartPriority(), c->number); });
        for (Component* const component : now) {
            // Cleared even when the component is skipped below, or Refresh would not list it
            // again.
            component->isStarting = false;
            // One that was switched off meanwhile starts when it is switched on again.
            if (!component->isOn || component->isDestroyed || component->object->IsDestroyed())
                continue;
            component->isStarted = true;
            Call(*component, &Component::OnStart);
        }
    }
}

void Scenes::RunRepeated(Component::Repeated which, void (Component::*callback)()) {
    // Those who join now run from the next time on.
    const size_t count = running.size();
    // By index, as callbacks may append to the list and make it move its storage.
    for (size_t i = 0; i < count; i++)
        if (Component& component = *running[i]; component.isOn && component.isStarted && component.repeated & which)
            Call(component, callback);
}

void Scenes::RunLateFrames() {
    RunRepeated(Component::LateFrame, &Component::OnLateFrame);
    // Those that are off leave the list here, after the late callbacks, and not at the moment they
    // are switched off, which may be in the midst of RunRepeated.
    std::erase_if(running, [](Component* component) {
        component->isRunning = component->isOn && component->repeated;
        return !component->isRunning;
    });
}

// Everything in these trees that isn't marked as destroyed yet. From now on nothing can be taken out of them any more.
std::vector<Component*> Scenes::MarkDestroyed(const std::vector<SceneObject*>& trees) {
    std::vector<Component*> marked;
    const auto mark = [&](const auto& self, SceneObject& object) -> void {
        object.isDestroyed = true;
        // A component is handed back only once however often its tree is gone through, so an empty
        // result means that nothing new has come in.
        for (const auto& component : object.components)
            if (!std::exchange(component->isDestroyed, true))
                marked.push_back(component.get());
        for (SceneObject* const child : object.children)
            self(self, *child);
    };
    for (SceneObject* const tree : trees)
        mark(mark, *tree);
    return marked;
}

void Scenes::DestroyDead() {
    // Last callbacks may destroy more, and put more into what is being destroyed.
    while (!deadObjects.empty() || !deadComponents.empty()) {
        const std::vector<SceneObject*> objects = std::exchange(deadObjects, {});
        std::vector<std::shared_ptr<Component>> owned = std::exchange(deadComponents, {});
        std::vector<Component*> components;
        for (const auto& component : owned)
            components.push_back(component.get());
        std::ranges::copy(MarkDestroyed(objects), std::back_inserter(components));

        std::vector<Component*> ending;
        // Each round ends the components found so far and then looks for new ones. If three end
        // and the OnDestroy of one adds a fourth, the second round ends that one, and EndLifetime
        // comes for all four once the trees are quiet.
        while (!components.empty()) {
            for (Component* const component : components)
                if (std::exchange(component->isOn, false))
                    Call(*component, &Component::OnDisable);
            for (Component* const component : components)
                if (component->isCreated)
                    Call(*component, &Component::OnDestroy);
            std::ranges::copy(components, std::back_inserter(ending));
            components = MarkDestroyed(objects);
            if (components.empty()) {
                for (Component* const component : std::exchange(ending, {}))
                    component->EndLifetime();
                components = MarkDestroyed(objects); // what their tasks have left there
            }
        }
        // Both lists hold plain pointers, so the dead must leave them before owned and the objects
        // are let go.
        const auto isDead = [](const Component* component) { return component->isDestroyed; };
        std::erase_if(starting, isDead);
        std::erase_if(running, isDead);
        owned.clear();
        for (SceneObject* const object : objects) {
            object->Die();
            Retire(object, [](void* dead) { delete static_cast<SceneObject*>(dead); });
        }
    }
    closed.clear();
}

} // namespace Engine
