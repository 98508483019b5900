// Counts in a parameter of the module how often it was used.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

namespace Game::View {

class UsageCounter final : public Engine::Component {
public:
    // "useCountParamId"
    static void Describe(Engine::Description<UsageCounter>& d);

protected:
    void OnStart() override;

private:
    void Count() const;

    Data::ParamId* useCountParamId = nullptr;
};

} // namespace Game::View
