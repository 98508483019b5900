// The errands of a day that is over, or of a place that closes.
#pragma once

#include <memory>
#include <vector>

namespace Core {
class IRewardInfo;
}
namespace Game::Data {
class QuestsInfo;
}

namespace Game::Controller {

class LocationController;

// Collects all that are fulfilled, and opens the chests that their points suffice for. What the location counts itself,
// as its crowns, it has at once; the rest is to be given by the caller. Needs no scene.
std::vector<std::shared_ptr<Core::IRewardInfo>> CollectErrands(const Data::QuestsInfo& quests,
                                                               const LocationController& location);

} // namespace Game::Controller
