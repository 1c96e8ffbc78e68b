// Whom the player watches, and when the client warns of them.

#include "client/features/friends/ObservationManager.h"
#include "client/platform/options/VantaOptions.h"
#include "demo/server/ScriptedPlayers.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Checks whom ObservationManager holds as watched and when it warns the player. The first test
// uses the manager's own requests and lets the server answer, while the second tells it packets
// directly. Requests go by name but lookups go by id, so the fixture fetches the id of Odile from
// the server's world.
class ObservationManagerTest : public PlayWorld {
protected:
    using enum eObservationActionType;

    static ObservationManager& Watched() { return ObservationManager::Instance(); }
    int64_t IdOfOdile() { return servers->game.world.players.at(demo::Odile).place.charId; }
};

TEST_F(ObservationManagerTest, OneIsWatchedUntilThePlayerEndsIt) {
    Watched().RequestObservation("Odile");
    Me().Wait(0.1);
    EXPECT_TRUE(Watched().IsObservation(IdOfOdile()));
    EXPECT_FALSE(Watched().CanObservation("Odile"));
    Watched().SendObservationMemo("Odile", "Archer");
    Me().Wait(0.1);
    EXPECT_EQ(Watched().GetObservations().At(IdOfOdile()).memo, "Archer");
    Watched().RequestObservation("Odile");
    AwaitText("UIPK_AlreadyPickingObservation");
    // It names single changes, which the client has from the reply.
    Tell(SC_ObservationInfoNotify{{}, Remove});
    // An info packet of the type Remove must not be taken for a complete list; being empty, it
    // would end every watch.
    EXPECT_TRUE(Watched().IsObservation(IdOfOdile()));
    Watched().SendObservationAction(Remove, "Odile");
    Me().Wait(0.1);
    EXPECT_FALSE(Watched().IsObservation(IdOfOdile()));
}

TEST_F(ObservationManagerTest, ThePlayerIsWarnedWhenOneComesOnline) {
    Tell(SC_ObservationInfoNotify{{{.charId = 1, .charName = "Ada"}, {.charId = 2, .charName = "Ben"}}, InfoAll});
    // Nobody watched has the id 3, so this one must be passed over.
    Tell(SC_ObservationConnectNotify{ePacketCommonResult::Success, 3});
    Tell(SC_ObservationConnectNotify{ePacketCommonResult::Success, 1});
    EXPECT_TRUE(Watched().GetObservations().At(1).isConnected);
    AwaitText(Localization::Format("SystemMessage_2072", "Ada"));
    // The option silences the warning only; Ben is still marked as connected.
    VantaOptions::notify.AlramWarnningPlayerConnect = false;
    Tell(SC_ObservationConnectNotify{ePacketCommonResult::Success, 2});
    // The option is static and would otherwise stay off for later tests.
    VantaOptions::notify.AlramWarnningPlayerConnect = true;
    EXPECT_TRUE(Watched().GetObservations().At(2).isConnected);
    EXPECT_TRUE(std::ranges::none_of(Scenes::FindAllLive<Label>(), [](const Ref<Label>& label) {
        return label->Text().find("Ben") != std::string::npos;
    }));
}

}
}
