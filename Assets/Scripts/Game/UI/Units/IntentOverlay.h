// Shows over a unit's head what it is up to, while it behaves like it.
#pragma once

#include "Game/UI/Units/PassingSign.h"
#include "engine/scene/Template.h"

#include <vector>

namespace Engine {
class AnimationClip;
class Icon;
} // namespace Engine
namespace Game::Data {
class IntentId;
class IntentInfo;
class IntentsInfo;
} // namespace Game::Data
namespace Game::View {
class IAnimationResolver;
class UnitView;
} // namespace Game::View

namespace Game::UI {

class IntentOverlay final : public Engine::Component {
public:
    // Stands beside the unit's UnitOverlay. "intents": a sign for each, [{"intent": "Complain", "sign": "Units/Wish"}].
    static void Describe(Engine::Description<IntentOverlay>& d);

protected:
    void OnStart() override;

private:
    struct IntentSign {
        Data::IntentId* intent = nullptr;
        Engine::Template sign;
        static void Describe(Engine::Description<IntentSign>& d);
    };

    void UpdateAnimation(Engine::AnimationClip* clip, const View::IAnimationResolver* resolver);

    std::vector<IntentSign> intents;
    // Injected.
    Engine::Scope* container = nullptr;
    Engine::Ref<View::UnitView> unitView;
    const Data::IntentsInfo* intentsInfo = nullptr;

    UnitOverlay* unitOverlay = nullptr;
    PassingSign shown;
};

class IntentUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<IntentUI>& d);

protected:
    void OnCreate() override;

private:
    Engine::Ref<Engine::Icon> icon;               // may be left out
    const Data::IntentInfo* intentInfo = nullptr; // injected
};

} // namespace Game::UI
