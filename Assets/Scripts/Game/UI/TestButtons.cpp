#include "Game/UI/TestButtons.h"

#include "Core/Reactive/TemporalValue.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "packages/feedback/FeedbackController.h"
#include "packages/localization/LocalizatorMenu.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/test-panel/KorvaneGameplayTestSuite.h"

namespace Game::UI {

namespace Localizator = Korvane::Localization::Localizator;
using Korvane::TestingGameplay::KorvaneGameplayTestSuite;

constexpr double FastForward = 25; // times as fast as usual

template <class Action>
void TestButtons::Add(const std::string& tab, const std::string& title, Action action) {
    if (auto* const suite = KorvaneGameplayTestSuite::Instance())
        suite->AddButton(tab, title, {this, [this, action] {
                                          if (locations)
                                              action();
                                      }});
}

void TestButtons::OnStart() {
    for (const double amount : {1e3, 1e6})
        Add("Money", "+" + Engine::FormatNumber(amount, "N0") + " crowns",
            [this, amount] { trade->Earn(std::make_shared<Data::MoneyParam>(Data::ParamIds::MoneySoft(), amount)); });
    Add("Money", "+100 gems", [this] { trade->Earn(std::make_shared<Core::MoneyHard>(100)); });
    for (const int hours : {1, 8, 24})
        Add("Time", "+" + std::to_string(hours) + " h",
            [this, hours] { PassHours(hours, passing.Restart()).Forget(); });
    for (Data::LocationId* const id : Data::LocationIds::All())
        Add("Places", id->Name(), [this, id] { Visit(*id); });
    Add("Texts", "Own language", &Localizator::LocalizatorSetDefault);
    Add("Texts", "Next language", [] {
        const int next = Localizator::LanguageIndex() + 1;
        Localizator::SetLanguageIndex(next < int(Localizator::Languages().size()) ? next : 0);
    });
    Add("Texts", "Newest texts", &Localizator::ForceFetch);
    Add("Services", "Ask for a review", [] {
        if (auto* const feedback = Korvane::Services::FeedbackController::Instance())
            feedback->ShowReviewNativeOrCustom();
    });
    Add("Services", "Ask for consent",
        [] { Korvane::Services::KorvaneLocator::UserPrivacyData().ShowDialog(0, true); });
}

void TestButtons::Visit(Data::LocationId& id) {
    if (!locations->IsOwned(id))
        locations->Own(id);
    if (!locations->TrySetLocation(id))
        Engine::Log::Warning("There is no scene of " + id.Name() + " yet.");
}

Engine::Task<> TestButtons::PassHours(double hours, Engine::CancellationToken) {
    const Core::TemporalValue faster(Engine::FrameLoop::Current().timeScale, FastForward);
    co_await Engine::Delay(hours * 3600 / schedule->timeSpeed);
}

void TestButtons::Describe(Engine::Description<TestButtons>& d) {
    d.Bases<Component>();
    d.Injected(&TestButtons::locations, &TestButtons::trade, &TestButtons::schedule);
}

} // namespace Game::UI
