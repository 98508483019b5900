#include "Game/View/Looks/Applause.h"
#include "Game/View/Looks/BonusView.h"
#include "Game/View/Looks/BuildShow.h"
#include "Game/View/Looks/ModuleConstructionView.h"
#include "Game/View/Looks/ModuleDecoratorParticleView.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "Game/View/Looks/ModuleLevelEffectView.h"
#include "Game/View/Looks/ModuleLevelParticleView.h"
#include "Game/View/Looks/ModuleLevelView.h"
#include "Game/View/Looks/ModuleSpecializationLevelView.h"
#include "Game/View/Looks/ModuleVacantView.h"
#include "Game/View/Looks/SpotClearing.h"
#include "engine/scene/Operations.h"

namespace Game::View {

using Engine::Class;
using Engine::Operations;

void RegisterLooks() {
    Class::Register<ModuleLevelView, ModuleSpecializationLevelView, ModuleLevelEffectView, ModuleDecoratorView,
                    ModuleLevelParticleView, ModuleDecoratorParticleView, ModuleVacantView, BonusView, BuildShow,
                    Applause, SpotClearing, ModuleConstructionView>();
    Operations::Register("Play", &BuildShow::Play);
    Operations::Register("Invite", &Applause::Invite);
    Operations::Register("BuyParticlePlay", &ModuleLevelParticleView::BuyParticlePlay);
    Operations::Register("UpgradeParticlePlay", &ModuleLevelParticleView::UpgradeParticlePlay);
}

} // namespace Game::View
