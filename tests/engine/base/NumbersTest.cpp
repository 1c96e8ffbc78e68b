/*
 * Checks that values survive the trip to floating-point numbers and back, and that whole numbers
 * are rounded and held within their type's range.
 */
#include <gtest/gtest.h>

#include "engine/base/Numbers.h"

using namespace engine;

TEST(NumbersTest, ValuesComeBackFromTheirNumbers) {
    EXPECT_EQ(FromNumbers<Vector2>(ToNumbers(Vector2{1, 2})), (Vector2{1, 2}));
    EXPECT_EQ(FromNumbers<Color>(ToNumbers(Color{1, 0.5f, 0.25f, 0})), (Color{1, 0.5f, 0.25f, 0}));
    EXPECT_EQ(FromNumbers<int>(ToNumbers(-7)), -7);
    EXPECT_TRUE(FromNumbers<bool>(ToNumbers(true)));
    // A count of zero marks a type that has no such form.
    EXPECT_EQ(NumberCount<Quaternion>, 0);
}

TEST(NumbersTest, WholeNumbersStayWithinTheirRange) {
    // A half goes up here, not to the even digit.
    EXPECT_EQ(FromNumbers<uint8_t>({2.5f}), 3);
    EXPECT_EQ(FromNumbers<uint8_t>({300}), 255);
    EXPECT_EQ(FromNumbers<uint8_t>({-1}), 0);
    EXPECT_EQ(FromNumbers<int32_t>({3e9f}), 2'147'483'647);
    EXPECT_EQ(FromNumbers<int32_t>({NAN}), std::numeric_limits<int32_t>::min());
}
