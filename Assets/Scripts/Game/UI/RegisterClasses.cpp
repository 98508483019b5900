#include "Game/UI/RegisterClasses.h"

#include "Game/UI/LoadingScreen.h"
#include "Game/UI/TestButtons.h"
#include "Game/UI/UIScope.h"
#include "Game/View/RegisterClasses.h"
#include "engine/runtime/RegisterFolder.h"
#include "engine/scene/Operations.h"
#include "packages/feedback/FeedbackBehaviour.h"
#include "packages/help-pages/WebViewController.h"
#include "packages/test-panel/RegisterTestPanel.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

void RegisterClasses() {
    View::RegisterClasses();
    Korvane::Services::RegisterFeedback();
    Korvane::TestingGameplay::RegisterTestPanel();
    Korvane::WebViewFaq::RegisterHelpPages();
    REGISTER_FOLDER(Analytics);
    REGISTER_FOLDER(Arena);
    REGISTER_FOLDER(Bank);
    REGISTER_FOLDER(Battles);
    REGISTER_FOLDER(Boosts);
    REGISTER_FOLDER(Congratulations);
    REGISTER_FOLDER(Controls);
    REGISTER_FOLDER(Decorations);
    REGISTER_FOLDER(Events);
    REGISTER_FOLDER(HUD);
    REGISTER_FOLDER(Items);
    REGISTER_FOLDER(Merge);
    REGISTER_FOLDER(Locations);
    REGISTER_FOLDER(Messenger);
    REGISTER_FOLDER(Modals);
    REGISTER_FOLDER(Modules);
    REGISTER_FOLDER(Muster);
    REGISTER_FOLDER(Params);
    REGISTER_FOLDER(Profiles);
    REGISTER_FOLDER(Quests);
    REGISTER_FOLDER(Research);
    REGISTER_FOLDER(Rewards);
    REGISTER_FOLDER(Schedule);
    REGISTER_FOLDER(Settings);
    REGISTER_FOLDER(Shop);
    REGISTER_FOLDER(Skins);
    REGISTER_FOLDER(Specializations);
    REGISTER_FOLDER(Statistics);
    REGISTER_FOLDER(Tutorial);
    REGISTER_FOLDER(Units);
    Class::Register<LoadingScreen, LoadingUI, TestButtons, UIScope, UIScope::SimpleModal, UIScope::ShopModal>();
    Operations::Register("Open", &LoadingScreen::Open);
    Operations::Register("Close", &LoadingScreen::Close);
    Operations::Register("ShowFailure", &LoadingScreen::ShowFailure);
    Operations::Register("SetProgress", &LoadingScreen::SetProgress);
}

} // namespace Game::UI
