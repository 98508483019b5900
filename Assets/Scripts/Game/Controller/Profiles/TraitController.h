// What one trait does for the unit that has it: mostly nothing but to be there. It ends when it leaves its character.
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Profiles/TraitInfos.h"

namespace Game::Controller {

class IntentsController;
class ProfileController;
class ScheduleController;
class UnitController;

class ITraitController : public Engine::Trackable {
public:
    // None for a trait that nobody described.
    virtual const Data::ITraitInfo* Info() const = 0;
};

using TraitFactory = Core::CoupleFactory<Data::ITraitInfo, ITraitController>;

class TraitController final : public ITraitController {
public:
    TraitController() = default;
    explicit TraitController(const Data::TraitInfo& info) : info(&info) {}
    const Data::ITraitInfo* Info() const override { return info; }

private:
    const Data::TraitInfo* info = nullptr;
};

// Acts again and again on the location's clock, at first after a random part of its period.
class PeriodicTraitController : public ITraitController {
protected:
    PeriodicTraitController(Engine::TimeSpan period, ScheduleController& schedule);
    virtual void Act() = 0;

private:
    void OnMinutePassed(Engine::TimeSpan passed);

    Engine::TimeSpan period, waitingTime;
};

class ChangeTraitController final : public PeriodicTraitController {
public:
    ChangeTraitController(const Data::ChangeTraitInfo& info, ProfileController& profile, ScheduleController& schedule);
    const Data::ITraitInfo* Info() const override { return &info; }
    Engine::Event<> OnChanged;

protected:
    void Act() override;

private:
    const Data::ChangeTraitInfo& info;
    ProfileController& profile;
};

class PeriodicIntentTraitController final : public PeriodicTraitController {
public:
    PeriodicIntentTraitController(const Data::PeriodicIntentTraitInfo& info, ScheduleController& schedule,
                                  IntentsController& intents, UnitController& unit);
    const Data::ITraitInfo* Info() const override { return &info; }

protected:
    void Act() override;

private:
    const Data::PeriodicIntentTraitInfo& info;
    IntentsController& intents;
    UnitController& unit;
};

} // namespace Game::Controller
