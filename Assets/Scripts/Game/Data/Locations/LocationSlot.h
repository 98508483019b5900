// All that is saved of one location, but for its clock: a record for each part of the game that keeps something there.
//
// Who serves a record asks the location's scope for it. A new one is a described class and its name below; as long as
// all its fields are observable, every change is saved.
#pragma once

#include "Game/Data/Arena/ArenaRecord.h"
#include "Game/Data/Decorations/DecorationsRecord.h"
#include "Game/Data/Garbage/GarbageRecord.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Locations/LocationTimeSlot.h"
#include "Game/Data/Modules/ModulesRecord.h"
#include "Game/Data/Muster/MusterRecord.h"
#include "Game/Data/Quests/QuestsRecord.h"
#include "Game/Data/Research/ResearchRecord.h"
#include "Game/Data/Units/UnitsRecord.h"

namespace Game::Data {

class LocationSlot final
    : public Korvane::Persistence::SlotOf<ModulesRecord, UnitsRecord, ItemsRecord, GarbageRecord, DecorationsRecord,
                                          QuestsRecord, ResearchRecord, MusterRecord, ArenaRecord> {
public:
    // The clock, saved in a slot of its own. Whoever gets the two from the store joins them.
    void SetTimeSlot(std::shared_ptr<LocationTimeSlot> slot) { timeSlot = std::move(slot); }
    LocationTimeSlot& TimeSlot() const;
    Korvane::Helpers::ReactiveValue<Engine::DateTime>& Time() const { return TimeSlot().time; }
    Core::AbsenceState& Absence() const { return TimeSlot().absence; }

private:
    std::shared_ptr<LocationTimeSlot> timeSlot;
};

} // namespace Game::Data
