// The page of testing buttons, grouped in tabs.
#pragma once

#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Callback.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <map>

namespace Korvane::TestingGameplay {

// What is wanted of one button. The object on the screen is made from it in the panel's Init.
struct ButtonInfo {
    // The title is also the key by which UpdateButtons finds the button again, so it has to stay
    // the same between the two calls.
    std::string tabName, titleText;
    // The button takes a copy. A new callback in the list has no effect on a finished button until
    // UpdateButtons runs.
    Engine::Callback<void()> ButtonCallback;
};
struct TabButtonInfo {
    std::string name;
    std::vector<ButtonInfo> testButtonsByTab;
};

namespace UI {

class GameplayTestSuiteTabButton : public Engine::Component {
public:
    Engine::Event<int> OnSwitchTabButton; // with its index

    void Init(const std::string& text, int newIndex);
    // Only reports the index. Showing one container means hiding the others, and those are known
    // to the panel alone.
    void SwitchTabButton() { OnSwitchTabButton(index); }
    void ChangeButtonAlfa(float alfa) { buttonColor->SetAlpha(alfa); }

    static void Describe(Engine::Description<GameplayTestSuiteTabButton>& d);

private:
    Engine::Ref<Engine::Text> buttonTabText;
    Engine::Ref<Engine::Shape> buttonColor;
    // The position in both tabButtons and buttonContainers: 2 stands for the third tab.
    int index = 0;
};

class GameplayTestSuiteButton : public Engine::Component {
public:
    void Init(const std::string& text, Engine::Callback<void()> callback);
    void OnClick() { buttonCallback(); }

    static void Describe(Engine::Description<GameplayTestSuiteButton>& d);

private:
    Engine::Ref<Engine::Text> buttonText;
    Engine::Callback<void()> buttonCallback;
};

// The buttons of one tab.
class GameplayTestSuiteButtonsContainer : public Engine::Component {
public:
    Engine::SceneObject& ButtonsParent() const { return *buttonsParent; }

    static void Describe(Engine::Description<GameplayTestSuiteButtonsContainer>& d);

private:
    Engine::Ref<Engine::SceneObject> buttonsParent;
};

class GameplayTestSuiteCheatButtonPanel : public Engine::Component {
public:
    // Adds to the lists without emptying them, so a second call would build a second set of tabs.
    // GameplayTestSuitePopup lets it through once.
    void Init(const std::vector<TabButtonInfo>& tabs);
    // Renames tabs and replaces callbacks by the buttons' titles; makes no new ones.
    void UpdateButtons(const std::vector<TabButtonInfo>& tabs);
    void SwitchTabButton(int tabButtonIndex);

    static void Describe(Engine::Description<GameplayTestSuiteCheatButtonPanel>& d);

private:
    Engine::Template tabButtonPrefab, buttonPrefab, buttonsContainerPrefab;
    Engine::Ref<Engine::SceneObject> tabButtonParent, containerParent;
    // Entry i here and entry i of buttonContainers belong to the same tab; both lists must grow
    // together. The pointers don't own the scene's objects.
    std::vector<GameplayTestSuiteTabButton*> tabButtons;
    std::vector<GameplayTestSuiteButtonsContainer*> buttonContainers; // of each tab
    // By title over all tabs. Two tabs may use the same title, which a plain map couldn't hold.
    std::multimap<std::string, GameplayTestSuiteButton*> buttons;
};

} // namespace UI
} // namespace Korvane::TestingGameplay
