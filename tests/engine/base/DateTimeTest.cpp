/*
 * Checks DateTime and TimeSpan, which both count ticks of 100 nanoseconds: calendar parts, limits,
 * arithmetic, printing, parsing and Unix seconds. The two Print helpers turn AppendTo's output
 * into a string that can be compared. One test swaps the shared Clock for stepped time and must
 * switch it back at its end.
 */
#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/base/Stopwatch.h"

using namespace engine;

namespace {

// An empty pattern gives the default form, year to seconds. AppendTo answers false for a pattern
// it does not know.
std::string Print(DateTime date, const char* pattern = "") {
    std::string text;
    return date.AppendTo(text, pattern) ? text : "bad pattern";
}

std::string Print(TimeSpan span) {
    std::string text;
    span.AppendTo(text);
    return text;
}

}

TEST(DateTime, PartsOfTheCalendar) {
    struct Case {
        int64_t ticks;
        const char* text;
        int weekday;
    };
    // Weekdays count from Sunday as 0. The year 1900 had no leap day although 4 divides it, and
    // one tick before midnight still belongs to the day before.
    const Case cases[] = {
        {0, "0001-01-01 00:00:00", 1},
        {DateTime::MaxTicks, "9999-12-31 23:59:59", 5},
        {621'355'968'000'000'000, "1970-01-01 00:00:00", 4},
        {DateTime(2024, 2, 29, 13, 5, 9).Ticks(), "2024-02-29 13:05:09", 4},
        {DateTime(1900, 3, 4).Ticks() - 1, "1900-03-03 23:59:59", 6},
        {DateTime(1900, 3, 4).Ticks(), "1900-03-04 00:00:00", 0},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(Print(DateTime(c.ticks)), c.text);
        EXPECT_EQ(DateTime(c.ticks).Weekday(), c.weekday) << c.text;
    }
}

TEST(DateTime, WhatIsInNoCalendarThrows) {
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
    // 257 would turn into 1, a valid January, if the month were cut to a byte before the check.
    EXPECT_THROW(DateTime(2023, 257, 1), std::out_of_range);
    EXPECT_THROW(DateTime(2023, 1, 1, 24), std::out_of_range);
    EXPECT_THROW(DateTime() - TimeSpan(1), std::out_of_range);
    // This sum does not even fit into 64 bits, so the check has to come before the addition
    // overflows.
    EXPECT_THROW(DateTime::Max() + TimeSpan(INT64_MAX), std::out_of_range);
    EXPECT_THROW(DateTime::Max().AddMonths(1), std::out_of_range);
    EXPECT_THROW(DateTime().AddMonths(INT32_MIN), std::out_of_range);
    EXPECT_THROW(TimeSpan::FromDays(INT32_MAX), std::out_of_range);
    EXPECT_THROW(TimeSpan::FromSeconds(1e300), std::out_of_range);
}

TEST(DateTime, Arithmetic) {
    DateTime date(2023, 12, 31, 23, 59, 59);
    EXPECT_EQ((date + TimeSpan::FromDays(1)).Date(), DateTime(2024, 1, 1));
    // The day is cut to the length of the target month, and the time of day stays.
    EXPECT_EQ(DateTime(2023, 1, 31, 5).AddMonths(1), DateTime(2023, 2, 28, 5));
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-11), DateTime(2023, 2, 28));
    EXPECT_EQ(DateTime(2024, 1, 1).AddMonths(-1), DateTime(2023, 12, 1));
    EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 1)).TotalDays(), 29);
    // -12.5 milliseconds round away from zero, to -13.
    EXPECT_EQ(TimeSpan::FromSeconds(-0.0125), TimeSpan::FromMilliseconds(-13));
}

TEST(DateTime, PrintsByPattern) {
    // 1'230'000 ticks are 0.123 seconds, so ffff prints 1230 below.
    DateTime date = DateTime(2024, 3, 5, 7, 8, 9) + TimeSpan(1'230'000);
    EXPECT_EQ(Print(date, "yyyy.MM.dd\nHH:mm"), "2024.03.05\n07:08");
    EXPECT_EQ(Print(date, "yy년 M월 d일 H:m:s ffff"), "24년 3월 5일 7:8:9 1230");
    // A single letter standing alone names a whole format, so d gives the date and not the day 5.
    EXPECT_EQ(Print(date, "d"), "2024-03-05");
    EXPECT_EQ(Print(date, "o"), "2024-03-05T07:08:09.1230000");
    EXPECT_EQ(Print(DateTime(date.Ticks(), DateKind::Universal), "o"), "2024-03-05T07:08:09.1230000Z");
    // A second has seven decimal places in ticks, so eight are refused, as are month names and
    // unknown letters.
    for (const char* pattern : {"yyyy MMM", "x", "ffffffff"}) EXPECT_EQ(Print(date, pattern), "bad pattern");
}

TEST(DateTime, SpansPrintTheirDaysOnlyWhenTheyHaveAny) {
    EXPECT_EQ(Print(TimeSpan::FromMinutes(30)), "00:30:00");
    EXPECT_EQ(Print(TimeSpan::FromHours(24)), "1.00:00:00");
    // 3723.5 seconds are 1 hour, 2 minutes and 3.5 seconds. The sign stands once in front, and a
    // fraction is printed with all seven digits.
    EXPECT_EQ(Print(TimeSpan::FromSeconds(-3723.5)), "-01:02:03.5000000");
}

TEST(DateTime, ReadsDates) {
    EXPECT_EQ(DateTime::Parse("2024-03-05"), DateTime(2024, 3, 5));
    EXPECT_EQ(DateTime::Parse(" 2024.3.5 18:30 "), DateTime(2024, 3, 5, 18, 30));
    EXPECT_EQ(DateTime::Parse("2024/03/05T18:30:01.25"), DateTime(2024, 3, 5, 18, 30, 1) + TimeSpan(2'500'000));
    EXPECT_EQ(DateTime::Parse(Print(DateTime(2024, 3, 5, 1, 2, 3))), DateTime(2024, 3, 5, 1, 2, 3));
    // A time needs at least hours and minutes, and nothing may be left over behind it.
    for (const char* text :
         {"", "2024", "2024-02-30", "2024-03-05 18", "2024-03-05 18:30x", "x", "2024-03-05 18:30:"}) {
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
    }
}

TEST(DateTime, FollowsTheClock) {
    Clock::UseSteppedTime(DateTime(2024, 3, 5).Ticks());
    Stopwatch watch;
    Clock::StepReal(2.5);
    EXPECT_EQ(DateTime::Now(), DateTime(2024, 3, 5) + TimeSpan::FromSeconds(2.5));
    EXPECT_EQ(DateTime::Now().Kind(), DateKind::Local);
    EXPECT_EQ(watch.Seconds(), 2.5);
    // The clock is shared, so tests that run later would otherwise find time standing still.
    Clock::UseRunningTime();
}

TEST(DateTime, UnixSeconds) {
    EXPECT_EQ(DateTime::FromUnixSeconds(1'700'000'000), DateTime(2023, 11, 14, 22, 13, 20));
    // Five ticks after -1 is still before 0. Rounding goes down to -1, where plain integer
    // division would give 0.
    EXPECT_EQ((DateTime::FromUnixSeconds(-1) + TimeSpan(5)).ToUnixSeconds(), -1);
}
