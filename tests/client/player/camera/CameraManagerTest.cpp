/*
 * Drives the camera through touches, keys and the on-screen button, and checks which view leads
 * and where it looks. The fixture enters a zone first, because the tests need a player character
 * and the camera manager's list of views. Tests then act on the one shared manager, let the game
 * run for a set time, and read the heading, the leading view or the shake from its objects. Input
 * and view changes take effect as the game runs, so the lengths of the runs are part of what is
 * tested.
 */
#include "client/core/util/DevicePrefs.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "tests/Near.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

using enum eCamaraViewType;

// The veteran stands in the village.
class CameraManagerTest : public FeatureWorld {
protected:
    CameraManagerTest() { EnterZone(); }

    static CameraManager& Manager() { return CameraManager::Instance(); }
    static OrbitView& View(eCamaraViewType type) { return *Manager().cameraList.at(static_cast<size_t>(type)); }

    void Touch(InputEvent::Kind kind, int finger, Vector2 position) {
        game->input.Post({.kind = kind, .finger = finger, .position = position});
        // The step makes the game take in this event before the next one is posted, so touches are
        // handled one at a time.
        game->run.Step();
    }

    // How far a finger that moves by 100 pixels turns the view.
    float Turned(int finger, Vector2 from) {
        float before = View(QuaterView).heading;
        // The finger must already be down. It is moved back afterwards, so that repeated calls
        // start from the same place, and each run of a second lets the turn come to rest.
        Touch(InputEvent::Kind::TouchMove, finger, from + Vector2{100, 0});
        game->run.Run(1);
        float turned = AngleBetween(before, View(QuaterView).heading);
        Touch(InputEvent::Kind::TouchMove, finger, from);
        game->run.Run(1);
        // Rounding to tenths lets callers compare exactly: 19.97 becomes 199.7, then 200, then 20.
        return std::round(turned * 10) / 10;
    }
};

TEST_F(CameraManagerTest, TheButtonLeadsRoundThreeViewsAndTheChoiceIsKept) {
    // Set on the first view alone; the others can show 30 only if each change hands the heading
    // on.
    View(QuaterView).heading = 30;
    for (auto [view, image] :
         std::initializer_list<std::pair<eCamaraViewType, const char*>>{{QuaterView, "img_camera_1"},
                                                                        {TopView, "img_camera_2"},
                                                                        {TempView, "img_camera_3"},
                                                                        {QuaterView, "img_camera_1"}}) {
        EXPECT_EQ(Manager().CamaraViewType(), view);
        EXPECT_TRUE(Newcomer::Sees(image));
        EXPECT_EQ(CameraView::Leading(), Manager().currentCamera());
        EXPECT_EQ(View(view).heading, 30) << "it looks the way that the last one did";
        Me().Push("btn_camera");
    }
    game->preferences.SetInt("cameraViewSaveKey", 7);
    // The fourth push has led on from QuaterView to TopView, and a stored 7 must not come back as
    // the index of a view.
    EXPECT_EQ(CameraManager::CurrentCameraIndex(), TopView);
}

TEST_F(CameraManagerTest, OnlyASingleFingerOnTheGroundTurnsTheView) {
    using enum InputEvent::Kind;
    constexpr Vector2 Ground{1200, 700}, Beside{1000, 700}, Joystick{230, 230}, Button{66, 472};
    Touch(TouchDown, 1, Ground);
    EXPECT_EQ(Turned(1, Ground), 20);
    Touch(TouchDown, 2, Beside);
    EXPECT_EQ(Turned(1, Ground), 0);
    EXPECT_EQ(Turned(2, Beside), 0);
    Touch(TouchCancel, 2, Beside);
    // The first finger was not lifted in between, so it has to turn the view again as soon as the
    // second is gone.
    EXPECT_EQ(Turned(1, Ground), 20);

    Touch(TouchDown, 3, Joystick);
    EXPECT_EQ(Turned(3, Joystick), 0);
    // A finger on the joystick does not count as a second one, so walking and looking round work
    // together.
    EXPECT_EQ(Turned(1, Ground), 20) << "the other thumb";
    Touch(TouchUp, 3, Joystick);
    Touch(TouchUp, 1, Ground);
    Touch(TouchDown, 1, Button);
    EXPECT_EQ(Turned(1, Button), 0);
}

