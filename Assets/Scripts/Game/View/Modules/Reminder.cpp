/*
 * Spaces out messages to the player and judges whether a module is missing. Send notes the time
 * but doesn't check it, so a derived class asks IsDue first.
 */
#include "Game/View/Modules/Reminder.h"

#include "Core/Messenger/IMessageSender.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::View {

static double Now() {
    return Engine::FrameLoop::Current().Now(Engine::Clock::Unscaled);
}

bool Reminder::IsDue() const {
    // Sent at 100 with a duration of 30, the next is due from 130. The first is due at once, as
    // the time starts at the lowest double.
    return Now() >= lastMessageTime + double(mergeMessagesDuration);
}

void Reminder::Send(const std::string& icon) {
    lastMessageTime = Now();
    message->icon = icon;
    gameMessenger->Send(*message);
}

bool Reminder::IsMissing(const ModuleView& module) {
    Controller::ModuleController* const above = module.Module().Parent();
    const auto* const site = module.Object().Get<UpgradableModule>();
    // A module without an owned one above it never counts; one without an UpgradableModule needs
    // no offer.
    return !module.IsOwned() && above && above->IsOwned() && (!site || site->IsOffered());
}

void Reminder::Describe(Engine::Description<Reminder>& d) {
    d.Bases<Component>();
    d.Authored<&Reminder::message, &Reminder::mergeMessagesDuration>();
    d.Injected(&Reminder::gameMessenger);
}

} // namespace Game::View
