/*
 * Checks rotations, damped angles and matrices mainly by their effect on vectors, within a
 * tolerance, since different numbers can describe the same turn. Exact comparison is kept for the
 * fallbacks on zero input and for the rounding of products.
 */
#include <gtest/gtest.h>

#include "engine/base/Maths.h"
#include "tests/Near.h"

using namespace engine;

TEST(Maths, YawTurnsForwardToTheRightAndPitchLooksDown) {
    ExpectNear(Quaternion::Euler({0, 90, 0}) * Vector3{0, 0, 1}, {1, 0, 0});
    ExpectNear(Quaternion::Euler({90, 0, 0}) * Vector3{0, 0, 1}, {0, -1, 0});
    ExpectNear(Quaternion::Euler({0, 0, 90}) * Vector3{1, 0, 0}, {0, 1, 0});
}

TEST(Maths, AnglesReadBackAsTheSameTurn) {
    // Angles come back from 0 up to 360, so 350 may not return as -10.
    for (Vector3 angles : {Vector3{10, 200, 350}, Vector3{330, 45, 0}, Vector3{0, 359, 90}}) {
        ExpectNear(Quaternion::Euler(angles).EulerAngles(), angles);
    }
    // Looking straight down or up, yaw and roll turn about the same axis and many angle sets fit.
    // Only the resulting turn is compared.
    for (float pitch : {90.0f, 270.0f}) {
        Quaternion steep = Quaternion::Euler({pitch, 30, 40});
        Quaternion readBack = Quaternion::Euler(steep.EulerAngles());
        ExpectNear(readBack * Vector3{1, 2, 3}, steep * Vector3{1, 2, 3});
    }
}

TEST(Maths, LookingInAnyDirection) {
    for (Vector3 direction :
         {Vector3{1, 0, 0}, Vector3{0, 0, -1}, Vector3{1, 2, -3}, Vector3{0, 1, 0}, Vector3{0, -1, 0}}) {
        ExpectNear(Quaternion::Look(direction) * Vector3{0, 0, 1}, direction.Normalized());
    }
    EXPECT_EQ(Quaternion::Look({}), Quaternion{});
    EXPECT_EQ(Vector3{}.Normalized(), Vector3{});
}

TEST(Maths, TurningFromOneDirectionToAnother) {
    for (Vector3 from : {Vector3{0, 0, 2}, Vector3{0, 1, 0}, Vector3{1, 2, -3}}) {
        // The same and the opposite direction are the hard cases: their cross product is zero and
        // gives no axis to turn about.
        for (Vector3 to : {Vector3{1, 0, 0}, Vector3{0, -5, 0}, from, -from}) {
            ExpectNear(Quaternion::FromTo(from, to) * from.Normalized(), to.Normalized());
        }
    }
    // The short way: what is perpendicular to both stays.
    ExpectNear(Quaternion::FromTo({0, 0, 1}, {1, 0, 0}) * Vector3{0, 1, 0}, {0, 1, 0});
    EXPECT_EQ(Quaternion::FromTo({}, {1, 0, 0}), Quaternion{});
}

TEST(Maths, AnAngleIsDampedTheShortWayRound) {
    for (float seconds : {0.1f, 0.01f}) {
        float angle = 350;
        float velocity = 0;
        // From 350 to 20 the short way is 30 degrees, through 0. After five steps of 0.1 or fifty
        // of 0.01 it has gone 17.82, which is 59.4% of 30.
        for (int step = 0; step < std::lround(0.5f / seconds); ++step) {
            angle = SmoothDampAngle(angle, 20, velocity, 0.5f, seconds);
        }
        // A spring has gone 59% of the way by then, in steps of any length.
        EXPECT_NEAR(AngleBetween(350, angle), 17.82f, 0.01f);
        for (int step = 0; step < 500; ++step) angle = SmoothDampAngle(angle, 20, velocity, 0.5f, seconds);
        EXPECT_NEAR(AngleBetween(angle, 20), 0, 0.01f);
    }
}

TEST(Maths, AMatrixAndItsInverse) {
    Matrix placed = Matrix::Placed({1, 2, 3}, Quaternion::Euler({20, 40, 60}), {2, 1, 0.5f});
    ExpectNear(placed.Inverse().Point(placed.Point({4, 5, 6})), {4, 5, 6});
    // A scale of zero flattens an axis and cannot be undone, so the inverse sends the point to
    // zero instead of dividing by zero.
    EXPECT_EQ(Matrix::Placed({}, {}, {0, 1, 1}).Inverse().Point({1, 1, 1}), Vector3{});
}

// The processors of phones can multiply and add in one step, which rounds once. Servers and stored files rely on two.
TEST(Maths, EachProductIsRoundedByItself) {
    // Volatile keeps the compiler from working out the result in advance. Each part of the cross
    // product subtracts two equal products, which gives exactly zero only if both are rounded
    // alike.
    volatile float x = 0.1f;
    volatile float y = 0.2f;
    volatile float z = 0.3f;
    Vector3 v{x, y, z};
    EXPECT_EQ(Cross(v, v), Vector3());
}
