#include "Core/Extensions/TimeExtensions.h"

#include "engine/runtime/Numbers.h"
#include "packages/localization/Localizator.h"

#include <cmath>

namespace Core {

namespace Localizator = Korvane::Localization::Localizator;

Engine::TimeSpan Multiply(Engine::TimeSpan time, double factor) {
    const double ticks = Engine::RoundToEven(double(time.Ticks()) * factor);
    if (std::abs(ticks) < 0x1p63)
        return Engine::TimeSpan(int64_t(ticks));
    return ticks < 0 ? Engine::TimeSpan::Min() : Engine::TimeSpan::Max();
}

std::string ToLocalizedShort(Engine::TimeSpan time, std::string_view separator) {
    using Engine::TimeSpan;
    const auto write = [&](int64_t ticksPerUnit, const char* unit) {
        return std::to_string(time.Ticks() / ticksPerUnit).append(separator) + Localizator::Get(unit);
    };
    if (time.Ticks() < TimeSpan::TicksPerMinute)
        return write(TimeSpan::TicksPerSecond, "seconds");
    if (time.Ticks() < TimeSpan::TicksPerHour)
        return write(TimeSpan::TicksPerMinute, "minutes");
    if (time.Ticks() < TimeSpan::TicksPerDay)
        return write(TimeSpan::TicksPerHour, "hours");
    return write(TimeSpan::TicksPerDay, "days");
}

std::string ToLocalized(Engine::TimeSpan time, bool trailingZeroes, bool showSecond, std::string_view internalSeparator,
                        std::string_view externalSeparator) {
    std::string text;
    const auto append = [&](int part, const char* unit) {
        if (part <= 0 && (!trailingZeroes || text.empty()))
            return;
        text.append(text.empty() ? "" : externalSeparator).append(std::to_string(part)).append(internalSeparator);
        text += Localizator::Get(unit);
    };
    append(time.Days(), "days");
    append(time.Hours(), "hours");
    append(time.Minutes(), "minutes");
    if (showSecond)
        append(time.Seconds(), "seconds");
    return text;
}

} // namespace Core
