#include "Screen.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/UI/Controls/SliderUI.h"
#include "Game/UI/Controls/Tab.h"
#include "Game/UI/Messenger/GameMessengerUI.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Preferences.h"

namespace Game::UI {

using namespace Engine;

namespace {

class ControlsTest : public ScreenTest {
protected:
    SceneObject& Make(const std::string& record) {
        content.Write("Templates/Made.json", record);
        SceneObject& made = Template("Made").Make(Scenes::Current().Active().Root(), &scope);
        Wait(0.05);
        return made;
    }
};

TEST_F(ControlsTest, ToastsStayAWhileAndLeaveNoGap) {
    Core::BroadcastMessenger<Data::GameMessage> messenger;
    scope.Instance<Core::BroadcastMessenger<Data::GameMessage>, Core::IMessageReceiver<Data::GameMessage>>(messenger);
    SceneObject& place = Make(R"({"Canvas": {}, "column": "0",
        "GameMessengerUI": {"messagePrefab": "HUD/Toast", "messagesPlace": ""}})");
    Data::IncomeMessage message;
    const auto show = [&](double amount) {
        message.amount = amount;
        messenger.Send(message);
    };
    place.SetActive(false);
    show(12040);
    place.SetActive(true);
    Wait(1);
    show(-7);
    Wait(1);
    ASSERT_EQ(place.Children().size(), 2u);
    const auto title = [&](size_t i) { return place.Children()[i]->Find("Texts/Title")->Get<Text>()->GetText(); };
    EXPECT_EQ(title(0), "+12040");
    EXPECT_EQ(title(1), "-7");
    EXPECT_GT(place.Children()[0]->Get<Rectangle>()->Size().y, 40);
    Wait(7.297 - 2 - 0.05);
    EXPECT_EQ(place.Children().size(), 2u);
    EXPECT_LT(place.Children()[0]->Get<Rectangle>()->Size().y, 45);
    Wait(0.2);
    EXPECT_EQ(place.Children().size(), 1u);
}

TEST_F(ControlsTest, TheTabOfTheLastTimeIsOpen) {
    auto& preferences = Program::Part<Preferences>();
    preferences.Set("tab_Shop", 1);
    SceneObject& shop = Make(R"({"Canvas": {}, "TabsGroup": {"groupName": "Shop"}, "kids": [
        {"name": "A", "Toggle": {"isOn": true}, "Tab": {"contentPanel": "PanelA"}},
        {"name": "B", "Toggle": {}, "Tab": {"contentPanel": "PanelB"}},
        {"name": "PanelA"}, {"name": "PanelB"}]})");
    EXPECT_FALSE(shop.Find("PanelA")->IsActive());
    EXPECT_TRUE(shop.Find("PanelB")->IsActive());
    shop.Find("A")->Get<Toggle>()->SetOn(true);
    EXPECT_TRUE(shop.Find("PanelA")->IsActive());
    EXPECT_EQ(preferences.Int("tab_Shop"), 0);
}

TEST_F(ControlsTest, ButtonsThatCantBeUsedAreGreyAndSayWhy) {
    SceneObject& object = Make(R"({"Canvas": {}, "kids": [{"name": "Buy", "use": "Button", "with": {"color": "blue"},
        "kids": [{"name": "Tip", "CanvasGroup": {}, "ButtonToolTip": {"toolTip": "Buy/Tip", "fadeDuration": 0.5}}]}]})");
    SceneObject& buy = *object.Find("Buy");
    EXPECT_EQ(buy.Get<Shape>()->GetBox(), "btn.blue");
    buy.Get<Button>()->SetInteractable(false);
    Wait(0.05);
    EXPECT_EQ(buy.Get<Shape>()->GetBox(), "btn.off");
    EXPECT_EQ(buy.Find("Label")->Get<Text>()->GetStyle(), "mid.off");

    const auto& tip = *buy.Find("Tip")->Get<CanvasGroup>();
    EXPECT_EQ(tip.alpha, 0);
    buy.Get<Button>()->OnClickNonInteractable();
    Wait(0.7);
    EXPECT_EQ(tip.alpha, 1);
    Wait(1);
    EXPECT_EQ(tip.alpha, 0);
}

TEST_F(ControlsTest, ButtonsSpringUnderTheFingerAndSparkWithEachPress) {
    SceneObject& object = Make(R"({"Canvas": {}, "Button": {}, "ButtonFX": {"particle": "Ring",
        "effectColor": "#FF0000", "appliedParticleList": ["Ring"]}, "kids": [
        {"name": "Ring", "box": "bar", "active": false, "Burst": {"from": 1, "to": 2, "duration": 1}}]})");
    auto& button = *object.Get<Button>();
    const SceneObject& ring = *object.Find("Ring");
    EXPECT_EQ(ring.Get<Graphic>()->GetColor(), Color(1, 0, 0));
    button.OnPointerDown({});
    Wait(0.4);
    EXPECT_NEAR(object.LocalScale().x, 0.874, 1e-3);
    EXPECT_NEAR(ring.LocalScale().x, 1.64, 0.1);
    button.OnPointerUp({});
    Wait(0.25);
    EXPECT_EQ(object.LocalScale().x, 1);
    EXPECT_FALSE(object.Get<Canvas>()->overridesSorting);
    button.OnPointerDown({});
    EXPECT_EQ(ring.LocalScale().x, 1) << "once more from the beginning";
    EXPECT_EQ(ring.Get<CanvasGroup>()->alpha, 1);
}

TEST_F(ControlsTest, BarsGlowOnTheirWay) {
    SceneObject& bar = Make(R"({"Canvas": {}, "Slider": {}, "SliderUI": {"fillGraphic": "Fill", "duration": 2,
        "passiveColor": "#000000", "activeColor": "#FFFFFF", "fillEffect": "Sparks"},
        "kids": [{"name": "Fill", "box": "bar"}, {"name": "Sparks", "active": false}]})");
    const auto glow = [&] { return bar.Find("Fill")->Get<Graphic>()->GetColor().r; };
    bar.Get<SliderUI>()->Refresh(0, 10, 10, true);
    EXPECT_TRUE(bar.Find("Sparks")->IsActive());
    Wait(1);
    EXPECT_EQ(glow(), 1);
    Wait(1.1);
    EXPECT_EQ(glow(), 0);
    EXPECT_EQ(bar.Get<Slider>()->GetValue(), 10);
    bar.Get<SliderUI>()->Refresh(0, 10, 3, false);
    EXPECT_EQ(bar.Get<Slider>()->GetValue(), 3);
    EXPECT_FALSE(bar.Find("Sparks")->IsActive());
}

} // namespace
} // namespace Game::UI
