/*
 * Draws squares with different materials, lights and settings and checks how they look or in which
 * calls they are drawn. Tests on SurfaceTest start with a wall and a slanting sun and ask ColorAt,
 * which draws a new frame for each reading, so a changed value shows in the next reading without a
 * step of its own. Tests of order, shadow maps and compiled shaders use a counting device instead
 * and look at the calls of a frame.
 */
#include <gtest/gtest.h>

#include "engine/base/Layers.h"
#include "engine/content/RenderSettings.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Texture.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/PostVolume.h"
#include "engine/world/ShaderPreparation.h"
#include "engine/world/SkinnedMesh.h"
#include "engine/world/SkinnedRenderer.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldShaders.h"
#include "tests/engine/world/ShownWorld.h"

using namespace engine;

namespace {

// Moves to the right by `_Shift`, and is gone where its own left half was.
const Shader shifted = LitSurface("Test/Shifted", {.common = "uniform float _Shift; PASSED float side;",
                                                   .shape = "point.x += _Shift; side = position.x;",
                                                   .cutout = "if (side < 0.0) discard;",
                                                   .pixel = "seen = vec4(1.0, 0.0, 0.0, 1.0);"});

// Works for each kind of vertex that has a position and a normal; the other values keep their
// defaults.
template <class V>
std::vector<V> SquareCorners() {
    std::vector<V> corners(4);
    for (int i = 0; i < 4; ++i) {
        // The corners go round from the lower left: left for 0 and 1, right for 2 and 3, low for 0
        // and 3, high for 1 and 2. TwoTriangles relies on this order.
        corners[i].position = {i < 2 ? -0.5f : 0.5f, i % 3 == 0 ? -0.5f : 0.5f, 0};
        corners[i].normal = {0, 0, -1};
    }
    return corners;
}
const std::vector<uint32_t> TwoTriangles{0, 1, 2, 0, 2, 3};

template <class V>
Asset<Mesh> SquareOf() {
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(SquareCorners<V>());
    mesh->SetIndices(TwoTriangles);
    return mesh;
}

// Each call makes a material of its own, so a test can change one thing without touching another,
// and two things do not share a call for having the same material.
Ref<MeshRenderer> Place(const Asset<Mesh>& mesh, std::string_view shader, Vector3 position, float size = 1) {
    Ref<MeshRenderer> renderer = SceneObject::Create("shown")->Add<MeshRenderer>();
    renderer->Object().SetPosition(position);
    renderer->Object().SetLocalScale({size, size, size});
    renderer->SetMesh(mesh);
    renderer->materials = {std::make_shared<Material>(shader)};
    return renderer;
}

// The wall is lit by a sun from the left, and something stands before it.
class SurfaceTest : public SeenWorld {
protected:
    // The members are made before this body runs, so the sun and the wall already stand when the
    // first frame is drawn.
    SurfaceTest() {
        sun->Object().SetRotation(Quaternion::Euler({0, 30, 0}));
        run.Step();
    }

    // Hides the one of SeenWorld, which reads the last frame without drawing another.
    ColorBytes ColorAt(Vector3 point) {
        run.Step();
        return SeenWorld::ColorAt(point);
    }

    Ref<Sun> sun = SceneObject::Create("sun")->Add<Sun>();
    // With a size of 12 it reaches 6 to each side, far enough for shadows that fall aside. Its
    // vertices are of the kind that can take a light map.
    Ref<MeshRenderer> wall = Place(SquareOf<LightMappedVertex>(), "World/Lit", {0, 0, 10}, 12);
};

using SurfaceOrderTest = CountedWorld;
using ShaderPreparationTest = CountedWorld;

// From something 6 before the wall to its shadow there.
const Vector3 ToShadow{6 * std::tan(30 * DegreesToRadians), 0, 6};

}

