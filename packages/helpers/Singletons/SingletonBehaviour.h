// A component of which the program has one. Whoever asks for the instance gets it: found in the scenes, made from the
// template of its name ("Game/UI/RateUs" for Game::UI::RateUs), or made from nothing. It outlives the scenes,
// unless it is `Destroyable`.
#pragma once

#include "engine/runtime/Quitting.h"
#include "engine/scene/ObjectRecord.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

#include <limits>

namespace Korvane::Helpers {

// Whether the player is leaving: from then on no singleton is made any more.
struct SingletonUtility {
    static bool IsApplicationQuit() { return Engine::Quitting::HasBegun(); }
};

// class RateUsController : public SingletonBehaviour<RateUsController> { ... };
// Overriding OnCreate or OnDestroy, call this class's own first.
template <class T>
class SingletonBehaviour : public Engine::Component {
public:
    // None only when the player is leaving, and, with an error in the log, when its template lacks the component.
    static T* Instance() {
        if (IsInstanced())
            return Single().instance;
        Engine::Scenes& scenes = Engine::Scenes::Current();
        SetInstance(scenes.FindFirst<T>(true));
        if (!IsInstanced() && SingletonUtility::IsApplicationQuit())
            return nullptr;
        if (!IsInstanced())
            Make(scenes);
        if (IsInstanced())
            Single().instance->Object().name = ShortName();
        else
            Engine::Log::Error(ShortName() + " cannot be instanced.");
        return Single().instance;
    }
    // Never makes one.
    static bool IsInstanced() { return Single().instance; }
    // Raised after the instance has changed, with the new one or none.
    static Engine::Event<T*>& OnInstanceChanged() { return Single().onInstanceChanged; }

protected:
    // Whether it ends with its scene, and the next one who asks gets another.
    virtual bool Destroyable() const { return false; }

    void OnCreate() override {
        if (!IsInstanced()) {
            SetInstance(static_cast<T*>(this));
            if (!Destroyable())
                Object().SetParent(Engine::Scenes::Current().Lasting());
        } else if (Single().instance != this) {
            Engine::Log::Warning(ShortName() + " instance duplication.");
            Object().Destroy();
        }
    }
    void OnDestroy() override {
        if (Single().instance == this)
            SetInstance(nullptr);
    }

    // The others may ask for it when they are created.
    int CreatePriority() const override { return std::numeric_limits<int>::min() / 2; }
    int StartPriority() const override { return std::numeric_limits<int>::min() / 2; }

private:
    struct State {
        T* instance = nullptr;
        Engine::Event<T*> onInstanceChanged;
    };
    static State& Single() { return Engine::Program::Part<State>(); }
    static void SetInstance(T* instance) {
        if (std::exchange(Single().instance, instance) != instance)
            Single().onInstanceChanged(instance);
    }
    // The component becomes the instance when it is created.
    static void Make(Engine::Scenes& scenes) {
        std::string path = Engine::Class::NameOf(typeid(T));
        std::ranges::replace(path, '.', '/');
        const bool hasTemplate = Engine::ObjectRecords::Exists("Templates/" + path);
        Engine::SceneObject& made =
            hasTemplate ? Engine::Template(path).Make(scenes.Lasting()) : scenes.Lasting().AddChild(ShortName());
        if (!hasTemplate)
            made.Add<T>();
        const SingletonBehaviour* const instance = Single().instance;
        if (!instance) {
            made.Destroy();
            return;
        }
        if (instance->Destroyable())
            made.SetParent(scenes.Active().Root());
        Engine::Log::Info(ShortName() + (hasTemplate ? " instanced from resource." : " instanced from scratch."));
    }
    static std::string ShortName() { return Engine::Class::ShortNameOf(typeid(T)); }
};

} // namespace Korvane::Helpers
