// What a check looks at, and what it found.
#pragma once

#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/Data/Research/ResearchGeneralInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/runtime/Format.h"

namespace Game::Data {

struct CheckedContent {
    ParamsInfo* params = nullptr;
    UnitsInfo* units = nullptr;
    ModulesInfo* modules = nullptr;
    LocationsInfo* locations = nullptr;
    ScheduleInfo* schedule = nullptr;
    NecessitiesInfo* necessities = nullptr;
    ItemsInfo* items = nullptr;
    QuestsInfo* quests = nullptr;
    ResearchGeneralInfo* research = nullptr;
    std::vector<std::string> lines;

    template <class... T>
    void Report(std::string_view problem, const T&... arguments) {
        lines.push_back(Engine::Format(problem, arguments...));
    }
    bool Is(const ParamId* param, ParamBehaviour behaviour) const {
        return params->TryGet(param)->behaviour == behaviour;
    }
    bool IsSavedByModules(const ParamId* param) const {
        return params->TryGet(param)->IsPersistent(modules->paramsContainerId);
    }
};

// Each looks at one side of the content and adds a line for each mistake.
void CheckParams(CheckedContent& c);
void CheckLocation(CheckedContent& c, LocationId& location);
// How the location's scene arranges its modules.
void CheckScene(CheckedContent& c, LocationId& location);
void CheckQuests(CheckedContent& c);
void CheckResearch(CheckedContent& c);
void CheckBonuses(CheckedContent& c);
// What players pay with.
void CheckMoney(CheckedContent& c);
// Icons and texts.
void CheckLooks(CheckedContent& c);

} // namespace Game::Data
