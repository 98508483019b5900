#include "Game/View/Notifications/PushNotificationController.h"

#include "Core/Trade/IMoney.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Notifications/NotificationController.h"
#include "Game/Controller/Params/IParam.h"
#include "engine/runtime/Complaints.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Program.h"
#include "packages/localization/Localizator.h"

#include <algorithm>

namespace Game::View {

namespace Localizator = Korvane::Localization::Localizator;

namespace {
constexpr int MoneyBoxId = 1, ReminderId = 2, FirstBuildingId = 3;
constexpr int64_t ShortestDelay = 180, Day = 86400; // seconds
} // namespace

void PushNotificationController::OnStart() {
    Engine::Program::Current().OnFocus.AddListener(this, &PushNotificationController::OnFocus);
}

void PushNotificationController::OnFocus(bool hasFocus) {
    if (hasFocus)
        return notifications->ClearAll();
    if (std::exchange(isTestNotification, false))
        return;
    ScheduleReminder();
    ScheduleBuildings();
    ScheduleMoneyBox();
}

const PushNotificationController::PushData* PushNotificationController::TryGet(PushNotificationType type) const {
    const auto found = std::ranges::find(pushDatas, type, &PushData::pushType);
    return found == pushDatas.end() ? nullptr : &*found;
}

void PushNotificationController::Check(Engine::Complaints& complaints) const {
    for (const auto type :
         {PushNotificationType::MoneyBox, PushNotificationType::RemindersInDay, PushNotificationType::Building})
        if (!TryGet(type))
            complaints.Add("its PushNotificationController has no notice of the type {0}", type);
}

void PushNotificationController::Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds,
                                          const std::string& title, const std::string& body, bool isForced) {
    if ((isForced || delaySeconds >= ShortestDelay) && notifications->IsPushEnabled())
        notifications->Schedule(channelId, notificationId, delaySeconds, title, body, largeIcon);
}

void PushNotificationController::ScheduleReminder() {
    if (const PushData* const data = TryGet(PushNotificationType::RemindersInDay))
        Schedule(data->channelId, ReminderId, Day, Localizator::Get(data->localizeTitleKey), "");
}

void PushNotificationController::ScheduleBuildings() {
    const PushData* const data = TryGet(PushNotificationType::Building);
    if (!data)
        return;
    int id = FirstBuildingId;
    for (Controller::ModuleController* const module : location->RootModule().EnumerateDescending(false)) {
        const Controller::IParam* const duration = module->TryGetUpgradeDuration();
        const float remaining = module->UpgradeDurationRemain();
        if (module->IsOwned() || module->Submodules().empty() || !module->IsUpgrading() || !duration)
            continue;
        const std::string name = module->Descriptor().id->ToLocalizationId();
        if (*duration <= double(remaining))
            Engine::Log::Error(name + "  skip"); // nobody has begun
        else
            Schedule(data->channelId, id++, int64_t(remaining), Localizator::Get(data->localizeTitleKey),
                     Engine::Format(Localizator::Get(data->localizeBodyKey), Localizator::Get(name)));
    }
}

void PushNotificationController::ScheduleMoneyBox() {
    const PushData* const data = TryGet(PushNotificationType::MoneyBox);
    const Controller::IParam* const duration = bank->BankDuration();
    if (!data || !duration)
        return;
    const double seconds = std::floor(*duration);
    const auto money = bank->GetRewardMoney(Engine::TimeSpan::FromSeconds(seconds), false);
    if (money.empty())
        return Engine::Log::Error("Soft currency not found");
    const std::string postfix = money.front()->Amount() > 0 ? "_positive" : "_negative";
    Schedule(data->channelId, MoneyBoxId, int64_t(seconds), Localizator::Get(data->localizeTitleKey + postfix),
             Localizator::Get(data->localizeBodyKey + postfix));
}

void PushNotificationController::PushData::Describe(Engine::Description<PushData>& d) {
    d.Authored<&PushData::pushType, &PushData::channelId, &PushData::localizeTitleKey, &PushData::localizeBodyKey>();
}

void PushNotificationController::Describe(Engine::Description<PushNotificationController>& d) {
    d.Bases<Component>();
    d.Authored<&PushNotificationController::largeIcon, &PushNotificationController::pushDatas>();
    d.Injected(&PushNotificationController::notifications, &PushNotificationController::location,
               &PushNotificationController::bank);
}

} // namespace Game::View
