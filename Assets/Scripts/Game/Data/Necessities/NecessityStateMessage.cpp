#include "Game/Data/Necessities/NecessityStateMessage.h"

#include "engine/runtime/Class.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

using Korvane::Localization::Localizator::Get;

NecessityStateMessage::NecessityStateMessage() {
    backgroundColor = {0, 0, 1, 1};
    backgroundIconColor = {1, 1, 1, 1};
}

std::string NecessityStateMessage::TitleText() const {
    return unitsDelta == 0 ? Get(messageId) : Engine::FormatNumber(int64_t(unitsDelta), "+0;-0;0");
}

std::string NecessityStateMessage::MessageText() const {
    return unitsDelta == 0 ? "" : Get(messageId);
}

void NecessityStateMessage::Describe(Engine::Description<NecessityStateMessage>& d) {
    d.Bases<GameMessage>();
}

} // namespace Game::Data
