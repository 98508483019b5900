// Whatever the game says can be read: each window, each tip on a grey button and each toast, in every language.
#include "AllWindows.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/UI/Controls/ButtonToolTip.h"
#include "Game/UI/Quests/MainQuestUI.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/UI/UIScope.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "packages/localization/Localizator.h"
#include "packages/localization/LocalizeText.h"
#include "tests/ProjectPath.h"
#include "tests/tools/playtest/Windows.h"

using namespace Game;
using Engine::Scenes;
using Korvane::Localization::SystemLanguage;
namespace Localizator = Korvane::Localization::Localizator;

namespace {

struct ReadableTest : AllWindowsTest {
    ReadableTest() {
        for (Controller::ModuleController* const module : City().Modules())
            if (!module->IsOwned()) {
                module->Upgrade();
                module->FinishUpgrade();
            }
        playtest.Seconds(1);
        CloseAll();
    }

    void CloseAll() {
        auto& modals = Windows();
        while (modals.Stack().size() > 1) {
            modals.StackTop()->HideInstant();
            playtest.Frames(3); // the next celebration may wait for that
        }
    }
    // All keys of the game's texts that begin so.
    static std::vector<std::string> Keys(std::string_view beginning) {
        std::ifstream table(ProjectPath("Assets/Tables/Localization/general.tsv"));
        std::vector<std::string> keys;
        for (std::string line; std::getline(table, line);)
            if (line.starts_with(beginning))
                keys.push_back(line.substr(0, line.find('\t')));
        return keys;
    }
    // In the language that is spoken.
    void ExpectReadable(Engine::SceneObject& window) {
        const auto tips = window.GetAllInChildren<UI::ButtonToolTip>();
        const auto length = [](const std::string& key) { return Localizator::Get(key).size(); };
        const std::string longest = std::ranges::max(Keys("tip_"), {}, length);
        for (UI::ButtonToolTip* const tip : tips) {
            tip->Object().Get<Core::TradeButton>()->SetInteractable(false, longest);
            tip->OnClick();
        }
        playtest.Seconds(tips.empty() ? 0.05 : 0.4);
        for (const UI::ButtonToolTip* const tip : tips)
            EXPECT_EQ(tip->Object().Find("Tip")->Get<Engine::CanvasGroup>()->alpha, 1) << tip->Object().Path();
        ExpectTextsInPlace(window);
        playtest.Seconds(tips.empty() ? 0 : 0.8);
        for (const UI::ButtonToolTip* const tip : tips) { // lessons give for nothing what costs something
            auto& button = *tip->Object().Get<Core::TradeButton>();
            const auto price = button.Money();
            button.SetMoney(std::make_shared<Core::MoneyFree>());
            playtest.Frames(1);
            ExpectTextsInPlace(button.Object());
            button.SetMoney(price);
        }
    }
};

TEST_F(ReadableTest, EveryWindow) {
    auto& modals = Windows();
    auto& location = *Scenes::Current().FindFirst<View::LocationView>();
    const auto check = [&](const std::string& name) {
        SCOPED_TRACE(name);
        playtest.Seconds(0.6);
        Core::CanvasModal* const window = modals.StackTop();
        if (modals.Stack().size() < 2) {
            ADD_FAILURE() << "it didn't open";
            return;
        }
        ExpectReadable(window->Object());
        CloseAll();
    };
    const Core::ModalArguments arguments = WhatWindowsAreAbout();
    for (const SystemLanguage language : Localizator::Languages()) { // what is put together at first stays so
        SCOPED_TRACE(Engine::EnumName(language));
        Localizator::SetLanguage(language);
        for (const char* const module : {"Room", "Bed", "Kitchen", "Infirmary", "EngineeringBureau", "FightingArena",
                                         "Training", "GuardPost", "VisitRoom", "Registration"}) {
            location.Interact(*location.TryGet(Data::ModuleDescriptor(module)));
            check(module);
        }
        for (const std::string& name : WindowsAboutThese()) {
            try {
                modals.Show(Engine::Template(name), arguments);
                check(name);
            } catch (const std::exception& failure) {
                ADD_FAILURE() << name << ": " << failure.what();
            }
        }
    }
}

TEST_F(ReadableTest, EveryToast) {
    const std::string place = "HUDModal(0)/Messages";
    auto& sender = Logic<Core::IMessageSender<Data::GameMessage>>();
    for (const SystemLanguage language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        for (const std::string& key : Keys("message_")) {
            Data::IncomeMessage income;
            income.amount = -123456;
            Data::RecoveryMessage news;
            income.messageId = news.messageId = key;
            sender.Send(income);
            sender.Send(news);
            playtest.Seconds(1);
            EXPECT_GE(Scenes::Current().FindObject(place)->Children().size(), 2u);
            ExpectTextsInPlace(place);
            while (!Scenes::Current().FindObject(place)->Children().empty()) {
                Scenes::Current().FindObject(place)->Children().front()->Destroy();
                playtest.Frames(1);
            }
        }
    }
}

TEST_F(ReadableTest, TheScreenBehindAllWindows) {
    playtest.Seconds(3); // goals slide in
    for (const SystemLanguage language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        for (const char* const part : {"Money", "Top", "Goals", "Earnings", "Dock"})
            ExpectReadable(*Scenes::Current().FindObject(std::string("HUDModal(0)/") + part));
    }
}

TEST_F(ReadableTest, EveryGoal) {
    std::map<std::string, const Data::QuestInfo*> longest; // later ones ask for more
    for (const auto& quest : Logic<Data::QuestsInfo>().Quests())
        if (quest->Type() == Data::QuestType::Main)
            longest[quest->LocalizationId()] = quest.get();
    playtest.Seconds(3); // the goals slide in
    auto& title = *Scenes::Current().FindFirst<UI::MainQuestUI>()->Object().Find("Card/Title");
    for (const SystemLanguage language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        for (const auto& [key, quest] : longest) {
            const auto& goal = dynamic_cast<const Data::ParamGoalInfo&>(*quest->GoalInfo());
            auto& text = *title.Get<Korvane::Localization::LocalizeText>();
            text.SetArguments({"", goal.FormatValue(goal.Value()), goal.FormatValue(goal.AggregatorNumber())});
            text.SetID(key);
            playtest.Frames(1);
            ExpectTextsInPlace(title);
        }
    }
}

TEST_F(ReadableTest, EveryFilm) {
    for (const auto& file : std::filesystem::directory_iterator(ProjectPath("Assets/Templates/Ads"))) {
        const std::string name = file.path().stem();
        if (!name.starts_with("Film"))
            continue;
        auto& film = Engine::Template("Ads/" + name).Make(Scenes::Current().Active().Root());
        for (const SystemLanguage language : Localizator::Languages()) {
            Localizator::SetLanguage(language);
            playtest.Frames(1);
            for (auto* const group : film.GetAllInChildren<Engine::CanvasGroup>())
                group->alpha = 1; // what is told later, too
            ExpectTextsInPlace(film);
        }
        film.Destroy();
    }
}

TEST_F(ReadableTest, EveryWordOfTheSteward) {
    auto& speech = *Windows().Show<UI::Tutorial::TutorialSpeechModal>();
    for (const SystemLanguage language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        for (const std::string& key : Keys("tutor_")) {
            speech.SetMessage(key);
            playtest.Frames(2);
            ExpectTextsInPlace(speech.Object());
        }
    }
}

} // namespace
