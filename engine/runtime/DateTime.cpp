/*
 * Converts, prints and parses dates and time spans counted in ticks, dates from 0001-01-01 on.
 * Calendar arithmetic is left to std::chrono and the local zone to the C library, both of which
 * count from 1970. The ToString methods hand patterns to FillPattern with a function that fills in
 * one letter, and the Parse methods read with a Scanner and return nothing on bad input. ReadValue
 * turns that nothing into an exception.
 */
#include "engine/runtime/DateTime.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/ValueTypes.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

namespace Engine {
namespace {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

// Negative: adding it turns days since 0001-01-01 into days since 1970-01-01, and subtracting it
// does the reverse.
constexpr int64_t FirstDay = sys_days(std::chrono::year(1) / 1 / 1).time_since_epoch().count();

year_month_day Calendar(const DateTime& date) {
    return sys_days(days(date.Date().Ticks() / TimeSpan::TicksPerDay + FirstDay));
}

int64_t TicksOf(int year, int month, int day) {
    const auto date = std::chrono::year(year) / month / day;
    // Turns away days such as 2023-02-29, which sys_days would count as March 1.
    if (!date.ok())
        throw std::invalid_argument("There is no such day: " + std::to_string(year) + "-" + std::to_string(month) +
                                    "-" + std::to_string(day));
    return (sys_days(date).time_since_epoch().count() - FirstDay) * TimeSpan::TicksPerDay;
}

// How far the local clock is ahead of UTC, in whole minutes: very old dates had odd seconds, which no text can hold.
TimeSpan LocalOffset(int64_t ticks, bool isLocal) {
    std::time_t moment = ticks / TimeSpan::TicksPerSecond + FirstDay * 86'400;
    std::tm parts{};
    // The ticks of a local date are clock time, not a moment: gmtime_r splits them without any
    // shift, and mktime reads the parts as local time to find the moment. The -1 leaves it to
    // mktime whether summer time applies.
    if (isLocal) {
        gmtime_r(&moment, &parts);
        parts.tm_isdst = -1;
        moment = std::mktime(&parts);
    }
    localtime_r(&moment, &parts);
    // The integer division drops the odd seconds: 3208 become 53 minutes.
    return TimeSpan(parts.tm_gmtoff / 60 * TimeSpan::TicksPerMinute);
}

// Pads but never cuts: with a count of 2, 7 gives "07" and 123 gives "123". A minus sign would end
// up behind the zeros, so callers write it apart.
std::string Digits(int64_t value, size_t count) {
    std::string digits = std::to_string(value);
    if (digits.size() < count)
        digits.insert(0, count - digits.size(), '0');
    return digits;
}

// Fills a pattern: runs of a letter that `part` knows, given with their length, are replaced; "\x" and quoted text are
// copied, as is everything else.
template <class Part>
std::string FillPattern(std::string_view pattern, Part part) {
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char c = pattern[i];
        if (c == '\\' && i + 1 < pattern.size()) {
            text += pattern[i + 1];
            i += 2;
        } else if (c == '\'' || c == '"') {
            const size_t end = std::min(pattern.find(c, i + 1), pattern.size());
            text += pattern.substr(i + 1, end - i - 1);
            i = end + 1;
        } else if (c == '%')
            i++;
        else {
            // The whole run goes to part at once: "yyyy" asks for 'y' with a count of 4. A run
            // that part doesn't know, such as ":", is copied.
            const size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
            const std::optional<std::string> filled = part(c, end - i);
            text += filled ? *filled : std::string(end - i, c);
            i = end;
        }
    }
    return text;
}

// The first digits of the fraction of a second.
std::string Fraction(int64_t ticks, size_t count) {
    // Padding to seven digits before the cut keeps leading zeros: 500,000 ticks are "0500000", and
    // two digits of that are "05". The rest is cut, not rounded.
    return Digits(std::abs(ticks % TimeSpan::TicksPerSecond), 7).substr(0, std::min<size_t>(count, 7));
}

// ".5" or nothing.
std::string ShortFraction(int64_t ticks) {
    std::string digits = Fraction(ticks, 7);
    // For all zeros find_last_not_of gives npos, which wraps to 0 here and erases everything.
    digits.erase(digits.find_last_not_of('0') + 1);
    return digits.empty() ? digits : "." + digits;
}

// Takes a text apart from its start. Blanks may stand anywhere.
class Scanner {
public:
    explicit Scanner(std::string_view text) : text(text) {}

