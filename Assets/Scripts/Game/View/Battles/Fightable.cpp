#include "Game/View/Battles/Fightable.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/VisualScripting/VisualScriptingEvents.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>

namespace Game::View {

Engine::Component& Fightable::Entity() {
    return View();
}

UnitView& Fightable::View() const {
    return *Object().Get<UnitView>();
}

void Fightable::OnStart() {
    Interactable::OnStart();
    hp = View().Unit().TryGetParam(hpId);
    if (hp)
        hp->OnChanged.AddListener(this, &Fightable::OnHp);
}

size_t Fightable::AttackersCount() const {
    return size_t(std::ranges::count_if(Actions(), [](const auto& action) { return action->isActive.Value(); }));
}

void Fightable::OnFrame() {
    if (!hp || !isAlive)
        return;
    const size_t attackers = AttackersCount();
    const Controller::IParam* const damage = attackers ? View().Unit().TryGetParam(damageId) : nullptr;
    if (damage)
        hp->Set(std::max(*hp - *damage * double(attackers) * Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled),
                         0.0));
}

void Fightable::OnHp(double left) {
    if (left <= 0 && isAlive)
        Fall();
}

// Who is dismissed or carried to the doctor in the middle of a fight: his attackers look for somebody else. When all
// leave with the place itself, there is nobody to tell.
void Fightable::OnDisable() {
    const Engine::SceneObject* const crowd = View().Object().Parent();
    if (isAlive && !Actions().empty() && crowd && !crowd->IsDestroyed())
        Fall();
}

void Fightable::Fall() {
    isAlive = false;
    VisualScripting::EventEnemyDefeated::Trigger(this);
}

std::shared_ptr<IAction> Fightable::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<FightAction>(activity, *this, actor);
}

void Fightable::Describe(Engine::Description<Fightable>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
    d.Authored<&Fightable::hpId, &Fightable::damageId>();
}

void FightInfo::Describe(Engine::Description<FightInfo>& d) {
    d.Bases<ActionInfo>();
    d.Authored<&FightInfo::radius>();
}

} // namespace Game::View
