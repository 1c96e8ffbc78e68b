#include <gtest/gtest.h>

#include "engine/world/ParticleRenderer.h"
#include "tests/engine/world/ShownWorld.h"

using namespace engine;

namespace {

const auto particlesDrawn = [](const CountingDevice::Drawn& drawn) { return drawn.range.count / 6; };

Ref<ParticleRenderer> ShowDot(Vector3 position, Color color = {}, bool shines = true) {
    Ref<SceneObject> object = SceneObject::Create("dot");
    object->SetPosition(position);
    Ref<ParticleSystem> system = object->Add<ParticleSystem>();
    system->burst = 1;
    system->life = 100;
    system->colorOverLife = color;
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
    EXPECT_EQ(CallsOf(particlesDrawn), (std::vector<int>{100, 100}));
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
    run.Step();
    EXPECT_EQ(ColorAt({2, 0.2f, 5}).g, 0);
}
