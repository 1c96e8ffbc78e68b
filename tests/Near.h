/*
 * Lets a test compare vectors by the distance between them, which must stay below the tolerance; a
 * failure prints both.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Maths.h"

namespace engine {

inline void ExpectNear(Vector3 value, Vector3 expected, float tolerance = 0.001f) {
    EXPECT_LT(Distance(value, expected), tolerance) << value.x << "," << value.y << "," << value.z << " instead of "
                                                    << expected.x << "," << expected.y << "," << expected.z;
}

}
