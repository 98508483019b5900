// A scope that lives with an object of the scene and injects everything on and below that object. Derive from it and
// say in Configure what the scope knows.
#pragma once

#include "engine/runtime/Scope.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Engine {

class ScopeObject : public Component {
public:
    // Throws before it is built.
    Scope& Container() const;
    bool IsBuilt() const { return bool(container); }
    // Configures the scope, injects the objects, then starts the scope. By itself this happens when the object is made:
    // the injection before the OnCreate of all that came with it, the start after that.
    void Build();

    // While this exists, new scopes that name no parent take that one.
    class ParentForNew {
    public:
        explicit ParentForNew(ScopeObject& scope);
        ParentForNew(const ParentForNew&) = delete;
        ~ParentForNew();

    private:
        Ref<ScopeObject> scope;
    };

    // "injectables": the objects whose components the scope makes known, by their classes, bases and interfaces ("" is
    // the topmost one); "isBuiltByHand"; "parentScope".
    static void Describe(Description<ScopeObject>& d);

protected:
    virtual void Configure(Scope& scope) = 0;
    void OnDestroy() override;
    // The scope above it, also before it is built.
    Scope& Above() const;

    // Whether it waits for a call of Build.
    bool isBuiltByHand = false;
    // The class of the scope above it. Empty: see ParentForNew, or else the next scope above in the tree.
    std::string parentScope;

private:
    friend class Scenes;
    // Everything but the start. `outer` is the scope that the object itself was made with.
    void Prepare(Scope* outer);
    void StartContainer();
    Scope* FindParent(Scope* outer) const;
    void RegisterByTypes(const std::shared_ptr<Component>& component);

    std::vector<Ref<SceneObject>> injectables;
    std::shared_ptr<Scope> container;
    bool isContainerStarted = false;
};

} // namespace Engine