TEST_F(SurfaceTest, WhatMovesOrIsGoneIsSoInItsShadow) {
    // Measured before the thing is there and on the left, away from where its shadow will fall.
    int bright = ColorAt({-3, 0, 10}).r;
    // The square of side 2 spans x from -2 to 0. The shift brings it to -1 up to 1 and the cutout
    // takes its left half, so only 0 to 1 is left to be seen and to cast a shadow. That shadow
    // falls 6 * tan(30) = 3.46 further right.
    Ref<MeshRenderer> thing = Place(SquareOf<Vertex>(), "Test/Shifted", {-1, 0, 4}, 2);
    thing->materials[0]->SetFloat("_Shift", 1);
    for (auto surface : {Surface::Opaque, Surface::Transparent}) {
        thing->materials[0]->surface = surface;
        EXPECT_EQ(ColorAt({0.5f, 0, 4}), ColorBytes(255, 0, 0));
        EXPECT_NE(ColorAt({-0.5f, 0, 4}), ColorBytes(255, 0, 0));
        EXPECT_LT(ColorAt(Vector3{0.5f, 0, 4} + ToShadow).r, bright - 30);
        EXPECT_EQ(ColorAt(Vector3{-0.5f, 0, 4} + ToShadow).r, bright);
    }
    // The thing leaves the picture but keeps its shadow, until the wall itself stops taking
    // shadows.
    thing->isShadowOnly = true;
    EXPECT_NE(ColorAt({0.5f, 0, 4}), ColorBytes(255, 0, 0));
    EXPECT_LT(ColorAt(Vector3{0.5f, 0, 4} + ToShadow).r, bright - 30);
    wall->receivesShadows = false;
    EXPECT_EQ(ColorAt(Vector3{0.5f, 0, 4} + ToShadow).r, bright);
}

TEST_F(SurfaceTest, TheSunShinesOnItsLayersAndIsThrownBack) {
    int bright = ColorAt({0, 0, 10}).r;
    sun->layers.bits = ~Layers::Mask(Layers::Default);
    int dark = ColorAt({0, 0, 10}).r;
    EXPECT_LT(dark, bright - 30);
    // Only light that arrives can be thrown back, so the bounce changes nothing while the sun
    // leaves out the wall's layer.
    sun->bounce = 0.5f;
    EXPECT_EQ(ColorAt({0, 0, 10}).r, dark);
    // A default mask includes the wall again. It is now brighter than at first, because the bounce
    // is added to the sun.
    sun->layers = {};
    EXPECT_GT(ColorAt({0, 0, 10}).r, bright);
}

TEST_F(SurfaceTest, ACameraWithItsOwnLightSeesNothingOfTheScenes) {
    RenderSettings settings;
    camera->ownLight = SceneObject::Create("own")->Add<Sun>();
    // Even with its own light switched off the camera does not go back to the sun of the scene,
    // and the wall is not black.
    camera->ownLight->SetEnabled(false);
    ColorBytes alone = ColorAt({0, 0, 10});
    EXPECT_GT(alone.r, 30);
    // Sun, ambient light and fog all change at once, and none may alter the picture until
    // `ownLight` is taken away.
    sun->color = {1, 0, 0};
    settings.ambient = {0, 1, 0};
    settings.fog = {.enabled = true, .color = {0, 0, 1}, .end = 10};
    EXPECT_EQ(ColorAt({0, 0, 10}), alone);
    camera->ownLight = nullptr;
    EXPECT_NE(ColorAt({0, 0, 10}), alone);
}

TEST_F(SurfaceTest, ALightMapAddsItsPart) {
    // Its right half is red.
    Picture light(2, 1);
    light.Pixels()[0] = ColorBytes(0, 0, 0);
    light.Pixels()[1] = ColorBytes(255, 0, 0);
    drawing.lightMaps = {nullptr, std::make_shared<Texture>(light)};
    // A half grey wall leaves room for the added red, which would otherwise be cut off at 255.
    wall->materials[0]->SetColor("_BaseColor", {0.5f, 0.5f, 0.5f});
    ColorBytes plain = ColorAt({0, 0, 10});
    // Number 0 is an empty entry and 7 is past the end of the list; both count as no light map.
    for (int missing : {0, 7}) {
        wall->lightMap = missing;
        EXPECT_EQ(ColorAt({0, 0, 10}), plain);
    }
    wall->lightMap = 1;
    wall->lightMapPart = {0, 0, 0, 0};
    EXPECT_EQ(ColorAt({0, 0, 10}), plain);
    // With a third number of 0 the wall took the black half and gained nothing; with 1 it takes
    // the red half. Green stays the same because the map's light is added and does not replace the
    // rest.
    wall->lightMapPart = {0, 0, 1, 0};
    ColorBytes lit = ColorAt({0, 0, 10});
    EXPECT_GT(lit.r, plain.r + 20);
    EXPECT_EQ(lit.g, plain.g);
}

