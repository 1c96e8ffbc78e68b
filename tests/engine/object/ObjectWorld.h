#pragma once

#include <string>

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/Scene.h"

namespace engine {

// A world of its own for each test.
class ObjectWorld : public testing::Test {
protected:
    ObjectWorld() { calls.clear(); }

    SteppedRun run;
    // What the recorders of a test have recorded.
    static inline std::string calls;
};

}
