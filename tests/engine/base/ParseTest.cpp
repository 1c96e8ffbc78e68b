/*
 * Checks that Parse takes a whole text or nothing: surrounding blanks are allowed, but leftovers,
 * empty text and values out of range give no result.
 */
#include <cstdint>
#include <optional>

#include <gtest/gtest.h>

#include "engine/base/Parse.h"

using namespace engine;

TEST(Parse, Integers) {
    EXPECT_EQ(Parse<int>(" -12\r\n"), -12);
    EXPECT_EQ(Parse<int>("+7"), 7);
    EXPECT_EQ(Parse<int64_t>("-9223372036854775808"), INT64_MIN);
    // The last of these is one more than a 32-bit int holds.
    for (const char* text : {"", " ", "+", "+-1", "1 2", "1.0", "12x", "0x10", "2147483648"}) {
        EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
    }
    EXPECT_EQ(Parse<uint8_t>("256"), std::nullopt);
    EXPECT_EQ(Parse<uint32_t>("-1"), std::nullopt);
}

TEST(Parse, Floats) {
    EXPECT_EQ(Parse<float>("0.1"), 0.1f);
    EXPECT_EQ(Parse<double>(" -1.5E3 "), -1500.0);
    EXPECT_EQ(Parse<float>("1e-50"), 0.0f);
    // Too large for a float is refused, although too small, as above, becomes zero.
    for (const char* text : {"", "1,5", "1.5f", "nan", "inf", "1e39"}) {
        EXPECT_EQ(Parse<float>(text), std::nullopt) << text;
    }
}

TEST(Parse, TruthValues) {
    EXPECT_EQ(Parse<bool>("True"), true);
    EXPECT_EQ(Parse<bool>(" fALSE"), false);
    EXPECT_EQ(Parse<bool>("1"), std::nullopt);
}
