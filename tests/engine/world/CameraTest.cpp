/*
 * Checks how a Camera turns points of the world into places on its picture and back, which camera
 * counts as the main one, and how a CameraDriver moves its camera to the leading CameraView. The
 * driver acts during a step of the run, so these tests change views first, step, and then look at
 * the eye. Places on the screen are in pixels from the bottom left, with the distance along the
 * line of sight as z.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraDriver.h"
#include "engine/world/CameraView.h"
#include "engine/world/WorldDrawing.h"
#include "tests/Near.h"

using namespace engine;

namespace {

class CameraTest : public testing::Test {
protected:
    // At 90 degrees the picture reaches as far up as the point is away. Ten units off, half the
    // height of 600 shows ten units, so one unit is 30 pixels. The cases below count on it.
    CameraTest() {
        device.screen.width = 800;
        device.screen.height = 600;
        camera->fieldOfView = 90;
    }

    // Of views with equal priority the newest leads, so the order of the calls matters in a test.
    Ref<CameraView> View(const char* name, Vector3 position, int priority = 0) {
        Ref<SceneObject> object = SceneObject::Create(name);
        object->SetPosition(position);
        Ref<CameraView> view = object->Add<CameraView>();
        view->priority = priority;
        return view;
    }

    Device device;
    WorldDrawing drawing;
    SteppedRun run;
    // Members are made in the order they are declared. The camera is added to the eye, so the eye
    // must come first.
    Ref<SceneObject> eye = SceneObject::Create("eye");
    Ref<Camera> camera = eye->Add<Camera>();
};

}

TEST_F(CameraTest, PointsLeadToTheScreenAndBack) {
    struct Case {
        Vector3 position;
        Vector3 degrees;
        bool orthographic;
        Vector3 point;
        Vector3 onScreen;
    };
    // In the second case 10 to the left and 5 up are 400 - 300 and 300 + 150. Turned by 90 degrees
    // about y, the camera looks along x and has z on its left, so a z of 10 lands at 100. The
    // orthographic one shows 5 units in half its height, 60 pixels each, whatever the distance:
    // 2.5 gives 400 + 150.
    for (const Case& c : std::initializer_list<Case>{
             {{}, {}, false, {0, 0, 10}, {400, 300, 10}},
             {{}, {}, false, {-10, 5, 10}, {100, 450, 10}},
             {{1, 2, 3}, {}, false, {1, 2, 5}, {400, 300, 2}},
             {{}, {0, 90, 0}, false, {10, 0, 10}, {100, 300, 10}},
             {{}, {90, 0, 0}, false, {0, -10, 10}, {400, 600, 10}},
             // Behind the camera.
             {{}, {}, false, {0, 0, -4}, {400, 300, -4}},
             {{}, {}, true, {2.5f, -5, 100}, {550, 0, 100}},
         }) {
        eye->SetPosition(c.position);
        eye->SetRotation(Quaternion::Euler(c.degrees));
        camera->orthographic = c.orthographic;
        ExpectNear(camera->WorldToScreen(c.point), c.onScreen);
        ExpectNear(camera->WorldToViewport(c.point), {c.onScreen.x / 800, c.onScreen.y / 600, c.onScreen.z});
        ExpectNear(camera->ScreenToWorld(c.onScreen), c.point);
        Ray ray = camera->ScreenToRay({c.onScreen.x, c.onScreen.y});
        // Walking the distance to the point along the ray must end at the point, which also needs
        // a direction of length one. A ray can't reach what lies behind the camera.
        if (c.onScreen.z > 0) ExpectNear(ray.origin + ray.direction * Distance(ray.origin, c.point), c.point);
    }
}

TEST_F(CameraTest, KeepsItsWidthOnlyOnANarrowerPicture) {
    camera->keptAspect = 2;
    // The picture's aspect is 4 to 3, narrower than 2. The width for 2 is kept, 20 units to each
    // side at a distance of 10, and the height grows to 20 / (4 / 3) = 15.
    ExpectNear(camera->WorldToViewport({20, 15, 10}), {1, 1, 10});
    camera->keptAspect = 1;
    // The picture is wider than 1, so the field of view holds for the height as usual.
    ExpectNear(camera->WorldToViewport({0, 10, 10}), {0.5f, 1, 10});
}

TEST_F(CameraTest, CountsInThePixelsOfItsTexture) {
    camera->target = std::make_shared<RenderTexture>(100, 50);
    // Half the height is 25 pixels for 10 units, so 10 to the right is 50 + 25.
    ExpectNear(camera->WorldToScreen({10, 0, 10}), {75, 25, 10});
}

TEST_F(CameraTest, TheMainOneIsTheGroundOfTheScreen) {
    Ref<Camera> second = SceneObject::Create("second")->Add<Camera>();
    // Sorted by order, and by age where that is equal. The last one that draws onto the screen is
    // the main one.
    EXPECT_EQ(Camera::All(), (std::vector<Ref<Camera>>{camera, second}));
    EXPECT_EQ(Camera::Main(), second) << "it covers what the first one has drawn";
    second->order = -1;
    EXPECT_EQ(Camera::All(), (std::vector<Ref<Camera>>{second, camera}));
    EXPECT_EQ(Camera::Main(), camera);

    camera->target = std::make_shared<RenderTexture>(8, 8);
    EXPECT_EQ(Camera::Main(), second);
    // Now no camera is left that draws the world straight onto the screen, so the one with a
    // texture is taken. An overlay isn't taken even when it is the last one left.
    second->overlay = true;
    EXPECT_EQ(Camera::Main(), camera) << "the interface may show its texture";
    eye->SetActive(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(CameraTest, TheNewestViewOfTheHighestPriorityLeads) {
    Ref<CameraDriver> driver = eye->Add<CameraDriver>();
    // Without a view the driver leaves its camera where it is.
    run.Step();
    ExpectNear(eye->Position(), {});

    Ref<CameraView> first = View("first", {1, 0, 0});
    Ref<CameraView> second = View("second", {2, 0, 0});
    second->fieldOfView = 40;
    run.Step();
    ExpectNear(eye->Position(), {2, 0, 0});
    EXPECT_EQ(camera->fieldOfView, 40);

    // Switching a view off and on makes it the newest.
    first->Object().SetActive(false);
    first->Object().SetActive(true);
    run.Step();
    ExpectNear(eye->Position(), {1, 0, 0});

    View("high", {3, 0, 0}, 1);
    View("late", {4, 0, 0});
    run.Step();
    ExpectNear(eye->Position(), {3, 0, 0});

    driver->solo = second;
    run.Step();
    ExpectNear(eye->Position(), {2, 0, 0});

    // Without solo the view named high would lead again, but a disabled driver doesn't move the
    // eye.
    driver->solo = nullptr;
    driver->SetEnabled(false);
    run.Step();
    ExpectNear(eye->Position(), {2, 0, 0});
}

TEST_F(CameraTest, TheCameraGlidesToANewViewButLeapsFromOneThatIsGone) {
    eye->Add<CameraDriver>()->blendTime = 1;
    View("first", {2, 0, 0});
    // There is no view to come from, so the first one is taken at once in spite of the blend time.
    run.Step();
    ExpectNear(eye->Position(), {2, 0, 0});

    Ref<CameraView> second = View("second", {4, 0, 0});
    // Half of the blend time has passed, so the eye is halfway between 2 and 4.
    run.Step(0.5);
    ExpectNear(eye->Position(), {3, 0, 0});
    run.Step(0.5);
    ExpectNear(eye->Position(), {4, 0, 0});

    second->Object().Destroy();
    run.Step();
    ExpectNear(eye->Position(), {2, 0, 0});
}

TEST_F(CameraTest, AViewFollowsAndLooksAtItsSubjects) {
    eye->Add<CameraDriver>();
    Ref<SceneObject> hero = SceneObject::Create("hero");
    Ref<CameraView> view = View("view", {});
    view->Object().SetRotation(Quaternion::Euler({0, 90, 0}));
    view->follow = hero;
    view->followOffset = {0, 3, -10};
    hero->SetPosition({5, 0, 5});
    run.Step();
    // The offset turns with the view: 10 back from a view that looks along x is 5 - 10 = -5 in x,
    // and z stays 5.
    ExpectNear(eye->Position(), {-5, 3, 5});
    ExpectNear(eye->Forward(), {1, 0, 0});

    view->lookAt = hero;
    view->lookAtOffset = {0, 3, 10};
    run.Step();
    // The view looks from -5, 3, 5 at 5, 3, 15, which is 10 along x and 10 along z.
    ExpectNear(eye->Forward(), Vector3{1, 0, 1}.Normalized());

    // With nothing to follow or look at, the view counts with its own place again, which is still
    // the origin.
    hero->Destroy();
    run.Step();
    ExpectNear(eye->Position(), {});
}