    // Also skips blanks, which Take and TakeNumber rely on before they look at the first
    // character.
    bool IsAtEnd() {
        text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n"), text.size()));
        return text.empty();
    }
    bool Take(char c) {
        if (IsAtEnd() || text.front() != c)
            return false;
        text.remove_prefix(1);
        return true;
    }
    bool TakeNumber(int64_t& value) {
        // from_chars would accept a minus sign, so the first character must be a digit; signs are
        // left to Take. Numbers beyond 64 bits fail.
        const bool isDigit = !IsAtEnd() && text.front() >= '0' && text.front() <= '9';
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (!isDigit || error != std::errc())
            return false;
        text.remove_prefix(size_t(end - text.data()));
        return true;
    }
    // A fraction of a second in ticks, after its point.
    bool TakeFraction(int64_t& ticks) {
        int64_t unit = TimeSpan::TicksPerSecond;
        size_t digits = 0;
        // Each digit is worth a tenth of the one before: "25" gives 2,000,000 + 500,000 ticks.
        // After the seventh the unit is 0, so further digits are taken but count for nothing.
        for (ticks = 0; digits < text.size() && text[digits] >= '0' && text[digits] <= '9'; digits++)
            ticks += (text[digits] - '0') * (unit /= 10);
        text.remove_prefix(digits);
        return digits > 0;
    }
    // ":mm", ":mm:ss" or ":mm:ss.fffffff" behind the hours.
    bool TakeMinutes(int64_t hours, int64_t& ticks) {
        int64_t minutes = 0, seconds = 0, fraction = 0;
        if (!Take(':') || !TakeNumber(minutes))
            return false;
        if (Take(':') && (!TakeNumber(seconds) || (Take('.') && !TakeFraction(fraction))))
            return false;
        // These bounds keep the sum below one day and let the casts to int fit. TakeNumber yields
        // no negatives, so there is no lower bound.
        if (hours >= 24 || minutes >= 60 || seconds >= 60)
            return false;
        ticks = TimeSpan(int(hours), int(minutes), int(seconds)).Ticks() + fraction;
        return true;
    }

private:
    std::string_view text;
};

} // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    const double ticks = std::round(milliseconds) * TicksPerMillisecond;
    if (std::isnan(ticks))
        throw std::invalid_argument("A time span can't be made of what is not a number.");
    // 2^63 itself is too large for int64_t while -2^63 just fits, hence >= on one side and < on
    // the other. Without these limits the cast would be undefined; infinities end up at them as
    // well.
    return ticks >= 0x1p63 ? Max() : ticks < -0x1p63 ? Min() : TimeSpan(int64_t(ticks));
}

