/*
 * Checks an OrbitView through the eye that a CameraDriver moves: where it stands around its
 * target, how drags turn it, how blends and cuts treat a moving target, and how CameraNoise shakes
 * it. Values set on the view reach the eye with the next step of the run, so the tests compare
 * after stepping. Places are mostly measured from the hero, who stands away from the origin.
 */
#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraDriver.h"
#include "engine/world/CameraNoise.h"
#include "engine/world/OrbitView.h"
#include "engine/world/WorldDrawing.h"
#include "tests/Near.h"

using namespace engine;

namespace {

class OrbitViewTest : public testing::Test {
protected:
    OrbitViewTest() {
        eye->Add<Camera>();
        // Each ring below is a height above the hero and a distance from him.
        view->follow = view->lookAt = hero;
        view->topRing = {8, 0.5f};
        view->middleRing = {4, 6};
        view->bottomRing = {1, 5};
        hero->SetPosition({10, 2, 10});
    }

    Device device;
    WorldDrawing drawing;
    SteppedRun run;
    Ref<SceneObject> eye = SceneObject::Create("eye");
    Ref<CameraDriver> driver = eye->Add<CameraDriver>();
    Ref<SceneObject> hero = SceneObject::Create("hero");
    Ref<OrbitView> view = SceneObject::Create("view")->Add<OrbitView>();
};

}

TEST_F(OrbitViewTest, ItStandsOnTheRingsAndLooksAtItsTarget) {
    struct Case {
        float heading;
        float bias;
        float height;
        Vector3 fromHero;
    };
    // Height 0 is the bottom ring, 0.5 the middle one and 1 the top one. With heading 0 the view
    // stands behind the hero on z. With 90 it looks along x and stands at -6, and the bias is
    // added to the heading: 90 + 90 puts it on the far side.
    for (const Case& c : std::initializer_list<Case>{{0, 0, 0, {0, 1, -5}},
                                                     {0, 0, 0.5f, {0, 4, -6}},
                                                     {0, 0, 1, {0, 8, -0.5f}},
                                                     {90, 0, 0.5f, {-6, 4, 0}},
                                                     {90, 90, 0.5f, {0, 4, 6}}}) {
        view->heading = c.heading;
        view->headingBias = c.bias;
        view->height = c.height;
        view->lookAtOffset = {0, 1.5f, 0};
        run.Step();
        ExpectNear(eye->Position() - hero->Position(), c.fromHero);
        ExpectNear(eye->Forward(), (Vector3{0, 1.5f, 0} - c.fromHero).Normalized());
    }
}

TEST_F(OrbitViewTest, ADragTurnsItByTheSameAngleAtAnyFrameRate) {
    view->speed = {3, 0.01f};
    for (double frame : {1.0 / 20, 1.0 / 60, 1.0 / 144}) {
        view->heading = 170;
        view->height = 0.5f;
        Vector2 left{10, 15};
        // Gives the whole drag to the first frame and nothing afterwards. It refers to a local of
        // this round, so the input must be replaced before another step is made.
        view->input = [&] { return std::exchange(left, Vector2()); };
        run.Step(frame);
        // One frame has not brought it all the way. The angle is compared around the circle,
        // because the heading may already have jumped from 180 to -180.
        EXPECT_GT(std::abs(AngleBetween(view->heading, 200)), 5) << "it eases out";
        for (double time = 0; time < 1; time += frame) run.Step(frame);
        // 170 + 10 * 3 = 200, which is kept as -160. Dragging up lowers the view: 0.5 - 15 * 0.01
        // = 0.35.
        EXPECT_NEAR(view->heading, -160, 0.01f);
        EXPECT_NEAR(view->height, 0.35f, 0.001f);
    }
    view->input = [] { return Vector2{0, 50}; };
    run.Run(1);
    // Each frame asks for 0.5 less, so the height would fall far below 0 if it were not held
    // there.
    EXPECT_EQ(view->height, 0);
}

TEST_F(OrbitViewTest, ABlendMovesAlongWithTheTargetAndACutHasNone) {
    driver->blendTime = 1;
    run.Step();
    Ref<OrbitView> other = SceneObject::Create("other")->Add<OrbitView>();
    other->follow = other->lookAt = hero;
    other->middleRing = {8, 6};
    run.Step(0.25);
    hero->SetPosition({0, 0, 50});
    run.Step(0.25);
    // After half of the blend the eye is midway between 4 and 8 above the hero. It is measured
    // from where he stands now, so his leap in the meantime doesn't leave it behind.
    ExpectNear(eye->Position() - hero->Position(), {0, 6, -6});

    // Being the newest again, the first view would be blended to. Cut drops that blend, and one
    // step brings the eye all the way.
    view->Object().SetActive(false);
    view->Object().SetActive(true);
    driver->Cut();
    run.Step(0.25);
    ExpectNear(eye->Position() - hero->Position(), {0, 4, -6});
}

TEST_F(OrbitViewTest, AShakeBeginsAsItsProfileSaysAndFadesOut) {
    Asset<NoiseProfile> profile = NoiseProfile::Decode("- position=-1,0,0 frequency=2\n- rotation=0,0,5", "Left");
    Ref<CameraNoise> noise = view->Object().Add<CameraNoise>();
    run.Step();
    Vector3 rest = eye->Position();

    // Without a profile nothing shakes, and nothing fails.
    noise->Shake(nullptr, 0.5f, 1);
    run.Step(0.1);
    ExpectNear(eye->Position(), rest);

    noise->Shake(profile, 0.5f, 1);
    run.Step(0.125);
    // At a frequency of 2, an eighth of a second is a quarter of a swing, where it is widest: -1 *
    // 0.5.
    EXPECT_NEAR(eye->Position().x - rest.x, -0.5f, 0.01f);
    EXPECT_GT(eye->Right().y, 0.01f);
    // The gains don't silence a shake that is under way. It goes on and ends by its own length of
    // one second.
    noise->SetGains(0, 0);
    run.Step(0.02);
    EXPECT_NEAR(eye->Position().x - rest.x, -0.4f, 0.05f);
    run.Run(1);
    ExpectNear(eye->Position(), rest);
}
