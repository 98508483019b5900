#include "Game/UI/RegisterClasses.h"

#include "Game/UI/LoadingScreen.h"
#include "Game/UI/TestButtons.h"
#include "Game/UI/UIScope.h"
#include "Game/View/RegisterClasses.h"
#include "engine/scene/Operations.h"
#include "packages/feedback/FeedbackBehaviour.h"
#include "packages/help-pages/WebViewController.h"
#include "packages/test-panel/RegisterTestPanel.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

// Each folder makes its own classes known, in its Register.cpp.
void RegisterAnalytics();
void RegisterArena();
void RegisterBank();
void RegisterBattles();
void RegisterBoosts();
void RegisterCongratulations();
void RegisterControls();
void RegisterDecorations();
void RegisterEvents();
void RegisterHUD();
void RegisterItems();
void RegisterMerge();
void RegisterLocations();
void RegisterMessenger();
void RegisterModals();
void RegisterModules();
void RegisterMuster();
void RegisterParams();
void RegisterProfiles();
void RegisterQuests();
void RegisterResearch();
void RegisterRewards();
void RegisterSchedule();
void RegisterSettings();
void RegisterShop();
void RegisterSkins();
void RegisterSpecializations();
void RegisterStatistics();
void RegisterTutorial();
void RegisterUnits();

void RegisterClasses() {
    View::RegisterClasses();
    Korvane::Services::RegisterFeedback();
    Korvane::TestingGameplay::RegisterTestPanel();
    Korvane::WebViewFaq::RegisterHelpPages();
    RegisterAnalytics();
    RegisterArena();
    RegisterBank();
    RegisterBattles();
    RegisterBoosts();
    RegisterCongratulations();
    RegisterControls();
    RegisterDecorations();
    RegisterEvents();
    RegisterHUD();
    RegisterItems();
    RegisterMerge();
    RegisterLocations();
    RegisterMessenger();
    RegisterModals();
    RegisterModules();
    RegisterMuster();
    RegisterParams();
    RegisterProfiles();
    RegisterQuests();
    RegisterResearch();
    RegisterRewards();
    RegisterSchedule();
    RegisterSettings();
    RegisterShop();
    RegisterSkins();
    RegisterSpecializations();
    RegisterStatistics();
    RegisterTutorial();
    RegisterUnits();
    Class::Register<LoadingScreen, TestButtons, UIScope, UIScope::SimpleModal, UIScope::ShopModal>();
    Operations::Register("Open", &LoadingScreen::Open);
    Operations::Register("Close", &LoadingScreen::Close);
    Operations::Register("ShowFailure", &LoadingScreen::ShowFailure);
    Operations::Register("SetProgress", &LoadingScreen::SetProgress);
}

} // namespace Game::UI
