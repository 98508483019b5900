// What the arenas of the locations can show, what it does to the crowd, and what the tickets bring.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Params/ParamEffect.h"
#include "engine/canvas/ColorGradient.h"

#include <memory>

namespace Core {
class IMoney;
}

namespace Game::Data {

class ArenaModeIds;
class ArenaModeId final : public Core::Entry<ArenaModeIds, ArenaModeId> {
    std::string LocalizationPrefix() const override { return "mode"; }
};
class ArenaModeIds final : public Core::ScriptableEnum<ArenaModeIds, ArenaModeId> {};

// How the button of a mode looks.
class ArenaButtonColor {
public:
    const Engine::Color& ShadowColor() const { return shadowColor; }
    const Engine::ColorGradient& Gradient() const { return gradient; }

    static void Describe(Engine::Description<ArenaButtonColor>& d);

private:
    Engine::Color shadowColor;
    Engine::ColorGradient gradient;
};

// A mode of one location.
class FightingArenaModeInfo {
public:
    Data::LocationId* LocationId() const { return locationId; }
    ArenaModeId* ModeId() const { return modeId; }
    // On the parts of the arena.
    const ParamEffects& Usage() const { return usage; }
    // What it earns each time while the show goes on; none for a mode that earns nothing.
    std::shared_ptr<Core::IMoney> TryGetReward() const { return money; }
    // So that tickets keep their worth, they never bring less than so many times what the location earns meanwhile.
    double IncomeRate() const { return incomeRate; }

    static void Describe(Engine::Description<FightingArenaModeInfo>& d);

private:
    Data::LocationId* locationId = nullptr;
    ArenaModeId* modeId = nullptr;
    std::shared_ptr<Core::IMoney> money;
    double incomeRate = 0;
    ParamEffects usage;
};

class FightingArenaInfo final : public Engine::Asset {
public:
    const std::vector<FightingArenaModeInfo>& ArenaModsInfo() const { return arenaModsInfo; }
    // None when the location doesn't have that mode.
    const FightingArenaModeInfo* TryGet(const LocationId* locationId, const ArenaModeId* modeId) const;

    // Of the mode that is on, of one that can be chosen, and of one that can't.
    const ArenaButtonColor& ActiveButton() const { return activeButton; }
    const ArenaButtonColor& InactiveButton() const { return inactiveButton; }
    const ArenaButtonColor& NonInteractable() const { return nonInteractable; }
    // The job of the day during which the arena works.
    JobId* ArenaJobId() const { return arenaJobId; }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<FightingArenaInfo>& d);

private:
    std::vector<FightingArenaModeInfo> arenaModsInfo;
    ArenaButtonColor activeButton, inactiveButton, nonInteractable;
    JobId* arenaJobId = nullptr;
};

} // namespace Game::Data
