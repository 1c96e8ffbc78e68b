#pragma once

#include <string>

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Routine.h"
#include "engine/object/DelayedCalls.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/Scene.h"

namespace engine {

// A world of its own for each test.
class ObjectWorld : public testing::Test {
protected:
    ObjectWorld() {
        Clock::Restart();
        FrameLoop::Restart();
        calls.clear();
    }
    ~ObjectWorld() override {
        Scenes::RemoveAll();
        ObjectRoots::Survivors().DestroyAll();
        Routines::Clear();
        DelayedCalls::Clear();
        FrameLoop::Restart();
    }

    // What the recorders of a test have heard.
    static inline std::string calls;
};

}
