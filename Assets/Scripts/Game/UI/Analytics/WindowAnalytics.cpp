/*
 * Reports what happens in windows and on their buttons. OpeningCountModalAnalytics counts directly
 * in OnStart; the others add listeners there and report later. BankRewardAnalytics has the longest
 * path: a paid button stores the multiplier and the balance, a changed reward may renew the sum,
 * and the hiding of the window sends all of it in one event. AnalyticalQuestPanel keeps its last
 * tap and its count in player prefs, not in the component.
 */
#include "Game/UI/Analytics/WindowAnalytics.h"

#include "Core/Extensions/StringExtensions.h"
#include "Core/Modals/CanvasModal.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Analytics/AnalyticsController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Quests/QuestController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/UI/Bank/BankModal.h"
#include "Game/UI/Quests/MainQuestUI.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Letters.h"

namespace Game::UI {

using Controller::BankReward;
using Korvane::Helpers::ReactivePlayerPrefInt;
using Korvane::Helpers::ReactivePlayerPrefString;

static void Erase(std::string& text, std::string_view part) {
    // The search starts over after each removal, so a match formed by the joined ends goes as
    // well: "momodaldal" becomes "modal" and then nothing. The part must not be empty, since an
    // empty one is found forever.
    for (size_t at; (at = text.find(part)) != text.npos;)
        text.erase(at, part.size());
}

void OpeningCountModalAnalytics::OnStart() {
    if (!analytics || !Object().Get<Core::CanvasModal>())
        return;
    // "BankModal" becomes "bankmodal", then "bank", and counts as "player_bank_window_opened".
    // Lowering the case has to come first, because Erase looks for "modal" in small letters.
    std::string window = Engine::ToLower(Core::ToOnlyLetters(Object().name));
    Erase(window, "modal");
    analytics->Inc("player_" + window + "_window_opened");
}

// Adds the amounts whatever kind of money they are; an empty reward gives 0.
static double SumOf(const BankReward& reward) {
    double sum = 0;
    for (const auto& part : reward.money)
        sum += part->Amount();
    return sum;
}

void BankRewardAnalytics::OnStart() {
    // Taken at the start because Tell reads only this field and doesn't ask the bank again.
    softMoneyAmount = SumOf(bank->Reward());
    if (const auto* const window = Object().Get<BankModal>())
        for (const BankModal::MultiplyButton& each : window->MultiplyButtons())
            each.button->OnTraded.AddListener(this, [this, chosen = each.multiplier](const Core::Money&, bool isPaid) {
                if (!isPaid)
                    return;
                multiplier = chosen;
                // The balance is noted at the trade, so that the event shows this one and not the
                // balance at the time the window closes.
                moneyBalance = analytics->GetParam(moneyParam);
            });
    modal->OnHidden.AddListener(this, &BankRewardAnalytics::Tell);
    bank->Reward().OnChanged.AddListener(this, &BankRewardAnalytics::OnReward);
}

void BankRewardAnalytics::OnReward(const BankReward& reward) {
    // An emptied reward must not wipe out the sum that Tell still has to send. After a choice with
    // multiplier 0 the sum stays as it was, too.
    if (!reward.money.empty() && multiplier != 0)
        softMoneyAmount = SumOf(reward);
}

void BankRewardAnalytics::Tell() {
    // The multiplier starts at 1, so a window closed without a paid button is "Basic". Both 0 and
    // 2 mean "RV", 3 means "Crystals", and other values leave the type empty.
    const char* const type = multiplier == 0 || multiplier == 2 ? "RV"
                             : multiplier == 1                  ? "Basic"
                             : multiplier == 3                  ? "Crystals"
                                                                : "";
    // A sum of 100 is sent as 300 with multiplier 3, but as 100 with multiplier 0, which would
    // otherwise turn it into nothing. A sum of exactly 0 counts as "Negative". Without a paid
    // button, MoneyBalance is the balance at this moment.
    analytics->LogEventFirebase("Offline_Reward",
                                {{"Balance", softMoneyAmount > 0 ? "Positive" : "Negative"},
                                 {"Type", type},
                                 {"Money", multiplier > 0 ? softMoneyAmount * double(multiplier) : softMoneyAmount},
                                 {"MoneyBalance", moneyBalance.value_or(analytics->GetParam(moneyParam))}});
}

void PressCounter::OnStart() {
    // The name is asked of the subclass at each press; an object without a button counts nothing.
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, [this] { analytics->Inc(Name()); });
}

void AnalyticalQuestReward::OnStart() {
    modal->OnHidden.AddListener(this, &AnalyticalQuestReward::Tell);
}