TEST_F(SurfaceTest, ATextureMayComeFromTheRenderer) {
    auto black = std::make_shared<Texture>(Picture(1, 1, ColorBytes(0, 0, 0)));
    EXPECT_GT(ColorAt({0, 0, 10}).r, 0);
    // A texture set for the whole renderer or for one part goes before that of the material. The
    // values are cleared after each try, so the second is tested alone.
    for (ShaderValues* values : {&wall->overrides, &wall->PartOverrides(0)}) {
        values->SetTexture("_BaseMap", black);
        EXPECT_EQ(ColorAt({0, 0, 10}).r, 0);
        values->Clear();
    }
}

TEST_F(SurfaceTest, AHalfClearBodyDoesNotShowItsInside) {
    wall->Object().SetActive(false);
    camera->background = {0, 0, 0};
    // The near half comes first.
    std::vector<SkinnedVertex> corners = SquareCorners<SkinnedVertex>();
    // These corners keep the default colour, which has red in it, so any red in the picture would
    // come from the inside.
    std::vector<SkinnedVertex> inside = corners;
    for (SkinnedVertex& corner : corners) corner.color = ColorBytes(0, 255, 0);
    for (SkinnedVertex& corner : inside) corner.position.z = 0.5f;
    corners.insert(corners.end(), inside.begin(), inside.end());
    Ref<SkinnedRenderer> body = SceneObject::Create("body")->Add<SkinnedRenderer>();
    body->Object().SetPosition({0, 0, 5});
    body->SetMesh(std::make_shared<SkinnedMesh>(corners, std::vector<uint32_t>{0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7},
                                                std::vector<Matrix>(1)));
    body->materials = {std::make_shared<Material>("World/Unlit")};
    body->materials[0]->SetColor("_BaseColor", {1, 1, 1, 0.5f});
    body->materials[0]->surface = Surface::Transparent;
    // Only the near half is blended over black: 255 * 0.5 is about 128 green, with no red.
    ColorBytes seen = ColorAt({0, 0, 5});
    EXPECT_NEAR(seen.g, 128, 1);
    EXPECT_EQ(seen.r, 0);
}

TEST_F(SurfaceTest, WhatFadesInPlacesShowsWhatStandsBehind) {
    camera->background = {0, 0, 0};
    wall->materials = {std::make_shared<Material>("World/Unlit")};
    Ref<MeshRenderer> roof = Place(SquareOf<Vertex>(), "World/Unlit", {0, 0, 4});
    // The material stays opaque and only a part's override makes the colour half clear, so this
    // value is what tells that blending is needed.
    roof->materials[0]->SetFloat("_FadesInPlaces", 1);
    roof->PartOverrides(0).SetColor("_BaseColor", {1, 0, 0, 0.5f});
    // Half red over white keeps red at 255 and leaves 255 * 0.5, about 128, of green.
    ColorBytes seen = ColorAt({0, 0, 4});
    EXPECT_EQ(seen.r, 255);
    EXPECT_NEAR(seen.g, 128, 1);
}

