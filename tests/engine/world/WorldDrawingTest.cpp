/*
 * Follows things in the world to the calls and pixels they become: grouping, what a camera leaves
 * out, bones, coarser meshes, shadows, solids and debug lines. Tests on WorldDrawingTest mostly
 * use Calls, which draws one frame and gives the instances of each call. Those on WorldPictureTest
 * call run.Step themselves and then read pixels, so a change without a step in between would not
 * be seen. Helpers make squares, materials and renderers, and it depends on whether things share
 * mesh and material if they can be drawn together.
 */
#include <functional>

#include <gtest/gtest.h>

#include "engine/base/Format.h"
#include "engine/base/Layers.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/DebugLines.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/Primitive.h"
#include "engine/world/SkinnedMesh.h"
#include "engine/world/SkinnedRenderer.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldDrawing.h"
#include "tests/engine/world/ShownWorld.h"

using namespace engine;

namespace {

constexpr Vector3 Corners[] = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}};
// Seen from where z is negative both triangles run clockwise, which makes that side the front; the
// other is left out when backs are culled.
const std::vector<uint32_t> CornerOrder{0, 1, 2, 0, 2, 3};

// A square of side 1 that is seen from where z is negative.
Asset<Mesh> Square() {
    std::vector<Vertex> vertices;
    for (Vector3 corner : Corners) vertices.push_back({corner, {0, 0, -1}, {}, {}});
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetIndices(CornerOrder);
    return mesh;
}

// Gives a new material each time. Two with the same values are still different ones and are not
// drawn in one call.
Asset<Material> Plain(Color color = {}, Surface surface = Surface::Opaque) {
    auto material = std::make_shared<Material>("World/Unlit");
    material->SetColor("_BaseColor", color);
    material->surface = surface;
    return material;
}

Ref<MeshRenderer> Show(const Asset<Mesh>& mesh, const Asset<Material>& material, Vector3 position) {
    Ref<SceneObject> object = SceneObject::Create("shown");
    object->SetPosition(position);
    Ref<MeshRenderer> renderer = object->Add<MeshRenderer>();
    renderer->SetMesh(mesh);
    renderer->materials = {material};
    return renderer;
}

class WorldDrawingTest : public CountedWorld {
protected:
    // How many instances each call of the next frame draws.
    std::vector<int> Calls() { return CallsOf(std::mem_fn(&CountingDevice::Drawn::instances)); }

    // One mesh and one material for a whole test, so that things shown with them can share a call.
    Asset<Mesh> square = Square();
    Asset<Material> plain = Plain();
};

using WorldPictureTest = SeenWorld;

const ColorBytes Red(255, 0, 0);
const ColorBytes Green(0, 255, 0);

}

TEST_F(WorldDrawingTest, ManyOfAKindAreDrawnTogether) {
    std::vector<Ref<MeshRenderer>> shown;
    for (int i = 0; i < 70; ++i) shown.push_back(Show(square, plain, {0, 0, 20.0f + i / 100.0f}));
    // A call takes at most 64 instances, so 70 need a second one for the other 6.
    EXPECT_EQ(Calls(), (std::vector<int>{64, 6}));

    // Five of the 70 leave the group. The override and the new material each get a call of their
    // own, while the missing material, the disabled renderer and the destroyed object are not
    // drawn. The other 65 make calls of 64 and 1.
    shown[0]->overrides.SetFloat("_Cutoff", 1);
    shown[1]->materials = {Plain()};
    shown[2]->materials = {nullptr};
    shown[3]->SetEnabled(false);
    shown[4]->Object().Destroy();
    std::vector<int> calls = Calls();
    // Sorted because only the sizes matter here and not which group is drawn first.
    std::sort(calls.begin(), calls.end());
    EXPECT_EQ(calls, (std::vector<int>{1, 1, 1, 64}));

    shown[0]->overrides.Clear();
    EXPECT_THROW(shown[0]->PartOverrides(-1), std::out_of_range);
    shown[1]->materials = {plain};
    shown[3]->SetEnabled(true);
    // The three that were set back rejoin the group. The one without a material and the destroyed
    // one stay out, so 68 are drawn as 64 and 4.
    EXPECT_EQ(Calls(), (std::vector<int>{64, 4}));
}