std::string TimeSpan::ToString(std::string_view format) const {
    // The sign is written once in front, so the parts go without theirs. Custom patterns get no
    // sign at all, which is why DateTime::ToString puts one before an offset itself.
    const auto part = [](int value) { return std::abs(value); };
    const std::string sign = ticks < 0 ? "-" : "";
    const std::string end = ":" + Digits(part(Minutes()), 2) + ":" + Digits(part(Seconds()), 2);
    if (format.empty() || format == "c" || format == "t" || format == "T") {
        const std::string fraction = ticks % TicksPerSecond == 0 ? "" : "." + Fraction(ticks, 7);
        return sign + (Days() == 0 ? "" : std::to_string(part(Days())) + ".") + Digits(part(Hours()), 2) + end +
               fraction;
    }
    if (format == "g")
        return sign + (Days() == 0 ? "" : std::to_string(part(Days())) + ":") + std::to_string(part(Hours())) + end +
               ShortFraction(ticks);
    return FillPattern(format, [&](char letter, size_t count) -> std::optional<std::string> {
        switch (letter) {
        case 'd':
            return Digits(part(Days()), count);
        case 'h':
            return Digits(part(Hours()), count);
        case 'm':
            return Digits(part(Minutes()), count);
        case 's':
            return Digits(part(Seconds()), count);
        case 'f':
            return Fraction(ticks, count);
        default:
            return std::nullopt;
        }
    });
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
    Scanner scanner(text);
    const bool isNegative = scanner.Take('-');
    int64_t first = 0, hours = 0, time = 0;
    // The first number means days or hours, depending on what follows: "5" is five days, "5:30"
    // five and a half hours, "1.02:30:00" a day and two and a half hours. The limit keeps the
    // multiplication by TicksPerDay in range.
    if (!scanner.TakeNumber(first) || first > Max().Days())
        return std::nullopt;
    const bool hasDays = scanner.Take('.');
    if (hasDays && !scanner.TakeNumber(hours))
        return std::nullopt;
    if (!hasDays && scanner.IsAtEnd())
        return TimeSpan((isNegative ? -first : first) * TicksPerDay);
    if (!scanner.TakeMinutes(hasDays ? hours : first, time) || !scanner.IsAtEnd())
        return std::nullopt;
    // Counted downwards, since the smallest span has no positive counterpart.
    const TimeSpan negative = TimeSpan(hasDays ? -first * TicksPerDay : 0) - TimeSpan(time);
    return isNegative ? negative : -negative;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind)
    : DateTime(TicksOf(year, month, day) + TimeSpan(hour, minute, second).Ticks(), kind) {}

// The moment comes from the current frame loop, so one has to exist.
DateTime DateTime::UtcNow() {
    return DateTime(FrameLoop::Current().Date(), DateKind::Utc);
}

int DateTime::Year() const {
    return int(Calendar(*this).year());
}
int DateTime::Month() const {
    return int(unsigned(Calendar(*this).month()));
}
int DateTime::Day() const {
    return int(unsigned(Calendar(*this).day()));
}

// A date that isn't marked as Utc counts as local here, while ToLocal takes one that isn't marked
// as Local for UTC.
DateTime DateTime::ToUtc() const {
    return kind == DateKind::Utc ? *this : (*this - LocalOffset(ticks, true)).As(DateKind::Utc);
}

DateTime DateTime::ToLocal() const {
    return kind == DateKind::Local ? *this : (*this + LocalOffset(ticks, false)).As(DateKind::Local);
}

