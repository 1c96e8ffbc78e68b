/*
 * Puts a wall between the character and the camera and checks that a hole opens in it, then checks
 * how windows, options and screen size change what the camera draws. The fixture gives two
 * renderers under the wall one list of materials. The tests that need the wall move it into or out
 * of the line of sight, let the game run and read back materials and hole size. The others call
 * the camera's setters directly and look at layers, canvases, the post volume and the render
 * scale.
 */
#include "client/core/util/DevicePrefs.h"
#include "client/data/VantaConst.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/camera/HideObjects.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "engine/base/Clock.h"
#include "engine/graphics/Material.h"
#include "engine/physics/BoxCollider.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/PostVolume.h"
#include "engine/world/WorldDrawing.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// The veteran stands in the village, behind a wall of one material that can be cut open and one that cannot.
class OcclusionTest : public PlayWorld {
protected:
    OcclusionTest() {
        // The null slot is there on purpose: swapping and restoring materials has to leave it as
        // it is. A copy of the list stays in own, to compare with once the swap is undone.
        Renderer::Materials materials = {std::make_shared<Material>("Zone/CustomLitForRain"),
                                         std::make_shared<Material>("World/Unlit"), nullptr};
        materials[0]->SetFloat("_Cutoff", 0.25f);
        own = materials;
        front = AddStone(wall, materials);
        back = AddStone(wall, materials);
        wall->SetLayer(VantaConst::idxLayerCameraInteraction());
        wall->Add<BoxCollider>()->SetSize({0.2f, 0.2f, 0.2f});
        PutBefore(0.5f);
    }

    static Ref<MeshRenderer> AddStone(Ref<SceneObject> wall, const Renderer::Materials& materials) {
        Ref<MeshRenderer> stone = SceneObject::Create("stone", wall)->Add<MeshRenderer>();
        stone->materials = materials;
        return stone;
    }

    // At a share of the way from the character to the camera, which stands still.
    void PutBefore(float share) {
        // Measured from one unit above the feet. A share of 0.5 is halfway to the camera, while -1
        // lies as far behind the character as the camera is in front, so the wall hides nothing.
        Vector3 chest = Hero().Position() + Vector3{0, 1, 0};
        wall->SetPosition(chest + (CameraManager::Instance().cam->Object().Position() - chest) * share);
    }

    // The size is read from the overrides of part 0, the slot of the material that can be cut. The
    // material itself is shared by both stones.
    static float HoleOf(const Ref<MeshRenderer>& stone) { return stone->PartOverrides(0).GetFloat("_CutoutSize"); }

    Ref<SceneObject> wall = SceneObject::Create("wall");
    Renderer::Materials own;
    Ref<MeshRenderer> front;
    Ref<MeshRenderer> back;
};

TEST_F(OcclusionTest, AWallOpensOverASecondAndClosesWhenItIsOutOfTheWay) {
    // After half a second the hole is on its way to 0.4. The 0.7 seconds that follow make 1.2,
    // which is past the second it takes to open.
    game->run.Run(0.5);
    ASSERT_TRUE(wall->Get<HideObjects>());
    Asset<Material> hide = front->materials[0];
    EXPECT_EQ(hide->ShaderName(), "Zone/CustomLitForRain_Hide");
    EXPECT_EQ(hide->GetFloat("_Cutoff"), 0.25f);
    // Both stones get the very same replacement for the first material; the second one and the
    // null slot stay.
    EXPECT_EQ(back->materials, (Renderer::Materials{hide, own[1], nullptr}));
    float half = HoleOf(front);
    EXPECT_GT(half, 0);
    EXPECT_LT(half, 0.4f);
    game->run.Run(0.7);
    EXPECT_FLOAT_EQ(HoleOf(front), 0.4f);
    // The middle of the screen is half its width and half its height from the corner.
    Vector4 center = front->PartOverrides(0).GetVector("_CutoutPos");
    EXPECT_NEAR(center.x, 0.5f, 0.02f);
    // The height is measured in screen widths too, so the middle is at about 0.28 and not at 0.5.
    EXPECT_NEAR(center.y, 0.5f * 1080 / 1920, 0.1f);

    // One stone goes while its material is still swapped, so closing the wall has to cope with a
    // renderer that no longer exists.
    back->Object().Destroy();
    PutBefore(-1);
    game->run.Run(0.15);
    EXPECT_FALSE(wall->Get<HideObjects>());
    EXPECT_EQ(front->materials, own);
    EXPECT_FALSE(front->HasOverrides());

    PutBefore(0.5f);
    game->run.Run(0.2);
    // The replacement from the first time is used again, but the hole starts afresh: after 0.2
    // seconds it is smaller than it was after 0.5.
    EXPECT_EQ(front->materials[0], hide);
    EXPECT_LT(HoleOf(front), half);
    // The wall is destroyed while it is open. The run after it has to get through without the
    // wall.
    wall->Destroy();
    game->run.Run(0.2);
}