TEST_F(WorldDrawingTest, OnlyWhatACameraSeesIsDrawn) {
    Ref<MeshRenderer> shown = Show(square, plain, {0, 0, 5});
    EXPECT_EQ(Calls().size(), 1u);
    // Behind the camera, to the right, below, too far away, and at a place that is no number. The
    // last must count as unseen too, although comparisons with NAN are false.
    for (Vector3 hidden : {Vector3{0, 0, -5}, {20, 0, 5}, {0, -20, 5}, {0, 0, 2000}, {NAN, 0, 5}}) {
        shown->Object().SetPosition(hidden);
        EXPECT_EQ(Calls().size(), 0u);
    }
    // Its edge still reaches in.
    shown->Object().SetPosition({0, 5 * std::tan(30 * DegreesToRadians) + 0.4f, 5});
    // The view ends 5 * tan(30) = 2.89 above the middle at this distance. The centre lies 0.4
    // above that and the square reaches 0.5 down, so a strip of 0.1 is still inside.
    EXPECT_EQ(Calls().size(), 1u);
    camera->layers.bits = ~Layers::Mask(Layers::Default);
    EXPECT_EQ(Calls().size(), 0u);
}

TEST_F(WorldDrawingTest, ATextureIsDrawnBeforeTheScreenOrWhenItIsAskedFor) {
    Show(square, plain, {0, 0, 5});
    Ref<Camera> second = SceneObject::Create("second")->Add<Camera>();
    // By its order this camera would come after the first one, but cameras with a texture go
    // before those of the screen.
    second->order = 1;
    second->target = std::make_shared<RenderTexture>(8, 8);
    run.Step();
    ASSERT_EQ(graphics.AllDrawn().size(), 2u);
    EXPECT_EQ(graphics.AllDrawn()[0].target, second->target.get());
    EXPECT_EQ(graphics.AllDrawn()[1].target, nullptr);

    second->Object().SetActive(false);
    EXPECT_EQ(Calls().size(), 1u);
    // A camera that is switched off is left out of the frame, yet Draw works at once and adds its
    // call to those of the same frame.
    second->Draw();
    EXPECT_EQ(graphics.AllDrawn().size(), 2u);
    EXPECT_EQ(graphics.AllDrawn().back().target, second->target.get());
}

TEST_F(WorldPictureTest, ThingsAreSeenWhereTheirPointsLead) {
    Show(Square(), Plain(Red), {-1, 1, 5});
    Ref<MeshRenderer> green = Show(Square(), Plain(Green), {1, -1, 6});
    camera->background = {0, 0, 0};
    for (bool orthographic : {false, true}) {
        camera->orthographic = orthographic;
        run.Step();
        EXPECT_EQ(ColorAt({-1, 1, 5}), Red);
        EXPECT_EQ(ColorAt({1, -1, 6}), Green);
        // The red square ends at x = -1.5, so this point is just outside it in both projections.
        EXPECT_EQ(ColorAt({-1.8f, 1, 5}), ColorBytes(0, 0, 0));
    }
    // The nearer one hides the other, also as its own mirror image; its back is not seen.
    green->Object().SetPosition({-1, 1, 4});
    // A negative width turns the triangles the other way round, so culling has to turn with it or
    // the mirrored square would vanish. The camera is still orthographic from the loop above, so
    // green lies exactly before red.
    for (float width : {1, -1}) {
        green->Object().SetLocalScale({width, 1, 1});
        run.Step();
        EXPECT_EQ(ColorAt({-1, 1, 4}), Green);
    }
    green->Object().SetRotation(Quaternion::Euler({0, 180, 0}));
    run.Step();
    EXPECT_EQ(ColorAt({-1, 1, 4}), Red);
}

TEST_F(WorldPictureTest, TransparentThingsLieOverWhatIsBehindThem) {
    camera->background = {0, 0, 0};
    // The nearest is created first, so the right colours come from sorting by distance and not
    // from the order of creation.
    Show(Square(), Plain({0, 1, 0, 0.5f}, Surface::Transparent), {0, 0, 4});
    Show(Square(), Plain({0, 0, 1, 0.5f}, Surface::Transparent), {0, 0, 5});
    Show(Square(), Plain(Red), {0, 0, 6});
    run.Step();
    // The solid red comes first at 255. Half blue over it gives 128 red and 128 blue, and half
    // green over that gives 64 red, 128 green and 64 blue.
    ColorBytes seen = ColorAt({0, 0, 6});
    EXPECT_NEAR(seen.r, 64, 1);
    EXPECT_NEAR(seen.g, 128, 1);
    EXPECT_NEAR(seen.b, 64, 1);
}

