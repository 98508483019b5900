// An object of a scene: a name, a place, components, and further objects that stand on it.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Scene;
class Scope;

// Whatever is made takes what is injected from the scope that is given, or from the next ScopeObject above.
class SceneObject final : public Trackable {
public:
    std::string name, tag;

    // The topmost object of a scene has none.
    SceneObject* Parent() const { return parent; }
    const std::vector<SceneObject*>& Children() const { return children; }
    Scene& GetScene() const;
    // "Panel/Close": the names that lead to it from its scene's topmost object.
    std::string Path() const;
    // The object that such a path leads to from here, inactive ones too; this one for an empty path, none when there is
    // no such object.
    SceneObject* Find(std::string_view path);
    // The first object with that tag, on it or below, inactive ones too; none when there is none.
    SceneObject* FindTagged(std::string_view wanted);
    bool IsBelow(const SceneObject& other) const;

    SceneObject& AddChild(std::string childName);
    // Becomes the parent's last child and stays where it stands, or keeps its place within the parent.
    void SetParent(SceneObject& newParent, bool keepsWorldPlace = true);
    int SiblingIndex() const;
    // Below 0 or beyond the end: becomes the last one.
    void SetSiblingIndex(int index);
    // A copy of everything that is described, with all below it. References inside it lead to the copies. Stands under
    // the same parent unless another is given, and keeps the name.
    SceneObject& Copy(SceneObject* newParent = nullptr, Scope* scope = nullptr);

    // Whether it and all above it are switched on.
    bool IsActive() const { return isActive; }
    bool IsSwitchedOn() const { return isSwitchedOn; }
    void SetActive(bool active);
    // Leaves its parent and all searches at once. Last callbacks, tasks and memory end with the frame, and only then
    // references read as none. Until then it still knows its parent.
    void Destroy();
    bool IsDestroyed() const;

    // Adds a component of that class and brings it to life, unless the object itself is still being made.
    template <class T>
    T& Add(Scope* scope = nullptr) {
        const std::shared_ptr<T> component = Make<T>();
        Add(component, scope);
        return *component;
    }
    Component& Add(const Class& type);
    template <class T>
    T& GetOrAdd() {
        T* const found = Get<T>();
        return found ? *found : Add<T>();
    }
    const std::vector<std::shared_ptr<Component>>& Components() const { return components; }

    // T is a class of components, a base of theirs or an interface. None when there isn't one.
    template <class T>
    T* Get() const {
        for (const auto& component : components)
            if (T* const found = component->template As<T>())
                return found;
        return nullptr;
    }
    // On this object or the nearest above it.
    template <class T>
    T* GetInParents() const {
        for (const SceneObject* each = this; each; each = each->parent)
            if (T* const found = each->Get<T>())
                return found;
        return nullptr;
    }
    // On this object or below it: parents before children, each branch to its end.
    template <class T>
    T* GetInChildren(bool inactiveToo = false) const {
        if (!isActive && !inactiveToo)
            return nullptr;
        if (T* const found = Get<T>())
            return found;
        for (const SceneObject* const child : children)
            if (T* const found = child->GetInChildren<T>(inactiveToo))
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        Collect(all);
        return all;
    }
    template <class T>
    std::vector<T*> GetAllInChildren(bool inactiveToo = false) const {
        std::vector<T*> all;
        CollectBelow(all, inactiveToo);
        return all;
    }

    // Its place within its parent, and in the world.
    const Transform& Local() const { return local; }
    const Transform& World() const;
    void SetLocal(const Transform& place);
    void SetWorld(const Transform& place);

    Vector3 LocalPosition() const { return local.position; }
    Quaternion LocalRotation() const { return local.rotation; }
    Vector3 LocalScale() const { return local.scale; }
    void SetLocalPosition(Vector3 position) { SetLocal({position, local.rotation, local.scale}); }
    void SetLocalRotation(Quaternion rotation) { SetLocal({local.position, rotation, local.scale}); }
    void SetLocalScale(Vector3 scale) { SetLocal({local.position, local.rotation, scale}); }

    Vector3 Position() const { return World().position; }
    Quaternion Rotation() const { return World().rotation; }
    Vector3 Scale() const { return World().scale; }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    Vector3 Right() const { return Rotation() * Vector3{1, 0, 0}; }
    Vector3 Up() const { return Rotation() * Vector3{0, 1, 0}; }
    Vector3 Forward() const { return Rotation() * Vector3{0, 0, 1}; }

private:
    friend class Component;
    friend class ObjectBuilder;
    friend class Template;
    friend class Scene;
    friend class Scenes;

    SceneObject() = default;
    ~SceneObject();
    SceneObject(const SceneObject&) = delete;

    template <class T>
    void Collect(std::vector<T*>& all) const {
        for (const auto& component : components)
            if (T* const found = component->template As<T>())
                all.push_back(found);
    }
    template <class T>
    void CollectBelow(std::vector<T*>& all, bool inactiveToo) const {
        if (!isActive && !inactiveToo)
            return;
        Collect(all);
        for (const SceneObject* const child : children)
            child->CollectBelow(all, inactiveToo);
    }

    void Add(const std::shared_ptr<Component>& component, Scope* scope);
    void CopyTo(SceneObject& copy) const;
    void Attach(SceneObject& newParent);
    void Leave();
    void UpdateActive();
    void BeBorn();
    void Die();
    void Moved();

    SceneObject* parent = nullptr;
    Scene* scene = nullptr; // known to the topmost object only
    std::vector<SceneObject*> children;
    std::vector<std::shared_ptr<Component>> components;
    Transform local;
    mutable Transform world;
    mutable bool isWorldOld = true; // then it is so for everything below too
    bool isSwitchedOn = true;
    bool isActive = false;
    bool isBorn = false; // new components come to life at once
    bool isDestroyed = false;
};

} // namespace Engine

#include "engine/scene/References.h" // IWYU pragma: export
