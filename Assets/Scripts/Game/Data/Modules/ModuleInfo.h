// What one placed module is and does, level by level.
#pragma once

#include "Game/Data/Params/ParamEffect.h"

namespace Game::Data {

struct ModulePreview {
    std::string icon, preview;

    static void Describe(Engine::Description<ModulePreview>& d);
};

// What all modules of a kind look like.
struct ModuleCommonInfo {
    ModuleId* id = nullptr;
    std::string icon, preview;

    static void Describe(Engine::Description<ModuleCommonInfo>& d);
};

class ModuleInfo {
public:
    // One level: what it takes to begin it, to reach it, and what the module gives from then on.
    struct Grade {
        ParamEffects before, grading, after;

        // The first effect on that parameter: before, grading, after; none when there is none.
        const ParamEffect* TryGet(const ParamId* param) const;
        // The same without those before.
        const ParamEffect* TryGetSince(const ParamId* param) const;
        // Those of grading, then those of after.
        std::vector<const ParamEffect*> SinceGradingEffects() const;
    };

    LocationId* location = nullptr;
    ModuleId* module = nullptr;
    int index = 0;
    const ModulePreview* modulePreview = nullptr; // never none for one that comes from ModulesInfo
    std::vector<Grade> grades;                    // at least one

    ModuleInfo(LocationId* location, ModuleId* module) : location(location), module(module) {}
    // With one grade that does nothing.
    static std::shared_ptr<ModuleInfo> Mock(LocationId* location, ModuleId* module);

    // The first grade for a negative position, the last one behind the end. A module of level 3 has grade 2, and grade
    // 3 is its next.
    const Grade& GetGrade(int position) const;

    // 0 for what the player must buy first.
    int InitialLevel() const;

    const std::string& LocalizationNameId() const { return module->ToLocalizationId(); }
    std::string LocalizationDescriptionId() const { return module->ToLocalizationDescriptionId(); }
};

} // namespace Game::Data