TEST_F(WorldPictureTest, ASurfaceFollowsItsBones) {
    std::vector<SkinnedVertex> vertices;
    for (Vector3 corner : Corners) {
        // The right half hangs on the second bone.
        uint8_t bone = corner.x > 0;
        // All the weight, 255, lies in the second place, so a corner follows just one bone and the
        // first place has no say.
        vertices.push_back({corner, {0, 0, -1}, {}, {}, {0, bone}, {0, 255}});
    }
    Ref<SceneObject> object = SceneObject::Create("body");
    Ref<SkinnedRenderer> body = object->Add<SkinnedRenderer>();
    body->SetMesh(std::make_shared<SkinnedMesh>(vertices, CornerOrder, std::vector<Matrix>(2)));
    body->materials = {Plain(Red)};
    body->bones = {SceneObject::Create("left"), SceneObject::Create("right")};
    // The bones alone place the surface; the object of the renderer stays at zero. The left
    // corners come to -0.5 and the right ones to 2.5, so the square is stretched across the gap.
    body->bones[0]->SetPosition({0, 0, 5});
    body->bones[1]->SetPosition({2, 0, 5});
    run.Step();
    EXPECT_EQ(ColorAt({-0.4f, 0, 5}), Red);
    EXPECT_EQ(ColorAt({2.4f, 0, 5}), Red);
    EXPECT_NE(ColorAt({-0.6f, 0, 5}), Red);

    // The root stands in for a bone that is gone.
    body->rootBone = body->bones[0];
    body->bones[1]->Destroy();
    // The right corners now hang on the left bone as well, so the square is back to its own width
    // and ends at 0.5.
    run.Step();
    EXPECT_EQ(ColorAt({0.4f, 0, 5}), Red);
    EXPECT_NE(ColorAt({0.8f, 0, 5}), Red);
}

// A level field of 16 x 16 squares needs no more than its corners.
TEST_F(WorldDrawingTest, WhatIsSmallInThePictureHasFewerTriangles) {
    // Points along a side, one more than the squares between them.
    constexpr uint32_t Side = 17;
    std::vector<SkinnedVertex> vertices;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < Side * Side; ++i) {
        float x = static_cast<float>(i % Side) / (Side - 1) - 0.5f;
        float y = static_cast<float>(i / Side) / (Side - 1) - 0.5f;
        vertices.push_back({{x, y, 0}, {0, 0, -1}, {}, {}});
        // Points on the right and upper edges begin no square. The other 256 give two triangles
        // each, 512 in all. The comparison is exact, since 16 / 16 - 0.5 is exactly 0.5.
        if (x < 0.5f && y < 0.5f) indices.insert(indices.end(), {i, i + Side, i + Side + 1, i, i + Side + 1, i + 1});
    }
    auto mesh = std::make_shared<SkinnedMesh>(vertices, indices, std::vector<Matrix>(1));
    // One part that spans all indices, set before the coarse parts are made from it.
    mesh->parts = {{0, static_cast<int>(indices.size())}};
    mesh->AddCoarseParts();
    Ref<SceneObject> object = SceneObject::Create("body");
    Ref<SkinnedRenderer> body = object->Add<SkinnedRenderer>();
    body->SetMesh(mesh);
    body->materials = {plain};
    body->bones = {object};

    // Draws a frame at the given distance and gives the number of triangles in it.
    auto triangles = [&](float distance) {
        object->SetPosition({0, 0, distance});
        run.Step();
        return graphics.Counts().triangles;
    };
    EXPECT_EQ(triangles(2), 512);
    // A coarser mesh must still be drawn; a body that vanished would also have few triangles.
    EXPECT_GT(triangles(40), 0);
    EXPECT_LE(triangles(40), 128);
}

