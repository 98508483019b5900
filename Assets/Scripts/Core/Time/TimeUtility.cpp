#include "Core/Time/TimeUtility.h"

#include "packages/localization/Localizator.h"

#include <vector>

namespace Core::TimeUtility {

using Engine::DateTime;
using Engine::TimeSpan;
using Korvane::Localization::Localizator::Get;

constexpr DateTime Epoch(621'355'968'000'000'000, Engine::DateKind::Utc); // 1970

double ToEpoch(DateTime time) {
    return (time.ToUtc() - Epoch).TotalSeconds();
}
DateTime FromEpoch(double seconds) {
    return Epoch + TimeSpan::FromSeconds(seconds);
}

bool IsFinite(TimeSpan duration) {
    return duration.TotalSeconds() < 366 * 24 * 60 * 60;
}

std::string ToLocalized(TimeSpan duration, int count, bool trailingZeros) {
    static constexpr struct {
        const char* key;
        int size; // how many make one of the next
    } Units[] = {{"Second", 60}, {"Minute", 60}, {"Hour", 24}, {"Day", 30}, {"Month", std::numeric_limits<int>::max()}};

    if (!IsFinite(duration))
        return Get("Forever");
    int64_t total = duration.Ticks() / TimeSpan::TicksPerSecond;
    std::vector<std::string> pieces; // the smallest first
    for (const auto& [key, size] : Units) {
        if (total <= 0)
            break;
        if (const int64_t value = total % size; trailingZeros || value != 0)
            pieces.push_back(std::to_string(value) + Get(key));
        total /= size;
    }
    if (pieces.empty())
        return "0" + Get("Second");
    std::string text;
    for (auto piece = pieces.rbegin(); piece != pieces.rend() && count > 0; ++piece, --count)
        text.append(text.empty() ? "" : " ").append(*piece);
    return text;
}

} // namespace Core::TimeUtility
