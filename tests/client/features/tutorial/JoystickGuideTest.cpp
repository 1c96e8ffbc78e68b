/*
 * Checks that a guide blocks the player's movement except during its joystick scene, and returns
 * it when skipped. The finger stays down from the press until after the scene has changed, so the
 * character must stop although the input continues.
 */
#include "client/features/tutorial/LockTutorials.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using JoystickGuideTest = PlayWorld;

TEST_F(JoystickGuideTest, TheCharacterMovesOnlyForItsScene) {
    auto open = [this] {
        Ref<LockTutorialBasic> guide = UIManager::Instance().CreateUI<LockTutorialBasic>();
        // Movement is blocked from creation on and opens with the first scene, within the half
        // second that follows.
        EXPECT_FALSE(Controller().EnableMoveInput);
        Me().Wait(0.5);
        EXPECT_TRUE(Controller().EnableMoveInput);
        return guide;
    };
    Ref<LockTutorialBasic> guide = open();
    Vector2 start = Hero().Position2D();
    Me().Press("scene1_touch");
    for (int i = 0; i < 5; ++i) Me().Move({0, 20});
    Me().Await("a step", [&] { return guide->CurrentScene()->Step == 2; });
    EXPECT_GT((Hero().Position2D() - start).Length(), 1);
    EXPECT_FALSE(Controller().EnableMoveInput);
    Me().Wait(0.5);
    // Measured half a second after the scene change, so that the last of the motion does not
    // count.
    Vector2 end = Hero().Position2D();
    Me().Wait(0.5);
    EXPECT_EQ(Hero().Position2D(), end) << "though the finger is still down";
    Me().Release();
    Me().Tap("btn_skip");
    EXPECT_TRUE(Controller().EnableMoveInput);

    // Also when it is skipped while the character may move.
    open();
    Me().Tap("btn_skip");
    EXPECT_TRUE(Controller().EnableMoveInput);
}

}
}
