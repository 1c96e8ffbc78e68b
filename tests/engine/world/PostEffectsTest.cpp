/*
 * Measures the glow of post effects, the scaling of the world and the part of overlay cameras by
 * the brightness of single pixels on a black ground. Most tests change one setting at a time and
 * ask BrightnessAt, which draws a new frame before it reads, so a reading shows the settings of
 * that moment. Settings stay changed until a test sets them back, so the order of the checks
 * matters. The last test has its own counting device and looks at passes and their targets instead
 * of pixels.
 */
#include <gtest/gtest.h>

#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/PostVolume.h"
#include "engine/world/WorldDrawing.h"
#include "tests/engine/graphics/DrawnWorld.h"

using namespace engine;

namespace {

// A square that covers a quarter of the screen's height in the middle of it, before black.
Asset<Material> ShowLamp(Color color) {
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(std::vector<Vertex>{
        {{-1, -1, 0}, {}, {}, {}}, {{-1, 1, 0}, {}, {}, {}}, {{1, 1, 0}, {}, {}, {}}, {{1, -1, 0}, {}, {}, {}}});
    mesh->SetIndices(std::vector<uint32_t>{0, 1, 2, 0, 2, 3});
    auto material = std::make_shared<Material>("World/Unlit");
    material->SetColor("_BaseColor", color);
    Ref<MeshRenderer> lamp = SceneObject::Create("lamp")->Add<MeshRenderer>();
    lamp->Object().SetPosition({0, 0, 5});
    lamp->SetMesh(mesh);
    lamp->materials = {material};
    return material;
}

Ref<Camera> AddCamera() {
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->orthographic = true;
    // This is half the height of the view, so 8 units fill 48 pixels and one unit is 6 pixels.
    camera->orthographicSize = 4;
    camera->background = {0, 0, 0};
    return camera;
}

// On a screen of 64 x 48 pixels, where the lamp has 12 x 12 in the middle.
class PostEffectsTest : public DrawnWorld {
protected:
    // At so many pixels to the right of the middle.
    int BrightnessAt(int x) {
        run.Step();
        return graphics->ReadScreen().At(32 + x, 24).r;
    }

    // The lamp ends 6 pixels from the middle, so this pixel lies outside it and is black unless
    // light spreads to it.
    static constexpr int BesideLamp = 9;

    // Members are made in this order and destroyed in reverse, so the drawing and the run are
    // there before the camera and outlive it.
    WorldDrawing drawing;
    SteppedRun run;
    Ref<Camera> camera = AddCamera();
};

}

TEST_F(PostEffectsTest, LightSpreadsAroundWhatIsBrighterThanTheThreshold) {
    Asset<Material> lamp = ShowLamp({1, 1, 1});
    EXPECT_EQ(BrightnessAt(BesideLamp), 0);
    Ref<PostVolume> volume = SceneObject::Create("volume")->Add<PostVolume>();
    int glow = BrightnessAt(BesideLamp);
    EXPECT_GT(glow, 10);
    // Twice the intensity need only give more than 1.5 times the glow, which leaves room for
    // rounding.
    volume->bloomIntensity *= 2;
    EXPECT_GT(BrightnessAt(BesideLamp), 1.5f * glow);
    // This is below the threshold that a new volume has, so the glow is gone until the threshold
    // is lowered to 0.5.
    lamp->SetColor("_BaseColor", {0.8f, 0.8f, 0.8f});
    EXPECT_EQ(BrightnessAt(BesideLamp), 0);
    volume->bloomThreshold = 0.5f;
    EXPECT_GT(BrightnessAt(BesideLamp), 10);

    // Either switch alone ends the glow. Each is set back before the next is tried, so that one
    // cannot hide the other.
    for (bool* part : {&volume->bloom, &camera->postEffects}) {
        *part = false;
        EXPECT_EQ(BrightnessAt(BesideLamp), 0);
        *part = true;
    }
    // The camera takes only volumes whose object is on one of its `postLayers`. The volume is on
    // the default layer and is left out until it moves to layer 3.
    camera->postLayers.bits = ~Layers::Mask(Layers::Default);
    EXPECT_EQ(BrightnessAt(BesideLamp), 0);
    volume->Object().SetLayer(3);
    EXPECT_GT(BrightnessAt(BesideLamp), 10);
    volume->SetEnabled(false);
    EXPECT_EQ(BrightnessAt(BesideLamp), 0);
}

