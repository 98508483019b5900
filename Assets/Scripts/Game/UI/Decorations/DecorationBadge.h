// Calls the player when there is a decoration that he hasn't looked at: anywhere in the location, or in one group.
#pragma once

#include "Game/Data/Decorations/DecorationsInfo.h"
#include "Game/UI/Controls/Badge.h"

#include <optional>

namespace Game::Controller {
class DecorationsController;
}

namespace Game::UI {

class DecorationBadge final : public Badge {
public:
    // Only that group, from now on.
    void Follow(const Data::DecorationGroupInfo& followed);

    static void Describe(Engine::Description<DecorationBadge>& d);

protected:
    void OnStart() override;

private:
    void BadgeCheck();

    Controller::DecorationsController* decorations = nullptr;
    std::optional<Data::DecorationGroupInfo> group;
};

} // namespace Game::UI
