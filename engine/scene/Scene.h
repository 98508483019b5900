// Scenes: trees of objects. Several may be open side by side; together they are what the frame loop runs.
#pragma once

#include "engine/scene/SceneObject.h"

#include <memory>

namespace Engine {

class Scene {
public:
    const std::string& Name() const { return root->name; }
    SceneObject& Root() const { return *root; }

private:
    friend class Scenes;
    SceneObject* root = nullptr;
};

// All scenes of the running program.
class Scenes : public Trackable {
public:
    static Scenes& Current();
    Scenes();
    ~Scenes();

    // Opens an empty scene. The first one becomes the active scene.
    Scene& Add(std::string name);
    // Opens Scenes/<name>.json beside the others, over several frames. The progress runs from 0 to 1.
    Task<Scene*> Load(std::string name, std::function<void(float)> onProgress = {});
    static bool Exists(const std::string& name);
    // Destroys all its objects; the scene itself is gone when the frame ends.
    void Close(Scene& scene);
    // Closes it and waits until it is gone.
    Task<> Unload(Scene& scene, std::function<void(float)> onProgress = {});
    // In the order in which they were opened.
    const std::vector<std::unique_ptr<Scene>>& Open() const { return open; }
    // None when no such scene is open.
    Scene* Find(std::string_view name) const;

    // Where new objects belong that nobody gives a place.
    Scene& Active() const;
    void SetActive(Scene& scene) { active = &scene; }
    // What stands below this object outlives the scenes.
    SceneObject& Lasting() const { return lasting->Root(); }

    // The first one in any scene, or all of them.
    template <class T>
    T* FindFirst(bool inactiveToo = false) const {
        for (const SceneObject* const root : Roots())
            if (T* const found = root->GetInChildren<T>(inactiveToo))
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> FindAll(bool inactiveToo = false) const {
        std::vector<T*> all;
        for (const SceneObject* const root : Roots())
            for (T* const found : root->GetAllInChildren<T>(inactiveToo))
                all.push_back(found);
        return all;
    }
    // The object at that path in any scene.
    SceneObject* FindObject(std::string_view path) const;

private:
    friend class Component;
    friend class SceneObject;
    friend class ScopeObject;
    friend class Template;

    std::vector<SceneObject*> Roots() const;
    std::unique_ptr<Scene> MakeScene(std::string name);
    Scene& Add(std::unique_ptr<Scene> scene);
    // Brings a new tree to life. When something that must be injected is missing, it throws and the tree goes. Without
    // a scope it takes the next one above the tree.
    void Bring(SceneObject& tree, Scope* scope);
    static void Inject(SceneObject& tree, Scope* scope);
    static void InjectBelow(SceneObject& tree, Scope& scope);
    static Scope* ScopeOf(const SceneObject* object);
    void Create(std::vector<Component*> components);
    void Refresh(Component& component);

    void RunStarts();
    void RunRepeated(Component::Repeated which, void (Component::*callback)());
    void RunLateFrames();
    static std::vector<Component*> MarkDestroyed(const std::vector<SceneObject*>& trees);
    void DestroyDead();

    std::vector<std::unique_ptr<Scene>> open;
    std::unique_ptr<Scene> lasting;
    Scene* active = nullptr;

    uint32_t born = 0;
    std::vector<Component*> starting, running;
    std::vector<SceneObject*> deadObjects;
    std::vector<std::shared_ptr<Component>> deadComponents;
    std::vector<std::unique_ptr<Scene>> closed;
};

} // namespace Engine
