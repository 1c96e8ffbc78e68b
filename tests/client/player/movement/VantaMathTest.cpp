/*
 * Checks the plane geometry behind walking with numbers that can be followed on paper: where a
 * move meets a circle, which point leads around another walker, and which point of a line or
 * segment is nearest. The functions keep no state, so the checks do not depend on their order.
 */
#include "client/core/util/Vectors.h"
#include "client/player/movement/VantaMath.h"
#include "tests/Near.h"

namespace vanta {
namespace {

TEST(VantaMath, AMoveStopsWhereItsLineMeetsACircle) {
    EXPECT_EQ(VantaMath::MoveCircle({0, 0}, {10, 0}, {5, 0}, 1), (Vector2{4, 0}));
    // The direction counts, not the length: the move ends at x 2, yet its line meets the circle at
    // x 4.
    EXPECT_EQ(VantaMath::MoveCircle({0, 0}, {2, 0}, {5, 0}, 1), (Vector2{4, 0})) << "beyond its end";
    EXPECT_FALSE(VantaMath::MoveCircle({0, 0}, {10, 0}, {5, 2}, 1)) << "passing it";
    EXPECT_FALSE(VantaMath::MoveCircle({4.5f, 0}, {10, 0}, {5, 0}, 1)) << "from inside";
}

TEST(VantaMath, ADetourPassesTheOtherOnTheChosenSide) {
    auto detour = [](float distance, bool left) {
        return ToVector3(VantaMath::DetourPoint({0, 0}, 1, {0, distance}, 1, left));
    };
    // Touching: the way to the point and the line from there to the other's centre make a right angle.
    Vector3 right{2.001f * std::sqrt(0.75f), 0, 4 - 2.001f / 2};
    // The two radii and a margin of 0.001 make 2.001. That is about half of the distance 4, which
    // gives the 0.75 under the root.
    ExpectNear(detour(4, false), right);
    ExpectNear(detour(4, true), {-right.x, 0, right.z});
    // At 1.5 the circles overlap and no tangent exists, so the point lies straight to the side of
    // the walker.
    ExpectNear(detour(1.5f, false), {2.001f, 0, 0});
    ExpectNear(detour(1.5f, true), {-2.001f, 0, 0});
    // With both centres in one place there is no direction to turn from, and the own position
    // comes back.
    ExpectNear(detour(0, true), {0, 0, 0});
}

TEST(VantaMath, TheClosestPoints) {
    EXPECT_EQ(VantaMath::DistSqPointLineSegment({0, 0}, {4, 0}, {2, 3}), 9);
    // The foot of the point lies beyond the segment, so the end {4, 0} counts: 3² + 4² = 25.
    EXPECT_EQ(VantaMath::DistSqPointLineSegment({0, 0}, {4, 0}, {7, 4}), 25);
    EXPECT_EQ(VantaMath::DistSqPointLineSegment({1, 0}, {1, 0}, {1, 2}), 4);
    EXPECT_EQ(VantaMath::ClosestPointOnSegment({0, 0, 0}, {0, 4, 0}, {3, 9, 0}), (Vector3{0, 4, 0}));
    // A segment this short is taken for a point, and its start is returned, which avoids dividing
    // by a length near zero.
    EXPECT_EQ(VantaMath::ClosestPointOnSegment({1, 0, 0}, {1, 0.0005f, 0}, {3, 9, 0}), (Vector3{1, 0, 0}));
    // A line, unlike the segment above, does not end at 4.
    EXPECT_EQ(VantaMath::ClosestPointOnLine(Vector3{0, 0, 0}, {0, 4, 0}, {3, 9, 0}), (Vector3{0, 9, 0}));
    EXPECT_EQ(VantaMath::ClosestPointOnLine(Vector2{0, 0}, {0, 4}, {3, -9}), (Vector2{0, -9}));
}

}
}
