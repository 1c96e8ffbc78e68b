/*
 * Checks that a character is picked where it appears on screen, without building a zone. Each
 * check projects a point in the world through the camera and asks the picking function whether
 * that pixel belongs to somebody standing at the given feet. The same points are tried for several
 * screen shapes, camera angles and standing places.
 */
#include <gtest/gtest.h>

#include "client/player/input/PickObject.h"
#include "engine/device/Device.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"

namespace vanta {
namespace {

struct PickObjectTest : testing::Test {
    bool IsPicked(Vector3 feet, Vector3 touched) const {
        Vector3 seen = camera->WorldToScreen(touched);
        return PickObject::PickObj(*camera, feet, {seen.x, seen.y}, 1, 2.3f);
    }

    // The device and the run are declared before the camera, so they are there when its object is
    // created and outlive the reference to it.
    Device device;
    SteppedRun run;
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
};

TEST_F(PickObjectTest, ACharacterIsTouchedWhereItIsSeen) {
    const std::pair<Vector3, Vector3> views[] = {
        {{0, 2, -6}, {5, 0, 0}}, {{0, 8, -8}, {45, 0, 0}}, {{0, 14, -4}, {75, 0, 0}}};
    // The widths give 4:3, 16:9 and 21:9 at one height, so a mistake in the aspect ratio would
    // show at the sides.
    for (auto [width, height] : {std::pair{1440, 1080}, {1920, 1080}, {2520, 1080}}) {
        device.screen.width = width;
        device.screen.height = height;
        for (auto& [position, degrees] : views) {
            camera->Object().SetPosition(position);
            camera->Object().SetRotation(Quaternion::Euler(degrees));
            for (Vector3 feet : {Vector3{}, {3, 0, 1}, {-4, 0.5f, 5}}) {
                SCOPED_TRACE(std::to_string(width) + ", from " + std::to_string(position.y) + ", at " +
                             std::to_string(feet.x));
                for (float above : {0.1f, 0.9f, 1.7f})
                    EXPECT_TRUE(IsPicked(feet, feet + Vector3{0, above, 0})) << above;
                // Two units to either side or four units up is a clear miss, whereas heights from
                // 0.1 to 1.7 above the feet are hits.
                for (Vector3 beside : {Vector3{2, 1, 0}, {-2, 1, 0}, {0, 4, 0}})
                    EXPECT_FALSE(IsPicked(feet, feet + beside)) << beside.x;
            }
        }
    }
    // Mirrored through the camera it would be on the screen, too.
    Vector3 behind = camera->Object().Position() - camera->Object().Forward() * 5;
    // The same point serves as feet and as touch, so on screen they coincide. What has to refuse
    // it is that it lies behind the camera.
    EXPECT_FALSE(IsPicked(behind, behind));
}

}
}