void AnalyticalQuestReward::Tell() const {
    // Only rewards of money are reported; for other kinds the cast fails and no event is sent.
    const auto* const reward = dynamic_cast<const Core::MoneyRewardInfo*>(quest->Info().RewardInfo().get());
    if (!reward)
        return;
    const Core::IMoney* const money = reward->Money().get();
    // The amount lands in the field of its own kind and the other gets 0: 40 of hard money are
    // sent as Money 0 and Crystals 40. Null money fails both casts, so it is never dereferenced.
    const auto amountOf = [&](bool isThatKind) { return isThatKind ? money->Amount() : 0; };
    analytics->LogEventFirebase("Mission_Reward", {{"ID", location->Slot().archivedQuestCount.Value()},
                                                   {"Money", amountOf(dynamic_cast<const Data::MoneyParam*>(money))},
                                                   {"MoneyBalance", analytics->GetParam(Data::ParamIds::MoneySoft())},
                                                   {"Crystals", amountOf(dynamic_cast<const Core::MoneyHard*>(money))},
                                                   {"CrystalsBalance", trade->Slot().GetMoney("Hard").Value()}});
}

void AnalyticalQuestPanel::OnStart() {
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, &AnalyticalQuestPanel::ChangeValue);
}

void AnalyticalQuestPanel::ChangeValue() {
    // The quest is looked up at each press, not kept from the start. A press without a quest, or
    // on a complete one, doesn't count.
    const auto* const view = Object().GetInParents<MainQuestUI>();
    Controller::QuestController* const quest = view ? view->Quest() : nullptr;
    if (!quest || quest->IsComplete())
        return;
    // Only quests that pair modules with a parameter goal can be told apart by the text built
    // below, so others are left out.
    const auto* const modules = dynamic_cast<const Data::ModuleEntityInfo*>(quest->Info().EntityInfo().get());
    const auto* const goal = dynamic_cast<const Data::ParamGoalInfo*>(quest->Info().GoalInfo().get());
    if (!modules || !goal)
        return;
    const std::string& location = quest->Info().LocationId()->Name();
    // Identifies the quest by its content: location, module names, goal value and aggregator
    // number, joined without separators. Modules "A" and "B" with value 5 and number 1 add "AB51"
    // to the location.
    std::string tap = quest->Info().LocationId()->ToString();
    for (const Data::ModuleId* const module : modules->ModuleIds())
        tap += module->Name();
    tap += Engine::Format("{0}{1}", goal->Value(), goal->AggregatorNumber());
    // Each location remembers only its latest tap. Tapping quest A twice in a row counts once, but
    // A, B and A again count three times.
    ReactivePlayerPrefString lastQuestTapId("last_quest_tap_" + location, "");
    if (lastQuestTapId.Value() == tap)
        return;
    lastQuestTapId.Set(tap);
    ReactivePlayerPrefInt cityQuestTapCount(location + " ui_quests_tapped", 0);
    cityQuestTapCount.Set(cityQuestTapCount + 1);
    // Sends the location's running total, not a step of one.
    analytics->SetUntracked("ui_quests_tapped", cityQuestTapCount.Value());
}

void OpeningCountModalAnalytics::Describe(Engine::Description<OpeningCountModalAnalytics>& d) {
    d.Bases<Component>();
    // Injected with false, as OnStart tests for missing analytics and then does nothing.
    d.Injected(&OpeningCountModalAnalytics::analytics, false);
}

void BankRewardAnalytics::Describe(Engine::Description<BankRewardAnalytics>& d) {
    d.Bases<Component>();
    // The parameter whose balance is reported is authored on the component, while the services and
    // the window are injected.
    d.Authored<&BankRewardAnalytics::moneyParam>();
    d.Injected(&BankRewardAnalytics::analytics, &BankRewardAnalytics::bank, &BankRewardAnalytics::modal);
}

void PressCounter::Describe(Engine::Description<PressCounter>& d) {
    d.Bases<Component>();
    d.Injected(&PressCounter::analytics);
}

void AnalyticalQuestReward::Describe(Engine::Description<AnalyticalQuestReward>& d) {
    d.Bases<Component>();
    d.Injected(&AnalyticalQuestReward::analytics, &AnalyticalQuestReward::trade, &AnalyticalQuestReward::location,
               &AnalyticalQuestReward::quest, &AnalyticalQuestReward::modal);
}

void AnalyticalQuestPanel::Describe(Engine::Description<AnalyticalQuestPanel>& d) {
    d.Bases<Component>();
    d.Injected(&AnalyticalQuestPanel::analytics);
}

} // namespace Game::UI
