/*
 * Feeds touches, clicks and stick movements into a running play world and checks whom or what they
 * reach. Places in the world are projected onto the screen, then handed straight to the picking
 * function or sent through the input, after which the controller shows a picked character, a walk
 * or a stick direction. Several tests crowd characters onto one spot, so the order in which they
 * are summoned and die matters.
 */
#include "client/player/input/PickObject.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class GestureManagerTest : public PlayWorld {
protected:
    static Player::Place HeadOf(const ZoneCharacter& character) {
        return Newcomer::OnScreen(character.Object().Position() + Vector3{0, 1.75f, 0});
    }
    // Whom a finger picks that lies on the character so far above the ground, and to the right.
    static Ref<ZoneCharacter> Touch(const ZoneCharacter& character, float height, float aside = 0) {
        return PickObject::PickScreenPosZcc(
            Newcomer::OnScreen(character.Object().Position() + Vector3{aside, height, 0}).point);
    }
};

TEST_F(GestureManagerTest, ATapPicksTheCharacterThatIsSeenThere) {
    constexpr int32_t Elder = 2001;
    Ref<ZoneCharacter> elder = FindByRow(Elder);
    Me().Tap(HeadOf(*elder));
    EXPECT_EQ(Controller().currentPickingZC(), elder);
    EXPECT_FALSE(Controller().IsTouchMoving());

    // Of two in one place it is the one that has come last, and it is never the player's own.
    Ref<ZoneCharacter> twin = Summon(Elder, elder->Position());
    // The twin stands exactly where the elder does, so position cannot decide between them.
    EXPECT_EQ(PickObject::PickScreenPosZcc(HeadOf(*elder).point), twin);
    EXPECT_FALSE(PickObject::PickScreenPosZcc(HeadOf(Hero()).point));
}

TEST_F(GestureManagerTest, WhoeverIsTouchedIsMeantAndNotWhoStandsBeside) {
    constexpr int32_t Overlord = 1101;
    // The zone is emptied first, so that those who live there do not get in the way of the ones
    // summoned here.
    ZoneObjectManager::Instance().Clear(true);
    Vector3 place = Hero().Position() + Vector3{0, 0, -6};
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, place, 90001);
    // Each is touched by a finger that also lies on whoever has come after it.
    Ref<ZoneBattleCharacter> other = Summon(Wolf, place + Vector3{0.9f, 0, 0}, 90002);
    // The two stand 0.9 apart. The first wolf is still picked at its own place, so coming last is
    // not enough to win a touch.
    EXPECT_EQ(Touch(*wolf, 0.6f), wolf);
    EXPECT_EQ(Touch(*other, 0.6f), other);

    Ref<ZoneCharacter> thing = LayDown(77, {0, -6});
    wolf->Die();
    // One dead wolf is older than the thing on the ground and one is newer. Neither may take the
    // touch, so the order of arrival does not help the dead.
    Summon(Wolf, place, 90003)->Die();
    EXPECT_EQ(Touch(*thing, 0.2f), thing) << "the dead lie on it";

    ZoneObjectManager::Instance().Clear(true);
    Ref<ZoneBattleCharacter> boss = Summon(Overlord, place, 90004);
    // The elder comes later and stands 0.9 to the side, yet the touch on the boss's own axis must
    // stay with the boss.
    Summon(Elder, place + Vector3{0.9f, 0, 0}, 90005);
    EXPECT_EQ(Touch(*boss, 0.9f), boss) << "on a leg, amid people";
}

TEST_F(GestureManagerTest, NobodyIsAttackedForStandingBeside) {
    constexpr int32_t Warrior = 2;
    ZoneObjectManager::Instance().Clear(true);
    Vector3 place = Hero().Position() + Vector3{0, 0, -6};
    Ref<ZoneCharacter> thing = LayDown(77, {0, -6});
    Ref<ZoneBattleCharacter> player = Summon(Warrior, place, 90001);
    // The thing and the player share one spot. At ground level and 0.2 to the side the thing is
    // meant, at a height of 0.9 the player.
    EXPECT_EQ(Touch(*thing, 0, -0.2f), thing) << "at somebody's feet";
    EXPECT_EQ(Touch(*player, 0.9f), player);

    Drops().clear();
    Me().Wait(1);
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, place, 90002);
    // The wolf now shares the player's spot. At a height of 0.6 it is picked both alive and dying;
    // once it is dead, 0.9 still reaches the player.
    EXPECT_EQ(Touch(*wolf, 0.6f), wolf);
    wolf->Die();
    EXPECT_EQ(Touch(*wolf, 0.6f), wolf) << "as it dies, the next touch follows";
    EXPECT_EQ(Touch(*player, 0.9f), player) << "who stands on it can still be meant";
    // The fallen player lies 0.4 from the living one. A touch right above the fallen goes to the
    // living, unlike the touch on the dying wolf.
    Ref<ZoneBattleCharacter> fallen = Summon(Warrior, place + Vector3{0.4f, 0, 0}, 90004);
    fallen->Die();
    EXPECT_EQ(Touch(*fallen, 1.2f), player) << "players lie there for as long as they like";
    // It stands 0.2 from the dead wolf, so a finger on the dead one lies on the living one too.
    Ref<ZoneBattleCharacter> other = Summon(Wolf, place + Vector3{0.2f, 0, 0}, 90003);
    EXPECT_EQ(Touch(*wolf, 0.6f), other) << "the living come first";
}

