#include "Game/Data/Units/IntentsInfo.h"

namespace Game::Data {

void IntentInfo::Describe(Engine::Description<IntentInfo>& d) {
    Info::Describe(d);
    d.Authored<&IntentInfo::icon>();
}

void IntentsInfo::Describe(Engine::Description<IntentsInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&IntentsInfo::intents>();
}

} // namespace Game::Data
