/*
 * Checks time spans, dates and the texts that Format builds from them and from other values. Both
 * time types count ticks of 100 nanoseconds; they are written, parsed back and pushed past their
 * limits. The zone tests run once for each TZ value and set it for the whole process, and the
 * clock test needs a running Program because the current time comes from its loop.
 */
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/ValueTypes.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

TEST(DateTime, SpansAreWrittenAndReadBack) {
    struct Case {
        TimeSpan span;
        const char *text, *shortText;
    };
    // One argument counts ticks, three are hours, minutes and seconds, which carry over: 26 hours
    // become one day and two hours. Min lies one tick further from zero than Max, so its last
    // digit differs.
    const Case cases[] = {
        {TimeSpan(), "00:00:00", "0:00:00"},
        {TimeSpan(1, 2, 3), "01:02:03", "1:02:03"},
        {TimeSpan(26, 0, 5), "1.02:00:05", "1:2:00:05"},
        {TimeSpan(0, 0, -90), "-00:01:30", "-0:01:30"},
        {TimeSpan::FromSeconds(0.5), "00:00:00.5000000", "0:00:00.5"},
        {TimeSpan(1), "00:00:00.0000001", "0:00:00.0000001"},
        {TimeSpan::Max(), "10675199.02:48:05.4775807", "10675199:2:48:05.4775807"},
        {TimeSpan::Min(), "-10675199.02:48:05.4775808", "-10675199:2:48:05.4775808"},
    };
    for (const auto& [span, text, shortText] : cases) {
        EXPECT_EQ(span.ToString(), text);
        EXPECT_EQ(span.ToString("g"), shortText);
        EXPECT_EQ(TimeSpan::Parse(text), span);
    }
    // A custom pattern shows the hours within the day, so the full day in 26 hours isn't seen.
    EXPECT_EQ(TimeSpan(26, 3, 4).ToString("hh\\:mm\\:ss"), "02:03:04");
    // A number alone means days.
    EXPECT_EQ(TimeSpan::Parse("2"), TimeSpan::FromDays(2));
    // Unlike the constructor, Parse carries nothing over: 24 hours or 60 minutes are wrong. The
    // last text has more days than Max.
    for (const char* wrong : {"", "-", "1:60:00", "24:00:00", "1.5", "1:2:3:4", "1:2x", "99999999.00:00:00"})
        EXPECT_EQ(TimeSpan::Parse(wrong), std::nullopt) << wrong;
}