TEST_F(CameraManagerTest, WhoStandsStillIsSoonSeenInFull) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    Manager().ChangeCamera(TempView, false);
    game->run.Run(4);
    Manager().PauseFullShowViewRoutine(true);
    game->run.Run(9);
    Manager().PauseFullShowViewRoutine(false);
    // The pause holds the count without resetting it: 4 + 0.9 is just short of 5 seconds, and the
    // next 0.2 passes it. The 9 seconds in between must not count.
    game->run.Run(0.9);
    EXPECT_EQ(Manager().CamaraViewType(), TempView);
    game->run.Run(0.2);
    EXPECT_EQ(Manager().CamaraViewType(), FullShotView);
    EXPECT_TRUE(pc->IsAimOn());
    game->run.Run(3.1);
    ExpectNear(pc->Object().Forward(), {0, 0, -1});
    EXPECT_GT(Dot(pc->Object().Forward(), Manager().cam->Object().Position() - pc->Object().Position()), 4);

    Me().Hold(Key::W, 0.5);
    EXPECT_EQ(Manager().CamaraViewType(), CameraManager::CurrentCameraIndex());
    EXPECT_FALSE(pc->IsAimOn());
}

TEST_F(CameraManagerTest, OnlyTheLastChangeOfViewBringsItsObjects) {
    Ref<SceneObject> container = ZonePlayer::FindPC()->GetCameraObjectContainer();
    auto sparks = [&] { return container->FindAll<ParticleSystem>().size(); };
    Manager().ChangeCamera(FullShotView, false);
    Manager().ChangeCamera(QuaterView, false);
    game->run.Run(0.5);
    // Both changes came without a run in between, so the objects of the overtaken full shot must
    // not turn up later. Below, two requests for it must still bring one set.
    EXPECT_EQ(sparks(), 0);
    Manager().ChangeCamera(FullShotView, false);
    Manager().ChangeCamera(QuaterView, false);
    Manager().ChangeCamera(FullShotView, false);
    game->run.Run(0.5);
    EXPECT_EQ(sparks(), 1);
}

TEST_F(CameraManagerTest, ABlowShakesTheViewToOneSideForTwoTenthsOfASecond) {
    // The character's distance from the middle of the picture, in parts of its width: 0 is the
    // centre and positive is to the right.
    auto aside = [] { return Manager().cam->WorldToViewport(ZonePlayer::FindPC()->Object().Position()).x - 0.5f; };
    game->run.Run(1);
    EXPECT_NEAR(aside(), 0, 1e-4f);
    // One number on each side of 0.5, which decides the direction of the shake.
    for (double side : {0.2, 0.7}) {
        Random::Shared().Preset({side});
        Manager().RunPresetShake(eCameraShakeNoiseType::camerashake_Random, ProjectileShakeType::ShakeType_A);
        game->run.Run(0.14);
        // The camera goes left, and the character to the right of the picture.
        EXPECT_GT(side < 0.5 ? aside() : -aside(), 1e-3f);
        EXPECT_GT(Manager().currentCamera()->Object().Get<CameraNoise>()->Amplitude(), 0);
        // 0.14 + 0.08 makes 0.22 seconds, so the two checks lie just before and just after the end
        // of the shake.
        game->run.Run(0.08);
        EXPECT_EQ(Manager().currentCamera()->Object().Get<CameraNoise>()->Amplitude(), 0);
        game->run.Run(1);
        EXPECT_NEAR(aside(), 0, 1e-4f);
    }
}

TEST_F(CameraManagerTest, TheViewTurnsBackWithoutSwingingOver) {
    OrbitView& view = View(QuaterView);
    view.heading = -150;
    Manager().OrientationRecovery();
    game->run.Run(view.recenterWait);
    EXPECT_NEAR(view.heading, -150, 10);
    float before = view.heading;
    // Ends only at exactly 0, so the view has to land there. On the way from -150 the heading may
    // not fall back or pass 0, which would be swinging over.
    while (view.heading != 0) {
        game->run.Step();
        EXPECT_GE(view.heading, before);
        EXPECT_LE(view.heading, 0);
        before = view.heading;
    }
}

}
}
