/*
 * Plays the lobby against the demo server with two characters that already wait for their
 * deletion. The fixture picks the start state by its name, so that text has to be the same in both
 * places. One test loses the server's answer, the other lets a deletion fall due while the
 * question about it is still open.
 */
#include "client/net/SentRequests.h"
#include "demo/server/Characters.h"
#include "demo/server/StartState.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

const demo::StartState twoToBeDeleted("two to be deleted", [](demo::Player& player) {
    // Mira is due after 5 minutes and Nora after 50, so a test can outlast the first and still
    // find the second waiting.
    for (auto [name, minutes] : {std::pair("Mira", 5), {"Nora", 50}}) {
        lobbyCharacterInfo& info = demo::AddCharacter(player, name, eCharacterClass::Cleric).info;
        info.charState = eCharacterState::ReserveDelete;
        info.reservedDeleteTime = player.world.now + TimeSpan::FromMinutes(minutes);
    }
});

class KeepCharacterTest : public FeatureWorld {
protected:
    KeepCharacterTest() : FeatureWorld("two to be deleted") {}

    static bool IsWaiting() { return Newcomer::Sees("UI_DeleteCharacter_Wait_Time"); }
};

TEST_F(KeepCharacterTest, ADeletionIsTakenBackOnceTheServerHasAgreed) {
    Conditions().ignored = {ePacketId::CS_Delete_Character};
    Me().Push("btnDeleteCancle");
    Me().Push("btn_yes");
    // The request was not answered, so the client must go on showing the deletion as pending.
    EXPECT_TRUE(IsWaiting());

    Conditions().ignored = {};
    // Waits out the longest stall, so that the unanswered request no longer holds up the next one.
    Me().Wait(SentRequests::LongestStall + 1);
    Me().Push("btnDeleteCancle");
    Me().Push("btn_yes");
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(ServerPlayer().Household().characters.at(0).info.charState, eCharacterState::None);
}

TEST_F(KeepCharacterTest, ACharacterThatIsGoneByTheAnswerLeavesTheOthersAsTheyAre) {
    ASSERT_EQ(TextOf("txtUserName"), "Mira");
    Me().Push("btnDeleteCancle");
    // The question about Mira stays open while her 300 seconds run out, within the limit of 400.
    Me().Await("the deletion", [] { return Lobby().LobbyCharacterCount() == 1; }, 400);
    EXPECT_EQ(TextOf("txtUserName"), "Nora");
    // This yes was meant for Mira. It must not take back the deletion of Nora, who is selected
    // now.
    Me().Push("btn_yes");
    Me().Wait(1);
    EXPECT_TRUE(IsWaiting());
}

}
}
