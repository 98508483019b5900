/*
 * Builds the texts of the toasts from the localized messageId and, for income, the amount, and
 * tells the engine which fields are authored.
 */
#include "Game/Data/Messages/GameMessage.h"

#include "engine/device/Sound.h"
#include "engine/runtime/Format.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

using Korvane::Localization::Localizator::Get;

std::string IncomeMessage::TitleText() const {
    // A negative number brings its own sign, the others get a plus: 13 gives "+13", -5 gives "-5"
    // and 0 gives "+0".
    return Engine::Format(amount < 0 ? "{0:F0}" : "+{0:F0}", amount);
}
std::string IncomeMessage::MessageText() const {
    return Get(messageId);
}
std::string RecoveryMessage::TitleText() const {
    // The localized text goes into the title here, since this kind of message has an empty body.
    return Get(messageId);
}

void GameMessage::Describe(Engine::Description<GameMessage>& d) {
    d.Authored<&GameMessage::icon, &GameMessage::backgroundColor, &GameMessage::backgroundIconColor,
               &GameMessage::titleColor, &GameMessage::messageColor, &GameMessage::sound, &GameMessage::messageId>();
}
// Adds nothing to the base's fields: amount isn't authored, because the sender sets it.
void IncomeMessage::Describe(Engine::Description<IncomeMessage>& d) {
    d.Bases<GameMessage>();
}
void RecoveryMessage::Describe(Engine::Description<RecoveryMessage>& d) {
    d.Bases<GameMessage>();
}

} // namespace Game::Data
