// How the units of a group, and each kind among them, are shown to players.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/Template.h"

namespace Game::Data {

class UnitsGroupInfo {
public:
    // The feature whose state the group's row on the staff screen follows.
    enum class InfluenceType { None = 0, Research = 1, Arena = 2, RoyalMuster = 3 };

    struct IdInfo {
        UnitId* unit = nullptr;
        // Where the kind has none of its own, those of the group count.
        std::string icon;
        Engine::Color iconColor{0, 0, 0, 0};
        Engine::Template avatar;                 // a portrait
        std::vector<Engine::Template> templates; // of the unit in the scene; one of them is picked
        // So that it keeps its worth, what such a unit pays on leaving is never less than the location earns in so many
        // hours of its clock.
        double exitHours = 0;

        static void Describe(Engine::Description<IdInfo>& d);
    };

    UnitsGroup* group = nullptr;
    UnitId* exitRequireUnit = nullptr; // units of the group leave only while one of these is there
    std::string icon;
    Engine::Color iconColor;
    Engine::Template avatar;
    std::vector<IdInfo> ids;
    ModuleId* homeModule = nullptr;
    InfluenceType influence = InfluenceType::None;
    std::string buttonLocalizationId; // shown while the units can't be dismissed

    static void Describe(Engine::Description<UnitsGroupInfo>& d);
};

} // namespace Game::Data
