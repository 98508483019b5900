// Whatever happens to the real game and its save folder, the player loses nothing, and hears what can be done.
#include "GameTest.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/UI/Modals/SavingModal.h"
#include "engine/device/Files.h"
#include "packages/localization/Localizator.h"
#include "tests/tools/playtest/Windows.h"

#include <csignal>
#include <map>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace Game;
using testing::HasSubstr;

namespace {

// What somebody has who buys levels for a gem each.
struct Wealth {
    int gems, levels;
    int Total() const { return gems + levels; }
};

struct SavingTest : GameChecks {
    static Wealth Count() {
        Wealth wealth{int(Gems()), 0};
        for (Controller::ModuleController* const module : City().Modules())
            wealth.levels += module->Level().Value();
        return wealth;
    }

    static void BuyLevel() {
        for (Controller::ModuleController* const module : City().Modules()) {
            if (!module->GetNextGradeFailures().empty())
                continue;
            const auto buy = [module] {
                module->Upgrade();
                if (module->IsUpgrading())
                    module->FinishUpgrade();
            };
            Logic<Core::TradeController>().Pay(std::make_shared<Core::MoneyHard>(1))->OnSuccess({module, buy});
            return;
        }
    }

    // Buys and saves until it is killed, and says before each purchase what is there.
    [[noreturn]] static void BuyUntilKilled(const std::filesystem::path& folder, int report) {
        Playtest playtest({.saveFolder = folder, .settings = R"({"autosavePeriod": 0.001})"});
        playtest.Seconds(6);
        // Far more than there are levels: only a new game ever has so few.
        if (Count().gems < 100)
            Logic<Core::TradeController>().Earn(std::make_shared<Core::MoneyHard>(1'000'000));
        playtest.Frames(60);
        for (Wealth wealth = Count(); write(report, &wealth, sizeof wealth) == sizeof wealth; wealth = Count()) {
            BuyLevel();
            playtest.Frames(1);
        }
        _exit(1);
    }
};

} // namespace

TEST_F(SavingTest, NoGemIsLostWhenTheGameIsKilledWhileItBuys) {
    std::mt19937 random{std::random_device()()};
    Wealth first{}, latest{};
    for (int run = 0; run < 6; ++run) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t game = fork();
        if (game == 0)
            BuyUntilKilled(player.Path(), ends[1]);
        close(ends[1]);
        ASSERT_EQ(read(ends[0], &latest, sizeof latest), ssize_t(sizeof latest));
        if (run == 0)
            first = latest;
        EXPECT_EQ(latest.Total(), first.Total()) << "run " << run;
        // However slow the machine is, some purchases are saved by then. A save takes less than a millisecond.
        Wealth later;
        for (int purchases = 0; purchases < 20; ++purchases)
            ASSERT_EQ(read(ends[0], &later, sizeof later), ssize_t(sizeof later));
        usleep(unsigned(random() % 2'000));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        close(ends[0]);
    }
    EXPECT_GT(latest.levels, first.levels);
}

TEST_F(SavingTest, AFullDiskIsToldOnceAndSavingGoesOn) {
    Playtest playtest({.saveFolder = player.Path(), .settings = R"({"autosavePeriod": 1})"});
    playtest.Seconds(6);
    std::filesystem::create_symlink("/dev/full", player / "latest.parcel.buffer");
    Logic<Core::TradeController>().Earn(std::make_shared<Core::MoneyHard>(77));
    playtest.Seconds(3);
    using Korvane::Localization::SystemLanguage;
    for (const auto& [language, advice] : std::map<SystemLanguage, const char*>{{SystemLanguage::Russian, "Освободите"},
                                                                                {SystemLanguage::German, "Platz"},
                                                                                {SystemLanguage::Spanish, "Libera"},
                                                                                {SystemLanguage::English, "room"}}) {
        Korvane::Localization::Localizator::SetLanguage(language);
        EXPECT_THAT(playtest.Do("read SavingModal(1)/Panel/Advice Text.text").AsText(), HasSubstr(advice));
    }
    playtest.Do("tap SavingModal(1)/Panel/Ok");
    playtest.Seconds(5);
    EXPECT_ANY_THROW(playtest.Do("show SavingModal(1)")) << "told once";
    std::filesystem::remove(player / "latest.parcel.buffer");
    playtest.Seconds(3);
    const int gems = Count().gems;
    playtest.Restart();
    playtest.Seconds(6);
    EXPECT_EQ(Count().gems, gems);
}

TEST_F(SavingTest, ALongPathStaysInTheWindow) {
    const std::string folder = player / "home/steward/.local/share/games/of-all-kinds" / std::string(100, 'm');
    Playtest playtest({.saveFolder = folder});
    playtest.Seconds(6);
    Windows().Show<UI::SavingModal>()->Tell(Korvane::Persistence::Distributor::Error::NotReadable);
    for (const auto language : Korvane::Localization::Localizator::Languages()) {
        SCOPED_TRACE(Engine::EnumName(language));
        Korvane::Localization::Localizator::SetLanguage(language);
        playtest.Seconds(0.5);
        ExpectTextsInPlace("SavingModal(1)");
    }
}

TEST_F(SavingTest, ASecondGameOnTheSameFolderSaysSo) {
    const Engine::Files::Lock other(player.Path());
    EXPECT_THAT([&] { Playtest({.saveFolder = player.Path()}); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("running on the save folder")));
}
