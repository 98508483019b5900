// Says that somebody is missing without whom a module is of little use.
#pragma once

#include "engine/scene/References.h"

namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class StaffLimitWarning : public Engine::Component {
public:
    // The key of who is missing.
    void SetLable(const std::string& key);

    static void Describe(Engine::Description<StaffLimitWarning>& d);

private:
    Engine::Ref<Korvane::Localization::LocalizeText> lable;
};

} // namespace Game::UI