TEST_F(WorldPictureTest, WhatStandsInTheSunCastsAShadow) {
    // The wall reaches 4 to each side, just enough to catch the shadow at 6 * tan(30) = 3.46.
    Show(Square(), std::make_shared<Material>("World/Lit"), {0, 0, 10})->Object().SetLocalScale({8, 8, 8});
    Ref<MeshRenderer> screen = Show(Square(), Plain(Red), {0, 0, 4});
    Ref<SceneObject> sun = SceneObject::Create("sun");
    sun->Add<Sun>();
    sun->SetRotation(Quaternion::Euler({0, 30, 0}));
    // Where the light past the middle of the screen meets the wall.
    Vector3 shaded{6 * std::tan(30 * DegreesToRadians), 0, 10};
    run.Step();
    int dark = ColorAt(shaded).r;
    // The same distance to the other side, where the wall is lit but the shadow does not fall.
    int bright = ColorAt({-shaded.x, 0, 10}).r;
    EXPECT_LT(dark, bright - 30);

    screen->castsShadow = false;
    run.Step();
    EXPECT_EQ(ColorAt(shaded).r, bright);
}

// The map is too coarse for those.
TEST_F(WorldPictureTest, ABodyTakesNoShadowOfItsOwnHands) {
    std::vector<SkinnedVertex> corners;
    for (Vector3 corner : Corners) corners.push_back({corner * 8, {0, 0, -1}, {}, {}});
    Ref<SceneObject> object = SceneObject::Create("body");
    object->SetPosition({0, 0, 10});
    Ref<SkinnedRenderer> body = object->Add<SkinnedRenderer>();
    body->SetMesh(std::make_shared<SkinnedMesh>(corners, CornerOrder, std::vector<Matrix>(1)));
    body->materials = {std::make_shared<Material>("World/Lit")};
    body->bones = {object};
    SceneObject::Create("sun")->Add<Sun>();
    Ref<MeshRenderer> hand = Show(Square(), Plain(Red), {0, 0, 9.5f});
    // Keeps the hand out of the picture, so that the pixels read are those of the body behind it.
    hand->isShadowOnly = true;
    run.Step();
    // The sun shines straight ahead and the hand reaches only 0.5 from the middle, so its shadow
    // cannot come to x = 2.
    int bright = ColorAt({2, 0, 10}).r;
    EXPECT_EQ(ColorAt({0, 0, 10}).r, bright);

    // At 4 before the body instead of 0.5 the hand casts its shadow on it, so closeness alone made
    // the difference.
    hand->Object().SetPosition({0, 0, 6});
    run.Step();
    EXPECT_LT(ColorAt({0, 0, 10}).r, bright - 30);
}

TEST_F(WorldPictureTest, SquashedThingsAreLitAsTheyLie) {
    SceneObject::Create("sun")->Add<Sun>();
    Ref<SceneObject> flat = SceneObject::Create("flat");
    flat->SetPosition({0, 0, 5});
    Ref<MeshRenderer> wall = Show(Square(), std::make_shared<Material>("World/Lit"), {});
    // The wall keeps its local place of zero and so moves to z = 5 with its parent.
    wall->Object().SetParent(flat, Placing::KeepLocal);
    run.Step();
    int facing = ColorAt({0, 0, 5}).r;
    wall->Object().SetLocalRotation(Quaternion::Euler({0, 60, 0}));
    run.Step();
    EXPECT_LT(ColorAt({0, 0, 5}).r, facing - 20);
    // Squashing brings the slope of the turned wall from tan(60) = 1.73 down to 0.017, about one
    // degree, so it faces the sun again. Normals that were scaled like points would lean to the
    // side and leave it dark.
    flat->SetLocalScale({1, 1, 0.01f});
    run.Step();
    EXPECT_NEAR(ColorAt({0, 0, 5}).r, facing, 1);
}

TEST_F(WorldDrawingTest, ARendererKnowsWhetherItWasInThePicture) {
    Ref<MeshRenderer> behind = Show(square, plain, {0, 0, -5});
    // A renderer counts as seen until a frame has shown otherwise; after that the answer is that
    // of the last frame.
    EXPECT_TRUE(behind->IsSeen());
    run.Step();
    EXPECT_FALSE(behind->IsSeen());
    behind->Object().SetPosition({0, 0, 5});
    run.Step();
    EXPECT_TRUE(behind->IsSeen());
}

