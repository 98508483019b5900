// Finds the publisher's services for whoever needs them.
#pragma once

namespace Korvane::Services {

class IKorvane;
class UserPrivacy;

namespace KorvaneLocator {

// The KorvanePlugin of the scenes. Without one, a stand-in that does nothing and counts as ready. After the first call,
// which belongs to the main thread, any thread may ask.
IKorvane& GetPlugin();
UserPrivacy& UserPrivacyData();

} // namespace KorvaneLocator
} // namespace Korvane::Services
