/*
 * Checks particles and beams in two ways: by the draw calls that a counting device is told of, and
 * by colours read back from a drawn screen. Both kinds of test build their objects first and then
 * let a frame pass, since before it there is nothing to count or to read. CallsOf takes that step
 * by itself, while ColorAt reads what the last run.Step drew.
 */
#include <gtest/gtest.h>

#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/world/BeamRenderer.h"
#include "engine/world/ParticleRenderer.h"
#include "tests/engine/world/ShownWorld.h"

using namespace engine;

namespace {

// A particle is a square of two triangles with six indices, so a call with a count of 600 draws
// 100 particles.
const auto particlesDrawn = [](const CountingDevice::Drawn& drawn) { return drawn.range.count / 6; };

// One particle that lives for 100, far longer than a test runs, so each system counts as exactly
// one dot.
Ref<ParticleRenderer> ShowDot(Vector3 position, Color color = {}, bool shines = true) {
    Ref<SceneObject> object = SceneObject::Create("dot");
    object->SetPosition(position);
    Ref<ParticleSystem> system = object->Add<ParticleSystem>();
    system->burst = 1;
    system->life = 100;
    system->colorOverLife = color;
    // The object is switched off while the renderer is added, so `shines` is already set when it
    // first becomes active.
    object->SetActive(false);
    Ref<ParticleRenderer> renderer = object->Add<ParticleRenderer>();
    renderer->shines = shines;
    object->SetActive(true);
    return renderer;
}

using ParticleBatchTest = CountedWorld;
using ParticlePictureTest = SeenWorld;

}

TEST_F(ParticleBatchTest, ManySystemsAreDrawnTogether) {
    std::vector<Ref<ParticleRenderer>> shown;
    for (int i = 0; i < 100; ++i) {
        shown.push_back(ShowDot({0, 0, 5.0f + i / 10.0f}));
        // Seen through one another, and still at once.
        ShowDot({0, 0, 5.0f + i / 10.0f}, {}, false);
    }
    // One call for the 100 that shine and one for the 100 that do not.
    EXPECT_EQ(CallsOf(particlesDrawn), (std::vector<int>{100, 100}));
    // An override takes the first dot out of its group, and the second is moved behind the camera.
    // That leaves three calls, with 1, 98 and 100 particles.
    shown[0]->overrides.SetFloat("_Lit", 1);
    shown[1]->Object().SetPosition({0, 0, -50});
    EXPECT_EQ(CallsOf(particlesDrawn).size(), 3u);
    EXPECT_FALSE(shown[1]->IsSeen());
}

TEST_F(ParticlePictureTest, DotsShineWhereTheyAre) {
    camera->background = {0, 0, 0};
    ShowDot({0, 0, 5}, {1, 0, 0});
    Ref<ParticleRenderer> flat = ShowDot({2, 0, 5}, {0, 1, 0});
    run.Step();
    EXPECT_GT(ColorAt({0, 0, 5}).r, 200);
    EXPECT_EQ(ColorAt({0.6f, 0, 5}), ColorBytes(0, 0, 0));
    EXPECT_GT(ColorAt({2, 0, 5}).g, 200);
    // Seen from its edge.
    flat->facing = ParticleFacing::Up;
    // The dot now lies level at the height of the camera, so nothing of it reaches 0.2 above its
    // middle.
    run.Step();
    EXPECT_EQ(ColorAt({2, 0.2f, 5}).g, 0);
}

TEST_F(ParticlePictureTest, ABeamLeadsFromOneObjectToAnotherAndFacesTheCamera) {
    camera->background = {0, 0, 0};
    // Red, then green.
    auto stripes = std::make_shared<Texture>(2, 1, TextureFormat::Rgba8);
    const uint8_t pixels[] = {255, 0, 0, 255, 0, 255, 0, 255};
    stripes->Write({0, 0, 2, 1}, pixels);
    stripes->wrap = TextureWrap::Repeat;
    stripes->filter = TextureFilter::Pixels;
    auto material = std::make_shared<Material>("World/Particle");
    material->surface = Surface::Transparent;
    material->SetTexture("_BaseMap", stripes);

    Ref<SceneObject> from = SceneObject::Create("from");
    Ref<SceneObject> to = SceneObject::Create("to");
    from->SetPosition({-2, 0, 5});
    to->SetPosition({2, 0, 5});
    Ref<BeamRenderer> beam = SceneObject::Create("beam")->Add<BeamRenderer>();
    // The beam has no ends yet, so the first frame must stay black although it has a material.
    beam->materials = {material};
    beam->width = 0.5f;
    run.Step();
    EXPECT_EQ(ColorAt({-1, 0, 5}), ColorBytes(0, 0, 0));
    beam->start = from;
    beam->end = to;
    run.Step();
    EXPECT_EQ(ColorAt({-1, 0, 5}), ColorBytes(255, 0, 0));
    EXPECT_EQ(ColorAt({1, 0, 5}), ColorBytes(0, 255, 0));
    // A width of 0.5 reaches 0.25 to each side of the line, so 0.5 above it is background.
    EXPECT_EQ(ColorAt({1, 0.5f, 5}), ColorBytes(0, 0, 0));

    // The beam is 4 long and now shows half of the picture. The point at x = 1 lies 3 / 8 = 0.375
    // into it, which would be red; a scroll of 0.25 * 2, half a picture in either direction, leads
    // to the green half.
    beam->pictureLength = 8;
    beam->scroll = 0.25f;
    run.Step(2);
    EXPECT_EQ(ColorAt({1, 0, 5}), ColorBytes(0, 255, 0));

    // It is as wide from any side.
    from->SetPosition({0, -2, 5});
    to->SetPosition({0, 2, 6});
    run.Step();
    EXPECT_NE(ColorAt({0.15f, 0, 5.5f}), ColorBytes(0, 0, 0));
    // A beam that loses one of its ends is no longer drawn, just like one that never had them.
    to->Destroy();
    run.Step();
    EXPECT_EQ(ColorAt({0, 0, 5.5f}), ColorBytes(0, 0, 0));
}
