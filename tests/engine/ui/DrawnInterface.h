/*
 * Lets tests draw into an offscreen window and look at the resulting pixels. Asking for colours
 * steps the run once, reads the whole screen and picks the pixel under each point.
 */
#pragma once

#include <cstdlib>
#include <memory>
#include <vector>

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/input/Input.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/window/Window.h"

namespace engine {

// A screen of 192 x 108 pixels, each as large as ten interface units.
class DrawnInterface : public testing::Test {
protected:
    // Without usable graphics the tests are skipped instead of failed.
    void SetUp() override {
        if (device.graphicsName.empty()) GTEST_SKIP() << "this machine has no OpenGL ES 3";
    }

    // At points in interface units.
    std::vector<Color> Seen(const std::vector<Vector2>& points) {
        run.Step();
        Picture picture = graphics->ReadScreen();
        std::vector<Color> colors;
        for (Vector2 point : points) {
            // Ten units share a pixel and the cast drops the rest: (155, 19) reads pixel (15, 1).
            colors.push_back(picture.At(static_cast<int>(point.x / 10), static_cast<int>(point.y / 10)));
        }
        return colors;
    }
    Color Seen(Vector2 point) { return Seen(std::vector{point}).front(); }

    Device device;
    Input input;
    // The comma operator sets the video driver before the window's constructor runs.
    Window window = Window((setenv("SDL_VIDEODRIVER", "offscreen", 1), "test"), 192, 108);
    std::unique_ptr<GraphicsDevice> graphics = window.OpenGraphics();
    Interface interface;
    SteppedRun run;
    Ref<ScreenCanvas> canvas = SceneObject::Create("root")->Add<ScreenCanvas>();
};

}
