/*
 * Injects its authored trader once on creation, registers it on each enabling and withdraws it on
 * each disabling, after which the currency falls back to a trader made on demand.
 */
#include "Core/Trade/TraderBehaviour.h"

#include "Core/Trade/TradeController.h"
#include "engine/runtime/Scope.h"

namespace Core {

void TraderBehaviour::Describe(Engine::Description<TraderBehaviour>& d) {
    d.Bases<Component>();
    d.Authored<&TraderBehaviour::trader>();
    d.Injected(&TraderBehaviour::scope, &TraderBehaviour::trade);
}

void TraderBehaviour::OnCreate() {
    scope->Inject(*trader);
}
void TraderBehaviour::OnEnable() {
    trade->RegisterTrader(trader);
}
void TraderBehaviour::OnDisable() {
    if (trade)
        trade->UnregisterTrader(trader);
}

} // namespace Core
