#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/ResearchGeneralInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterResearch() {
    Class::Register<TalentIds, ResearchGroups, ModuleResearchInfo, TalentResearchInfo, ResearchGeneralInfo>();
}

} // namespace Game::Data
