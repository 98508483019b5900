// Leaves notices for the player who turns to something else: when a site will be finished, when the bank is full, and
// the next day. When he is back they are taken away again.
#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Complaints;
}
namespace Game::Controller {
class BankController;
class LocationController;
class NotificationController;
} // namespace Game::Controller

namespace Game::View {

enum class PushNotificationType { None, MoneyBox, RemindersInDay, Building };

class PushNotificationController final : public Engine::Component {
public:
    // Leaves one, unless the player wants none. One for a time so short that he hardly noticed comes only by force.
    void Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds, const std::string& title,
                  const std::string& body, bool isForced = false);
    // Somebody tries a single notice: when he turns away the next time, no others are left.
    bool isTestNotification = false;

    // Names the notices that nobody has written. They are left out.
    void Check(Engine::Complaints& complaints) const;

    static void Describe(Engine::Description<PushNotificationController>& d);

protected:
    void OnStart() override;

private:
    struct PushData {
        PushNotificationType pushType = PushNotificationType::None;
        std::string channelId;                         // by which the device sorts them
        std::string localizeTitleKey, localizeBodyKey; // those of the bank end in "_positive" or "_negative"
        static void Describe(Engine::Description<PushData>& d);
    };

    void OnFocus(bool hasFocus);
    void ScheduleReminder();
    void ScheduleBuildings();
    void ScheduleMoneyBox();
    const PushData* TryGet(PushNotificationType type) const;

    std::string largeIcon; // the name of a picture
    std::vector<PushData> pushDatas;
    Controller::NotificationController* notifications = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::BankController* bank = nullptr;
};

} // namespace Game::View
