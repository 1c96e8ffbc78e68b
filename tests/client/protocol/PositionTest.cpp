/*
 * Checks the conversion of positions and angles to whole thousandths and back to a direction.
 */
#include <gtest/gtest.h>

#include "client/protocol/Position.h"

namespace vanta {
namespace {

TEST(Position, WhatIsFinerThanAThousandthIsCutOff) {
    // Cutting goes towards zero: -1.5 thousandths become -1, not -2.
    ZelkPositionPacket place({1.2345f, -0.0015f, 100.001f}, -180);
    EXPECT_EQ(place.IntX, 1234);
    EXPECT_EQ(place.IntY, -1);
    EXPECT_EQ(place.IntZ, 100001);
    EXPECT_EQ(place.IntAngle, -180'000);

    // What does not fit ends at the nearest limit, and NAN becomes 0.
    place.SetPosition({1e30f, -1e30f, NAN});
    EXPECT_EQ(place.IntX, INT32_MAX);
    EXPECT_EQ(place.IntY, INT32_MIN);
    EXPECT_EQ(place.IntZ, 0);
}

TEST(Position, LooksAlongItsAngle) {
    // Angle 0 looks along z, and 90 along x.
    EXPECT_EQ(ZelkPositionPacket().Forward(), Vector3(0, 0, 1));
    ZelkPositionPacket right({}, 90);
    EXPECT_EQ(right.Forward().x, 1);
    EXPECT_NEAR(right.Forward().z, 0, 1e-6);
    EXPECT_EQ(ZelkPositionPacket({1.5f, 0, -0.25f}, 90).ToString(), "(1.5,0,-0.25,90000)");
}

}
}
