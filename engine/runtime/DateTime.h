// Dates and time spans, exact to 100 nanoseconds. Adding never overflows: it stops at the smallest and largest value,
// so that "for ever" stays for ever.
#pragma once

#include <algorithm>
#include <compare>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks(ticks) {}
    constexpr TimeSpan(int hours, int minutes, int seconds)
        : ticks(hours * TicksPerHour + minutes * TicksPerMinute + seconds * TicksPerSecond) {}
    static constexpr TimeSpan Max() { return TimeSpan(std::numeric_limits<int64_t>::max()); }
    static constexpr TimeSpan Min() { return TimeSpan(std::numeric_limits<int64_t>::min()); }

    // To the nearest millisecond, halves away from zero.
    static TimeSpan FromDays(double days) { return FromMilliseconds(days * 86'400'000); }
    static TimeSpan FromHours(double hours) { return FromMilliseconds(hours * 3'600'000); }
    static TimeSpan FromSeconds(double seconds) { return FromMilliseconds(seconds * 1'000); }
    static TimeSpan FromMilliseconds(double milliseconds);

    constexpr int64_t Ticks() const { return ticks; }
    // The parts of days, hours, minutes and seconds; all are negative in a negative span.
    constexpr int Days() const { return int(ticks / TicksPerDay); }
    constexpr int Hours() const { return int(ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return int(ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return int(ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return int(ticks / TicksPerMillisecond % 1000); }
    // The whole span in one unit.
    constexpr double TotalDays() const { return double(ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return double(ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return double(ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return double(ticks) / TicksPerSecond; }

    constexpr TimeSpan operator-() const { return TimeSpan() - *this; }
    constexpr TimeSpan operator+(TimeSpan b) const {
        int64_t sum = 0;
        if (__builtin_add_overflow(ticks, b.ticks, &sum))
            return b.ticks > 0 ? Max() : Min();
        return TimeSpan(sum);
    }
    constexpr TimeSpan operator-(TimeSpan b) const {
        int64_t difference = 0;
        if (__builtin_sub_overflow(ticks, b.ticks, &difference))
            return b.ticks < 0 ? Max() : Min();
        return TimeSpan(difference);
    }
    constexpr TimeSpan& operator+=(TimeSpan b) { return *this = *this + b; }
    constexpr TimeSpan& operator-=(TimeSpan b) { return *this = *this - b; }
    constexpr auto operator<=>(const TimeSpan&) const = default;

    // "1.02:03:04.5": days only when there are any, fractions too. Formats: "g" for the short "1:2:03:04.5", or a
    // pattern such as "hh\:mm\:ss" of the parts d, h, m, s and f, where a letter twice means two digits.
    std::string ToString(std::string_view format = "") const;
    // Reads what ToString writes; a number alone is days.
    static std::optional<TimeSpan> Parse(std::string_view text);

private:
    int64_t ticks = 0;
};

enum class DateKind { None, Utc, Local };

// A moment of the calendar. The first moment of year 1 is the default value and stands for "never". Comparing looks
// at the calendar only, not at the kind.
class DateTime {
public:
    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, DateKind kind = DateKind::None)
        : ticks(std::clamp(ticks, -LastTick, LastTick)), kind(kind) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateKind kind = DateKind::None);
    // The end of the year 9999: "for ever".
    static constexpr DateTime Max() { return DateTime(LastTick); }

    // By the clock of the program.
    static DateTime UtcNow();
    static DateTime Now() { return UtcNow().ToLocal(); }

    // 100 ns each, since the first moment of year 1; negative before it.
    constexpr int64_t Ticks() const { return ticks; }
    constexpr DateKind Kind() const { return kind; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    // Midnight before this moment.
    constexpr DateTime Date() const { return DateTime(ticks - TimeOfDay().Ticks(), kind); }
    constexpr TimeSpan TimeOfDay() const {
        const int64_t rest = ticks % TimeSpan::TicksPerDay;
        return TimeSpan(rest < 0 ? rest + TimeSpan::TicksPerDay : rest);
    }

    // Without a kind a date counts as the other one.
    DateTime ToUtc() const;
    DateTime ToLocal() const;
    constexpr DateTime As(DateKind newKind) const { return DateTime(ticks, newKind); }

    constexpr DateTime operator+(TimeSpan span) const { return DateTime((TimeSpan(ticks) + span).Ticks(), kind); }
    constexpr DateTime operator-(TimeSpan span) const { return DateTime((TimeSpan(ticks) - span).Ticks(), kind); }
    constexpr TimeSpan operator-(DateTime b) const { return TimeSpan(ticks - b.ticks); }
    constexpr DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    constexpr DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
    constexpr bool operator==(const DateTime& b) const { return ticks == b.ticks; }
    constexpr auto operator<=>(const DateTime& b) const { return ticks <=> b.ticks; }

    // "12/31/2024 23:59:59". Formats: "g" without seconds, "o" exact and with the kind (2024-12-31T23:59:59.5Z), or a
    // pattern such as "yyyy-MM-dd HH\:mm" of the parts y, M, d, H, h (1 to 12), m, s and f.
    std::string ToString(std::string_view format = "") const;
    // Reads what the formats "", "g" and "o" write, and dates alone.
    static std::optional<DateTime> Parse(std::string_view text);

private:
    static constexpr int64_t LastTick = 3'155'378'975'999'999'999;

    int64_t ticks = 0;
    DateKind kind = DateKind::None;
};

} // namespace Engine
