#include "packages/test-panel/KorvaneGameplayTestSuite.h"

#include "engine/canvas/InputField.h"
#include "engine/canvas/Selectable.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"
#include "packages/test-panel/RegisterTestPanel.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace Korvane::TestingGameplay;
using testing::ElementsAre;

namespace {

class TestPanelTest : public testing::Test {
protected:
    TestPanelTest() {
        RegisterTestPanel();
        root = &Template("TestPanel").Make(Scenes::Current().Add("Test").Root());
    }

    void Open() {
        Program::Part<Input>().Press(Key::Space);
        program.Loop().Run(0.1);
    }
    void Click(const std::string& path) {
        SceneObject* const object = root->Find(path);
        ASSERT_TRUE(object) << path;
        ASSERT_TRUE(object->IsActive()) << path;
        object->Get<Button>()->OnClick();
    }
    std::string TextOf(const std::string& path) const { return root->Find(path)->Get<Text>()->GetText(); }
    // What the lines of the console say, from above.
    std::vector<std::string> Lines() const {
        std::vector<std::string> lines;
        for (const SceneObject* line : root->Find("Popup/Console/List/Lines")->Children())
            if (line->IsSwitchedOn())
                lines.push_back(line->Children()[1]->Get<Text>()->GetText());
        return lines;
    }

    Program program{{.contentFolders = {ProjectPath("Assets")}}};
    SceneObject* root;
};

} // namespace

TEST_F(TestPanelTest, StaysAwayWhileThePlayerWrites) {
    InputField& letter = Scenes::Current().Active().Root().AddChild("Letter").Add<InputField>();
    Selectable::Select(&letter);
    Open();
    EXPECT_FALSE(root->Find("Popup")->IsActive());
    Selectable::Select(nullptr);
    Open();
    EXPECT_TRUE(root->Find("Popup")->IsActive());
}

TEST_F(TestPanelTest, GroupsButtonsInTabs) {
    auto& suite = *KorvaneGameplayTestSuite::Instance();
    Trackable owner;
    std::vector<std::string> clicked;
    const auto note = [&](const std::string& what) {
        return Callback<void()>(&owner, [&clicked, what] { clicked.push_back(what); });
    };
    suite.AddButton("Money", "Rich", note("rich"));
    suite.AddButton("Time", "Hour", note("hour"));
    suite.AddButton("Money", "Poor", note("poor"));
    Open();
    const SceneObject& pages = *root->Find("Popup/Buttons/Pages");
    ASSERT_EQ(pages.Children().size(), 2u);
    EXPECT_TRUE(pages.Children()[0]->IsActive());
    pages.Children()[0]->Children()[1]->Get<Button>()->OnClick();
    root->Find("Popup/Buttons/Tabs")->Children()[1]->Get<Button>()->OnClick();
    EXPECT_FALSE(pages.Children()[0]->IsActive());
    EXPECT_TRUE(pages.Children()[1]->IsActive());

    suite.ClearTabButtonsInfo();
    suite.AddButton("Time", "Hour", note("another hour"));
    suite.UpdateButtons();
    pages.Children()[1]->Children()[0]->Get<Button>()->OnClick();
    EXPECT_THAT(clicked, ElementsAre("poor", "another hour"));
}

TEST_F(TestPanelTest, ShowsTheLogFromItsBeginning) {
    Log::Info("one");
    Log::Warning("two");
    Open();
    Log::Info("three");
    Click("Popup/Pages/ShowConsole");
    EXPECT_THAT(Lines(), ElementsAre("one", "two", "three"));

    Click("Popup/Console/Copy");
    EXPECT_EQ(Program::Part<Device>().Clipboard(), "one two three ");

    // The lines are used again, and each tap still counts once.
    Click("Popup/Console/Clear");
    Log::Info("four");
    EXPECT_THAT(Lines(), ElementsAre("four"));
    root->Find("Popup/Console/List/Lines")->Children()[0]->Get<Button>()->OnClick();
    EXPECT_EQ(TextOf("Popup/Console/Info/Message"), "four");
}

TEST_F(TestPanelTest, ShowsTheLatestOfALongLog) {
    constexpr size_t Most = Tools::GameplayTestSuiteConsole::MostMessages;
    Open();
    for (size_t i = 1; i <= Most + 2; i++)
        Log::Info(std::to_string(i));
    const std::vector<std::string> lines = Lines();
    ASSERT_EQ(lines.size(), Most);
    EXPECT_EQ(lines.front(), "3");
    EXPECT_EQ(lines.back(), std::to_string(Most + 2));
    Click("Popup/Pages/ShowConsole");
    Click("Popup/Console/Copy");
    EXPECT_TRUE(Program::Part<Device>().Clipboard().starts_with("3 4 5 "));
}

TEST_F(TestPanelTest, ClosesWithTheBackKeyAndNothingBehindItHears) {
    Open();
    auto& input = Program::Part<Input>();
    input.Press(Key::Back);
    program.Loop().Step(0.01);
    EXPECT_FALSE(root->Find("Popup")->IsActive());
    EXPECT_FALSE(input.WentDown(Key::Back));
    input.Press(Key::Back);
    program.Loop().Step(0.01);
    EXPECT_TRUE(input.WentDown(Key::Back));
}

TEST_F(TestPanelTest, KeepsWhatIsLoggedWhileItDraws) {
    Open();
    Trackable subscriber;
    Log::OnMessage().AddListener(&subscriber, [](const LogEntry& entry) { Log::Info("heard " + entry.text); });
    Log::Info("one");
    EXPECT_THAT(Lines(), ElementsAre("one", "heard one"));
}

TEST_F(TestPanelTest, ErrorsLightTheDotUntilSomebodyLooks) {
    const SceneObject& dot = *root->Find("Error");
    Log::Error("an error");
    EXPECT_FALSE(dot.IsActive()) << "players never open the panel";
    Open();
    EXPECT_TRUE(dot.IsActive());
    Click("Popup/Pages/ShowConsole");
    EXPECT_FALSE(dot.IsActive());
    Log::Warning("a warning");
    EXPECT_FALSE(dot.IsActive());
    Log::Error("another error");
    EXPECT_TRUE(dot.IsActive());
}

TEST_F(TestPanelTest, CountsFramesWhileSwitchedOn) {
    Open();
    const Text& fps = *root->Find("Fps")->Get<Text>();
    EXPECT_FALSE(fps.IsActive());
    Click("Popup/Pages/SwitchFps");
    for (int i = 0; i < 100; i++)
        program.Loop().Step(1 / 19.5);
    EXPECT_TRUE(fps.IsActive());
    EXPECT_EQ(fps.GetText(), "FPS: 20");
}

TEST_F(TestPanelTest, OpensWhenTheDeviceIsShaken) {
    const SceneObject& popup = *root->Find("Popup");
    program.Loop().Run(1);
    EXPECT_FALSE(popup.IsActive());
    Program::Part<Input>().acceleration = {0, 2.2f, -1};
    program.Loop().Run(0.05);
    EXPECT_TRUE(popup.IsActive());
}
