#pragma once

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/WorldDrawing.h"
#include "tests/engine/graphics/DrawnWorld.h"

namespace engine {

// For what the device is told to draw.
class CountedWorld : public testing::Test {
protected:
    // What `count` tells of each call of the next frame.
    template <class Count>
    std::vector<int> CallsOf(Count count) {
        run.Step();
        std::vector<int> calls;
        for (const CountingDevice::Drawn& drawn : graphics.AllDrawn()) calls.push_back(count(drawn));
        return calls;
    }

    Device device;
    CountingDevice graphics;
    WorldDrawing drawing;
    SteppedRun run;
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
};

// For what is seen on a screen of 64 x 48 pixels.
class SeenWorld : public DrawnWorld {
protected:
    ColorBytes ColorAt(Vector3 point) {
        Vector3 pixel = camera->WorldToScreen(point);
        return graphics->ReadScreen().At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }

    WorldDrawing drawing;
    SteppedRun run;
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
};

}
