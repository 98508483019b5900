/*
 * Builds the tabs and buttons of the testing page from a list and keeps them in step with it. Init
 * makes a tab button and a container for each tab and fills the container with buttons. A tap on a
 * tab travels as an event with its index to SwitchTabButton, which shows one container and hides
 * the others. UpdateButtons goes over the finished objects again to give them new names and
 * callbacks.
 */
#include "packages/test-panel/GameplayTestSuiteCheatButtonPanel.h"

namespace Korvane::TestingGameplay::UI {

constexpr float PressedButtonAlfa = 0.8f, NoPressedButtonAlfa = 0.6f;

// Serves building and renaming alike. It leaves the listeners alone, so a renamed tab still
// switches.
void GameplayTestSuiteTabButton::Init(const std::string& text, int newIndex) {
    Object().name = text;
    buttonTabText->SetText(text);
    index = newIndex;
}

void GameplayTestSuiteTabButton::Describe(Engine::Description<GameplayTestSuiteTabButton>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteTabButton::buttonTabText, &GameplayTestSuiteTabButton::buttonColor>();
}

// On a button that exists already the new callback takes the place of the old one.
void GameplayTestSuiteButton::Init(const std::string& text, Engine::Callback<void()> callback) {
    Object().name = text;
    buttonText->SetText(text);
    buttonCallback = std::move(callback);
}

void GameplayTestSuiteButton::Describe(Engine::Description<GameplayTestSuiteButton>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteButton::buttonText>();
}

void GameplayTestSuiteButtonsContainer::Describe(Engine::Description<GameplayTestSuiteButtonsContainer>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteButtonsContainer::buttonsParent>();
}

void GameplayTestSuiteCheatButtonPanel::Init(const std::vector<TabButtonInfo>& tabs) {
    for (const TabButtonInfo& tab : tabs) {
        auto& tabButton = *tabButtonPrefab.Make(*tabButtonParent).Get<GameplayTestSuiteTabButton>();
        // The count before the push is the new tab's position: the first gets 0, the third 2.
        // SwitchTabButton relies on this to find the container.
        tabButton.Init(tab.name, int(tabButtons.size()));
        tabButton.OnSwitchTabButton.AddListener(this, &GameplayTestSuiteCheatButtonPanel::SwitchTabButton);
        tabButtons.push_back(&tabButton);

        auto& container = *buttonsContainerPrefab.Make(*containerParent).Get<GameplayTestSuiteButtonsContainer>();
        container.Object().name = tab.name;
        // The list is still empty for the first container only, so the page opens on the first
        // tab.
        container.Object().SetActive(buttonContainers.empty());
        buttonContainers.push_back(&container);
        for (const ButtonInfo& info : tab.testButtonsByTab) {
            auto& button = *buttonPrefab.Make(container.ButtonsParent()).Get<GameplayTestSuiteButton>();
            button.Init(info.titleText, info.ButtonCallback);
            buttons.emplace(info.titleText, &button);
        }
    }
    // Matches the container that was left active above. A list without tabs is allowed and has
    // nothing to highlight.
    if (!tabButtons.empty())
        tabButtons[0]->ChangeButtonAlfa(PressedButtonAlfa);
}

void GameplayTestSuiteCheatButtonPanel::SwitchTabButton(int tabButtonIndex) {
    for (size_t i = 0; i < tabButtons.size(); i++) {
        // An index outside the list fits no tab, and then every container is hidden. A negative
        // one turns into a huge size_t and ends the same way.
        const bool isPressed = i == size_t(tabButtonIndex);
        buttonContainers[i]->Object().SetActive(isPressed);
        tabButtons[i]->ChangeButtonAlfa(isPressed ? PressedButtonAlfa : NoPressedButtonAlfa);
    }
}

void GameplayTestSuiteCheatButtonPanel::UpdateButtons(const std::vector<TabButtonInfo>& tabs) {
    for (size_t i = 0; i < tabs.size(); i++) {
        // Tabs are matched by position, not by name, so the list must keep the order in which it
        // was given to Init. Tabs beyond those that were built get no name, but their buttons are
        // still looked up.
        if (i < tabButtons.size())
            tabButtons[i]->Init(tabs[i].name, int(i));
        // Buttons are matched by title, whatever tab they are in. A title that Init never saw is
        // passed over.
        for (const ButtonInfo& info : tabs[i].testButtonsByTab)
            if (const auto known = buttons.find(info.titleText); known != buttons.end())
                known->second->Init(info.titleText, info.ButtonCallback);
    }
}

void GameplayTestSuiteCheatButtonPanel::Describe(Engine::Description<GameplayTestSuiteCheatButtonPanel>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteCheatButtonPanel::tabButtonPrefab, &GameplayTestSuiteCheatButtonPanel::buttonPrefab,
               &GameplayTestSuiteCheatButtonPanel::buttonsContainerPrefab,
               &GameplayTestSuiteCheatButtonPanel::tabButtonParent,
               &GameplayTestSuiteCheatButtonPanel::containerParent>();
}

} // namespace Korvane::TestingGameplay::UI
