/*
 * Loads the sample village and probes it with vertical rays, to see that its people stand at the
 * height of the ground and that the inn has something tall enough on the camera's layer.
 */
#include <gtest/gtest.h>

#include "engine/base/Layers.h"
#include "engine/content/Content.h"
#include "engine/object/ObjectRun.h"
#include "engine/physics/Physics.h"

namespace engine {
namespace {

TEST(VillageTest, ItsPeopleStandOnTheGroundAndItsHousesBlockTheView) {
    Content content("demo/content", "client/resources");
    Physics physics;
    SteppedRun run;
    ASSERT_TRUE(content.LoadScene("Sample/Village.scene").Wait());
    auto heightAt = [&](Vector3 place, std::string_view layer) {
        // The ray starts at 1000 and is 2000 long, so it ends at -1000. A miss returns that same
        // height, which fails both comparisons below.
        std::optional<RayHit> hit =
            physics.FirstHit({{place.x, 1000, place.z}, {0, -1, 0}, 2000}, Layers::Mask(Layers::Index(layer)));
        return hit ? hit->point.y : -1000;
    };
    for (const Ref<SceneObject>& person : SceneObject::FindActive("People")->Children()) {
        Vector3 place = person->Position();
        EXPECT_NEAR(heightAt(place, "map_MovableGround"), place.y, 0.1f) << person->Name();
    }
    EXPECT_GT(heightAt(SceneObject::FindActive("Inn")->Position(), "map_CameraInteractor"), 3);
}

}
}