std::string DateTime::ToString(std::string_view format) const {
    if (format.empty() || format == "G")
        return ToString("MM/dd/yyyy HH:mm:ss");
    if (format == "g")
        return ToString("MM/dd/yyyy HH:mm");
    if (format == "o" || format == "O") {
        std::string text = ToString("yyyy-MM-ddTHH:mm:ss") + ShortFraction(TimeOfDay().Ticks());
        if (kind == DateKind::Utc)
            text += 'Z';
        if (kind == DateKind::Local) {
            const TimeSpan offset = LocalOffset(ticks, true);
            text += (offset < TimeSpan() ? "-" : "+") + offset.ToString("hh:mm");
        }
        return text;
    }
    const year_month_day date = Calendar(*this);
    return FillPattern(format, [&](char letter, size_t count) -> std::optional<std::string> {
        switch (letter) {
        case 'y': {
            const int year = int(date.year());
            // Up to two letters give the year within its century: 2024 is "24" for "yy" and "2024"
            // for "yyyy".
            return (year < 0 ? "-" : "") + Digits(count <= 2 ? std::abs(year) % 100 : std::abs(year), count);
        }
        case 'M':
            return Digits(unsigned(date.month()), count);
        case 'd':
            return Digits(unsigned(date.day()), count);
        case 'H':
            return Digits(Hour(), count);
        case 'h':
            // The twelve-hour clock has no zero: 0 and 12 both give 12, and 13 gives 1.
            return Digits((Hour() + 11) % 12 + 1, count);
        case 'm':
            return Digits(Minute(), count);
        case 's':
            return Digits(Second(), count);
        case 'f':
            return Fraction(TimeOfDay().Ticks(), count);
        default:
            return std::nullopt;
        }
    });
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    Scanner scanner(text);
    const bool isBeforeChrist = scanner.Take('-');
    int64_t year = 0, month = 0, day = 0, time = 0;
    if (!scanner.TakeNumber(year))
        return std::nullopt;
    // A slash after the first number makes it the month, as in 12/31/2024; otherwise it is the
    // year, as in 2024-12-31. Only the second order allows a minus in front.
    if (scanner.Take('/')) {
        month = year;
        if (isBeforeChrist || !scanner.TakeNumber(day) || !scanner.Take('/') || !scanner.TakeNumber(year))
            return std::nullopt;
    } else if (!scanner.Take('-') || !scanner.TakeNumber(month) || !scanner.Take('-') || !scanner.TakeNumber(day))
        return std::nullopt;
    // Keeps the casts to int in range; ok() then turns away zeros and days that the month lacks.
    if (year > 9999 || month > 12 || day > 31)
        return std::nullopt;
    const auto date = std::chrono::year(int(isBeforeChrist ? -year : year)) / int(month) / int(day);
    if (!date.ok())
        return std::nullopt;

    int64_t hours = 0;
    scanner.Take('T');
    if (scanner.IsAtEnd())
        return DateTime(TicksOf(int(date.year()), int(month), int(day)));
    if (!scanner.TakeNumber(hours) || !scanner.TakeMinutes(hours, time))
        return std::nullopt;
    const DateTime moment(TicksOf(int(date.year()), int(month), int(day)) + time);
    if (scanner.IsAtEnd())
        return moment;
    if (scanner.Take('Z'))
        return scanner.IsAtEnd() ? std::optional(moment.As(DateKind::Utc)) : std::nullopt;
    const bool isAhead = scanner.Take('+');
    int64_t offset = 0;
    if ((!isAhead && !scanner.Take('-')) || !scanner.TakeNumber(hours) || !scanner.TakeMinutes(hours, offset) ||
        !scanner.IsAtEnd())
        return std::nullopt;
    const TimeSpan ahead(isAhead ? offset : -offset);
    // Written in this very zone: taken as it stands, even where UTC would be beyond the last day.
    if (ahead == LocalOffset(moment.Ticks(), true))
        return moment.As(DateKind::Local);
    // "12:00+02:00" is 10:00 UTC, which then becomes local time here; the zone of the text isn't
    // kept.
    return (moment - ahead).As(DateKind::Utc).ToLocal();
}

Json WriteValue(const DateTime& date) {
    // This form keeps the fraction of a second and marks UTC and local dates. A local one that is
    // read in another zone comes back as the same moment in that zone's time.
    return date.ToString("o");
}
Json WriteValue(const TimeSpan& span) {
    return span.ToString();
}
void ReadValue(DateTime& date, const Json& json) {
    // Parsed before anything is assigned, so a bad text leaves the date as it was.
    const auto read = DateTime::Parse(json.AsText());
    if (!read)
        throw std::invalid_argument("'" + json.AsText() + "' is no date such as 2024-12-31T23:59:59Z");
    date = *read;
}
void ReadValue(TimeSpan& span, const Json& json) {
    const auto read = TimeSpan::Parse(json.AsText());
    if (!read)
        throw std::invalid_argument("'" + json.AsText() + "' is no time span such as 1.02:30:00");
    span = *read;
}

} // namespace Engine
