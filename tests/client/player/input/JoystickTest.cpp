/*
 * Drives the on-screen joystick with a simulated finger and compares the stick and its ring on
 * screen with the direction the controller receives. A press brings both to the finger, moves turn
 * the offset into a direction, and a release or an interruption has to bring the direction to zero
 * and the stick to its resting place.
 */
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/input/UIJoystick.h"
#include "client/ui/UIManager.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using testing::FloatNear;

class JoystickTest : public UIWorld {
protected:
    static Vector2 At(const char* key) { return Player::Place(key).point; }
    static float Reach() { return (At("joystick") - At("joystick_bg")).Length(); }
    static testing::Matcher<Vector2> Near(Vector2 point) {
        return testing::AllOf(testing::Field(&Vector2::x, FloatNear(point.x, 0.01f)),
                              testing::Field(&Vector2::y, FloatNear(point.y, 0.01f)));
    }

    Ref<UIJoystick> joystick = UI().CreateUI<UIJoystick>();
    ZonePlayer& controller = ZonePlayer::Instance();
    // Members are set up in the order they are declared, so the joystick has to stand above this
    // one: its resting place can be read once it exists, and before a touch moves it.
    const Vector2 rest = At("joystick");
    const Vector2 start{300, 260};
};

TEST_F(JoystickTest, TheStickComesToTheFingerAndFollowsIt) {
    player.Press({start.x, start.y});
    EXPECT_THAT(At("joystick"), Near(start));
    EXPECT_THAT(At("joystick_bg"), Near(start));

    // The moves add up. At (10, 10) the finger is 14.1 from its start, which still counts as no
    // direction. At (12, 10) it is 15.6 away and the offset is divided by the ring's 110. At (55,
    // 55) that gives 0.5 on both axes.
    for (auto [by, direction] :
         {std::pair<Vector2, Vector2>{{10, 10}, {}}, {{2, 0}, {12 / 110.f, 10 / 110.f}}, {{43, 45}, {0.5f, 0.5f}}}) {
        player.Move(by);
        player.Wait(0.1);
        EXPECT_THAT(controller.joystickDir, Near(direction));
    }

    // The ring is pulled along, but neither leaves the screen.
    player.Move({200, 0});
    player.Wait(0.1);
    EXPECT_NEAR(Reach(), 110, 0.01);
    EXPECT_NEAR(controller.joystickDir.Length(), 1, 0.001);
    // This takes the finger far past the lower left corner. The ring's centre has to stay at least
    // its radius of 110 from both edges.
    player.Move({-900, -900});
    player.Wait(0.1);
    EXPECT_GE(At("joystick_bg").x, 110);
    EXPECT_GE(At("joystick_bg").y, 110);
    EXPECT_LE(controller.joystickDir.Length(), 1.001);

    player.Release();
    EXPECT_EQ(controller.joystickDir, Vector2());
    EXPECT_THAT(At("joystick"), Near(rest));
}

TEST_F(JoystickTest, WhateverTakesTheFingerAwayStopsTheCharacter) {
    // The second function undoes the first, since the next case needs a joystick that works again.
    const std::pair<std::function<void()>, std::function<void()>> cases[] = {
        {[&] { input.Post({.kind = InputEvent::Kind::TouchCancel}); }, [] {}},
        {[&] { UI().ShowHUD(false); }, [&] { UI().ShowHUD(true); }},
        {[&] { joystick->ShowJoystickToggle(false); }, [&] { joystick->ShowJoystickToggle(true); }},
        {[&] { VantaOptions::control.PadMove = false; }, [&] { VantaOptions::control.PadMove = true; }},
    };
    for (auto& [takeAway, bringBack] : cases) {
        player.Press({start.x, start.y});
        player.Move({60, 0});
        player.Wait(0.1);
        EXPECT_GT(controller.joystickDir.x, 0.5);
        takeAway();
        player.Wait(0.1);
        EXPECT_EQ(controller.joystickDir, Vector2());
        // The finger is lifted after the touch was already taken away. Neither that late lift nor
        // the joystick's return may revive the old direction.
        player.Release();
        bringBack();
        player.Wait(0.1);
        EXPECT_EQ(controller.joystickDir, Vector2());
        EXPECT_THAT(At("joystick"), Near(rest));
    }
}

}
}