TEST_F(SurfaceOrderTest, TransparentThingsFollowTheirLayerAndOrder) {
    auto place = [](float distance, SortingLayer layer, int order) {
        Ref<MeshRenderer> shown = Place(SquareOf<Vertex>(), "World/Unlit", {0, 0, distance});
        shown->materials[0]->surface = Surface::Transparent;
        // A mark to tell the calls apart by, read back from the values each was drawn with.
        shown->materials[0]->SetFloat("_Distance", distance);
        shown->sortingLayer = layer;
        shown->sortingOrder = order;
    };
    place(9, SortingLayer::Foreground, 0);
    place(8, SortingLayer::Default, 1);
    place(3, SortingLayer::Background, 5);
    place(4, SortingLayer::Default, 0);
    place(5, SortingLayer::Default, 0);
    run.Step();
    std::vector<float> distances;
    for (const CountingDevice::Drawn& drawn : graphics.AllDrawn())
        distances.push_back(drawn.values.GetFloat("_Distance"));
    // The layer counts first, so 3 leads in spite of its order of 5. Within a layer the lower
    // order goes first, which puts 8 behind 4 and 5, and with equal order the farther one, so 5
    // comes before 4.
    EXPECT_EQ(distances, (std::vector<float>{3, 5, 4, 8, 9}));
}

TEST_F(SurfaceOrderTest, ALowerQualityLeavesOutSmallThingsAndDetailsOfShadows) {
    SceneObject::Create("sun")->Add<Sun>();
    Place(SquareOf<Vertex>(), "World/Lit", {0, 0, 5});
    Place(SquareOf<Vertex>(), "World/Lit", {1, 0, 5}, 0.02f);
    // Gives the width of each call's target, with 0 for the screen.
    auto widths = [&](int quality) {
        drawing.quality = quality;
        return CallsOf([](const CountingDevice::Drawn& drawn) { return drawn.target ? drawn.target->Width() : 0; });
    };
    // Each thing has a shadow.
    EXPECT_EQ(widths(3), (std::vector<int>{2048, 2048, 0, 0}));
    // The small thing, 0.02 wide at a distance of 5, is gone from both the shadow map and the
    // screen, and the map shrinks from 2048 to 512.
    EXPECT_EQ(widths(0), (std::vector<int>{512, 0}));
}

TEST_F(ShaderPreparationTest, NothingIsCompiledAfterwards) {
    ShaderPreparation preparation;
    Material material("Test/Shifted");
    using enum ShaderPreparation::Use;
    for (auto use : {Rigid, LightMapped, Skinned}) preparation.Add(material, use);
    // The same material with a texture is prepared once more, for rigid meshes alone, since that
    // is the only textured kind shown below.
    material.SetTexture("_BaseMap", std::make_shared<Texture>(Picture(1, 1)));
    preparation.Add(material, Rigid);
    preparation.AddPostEffects();
    while (preparation.Next()) continue;

    SceneObject::Create("effects")->Add<PostVolume>();
    SceneObject::Create("sun")->Add<Sun>();
    drawing.lightMaps = {std::make_shared<Texture>(Picture(1, 1))};
    Place(SquareOf<Vertex>(), "Test/Shifted", {0, 0, 5});
    Place(SquareOf<LightMappedVertex>(), "Test/Shifted", {0, 0, 5})->lightMap = 0;
    Ref<SkinnedRenderer> body = SceneObject::Create("body")->Add<SkinnedRenderer>();
    body->Object().SetPosition({0, 0, 5});
    body->SetMesh(std::make_shared<SkinnedMesh>(SquareCorners<SkinnedVertex>(), TwoTriangles, std::vector<Matrix>(1)));
    body->materials = {std::make_shared<Material>("Test/Shifted")};
    Place(SquareOf<Vertex>(), "Test/Shifted", {0, 0, 5})->materials[0]->SetTexture("_BaseMap", drawing.lightMaps[0]);
    run.Step();
    // The count makes sure that the things were really drawn, since a frame that drew nothing
    // would compile nothing either.
    EXPECT_EQ(graphics.Counts().drawCalls, 14);
    EXPECT_EQ(graphics.Counts().compiledShaders, 0);
    // The player may change it at any time.
    drawing.quality = 0;
    run.Step();
    EXPECT_EQ(graphics.Counts().compiledShaders, 0);
}
