// A component of which the program has one. Whoever asks for the instance gets it: found in the scenes, made from the
// template of its name ("Game/UI/RateUs" for Game::UI::RateUs), or made from nothing. It outlives the scenes.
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
    // None only when the player is leaving.
    static T* Instance() {
        if (IsInstanced())
            return Single().instance;
        Engine::Scenes& scenes = Engine::Scenes::Current();
        SetInstance(scenes.FindFirst<T>(true));
        if (!IsInstanced() && SingletonUtility::IsApplicationQuit())
            return nullptr;
        if (!IsInstanced())
            SetInstance(Make(scenes.Lasting()));
        Single().instance->Object().name = ShortName();
        return Single().instance;
    }
    // Never makes one.
    static bool IsInstanced() { return Single().instance; }
    // Raised after the instance has changed, with the new one or none.
    static Engine::Event<T*>& OnInstanceChanged() { return Single().onInstanceChanged; }

protected:
    void OnCreate() override {
        if (!IsInstanced()) {
            SetInstance(static_cast<T*>(this));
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
    static T* Make(Engine::SceneObject& parent) {
        std::string path = Engine::Class::NameOf(typeid(T));
        std::ranges::replace(path, '.', '/');
        if (Engine::ObjectRecords::Exists("Templates/" + path)) {
            Engine::Log::Info(ShortName() + " instanced from resource.");
            return Engine::Template(path).Make(parent).template GetInChildren<T>(true);
        }
        Engine::Log::Info(ShortName() + " instanced from scratch.");
        return &parent.AddChild(ShortName()).template Add<T>();
    }
    static std::string ShortName() { return Engine::Class::ShortNameOf(typeid(T)); }
};

} // namespace Korvane::Helpers
