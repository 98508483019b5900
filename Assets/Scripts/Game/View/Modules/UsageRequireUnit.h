// Knows whether somebody of a certain group is using the module beside it: whoever asks for staff stays silent then.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Data {
class UnitsGroup;
}

namespace Game::View {

class UsageRequireUnit final : public Engine::Component {
public:
    bool IsRequireUsageUnit() const;

    // "requiredActorsGroup"
    static void Describe(Engine::Description<UsageRequireUnit>& d);

private:
    Data::UnitsGroup* requiredActorsGroup = nullptr;
};

} // namespace Game::View
