// Shows over a unit's head what it is up to, while it behaves like it.
#pragma once

#include "Game/UI/Units/CauseOverlay.h"

#include <vector>

namespace Engine {
class Icon;
}
namespace Game::Data {
class IntentId;
class IntentInfo;
class IntentsInfo;
} // namespace Game::Data

namespace Game::UI {

class IntentOverlay final : public CauseOverlay {
public:
    // "intents": a sign for each, [{"intent": "Complain", "sign": "Units/Wish"}].
    static void Describe(Engine::Description<IntentOverlay>& d);

protected:
    const Engine::Template* FindSign(const View::IAnimationResolver* cause, Engine::Scope& scope) const override;

private:
    struct IntentSign {
        Data::IntentId* intent = nullptr;
        Engine::Template sign;
        static void Describe(Engine::Description<IntentSign>& d);
    };

    std::vector<IntentSign> intents;
    const Data::IntentsInfo* intentsInfo = nullptr; // injected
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
