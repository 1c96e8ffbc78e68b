/*
 * Follows the picture that covers the way from the lobby into play, from the push of the button
 * until the player is ready. The tests wait for the transition's field to appear, then let it run
 * its course or destroy it midway; the play has to start either way.
 */
#include "client/player/camera/CameraManager.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

class SpaceTransitionTest : public FeatureWorld {
protected:
    // Asks whether the manager exists before using its instance, so waiting can begin while there
    // is none.
    static Ref<SpaceTransitionField> Field() {
        return CameraManager::Existing() ? CameraManager::Instance().STF : nullptr;
    }
    static bool Begins() { return Field() && !Field()->IsAnimated(); }
};

TEST_F(SpaceTransitionTest, TheLobbysPictureOpensBeforeThePlayBeginsAndIsGoneSoonAfter) {
    Ref<Camera> lobby = Camera::Main();
    Me().Push("btnJoin");
    Me().Await("the transition", Begins);
    EXPECT_FALSE(lobby && lobby->IsEnabled());
    EXPECT_FALSE(ZonePlayer::Instance().IsReadyComplited());
    Me().Await("the opening", [] { return Field()->Opening() > 0; });
    // The picture is still opening at 2.6 seconds and done by 2.8. The field outlives that moment,
    // but not the two seconds after it.
    game->run.Run(2.6);
    EXPECT_TRUE(Begins());
    EXPECT_GT(Field()->Opening(), 0.95f);
    game->run.Run(0.2);
    EXPECT_FALSE(Begins());
    EXPECT_TRUE(Field());
    game->run.Run(2);
    EXPECT_FALSE(Field());
    Me().Await("the start of the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
}

// Whoever waits for it goes on, and the player may play.
TEST_F(SpaceTransitionTest, OneThatEndsEarlyHoldsNobodyUp) {
    Me().Push("btnJoin");
    Me().Await("the transition", Begins);
    Field()->Object().Destroy();
    Me().AwaitZone();
    Me().Await("the start of the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
}

}
}
