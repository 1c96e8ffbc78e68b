/*
 * Pins the exact text Format gives for numbers, truth values, texts, enums, dates and time spans,
 * and the patterns it refuses. Tests mostly compare one call with a literal; one sweep builds its
 * expected texts with Format itself, so it relies on whole numbers being written correctly.
 * Refusal is checked through both entry points: TryFormat answers false, Format throws DataError.
 */
#include <cstdint>
#include <limits>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/DataError.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

using namespace engine;

namespace {

// Zero has no name here, so Weather(0) must come out as a number, as Unnamed::Two does.
DECLARE_ENUM(Weather, int32_t, Rain = 1);
enum class Unnamed : uint8_t { Two = 2 };

}

TEST(Format, Numbers) {
    struct Case {
        const char* pattern;
        FormatValue value;
        const char* text;
    };
    // D2 counts digits without the sign, so -123 stays as it is. P1 multiplies by 100 first:
    // 12.3456 becomes 1234.56, then 1,234.6%. A negative value that rounds to zero loses its sign.
    const Case cases[] = {
        {"{0}", 0, "0"},
        {"{0}", INT64_MIN, "-9223372036854775808"},
        {"{0}", UINT64_MAX, "18446744073709551615"},
        {"{0:N0}", 1234567, "1,234,567"},
        {"{0:N0}", -123, "-123"},
        {"{0:#,0}", 999, "999"},
        {"{0:#,0}", 10000, "10,000"},
        {"{0:n1}", 1234.56, "1,234.6"},
        {"{0:N4}%", 12.5f, "12.5000%"},
        {"{0:N}", 1, "1.00"},
        {"{0:F04}", 0.5f, "0.5000"},
        {"{0:f0}", 9999.5, "10000"},
        {"{0:D2}", 7, "07"},
        {"{0:D2}", -123, "-123"},
        {"{0:00}", 5, "05"},
        {"{0:00.0}", 5.25, "05.2"},
        {"{0:0.##}", 0.5, "0.5"},
        {"{0:0.##}", 12.0, "12"},
        {"{0:####.##}", 1234.567, "1234.57"},
        {"{0:####.##}", 0.5, ".5"},
        {"{0:0.00000}", 0.1f, "0.10000"},
        {"{0:0.}", 59.7f, "60"},
        {"{0:X2}", uint8_t{10}, "0A"},
        {"{0:x}", -1, "ffffffff"},
        {"{0:P0}", 0.05f, "5%"},
        {"{0:P1}", 12.3456, "1,234.6%"},
        {"{0:F2}", -0.001, "0.00"},
        {"{0:N0}", std::numeric_limits<double>::infinity(), "Infinity"},
    };
    for (const Case& c : cases) EXPECT_EQ(Format(c.pattern, c.value), c.text) << c.pattern;
}

TEST(Format, HalvesGoToTheEvenDigit) {
    EXPECT_EQ(Format("{0:N0} {1:N0} {2:N0} {3:N0}", 0.5, 1.5, 2.5, -2.5), "0 2 2 -2");
    // Ties are judged on the short decimal form. The float nearest 0.35 lies slightly below it,
    // yet it counts as a tie and goes to the even 4, while 0.251 is past the half and goes up.
    EXPECT_EQ(Format("{0:F1} {1:F1} {2:F1}", 0.25f, 0.35f, 0.251f), "0.2 0.4 0.3");
    EXPECT_EQ(Format("{0:P0} {1:P0}", 150 * 0.0001f, 250 * 0.0001f), "2% 2%");
    EXPECT_EQ(Format("{0:F2}", 99.995), "100.00");
}

TEST(Format, PlainFloatsShowNoNoise) {
    for (int i = 1; i < 20'000; ++i) {
        std::string expected = Format("{0}.{1:00}", i / 100, i % 100);
        while (expected.back() == '0') expected.pop_back();
        // For 1200 the text 12.00 loses its zeros, then its point. For 10000 the loop stops at the
        // point, so the zeros of 100 stay.
        if (expected.back() == '.') expected.pop_back();
        ASSERT_EQ(Format("{0}", static_cast<float>(i) * 0.01f), expected);
        ASSERT_EQ(Format("{0}", i * 0.01), expected);
    }
    EXPECT_EQ(Format("{0} {1} {2}", 16777215.0f, -100.001f, 1e-7f), "16777215 -100.001 0.0000001");
    EXPECT_EQ(Format("{0}", 1e15), "1000000000000000");
}

TEST(Format, OtherValues) {
    EXPECT_EQ(Format("{0} {1}", true, false), "True False");
    EXPECT_EQ(Format("[{0}{1}{2}]", Text(), Text("a"), std::string("b")), "[ab]");
    // A text ignores a number pattern and is passed on as it is.
    EXPECT_EQ(Format("{0:N0}", "1,500"), "1,500");
    EXPECT_EQ(Format("{0} {1} {2} {1:D2}", Weather::Rain, Weather(0), Unnamed::Two), "Rain 0 2 00");
    EXPECT_EQ(Format("{0:yyyy.MM.dd\nHH:mm}", DateTime(2024, 3, 5, 18, 30)), "2024.03.05\n18:30");
    EXPECT_EQ(Format("{0}", TimeSpan::FromHours(25)), "1.01:00:00");
}

TEST(Format, PlacesAndBraces) {
    EXPECT_EQ(Format("{1}{0}{1}", 1, 2), "212");
    // Width counts characters, not bytes: the two syllables take six bytes in UTF-8 and still get
    // two spaces to fill four places. A width that is too small cuts nothing.
    EXPECT_EQ(Format("[{0,4}|{0,-4}|{0,1}]", "가나"), "[  가나|가나  |가나]");
    EXPECT_EQ(Format("{0,6:N0}", 1234), " 1,234");
    EXPECT_EQ(Format("{{{0}}}", 1), "{1}");
    EXPECT_EQ(Format("no values"), "no values");
    const std::vector<FormatValue> values = {1, "b"};
    EXPECT_EQ(Format("{0}{1}", FormatValues(values)), "1b");
}

TEST(Format, ReportsWhatCannotBeFilled) {
    for (const char* pattern : {"{1}", "{", "}", "{0", "0}", "{}", "{a}", "{-1}", "{0,}", "{0,x}", "{0,2000000000}",
                                "{0:Q}", "{0:N0x}", "{0:0.0.0}", "{0:X999}", "{0:{0}}"}) {
        // The target must keep its old content when a pattern is refused, even if the fault comes
        // late in the pattern.
        std::string text = "kept";
        EXPECT_FALSE(TryFormat(text, pattern, 5)) << pattern;
        EXPECT_EQ(text, "kept");
    }
    EXPECT_THROW(Format("{0} {1}", 1), DataError);
}
