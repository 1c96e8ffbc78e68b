/*
 * Checks that Random is even, leaves out the upper bound, and can be fed preset shares.
 */
#include <climits>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Random.h"

using engine::Random;
using testing::Each;

TEST(Random, IsEvenAndStaysInItsRange) {
    Random random(1);
    std::vector<int> counts(10);
    // The counter has ten places for -5 to 4, and at() would throw on a 5.
    for (int i = 0; i < 100000; ++i) ++counts.at(random.Between(-5, 5) + 5);
    EXPECT_THAT(counts, Each(testing::AllOf(testing::Gt(9500), testing::Lt(10500))));
}

TEST(Random, ComesAsPreset) {
    Random random(1);
    // Shares are used up in order. Between(7, 7) takes one although its result is fixed, while
    // Below(0) takes none, which leaves 0.25 for the last call.
    random.Preset({0.999999, 0.999999, 0.5, 0, 0.999999, 0.25});
    EXPECT_EQ(random.Below(3), 2);
    EXPECT_EQ(random.Between(7, 7), 7);
    EXPECT_EQ(random.Between(-1.0f, 3.0f), 1.0f);
    EXPECT_EQ(random.Between(INT_MIN, INT_MAX), INT_MIN);
    EXPECT_GT(random.Between(INT_MIN, INT_MAX), INT_MAX - 10000);
    EXPECT_EQ(random.Below(0), 0);
    EXPECT_EQ(random.Share(), 0.25);
}
