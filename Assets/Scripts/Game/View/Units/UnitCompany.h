// Lets a unit be good company while it only stands there: it chats with who stands beside it, and waves to the player
// who taps it. In the ring it waits for its opponent. It stands beside the unit's animator controller. The animator
// gets the numbers "Chat", "ChatOffset", "Wave" and "Alone"; of the unit only the body turns.
#pragma once

#include "engine/scene/AnimationClip.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/References.h"

#include <limits>

namespace Engine {
class Camera;
}

namespace Game::View {

class UnitAnimatorController;
class UnitsView;
class UnitView;

class UnitCompany final : public Engine::Component {
public:
    // "during": it also has time for others while these clips play; "asleep": and none for the player during these;
    // "duels": it takes two who use the same module to play these.
    static void Describe(Engine::Description<UnitCompany>& d);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    bool HasTime() const;
    UnitCompany* FindPartner() const;
    // One talks while the other one listens.
    void Chat(UnitCompany& with, float offset);
    void EndChat();
    void Greet(const UnitView* tapped);
    bool LacksOpponent() const;
    // In degrees, from where the unit looks to where its body should.
    float WantedTurn() const;
    void TurnBody(float seconds);

    std::vector<Engine::AnimationClip*> during, asleep, duels;
    // Injected.
    UnitsView* unitsView = nullptr;
    Engine::Camera* camera = nullptr;

    Engine::Animator* animator = nullptr;
    Engine::Animator::Number alone;
    UnitAnimatorController* controller = nullptr;
    UnitView* unit = nullptr;
    Engine::Ref<UnitCompany> partner; // may leave the scene in the middle of a chat
    bool isChatting = false;
    // When the chat ends, or it is ready for another one: never before it has started.
    double due = std::numeric_limits<double>::infinity();
    double nextLook = 0;    // for a partner
    double greetsUntil = 0; // the player
    float turn = 0;         // of the body
};

} // namespace Game::View
