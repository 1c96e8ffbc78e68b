/*
 * Evaluates curves at chosen times and compares them with values worked out by hand: between keys,
 * with weighted tangents, and outside the keys under each wrap mode used.
 */
#include <cmath>
#include <limits>

#include <gtest/gtest.h>

#include "engine/base/Curve.h"

using namespace engine;

TEST(Curve, RunsSmoothlyThroughItsKeys) {
    // Tangents are slopes per unit of time. The keys lie 2 apart, so the slope 2 becomes the 4u
    // below; time 1.5 is u = 1/4 and gives 3 + 1 - 0.875 + 0.125 = 3.25.
    Curve curve({{.time = 1, .value = 3, .outTangent = 2}, {.time = 3, .value = 1}});
    struct {
        float time;
        float value;
    } cases[] = {{-9, 3}, {1, 3}, {1.5f, 3.25f}, {2, 2.5f}, {3, 1}, {9, 1}};
    // By hand: 3 + 4u - 14u² + 8u³ with u from 0 to 1.
    for (auto [time, value] : cases) EXPECT_NEAR(curve.Evaluate(time), value, 1e-6f) << time;
    EXPECT_EQ(Curve().Evaluate(1), 0);
    // A single key spans no time, so there is no length to loop over and its value holds
    // everywhere.
    EXPECT_EQ(Curve({{.value = 5}}, CurveWrap::Loop, CurveWrap::Loop).Evaluate(7), 5);
    EXPECT_FALSE(std::isinf(curve.Evaluate(std::numeric_limits<float>::quiet_NaN())));
}

TEST(Curve, WeightsPullTheLineTowardsTheirTangents) {
    CurveKey start{.outTangent = 1, .outWeight = 0.5f, .weights = CurveWeights::Out};
    // No weights are switched on here, so the 0.9 must be ignored and the control point stays a
    // third away, at 2/3.
    CurveKey end{.time = 1, .value = 0, .inWeight = 0.9f};
    // Half way along the cubic with the points (0, 0) (1/2, 1/2) (2/3, 0) (1, 0) lies (9/16, 3/16).
    EXPECT_NEAR(Curve({start, end}).Evaluate(9.0f / 16), 3.0f / 16, 1e-6f);
    // A third is what counts without weights, too.
    CurveKey third = start;
    third.outWeight = 1.0f / 3;
    CurveKey plain = third;
    plain.weights = CurveWeights::None;
    for (float time : {0.1f, 0.5f, 0.9f}) {
        EXPECT_NEAR(Curve({third, end}).Evaluate(time), Curve({plain, end}).Evaluate(time), 1e-6f);
    }
}

TEST(Curve, GoesOnBeyondItsKeysAsTold) {
    CurveKey a{.time = 1, .value = 0, .outTangent = 5};
    CurveKey b{.time = 3, .value = 10, .inTangent = 5};
    Curve curve({a, b}, CurveWrap::Loop, CurveWrap::PingPong);
    EXPECT_NEAR(curve.Evaluate(0.5f), 7.5f, 1e-5f);
    EXPECT_NEAR(curve.Evaluate(-3.5f), 7.5f, 1e-5f);
    EXPECT_NEAR(curve.Evaluate(3.5f), 7.5f, 1e-5f);
    EXPECT_NEAR(curve.Evaluate(5.5f), 2.5f, 1e-5f);

    // An infinite tangent makes a step: the value holds until the next key is reached.
    a.outTangent = std::numeric_limits<float>::infinity();
    Curve steps({a, b});
    EXPECT_EQ(steps.Evaluate(2.9f), 0);
    EXPECT_EQ(steps.Evaluate(3), 10);
}