TEST(DateTime, SumsStopAtTheEnds) {
    EXPECT_EQ(TimeSpan::Max() + TimeSpan(1), TimeSpan::Max());
    EXPECT_EQ(TimeSpan::Min() - TimeSpan(1), TimeSpan::Min());
    // The exact opposite of Min would be one tick above Max.
    EXPECT_EQ(-TimeSpan::Min(), TimeSpan::Max());
    EXPECT_EQ(DateTime(2024, 1, 1) + TimeSpan::FromDays(10'675'199), DateTime::Max());
    EXPECT_EQ(DateTime() + TimeSpan::Max(), DateTime::Max());
    EXPECT_EQ(TimeSpan::FromSeconds(1e300), TimeSpan::Max());
    // Fractions are rounded to whole milliseconds: 6.2831855 s becomes 6.283 s, or 62,830,000
    // ticks.
    EXPECT_EQ(TimeSpan::FromSeconds(6.2831855).Ticks(), 62'830'000);
    // Half a millisecond rounds away from zero, to -1 ms.
    EXPECT_EQ(TimeSpan::FromMilliseconds(-0.5).Ticks(), -10'000);
}

TEST(DateTime, DatesAreWrittenAndReadBack) {
    const DateTime date(2024, 2, 29, 23, 5, 9);
    EXPECT_EQ(date.ToString(), "02/29/2024 23:05:09");
    EXPECT_EQ(date.ToString("g"), "02/29/2024 23:05");
    EXPECT_EQ(date.ToString("yyyy-MM-dd"), "2024-02-29");
    EXPECT_EQ(date.ToString("HH\\:mm"), "23:05");
    // Quoted text is copied as it is, and a small h counts to twelve, so 23 becomes 11.
    EXPECT_EQ(date.ToString("h 'past' d.M.yy"), "11 past 29.2.24");
    EXPECT_EQ(DateTime::Parse(" 02/29/2024  23:05:09 "), date);
    EXPECT_EQ(DateTime::Parse("2024-02-29"), date.Date());

    const DateTime half = date + TimeSpan(5'000'000);
    EXPECT_EQ(half.ToString("o"), "2024-02-29T23:05:09.5");
    // As only changes the kind and leaves the time as it is; the Z is all that differs.
    EXPECT_EQ(half.As(DateKind::Utc).ToString("o"), "2024-02-29T23:05:09.5Z");
    // The offset is taken off to reach UTC: 23:05:09.5 becomes 21:35:09.5.
    EXPECT_EQ(DateTime::Parse("2024-02-29T23:05:09.5+01:30")->ToUtc(), half - TimeSpan(1, 30, 0));

    for (const char* wrong : {"", "never", "2024-02-30", "02/29/2023", "13/01/2024", "2024-02-29T24:00",
                              "2024-02-29T10", "2024-02-29T10:00X", "20240-01-01", "2024-02-29T10:00Z1"})
        EXPECT_EQ(DateTime::Parse(wrong), std::nullopt) << wrong;
    // The constructor throws on a day that doesn't exist, where Parse gives nullopt.
    EXPECT_THROW(DateTime(2023, 2, 29), std::invalid_argument);
}

struct DateTimeZone : testing::TestWithParam<const char*> {
    DateTimeZone() { SetZone(GetParam()); }
    // TZ belongs to the whole process, so without this the tests that follow would run in the last
    // zone.
    ~DateTimeZone() override { SetZone("UTC"); }
    static void SetZone(const char* zone) {
        setenv("TZ", zone, 1);
        // Makes the C library take over the changed variable.
        tzset();
    }
};

// Every kind of date keeps its ticks and its kind in a file, in summer and winter, on the first and on the last day.
TEST_P(DateTimeZone, DatesSurviveTheirFiles) {
    const DateTime moments[] = {{},           DateTime::Max(),          DateTime() - TimeSpan(24, 0, 1),
                                {1700, 1, 1}, {2024, 1, 15, 12, 30, 1}, {2024, 7, 15, 0, 0, 5}};
    for (const DateTime& moment : moments)
        for (const DateKind kind : {DateKind::None, DateKind::Utc, DateKind::Local}) {
            const DateTime date = moment.As(kind);
            DateTime read;
            ReadValue(read, WriteValue(date));
            EXPECT_EQ(read.Ticks(), date.Ticks()) << date.ToString("o");
            // Kinds are checked on their own, apart from the ticks.
            EXPECT_EQ(read.Kind(), kind) << date.ToString("o");
        }
    // In summer the way back must take off the summer offset too: with CEST this is 14:00 local
    // time and 12:00 again.
    const DateTime summer(2024, 7, 15, 12, 0, 0, DateKind::Utc);
    EXPECT_EQ(summer.ToLocal().ToUtc(), summer);
}
// In POSIX notation the sign is turned round: CET-1 is an hour ahead of UTC, and XST3:30 is three
// and a half hours behind, without summer time.
INSTANTIATE_TEST_SUITE_P(, DateTimeZone,
                         testing::Values("UTC", "CET-1CEST,M3.5.0,M10.5.0/3", "XST3:30", "America/New_York"));

TEST(DateTime, TheClockIsTheProgram) {
    Program program({.startDate = DateTime(2030, 5, 1).Ticks()});
    // Moves the clock by two seconds without waiting.
    program.Loop().Step(2);
    EXPECT_EQ(DateTime::UtcNow(), DateTime(2030, 5, 1, 0, 0, 2));
    EXPECT_EQ(DateTime::UtcNow().Kind(), DateKind::Utc);
}

enum class Mood { Calm, Cross };
struct Hero {
    std::string ToString() const { return "Brom"; }
};

TEST(Format, PutsValuesIntoTexts) {
    // The same argument may be used twice with different formats: 0.25 gives 0.3 with one digit
    // and 0.25 with up to two.
    EXPECT_EQ(
        Format("{0}, {1:F1}s/{1:0.##}, {2:mm\\:ss}|{3:yyyy}", "a", 0.25f, TimeSpan(0, 3, 4), DateTime(2024, 1, 2)),
        "a, 0.3s/0.25, 03:04|2024");
    // Doubled braces stand for one, so the first value ends up inside a pair. Mood(9) has no name
    // and is written as a number, and an empty argument leaves nothing after the last space.
    EXPECT_EQ(Format("{{{0}}} {1} {2} {3} {4}", true, Mood::Cross, Mood(9), Hero(), FormatArgument()),
              "{True} Cross 9 Brom ");
    // A positive width aligns right and a negative one left; a text longer than its width isn't
    // cut.
    EXPECT_EQ(Format("[{0,4}][{0,-4:00}][{1,1}]", 7, "long"), "[   7][07  ][long]");
    EXPECT_EQ(Format("x{0:F0} {1:x2}", 3, uint8_t(10)), "x3 0a");
    // There is one argument, so "{1}" is out of range; the others are malformed.
    for (const char* wrong : {"{", "}", "{0", "{1}", "{a}", "{}", "{-1}", "{0,}", "{0:F1", "{0]}"})
        EXPECT_THROW(Format(wrong, 1), std::invalid_argument) << wrong;
}

} // namespace
} // namespace Engine