TEST_F(OcclusionTest, AWallOpensWhileTheGameStandsStill) {
    // The fixture has already put the wall in the way, so it is moved off first, while time still
    // passes. What opens it afterwards must not depend on scaled time.
    PutBefore(-1);
    game->run.Run(0.15);
    Clock::SetTimeScale(0);
    PutBefore(0.5f);
    game->run.Run(0.15);
    EXPECT_TRUE(wall->Get<HideObjects>());
    // The scale is set by a static call and would outlast this test's own steps, so it is put
    // back.
    Clock::SetTimeScale(1);
}

TEST_F(OcclusionTest, WindowsThatCoverTheWorldLeaveLittleOfIt) {
    using enum CameraUILevel;
    GameView& view = GameView::Get();
    UIManager& ui = UIManager::Instance();
    Camera& world = *CameraManager::Instance().cam;
    // Kept before the first change, because Default has to bring back exactly these layers.
    LayerMask all = world.layers;
    auto shown = [&] {
        return std::array{ui.IsShowingCanvas(eUIDrawType::HUD), ui.IsShowingCanvas(eUIDrawType::Billboard),
                          ui.IsShowingCanvas(eUIDrawType::Widget)};
    };
    view.SetRenderLevelForUI(Simple);
    EXPECT_EQ(view.CurrentUILevel(), Simple);
    EXPECT_TRUE(world.layers.Has(Layers::Index("Character")));
    EXPECT_FALSE(world.layers.Has(VantaConst::idxLayerCameraInteraction()));
    EXPECT_EQ(shown(), (std::array{false, false, true}));
    view.SetRenderLevelForUI(Lowest);
    EXPECT_EQ(world.layers.bits, 0u);
    EXPECT_EQ(shown(), (std::array{false, false, false}));
    view.SetRenderLevelForUI(Default);
    EXPECT_EQ(world.layers, all);
    EXPECT_EQ(shown(), (std::array{true, true, true}));
}

TEST_F(OcclusionTest, PostEffectsFollowTheOptionAndTheWindows) {
    Ref<SceneObject> zone = SceneObject::FindActive("StaticZoneObjects");
    Ref<PostVolume> volume = zone->Find<PostVolume>(Search::WithInactive);
    // Inactive volumes count as well, and a zone without one gets one, so the checks below have a
    // volume in either case.
    if (!volume) volume = SceneObject::Create("effects", zone)->Add<PostVolume>();
    CameraManager::SetPostEffect(false, false);
    EXPECT_FALSE(volume->bloom || WorldDrawing::Instance().highDynamicRange);
    CameraManager::SetPostEffect(true, false);
    EXPECT_TRUE(volume->bloom && WorldDrawing::Instance().highDynamicRange);

    // Of the four combinations, option 1 with the Default level is the one that leaves the volume
    // enabled. A window at the Simple level overrules the option.
    for (int option : {0, 1}) {
        VantaOptions::system.posteffect = option;
        CameraManager::Instance().SetRenderLevelForUI(CameraUILevel::Default);
        EXPECT_EQ(volume->IsEnabled(), option == 1);
        CameraManager::Instance().SetRenderLevelForUI(CameraUILevel::Simple);
        EXPECT_FALSE(volume->IsEnabled());
    }
}

TEST_F(OcclusionTest, LargeScreensShowTheWorldInLessDetail) {
    struct Case {
        int width;
        std::array<float, 4> scales;
    };
    // At 1920 the lowest level gives 1280 / 1920 = 0.6667 and the highest 1; the two between lie a
    // quarter and half of the way up, at 0.75 and 0.8333. At 2400 the highest is 1920 / 2400 = 0.8
    // and the lowest 0.8 * 1280 / 2400 = 0.4267, with the same steps between.
    for (const Case& each : {Case{1280, {1, 1, 1, 1}}, Case{1920, {0.6667f, 0.75f, 0.8333f, 1}},
                             Case{2400, {0.4267f, 0.52f, 0.6133f, 0.8f}}}) {
        game->device.screen.width = each.width;
        for (int level = 0; level < 4; ++level) {
            CameraManager::SetGraphicLevel(level);
            EXPECT_NEAR(WorldDrawing::Instance().renderScale, each.scales[level], 1e-4f) << each.width;
        }
    }
    // A level of -1 takes the stored preset instead. The screen is still 2400 wide from the last
    // case, so preset 0 gives 0.4267.
    DevicePrefs::SetInt("PresetGraphic", 0);
    CameraManager::SetGraphicLevel(-1);
    EXPECT_NEAR(WorldDrawing::Instance().renderScale, 0.4267f, 1e-4f);
}

}
}
