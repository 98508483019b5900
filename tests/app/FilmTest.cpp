// A film pays for something in the whole game.
#include "app/Game.h"

#include "Core/Trade/MoneyAds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/ControllerScope.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

static bool IsSilent() {
    std::vector<float> samples(9600);
    Engine::Program::Part<Engine::Audio>().Mixer().Mix(samples.data(), samples.size() / 2);
    return std::ranges::all_of(samples, [](float sample) { return sample == 0; });
}

TEST(Film, PaysWhileTheGameIsSilent) {
    const ContentFolder player;
    App::Game game({.saveFolder = player.Path()});
    Engine::Program::Part<Engine::Audio>().Listen();
    game.Loop().Run(4, 0.1);
    Engine::Assets::Load<Engine::Sound>("Sounds/MusicDay")->Samples()->Wait();
    auto& logic = Engine::Scenes::Current().FindFirst<Game::Controller::ControllerScope>()->Container();
    auto& trade = logic.Get<Core::TradeController>();
    const auto video = std::make_shared<Core::MoneyAds>("Bank");
    ASSERT_TRUE(trade.CanPay(video));
    EXPECT_FALSE(IsSilent());

    const auto outcome = trade.Pay(video);
    game.Loop().Run(1, 0.1);
    IsSilent(); // while it fades
    EXPECT_TRUE(IsSilent());
    game.Loop().Run(20, 0.1);
    EXPECT_EQ(outcome->Result(), true);
    EXPECT_FALSE(IsSilent());
}
