#include "Screen.h"

#include "Game/UI/Modals/QuitModal.h"
#include "engine/device/Device.h"

namespace Game::UI {

using namespace Engine;

namespace {

// A window that stands for the HUD, with a badge that goes while another window covers it.
const char* const Hud = R"({"name": "Hud", "at": "fill 0 0 0 0", "Canvas": {}, "CanvasModal": {}, "CanvasGroup": {},
    "BackButtonModalReaction": {"reactions": "BackButtonModalReaction.ShowQuit"},
    "DisappearWhenModalObscured": {"groupsToFade": ["Badge"]},
    "kids": [{"name": "Badge", "CanvasGroup": {}, "kids": [{"name": "Above", "RelativeDrawOrder": {"order": 2}}]}]})";

class GameModalsTest : public ScreenTest {
protected:
    GameModalsTest() {
        content.Write("Templates/Hud.json", Hud);
        Open(R"({"initialModal": "Hud", "modals": ["Modals/QuitModal"]})");
    }
};

TEST_F(GameModalsTest, TheBackKeyAsksWhetherToQuitAndClosesOneWindowAtATime) {
    EXPECT_EQ(Top(), "Hud(0)");
    PressBack();
    EXPECT_EQ(Top(), "QuitModal(1)");
    Modals().Show(Template("Modals/QuitModal"), Core::ModalArguments());
    Wait(0.5);
    PressBack();
    EXPECT_EQ(Top(), "QuitModal(1)");
    program.Loop().timeScale = 0;
    PressBack();
    EXPECT_EQ(Top(), "Hud(0)");
    EXPECT_FALSE(Program::Part<Device>().IsQuitting());
}

TEST_F(GameModalsTest, ThePlayerStaysOrLeaves) {
    for (const char* way : {"Panel/Buttons/Stay", "Panel/Close"}) {
        PressBack();
        Tap(way);
        EXPECT_EQ(Top(), "Hud(0)") << way;
    }
    PressBack();
    Tap("Panel/Buttons/Leave");
    EXPECT_TRUE(Program::Part<Device>().IsQuitting());
}

TEST_F(GameModalsTest, TheGameKnowsItsWindows) {
    const auto info = Assets::Load<Core::ModalsInfo>("Infos/ModalsInfo");
    EXPECT_TRUE(info->Find(Class::Of<QuitModal>()));
}

TEST_F(GameModalsTest, CoveredPartsFade) {
    SceneObject& badge = *Modals().StackTop()->Object().Find("Badge");
    EXPECT_EQ(badge.Find("Above")->Get<Canvas>()->Order(), 1002);
    PressBack();
    EXPECT_EQ(badge.Get<CanvasGroup>()->alpha, 0);
    PressBack();
    EXPECT_EQ(badge.Get<CanvasGroup>()->alpha, 1);
}

} // namespace
} // namespace Game::UI
