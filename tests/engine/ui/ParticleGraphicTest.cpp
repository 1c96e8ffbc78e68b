/*
 * Draws one red particle over a blue image and reads a pixel that both cover, to show that the
 * order of the siblings decides which is seen. The image goes last, then first again, and at the
 * end the particle has outlived its second.
 */
#include "engine/ui/Image.h"
#include "engine/ui/ParticleGraphic.h"
#include "tests/engine/ui/DrawnInterface.h"

using namespace engine;

namespace {

class ParticleGraphicTest : public DrawnInterface {
protected:
    Ref<SceneObject> Add(std::string_view name) { return SceneObject::Create(name, &canvas->Object()); }
};

TEST_F(ParticleGraphicTest, ParticlesAreSeenInTheirPlaceAmongTheElements) {
    Ref<Image> back = Add("back")->Add<Image>();
    back->SetColor({0, 0, 1});
    back->Element().SetSizeDelta({1000, 1000});
    Ref<ParticleSystem> system = Add("sparks")->Add<ParticleSystem>();
    system->burst = 1;
    system->life = 1;
    system->size = 400;
    system->colorOverLife = Color{1, 0, 0};
    system->Object().Add<ParticleGraphic>();
    system->Play();
    auto middle = [&] {
        run.Step();
        return graphics->ReadScreen().At(96, 54);
    };
    // Its result is dropped: the call only runs a first frame after Play before the colour is
    // judged.
    middle();
    EXPECT_GT(middle().r, 200);
    EXPECT_LT(middle().g, 60);
    back->Object().SetLast();
    EXPECT_EQ(middle(), ColorBytes(0, 0, 255));
    back->Object().SetFirst();
    EXPECT_GT(middle().r, 200);
    run.Run(1.5);
    EXPECT_EQ(middle(), ColorBytes(0, 0, 255));
}

}