TEST_F(WorldPictureTest, ASolidHidesWhatIsInItAndIsSeenFromWithin) {
    // The turns bring each of the six sides of the cube to the front once, so a face with its
    // triangles the wrong way round would be found.
    struct {
        PrimitiveShape shape;
        Vector3 turn;
        ColorBytes seen;
    } cases[] = {
        {PrimitiveShape::Cube, {}, Red},
        {PrimitiveShape::Cube, {0, 90, 0}, Red},
        {PrimitiveShape::Cube, {0, 180, 0}, Red},
        {PrimitiveShape::Cube, {0, 270, 0}, Red},
        {PrimitiveShape::Cube, {90, 0, 0}, Red},
        {PrimitiveShape::Cube, {270, 0, 0}, Red},
        {PrimitiveShape::Sphere, {}, Red},
        {PrimitiveShape::Sphere, {80, 0, 0}, Red},
        {PrimitiveShape::Hoop, {0, 45, 0}, Red},
        // It is open there.
        {PrimitiveShape::Hoop, {90, 0, 0}, Green},
    };
    // Small enough to fit inside each solid of size 2 at the same place, so it shows only where
    // the solid is open or not drawn.
    Show(Square(), Plain(Green), {0, 0, 5})->Object().SetLocalScale({0.2f, 0.2f, 0.2f});
    for (auto& expected : cases) {
        SCOPED_TRACE(Format("{0} {1} {2}", expected.shape, expected.turn.x, expected.turn.y));
        Ref<SceneObject> solid = Primitive::Create(expected.shape, "mark", Red);
        solid->SetLocalScale({2, 2, 2});
        solid->SetRotation(Quaternion::Euler(expected.turn));
        for (Cull cull : {Cull::None, Cull::Back}) {
            // A copy, so that the cull mode is changed without touching the material the solid was
            // made with.
            auto material = std::make_shared<Material>(*solid->Get<MeshRenderer>()->materials[0]);
            material->cull = cull;
            solid->Get<MeshRenderer>()->materials = {material};
            solid->SetPosition({0, 0, 5});
            run.Step();
            EXPECT_EQ(ColorAt({0, 0, 5}), expected.seen);
            // Now around the camera.
            solid->SetPosition({});
            run.Step();
            // From within only the backs of the walls face the camera. Without culling they are
            // seen as from outside; with it they are left out, and the green square at 5 shows
            // through.
            EXPECT_EQ(ColorAt({0, 0, 5}), cull == Cull::None ? expected.seen : Green);
        }
        solid->Destroy();
    }
}

TEST_F(WorldPictureTest, ALineIsSeenForItsTimeAndBehindThingsIfItIsToBe) {
    // A wall at 5 that fills the view, so lines that end at 4 lie before it and those that end at
    // 60 run on behind it.
    Show(Square(), Plain(Green), {0, 0, 5})->Object().SetLocalScale({20, 20, 1});
    struct {
        float depth;
        float seconds;
        LineDepth kind;
        // In which it is seen.
        std::vector<bool> frames;
    } cases[] = {
        {4, 0, LineDepth::Hidden, {true, false}},
        {60, 0, LineDepth::Hidden, {false, false}},
        {60, 0, LineDepth::OverAll, {true, false}},
        {60, 1.5f * SteppedRun::Frame, LineDepth::OverAll, {true, true, false}},
    };
    for (auto& expected : cases) {
        // It begins behind the camera.
        Vector3 start{0, -1, -1};
        Vector3 end{0, 0, expected.depth};
        std::vector<bool> frames;
        // The line is asked for while the frame runs. The subscription is left after the first
        // step, so later frames show it only if its own time lasts: 1.5 frames make it seen in
        // two, and 0 seconds in one.
        Subscription drawing = FrameLoop::At(Phase::Timers).Subscribe([&] {
            DebugLines::Draw(start, end, Red, expected.seconds, expected.kind);
        });
        for (size_t i = 0; i < expected.frames.size(); ++i) {
            run.Step();
            drawing.Leave();
            bool isSeen = ColorAt(Lerp(start, end, 0.9f)).r > 128;
            // Half way and near the end must agree, so the line is drawn along its length although
            // it starts behind the camera.
            EXPECT_EQ(ColorAt(Lerp(start, end, 0.5f)).r > 128, isSeen);
            // A little to the side the wall is seen, so the line is thin, near the camera as well
            // as far off.
            EXPECT_EQ(ColorAt(Lerp(start, end, 0.5f) + Vector3{expected.depth / 8, 0, 0}), Green);
            frames.push_back(isSeen);
        }
        EXPECT_EQ(frames, expected.frames) << expected.depth;
    }
}