TEST_F(GestureManagerTest, ATouchThatTheSystemTakesAwayDoesNothing) {
    Me().Press(Me().OnScreen(Hero().Object().Position() + Vector3{2, 0, 2}));
    // A cancel ends the touch without a lift, so the pressed ground must not become a destination.
    // The wait gives the event time to be handled.
    game->input.Post({.kind = InputEvent::Kind::TouchCancel});
    Me().Wait(0.1);
    EXPECT_FALSE(Controller().IsTouchMoving());
}

TEST_F(GestureManagerTest, EachFingerHasItsOwnPlaceAndPicksItsOwnCharacter) {
    Ref<ZoneCharacter> elder = FindByRow(2001);
    auto lift = [this](int finger, Player::Place place) {
        // The event names the finger and the place, so one touch can end while the other is still
        // held.
        game->input.Post({.kind = InputEvent::Kind::TouchUp, .finger = finger, .position = place.point});
        Me().Wait(0.1);
    };
    Player::Place head = HeadOf(*elder);
    Player::Place ground = Me().OnScreen(Hero().Object().Position() + Vector3{3, 0, 0});
    Me().Press(head, 0);
    Me().Press(ground, 1);
    // The second finger is lifted first. Its own place on the ground has to count, and the head
    // under the first finger, which is still down, must not be picked yet.
    lift(1, ground);
    EXPECT_TRUE(Controller().IsTouchMoving());
    EXPECT_FALSE(Controller().currentPickingZC());
    Vector3 start = Hero().Position();
    Me().Wait(0.3);
    // The ground touched lies 3 units along x, so progress on that axis shows that the walk leads
    // there.
    EXPECT_GT(Hero().Position().x, start.x + 0.5f);
    // Lifting the first finger picks the elder, although the other finger has started a walk in
    // the meantime.
    lift(0, head);
    EXPECT_EQ(Controller().currentPickingZC(), elder);
}

TEST_F(GestureManagerTest, AroundTheRingOfTheJoystickAMouseClicksOnTheWorldAndAFingerSteers) {
    constexpr Vector2 Beside{600, 150};
    auto steers = [this](Player::Place place) {
        // The direction is read before the release, because letting go sets it back to zero.
        Me().Press(place);
        Me().Move({60, 0});
        Me().Wait(0.1);
        bool hasDirection = Controller().joystickDir != Vector2();
        Me().Release();
        return hasDirection;
    };
    // The finger has to go first, since the hover that follows makes the pointer a mouse. At the
    // same place the mouse's tap starts a walk, while on the joystick itself the mouse steers like
    // a finger.
    EXPECT_TRUE(steers({Beside.x, Beside.y}));
    Me().Hover({Beside.x, Beside.y});
    Me().Tap({Beside.x, Beside.y});
    EXPECT_TRUE(Controller().IsTouchMoving());
    Me().Hover("joystick");
    EXPECT_TRUE(steers("joystick"));
}

TEST_F(GestureManagerTest, TheJoystickWalksWithoutTurningTheCamera) {
    // The yaw is taken from the camera's own rotation, so a turn from whatever source would show,
    // not just one made by the stick.
    auto yaw = [] { return CameraManager::Instance().cam->Object().Rotation().EulerAngles().y; };
    float before = yaw();
    Vector3 start = Hero().Position();
    Me().Press("joystick");
    Me().Move({80, 0});
    Me().Wait(1);
    EXPECT_GT(DistanceXZ(Hero().Position(), start), 2);
    EXPECT_NEAR(yaw(), before, 0.01f);
    Me().Release();
    Me().Wait(0.5);
    EXPECT_TRUE(Hero().Loco.IsStop());
}

}
}
