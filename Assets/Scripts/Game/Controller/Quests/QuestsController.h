// The quests of a location. The main ones come one after the other; a fulfilled one waits until it is collected, while
// the next is offered. One that can't be done is passed over. One that the player can only wait for stands aside until
// it is fulfilled, as long as another gives him something to do. The daily ones come back at midnight, and so do the
// chests that their points open; they wait for the clock. What the old ones had earned by then is kept for the player.
//
// Whoever collects a quest delivers its reward and archives it.
#pragma once

#include "Core/Controller.h"
#include "Game/Controller/Quests/QuestController.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "engine/runtime/OrderedMap.h"

#include <set>

namespace Core {
class TimeController;
}

namespace Game::Controller {

class IParam;
class LocationController;

class QuestsController final : public Core::Controller<Data::QuestsInfo, Data::QuestsRecord> {
public:
    static constexpr const char* DailyTimerId = "DailyReset";

    QuestsController(Data::QuestsInfo& info, Data::QuestsRecord& saved, LocationController& location,
                     Core::TimeController& time, Engine::Scope& scope);
    // The quests begin when the location knows its modules.
    void Start();

    // Main ones first, each kind in the order in which they came.
    std::vector<QuestController*> ActiveQuests() const;
    Engine::Event<QuestController*> OnQuestActivated, OnQuestDeactivated;

    // Does nothing for a quest or chest that was archived already.
    void Archive(QuestController& quest);
    void Archive(const Data::QuestChestInfo& chest);
    // The one that has waited longest.
    void ArchiveFirst(Data::QuestType type);
    bool IsArchived(const QuestController& quest) const;
    bool IsArchived(const Data::QuestChestInfo& chest) const;
    // What the errands of the day have brought; none where nothing counts it.
    IParam* DailyPoints() const;
    // The points of the day suffice, and nobody has opened it.
    bool CanOpen(const Data::QuestChestInfo& chest) const;
    // The gems of earlier days' errands that the player hadn't collected, until he gets them; and how many those were.
    Korvane::Helpers::IReadOnlyReactive<int>& OwedGems() const;
    int PayOwedGems();
    // The quest still lives while they are told.
    Engine::Event<QuestController*> OnQuestArchived;
    Engine::Event<const Data::QuestChestInfo*> OnChestArchived;

    // Whether there are new daily quests that nobody has looked at.
    Korvane::Helpers::IReadOnlyReactive<bool>& DailyQuestsRefreshed() { return dailyQuestsRefreshed; }
    void ResetDailyQuestsRefreshed() { dailyQuestsRefreshed.Set(false); }

private:
    using Quest = std::shared_ptr<Data::QuestInfo>;
    using Active = Engine::OrderedMap<int, std::shared_ptr<QuestController>>;

    Active& ActiveOf(Data::QuestType type) { return type == Data::QuestType::Main ? activeMain : activeDailies; }
    void Begin();
    void Activate(const Quest& quest, int index);
    std::shared_ptr<QuestController> Make(const Quest& quest, int index);
    std::shared_ptr<QuestController> Deactivate(Data::QuestType type, int index);
    void ReturnToMain();
    // The one that the player works on.
    std::shared_ptr<QuestController> OpenMain() const;
    void ActivateNextMain();
    // Whether that gives the player something to do.
    bool ActivateMain(int index);
    void OnMainChanged(int index);
    void Offer(const std::shared_ptr<QuestController>& quest);
    void StandAside(std::shared_ptr<QuestController> quest);
    bool TryReturn(bool isLeftToTime);
    void CountAfterOthers(const Data::QuestInfo& next, int index);
    void CountPassedOver();
    void ActivateDailyQuests();
    void UpdateDailyDate();
    void ResetDailyQuests();
    void KeepUncollected();

    LocationController& location;
    Core::TimeController& time;
    Engine::Scope& scope;
    std::vector<Quest> mainQuests, dailyQuests;
    Active activeMain, activeDailies;
    Active aside;           // main ones that only time fulfils
    int mainQuestIndex = 0; // of the one to offer next
    std::set<int> passedOver;
    Korvane::Helpers::ReactiveValue<bool> dailyQuestsRefreshed;
};

} // namespace Game::Controller
