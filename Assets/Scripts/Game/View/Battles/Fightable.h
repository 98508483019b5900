// Lets a unit be attacked. As long as somebody is at it, it loses vigour: its own damage each second for each attacker.
//
//     "Fightable": {"hpId": "Hp", "damageId": "Damage", "activities": [{"radius": 0.5}, {"radius": 0.5}]}
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/Interactions/Interactable.h"

namespace Game::Controller {
class IParam;
}

namespace Game::View {

class UnitView;

class FightInfo final : public ActionInfo {
public:
    float radius = 0; // how much room an attacker leaves around himself

    static void Describe(Engine::Description<FightInfo>& d);
};

class Fightable final : public Interactable<FightInfo> {
public:
    Engine::Component& Entity() override;
    UnitView& View() const;
    // False from the moment on at which it has no vigour left, or leaves those who attack it.
    bool IsAlive() const { return isAlive; }

    static void Describe(Engine::Description<Fightable>& d);

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    bool AllowStartAction() const override { return AttackersCount() < Activities().size(); }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;

private:
    // Those who have reached it.
    size_t AttackersCount() const;
    void OnHp(double left);
    void Fall();

    Data::ParamId *hpId = nullptr, *damageId = nullptr;
    Controller::IParam* hp = nullptr;
    bool isAlive = true;
};

class FightAction final : public Action<FightInfo, Fightable> {
public:
    using Action::Action;
};

} // namespace Game::View
