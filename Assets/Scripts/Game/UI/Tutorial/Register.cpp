#include "Game/UI/Tutorial/AreaModal.h"
#include "Game/UI/Tutorial/BattleDuring.h"
#include "Game/UI/Tutorial/BattleWinGuests.h"
#include "Game/UI/Tutorial/Build.h"
#include "Game/UI/Tutorial/CutsceneModal.h"
#include "Game/UI/Tutorial/Decorations.h"
#include "Game/UI/Tutorial/Finger.h"
#include "Game/UI/Tutorial/GardenEvent.h"
#include "Game/UI/Tutorial/GuestSpecial.h"
#include "Game/UI/Tutorial/Hire.h"
#include "Game/UI/Tutorial/Inspection.h"
#include "Game/UI/Tutorial/Merge.h"
#include "Game/UI/Tutorial/Profile.h"
#include "Game/UI/Tutorial/Quest.h"
#include "Game/UI/Tutorial/Registration.h"
#include "Game/UI/Tutorial/Research.h"
#include "Game/UI/Tutorial/RoyalMuster.h"
#include "Game/UI/Tutorial/Speaker.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/UI/Tutorial/Upgrade.h"

namespace Game::UI {

using namespace Tutorial;
using Engine::Class;
using Engine::Operations;

void RegisterTutorial() {
    Class::Register<TutorialSpeechModal, Speaker, Finger, AreaModal, CutsceneModal>();
    Class::Register<Scenarios, Scenario, PointingScenario, ModuleScenario>();
    Class::Register<Decorations, Tutorial::Research, RoyalMuster, GardenEvent, Tutorial::Merge>();
    Class::Register<Registration, Build, Upgrade, Hire, Tutorial::Quest, GuestSpecial, Profile, Inspection,
                    BattleDuring, BattleWinGuests>();
    Operations::Register("Next", &TutorialSpeechModal::Next);
    Operations::Register("Tap", &AreaModal::Tap);
}

} // namespace Game::UI
