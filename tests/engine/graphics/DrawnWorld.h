#pragma once

#include <memory>

#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/input/Input.h"
#include "engine/window/Window.h"

namespace engine {

// An offscreen framebuffer of 64 x 48 pixels, for tests that look at what is drawn on it. They are skipped on machines
// that cannot draw.
class DrawnWorld : public testing::Test {
protected:
    void SetUp() override {
        if (device.graphicsName.empty()) GTEST_SKIP() << "this machine has no OpenGL ES 3";
    }

    Device device;
    Input input;
    Window window = Window((setenv("SDL_VIDEODRIVER", "offscreen", 1), "test"), 64, 48);
    std::unique_ptr<GraphicsDevice> graphics = window.OpenGraphics();
};

}
