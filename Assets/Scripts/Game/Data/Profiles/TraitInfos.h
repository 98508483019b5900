// What traits are. Most of them only show on their unit; two kinds do something again and again.
#pragma once

#include "Core/NamedInfos.h"
#include "Game/Data/Profiles/ProfileIds.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

class ITraitInfo : public Core::Info<TraitId> {
public:
    virtual ~ITraitInfo() = default;

    std::string icon, avatar;

    static void Describe(Engine::Description<ITraitInfo>& d);
};

class TraitInfo final : public ITraitInfo {
public:
    static void Describe(Engine::Description<TraitInfo>& d);
};

// Draws the character's other traits anew from time to time.
class ChangeTraitInfo final : public ITraitInfo {
public:
    Engine::TimeSpan ChangePeriod() const { return Engine::TimeSpan(0, 0, changePeriod); }
    static void Describe(Engine::Description<ChangeTraitInfo>& d);

private:
    int changePeriod = 0; // seconds of the game
};

// Lets its unit wish something from time to time.
class PeriodicIntentTraitInfo final : public ITraitInfo {
public:
    Data::IntentId* IntentId() const { return intent; }
    Engine::TimeSpan ChangePeriod() const { return Engine::TimeSpan(0, 0, period); }
    static void Describe(Engine::Description<PeriodicIntentTraitInfo>& d);

private:
    Data::IntentId* intent = nullptr;
    int period = 0; // seconds of the game
};

} // namespace Game::Data
