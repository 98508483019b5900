// Events of the calendar: what happens, and when. Their time is the real one.
#pragma once

#include "Core/NamedInfos.h"
#include "Core/ScriptableEnum.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

// Declared only, since this header needs just pointers and references to it.
class LocationId;

class RealEventIds;
// Entries are private details of their enum's texts: the prefix sets the keys of events apart from
// those of other enums.
class RealEventId final : public Core::Entry<RealEventIds, RealEventId> {
    std::string LocalizationPrefix() const override { return "real_event"; }
};
class RealEventIds final : public Core::ScriptableEnum<RealEventIds, RealEventId> {};

// When an event starts, how long it lasts and how often it repeats. Events hold it by this
// interface, so another way to count time needs a new class and no change to RealEventInfo.
class IRealEventScheduleInfo {
public:
    virtual ~IRealEventScheduleInfo() = default;
    // From the moment that the schedule counts from.
    virtual Engine::TimeSpan StartRemain() const = 0;
    virtual Engine::TimeSpan Duration() const = 0;
    virtual int RepeatsCount() const = 0;

    // Has no fields to add, but lets derived classes name this one among their bases.
    static void Describe(Engine::Description<IRealEventScheduleInfo>&) {}
};

// Counts from the player's first session.
class RelativeScheduleInfo final : public IRealEventScheduleInfo {
public:
    Engine::TimeSpan DelayAfterFirstLaunch() const { return Engine::TimeSpan::FromSeconds(delayAfterFirstLaunch); }
    // The start is the plain delay; it doesn't shrink as time passes, so the caller must set it
    // against the first session.
    Engine::TimeSpan StartRemain() const override { return DelayAfterFirstLaunch(); }
    Engine::TimeSpan Duration() const override { return Engine::TimeSpan::FromSeconds(duration); }
    int RepeatsCount() const override { return repeat; }

    static void Describe(Engine::Description<RelativeScheduleInfo>& d);

private:
    // 259200 seconds, which fits easily into 32 bits.
    static constexpr uint32_t ThreeDays = 3 * 24 * 60 * 60;
    // An asset that sets neither gets an event that starts after three days and lasts three days.
    uint32_t delayAfterFirstLaunch = ThreeDays, duration = ThreeDays; // in seconds
    int repeat = 0;
};

// Offers no operation of its own: whoever carries out an event must find out which kind of
// mechanic it holds.
class IRealEventMechanicInfo {
public:
    virtual ~IRealEventMechanicInfo() = default;
    static void Describe(Engine::Description<IRealEventMechanicInfo>&) {}
};

// Opens a location for a while.
class RealEventLocationInfo final : public IRealEventMechanicInfo {
public:
    // The location must be authored, as the pointer begins as null and is followed untested. The
    // class is written Data::LocationId because this method hides its name.
    Data::LocationId& LocationId() const { return *locationId; }

    static void Describe(Engine::Description<RealEventLocationInfo>& d);

private:
    Data::LocationId* locationId = nullptr;
};

class RealEventInfo final : public Core::Info<RealEventId> {
public:
    const std::string& Icon() const { return icon; }
    const std::shared_ptr<IRealEventScheduleInfo>& ScheduleInfo() const { return scheduleInfo; }
    const std::shared_ptr<IRealEventMechanicInfo>& MechanicInfo() const { return mechanicInfo; }

    static void Describe(Engine::Description<RealEventInfo>& d);

private:
    std::string icon;
    std::shared_ptr<IRealEventScheduleInfo> scheduleInfo;
    std::shared_ptr<IRealEventMechanicInfo> mechanicInfo;
};

// Keeps the events as a list in authored order and, beside it, an index by id that TryGet reads.
class RealEventsInfo final : public Engine::Asset {
public:
    const std::vector<std::shared_ptr<RealEventInfo>>& Infos() const { return realEventInfos; }
    // None for an unknown event.
    const RealEventInfo* TryGet(RealEventId* id) const { return named.TryGet(id); }

    static void Describe(Engine::Description<RealEventsInfo>& d);

protected:
    // Builds the index from the list. TryGet knows only the events that were there at this time,
    // so a later change to the list needs another Recache.
    void OnEnable() override { named.Recache(*this, realEventInfos); }

private:
    std::vector<std::shared_ptr<RealEventInfo>> realEventInfos;
    Core::NamedInfos<RealEventInfo> named;
};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::RealEventIds, Game::Data::RealEventId>;
