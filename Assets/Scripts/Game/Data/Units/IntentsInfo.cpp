#include "Game/Data/Units/IntentsInfo.h"

namespace Game::Data {

void IntentInfo::Describe(Engine::Description<IntentInfo>& d) {
    Info::Describe(d);
    d.Authored("icon", &IntentInfo::icon);
}

void IntentsInfo::Describe(Engine::Description<IntentsInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored("intents", &IntentsInfo::intents);
}

} // namespace Game::Data