TEST_F(PostEffectsTest, MoreThanWhiteSpreadsFurtherWithHighDynamicRange) {
    SceneObject::Create("volume")->Add<PostVolume>();
    ShowLamp({4, 4, 4});
    int white = BrightnessAt(BesideLamp);
    // Without this the lamp counts as no more than white before it spreads; with it the value of 4
    // is kept.
    drawing.highDynamicRange = true;
    EXPECT_GT(BrightnessAt(BesideLamp), 2 * white);
    // On a device that cannot draw to half floats the setting has no effect, and the glow is
    // exactly the former one.
    device.drawsHalfFloats = false;
    EXPECT_EQ(BrightnessAt(BesideLamp), white);
}

TEST_F(PostEffectsTest, AnOverlaysEffectsIncludeWhatIsDrawnOverTheWorld) {
    SceneObject::Create("volume")->Add<PostVolume>();
    camera->postEffects = false;
    Ref<Camera> overlay = AddCamera();
    overlay->overlay = true;
    overlay->postEffects = false;
    // No lamp is shown here. The pass clears the pixels from 26 to 38 across and 18 to 30 in
    // height, where a lamp would be, so a glow beside them can come only from what was drawn over
    // the world.
    Subscription interface = FrameLoop::At(Phase::Drawing).Subscribe([this] {
        graphics->Begin({.viewport = PixelArea{26, 18, 12, 12}, .clearColor = Color()});
    });
    EXPECT_EQ(BrightnessAt(BesideLamp), 0);
    // The first camera still has no effects, so the glow is that of the overlay, which takes in
    // the interface as well.
    overlay->postEffects = true;
    EXPECT_GT(BrightnessAt(BesideLamp), 10);
}

TEST_F(PostEffectsTest, TheWorldIsScaledUpUnderASharpInterface) {
    ShowLamp({1, 1, 1});
    Subscription interface = FrameLoop::At(Phase::Drawing).Subscribe([this] {
        graphics->Begin({.viewport = PixelArea{0, 0, 45, 48}, .clearColor = Color()});
    });
    // The world becomes 16 x 12 pixels, each 4 wide on the screen. The camera then moves 7 / 3
    // units to the left, which shifts the lamp 14 pixels to the right, to 40 up to 52 on the
    // screen, and 52 is 13 * 4.
    drawing.renderScale = 0.25f;
    // The lamp reaches from 8 to 20, where a pixel of the small picture ends.
    camera->Object().SetPosition({-7.0f / 3, 0, 0});
    // This is pixel 51 with its centre at 51.5, between the small pixels' centres at 50 and 54.
    // Linear blending gives about 0.625 * 255 = 159, while an unscaled lamp would be 255 here.
    int edge = BrightnessAt(19);
    EXPECT_GT(edge, 100);
    EXPECT_LT(edge, 220);
    // Pixel 44 is the last one that the interface clears, and 46 lies beyond it but well within
    // the lamp.
    EXPECT_EQ(BrightnessAt(12), 255);
    EXPECT_EQ(BrightnessAt(14), 255);
    EXPECT_EQ(BrightnessAt(27), 0);
}

TEST(WorldDrawingCostTest, WithoutEffectsTheWorldIsDrawnStraightToTheScreen) {
    Device device;
    CountingDevice graphics;
    WorldDrawing drawing;
    SteppedRun run;
    Ref<Camera> camera = AddCamera();
    ShowLamp({});
    run.Step();
    EXPECT_EQ(graphics.Counts().passes, 1);
    EXPECT_EQ(graphics.AllDrawn().at(0).target, nullptr);

    drawing.renderScale = 0.5f;
    run.Step();
    // One pass draws the world into a texture of half the width, and the second brings it to the
    // screen.
    EXPECT_EQ(graphics.Counts().passes, 2);
    ASSERT_NE(graphics.AllDrawn().at(0).target, nullptr);
    EXPECT_EQ(graphics.AllDrawn().at(0).target->Width(), device.screen.width / 2);

    // The scale is still 0.5 and a volume is there, but a camera with its own texture gets
    // neither: a single call goes straight to that texture.
    camera->target = std::make_shared<RenderTexture>(8, 8);
    SceneObject::Create("volume")->Add<PostVolume>();
    run.Step();
    EXPECT_EQ(graphics.AllDrawn().size(), 1u);
    EXPECT_EQ(graphics.AllDrawn()[0].target, camera->target.get());
}
