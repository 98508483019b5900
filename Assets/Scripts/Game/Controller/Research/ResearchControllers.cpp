// What each kind of research leads to.
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/ResearchRecord.h"
#include "Game/Data/Research/TalentResearchInfo.h"

namespace Game::Controller {
namespace {

class ModuleResearchController final : public IResearchEntityController {
public:
    ModuleResearchController(LocationController& location, Data::ResearchRecord& saved, Data::ModuleResearchInfo& info)
        : location(location), saved(saved), info(info) {}

    void Apply() override {
        ModuleController* const module = location.TryGet(info.ModuleDescriptor());
        if (!module)
            return;
        saved.SaveResearch(info.ResearchId());
        module->Upgrade();
    }

private:
    LocationController& location;
    Data::ResearchRecord& saved;
    const Data::ModuleResearchInfo& info;
};

class TalentResearchController final : public IResearchEntityController {
public:
    TalentResearchController(BonusesController& bonuses, LocationController& location, Data::ResearchRecord& saved,
                             Data::TalentResearchInfo& info)
        : bonuses(bonuses), location(location), saved(saved), info(info) {}

    void Apply() override {
        saved.SaveResearch(info.ResearchId());
        const int level = *saved.Researches()[info.ResearchId()];
        for (Data::Bonus* const bonus : info.GetGrade(level - 1).afterEffects)
            bonuses.Activate(*bonus);
        for (ModuleController* const module : location.Get(info.RelatedModuleDescriptor().id))
            module->Upgrade();
    }

private:
    BonusesController& bonuses;
    LocationController& location;
    Data::ResearchRecord& saved;
    const Data::TalentResearchInfo& info;
};

} // namespace

void RegisterResearch() {
    ResearchFactory::Register<Data::ModuleResearchInfo, ModuleResearchController>();
    ResearchFactory::Register<Data::TalentResearchInfo, TalentResearchController>();
}

} // namespace Game::Controller
