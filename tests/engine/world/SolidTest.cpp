/*
 * Builds a house of two level squares, puts a Solid on its top object and casts rays straight down
 * to see at which heights they hit. Parts are switched on and the house is copied in between, and
 * the hits must follow what is shown.
 */
#include <gtest/gtest.h>

#include "engine/base/Layers.h"
#include "engine/graphics/Mesh.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/Solid.h"

using namespace engine;

TEST(SolidTest, RaysFindWhatIsShownBelowIt) {
    auto square = std::make_shared<Mesh>();
    square->SetVertices(std::vector<Vertex>{{{-1, 0, -1}}, {{-1, 0, 1}}, {{1, 0, 1}}, {{1, 0, -1}}});
    square->SetIndices(std::vector<uint32_t>{0, 1, 2, 0, 2, 3});
    Physics physics;
    SteppedRun run;
    Ref<SceneObject> house = SceneObject::Create("house");
    Ref<SceneObject> floor = SceneObject::Create("floor", house);
    Ref<SceneObject> roof = SceneObject::Create("roof", house);
    for (const Ref<SceneObject>& part : {floor, roof}) part->Add<MeshRenderer>()->SetMesh(square);
    floor->SetLayer(5);
    // The roof is off when the Solid is added, so it must be taken in later, when it is switched
    // on.
    roof->SetLocalPosition({0, 3, 0});
    roof->SetActive(false);
    house->Add<Solid>();

    // Gives the heights in the order of the hits, the highest first. A z of 0.5 keeps the ray at x
    // = 0 off the diagonal x = z that the two triangles share.
    auto below = [&](float x, uint32_t layers = Physics::AllLayers) {
        std::vector<RayHit> hits = physics.AllHits({{x, 10, 0.5f}, {0, -1, 0}}, layers);
        std::vector<float> heights;
        for (const RayHit& hit : hits) heights.push_back(hit.point.y);
        return heights;
    };
    EXPECT_EQ(below(0), (std::vector<float>{0}));
    // The floor is hit on its own layer 5, and not on layer 6.
    EXPECT_EQ(below(0, Layers::Mask(5)), (std::vector<float>{0}));
    EXPECT_EQ(below(0, Layers::Mask(6)), std::vector<float>());
    roof->SetActive(true);
    EXPECT_EQ(below(0), (std::vector<float>{3, 0}));

    Ref<SceneObject> copy = SceneObject::Copy(house, {}, {20, 0, 0}, {});
    EXPECT_EQ(below(20), (std::vector<float>{3, 0}));
    // All parts show the same square, so even the roof of the copy shares one collision mesh with
    // the first floor.
    EXPECT_EQ(copy->Child("roof")->Get<MeshCollider>()->Mesh(), floor->Get<MeshCollider>()->Mesh());
}
