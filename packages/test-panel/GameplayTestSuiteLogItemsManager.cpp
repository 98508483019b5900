/*
 * Draws log messages as lines and moves those lines between a pool of hidden ones and a list of
 * visible ones. PopLogView takes a line out of the pool and shows it, PushLogView gives it back,
 * and ClearLogs does so for them all. Init has to run before any of these, as it creates the pool.
 */
#include "packages/test-panel/GameplayTestSuiteLogItemsManager.h"

namespace Korvane::TestingGameplay {

using namespace Engine;
using UI::GameplayTestSuiteLogItemView;

static Color ColorOf(LogLevel type) {
    switch (type) {
    case LogLevel::Info:
        return {1, 1, 1, 1};
    case LogLevel::Warning:
        return {1, 0.9215686f, 0.01568627f, 1};
    // Errors, and whatever else is neither Info nor Warning, are red.
    default:
        return {1, 0, 0, 1};
    }
}

void GameplayTestSuiteLogItemView::Init(const Tools::LogMessage& newMessage) {
    // Kept whole, although the line shows only the text: ShowLogInfo hands on the stack trace too.
    logMessage = newMessage;
    message->SetText(logMessage.message);
    logTypeImage->SetColor(ColorOf(logMessage.type));
}

void GameplayTestSuiteLogItemView::Describe(Description<GameplayTestSuiteLogItemView>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteLogItemView::message, &GameplayTestSuiteLogItemView::logTypeImage>();
}

namespace Managers {

void GameplayTestSuiteLogItemsManager::Init() {
    // The pool waits until here because the count, the template and the parent are authored
    // values. It gets a way to make lines by itself.
    inactivePoolLog.emplace(objectsCount, [this] { return CreateLogViewItem(); });
}

GameplayTestSuiteLogItemView* GameplayTestSuiteLogItemsManager::CreateLogViewItem() {
    SceneObject& view = logViewPrefab.Make(*logViewParent);
    // A new line stays hidden until PopLogView hands it out.
    view.SetActive(false);
    return view.Get<GameplayTestSuiteLogItemView>();
}

GameplayTestSuiteLogItemView& GameplayTestSuiteLogItemsManager::PopLogView() {
    if (activePoolLog.size() == Tools::GameplayTestSuiteConsole::MostMessages) {
        // The uppermost line becomes the last one.
        activePoolLog.front()->Object().SetSiblingIndex(-1);
        // Giving the oldest line back before the Pop keeps the number of visible lines at the
        // limit: 500, then 499, then 500 again.
        PushLogView(*activePoolLog.front());
    }
    GameplayTestSuiteLogItemView& view = *inactivePoolLog->Pop();
    view.Object().SetActive(true);
    activePoolLog.push_back(&view);
    return view;
}

void GameplayTestSuiteLogItemsManager::PushLogView(GameplayTestSuiteLogItemView& view) {
    // Looks for the line by its pointer, so one from the middle can be given back too, and the
    // others keep their order.
    std::erase(activePoolLog, &view);
    inactivePoolLog->Push(&view);
}

// From the last to the first, so that they come again in their order.
void GameplayTestSuiteLogItemsManager::ClearLogs() {
    // PushLogView takes the line out of activePoolLog, which is what brings this loop to its end.
    while (!activePoolLog.empty())
        PushLogView(*activePoolLog.back());
}

void GameplayTestSuiteLogItemsManager::Describe(Description<GameplayTestSuiteLogItemsManager>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteLogItemsManager::logViewPrefab, &GameplayTestSuiteLogItemsManager::logViewParent,
               &GameplayTestSuiteLogItemsManager::objectsCount>();
}

} // namespace Managers
} // namespace Korvane::TestingGameplay
