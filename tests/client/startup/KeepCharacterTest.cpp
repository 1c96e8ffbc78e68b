#include "demo/server/Characters.h"
#include "demo/server/StartState.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

const demo::StartState oneToBeDeleted("one to be deleted", [](demo::Player& player) {
    lobbyCharacterInfo& info = demo::AddCharacter(player, "Mira", eCharacterClass::Cleric).info;
    info.charState = eCharacterState::ReserveDelete;
    info.reservedDeleteTime = player.world.now + TimeSpan::FromMinutes(5);
});

class KeepCharacterTest : public FeatureWorld {
protected:
    KeepCharacterTest() : FeatureWorld("one to be deleted") {}

    static bool IsWaiting() { return Newcomer::Sees("UI_DeleteCharacter_Wait_Time"); }
};

TEST_F(KeepCharacterTest, ADeletionIsTakenBackOnceTheServerHasAgreed) {
    Conditions().ignored = {ePacketId::CS_Delete_Character};
    Me().Push("btnDeleteCancle");
    Me().Push("btn_yes");
    EXPECT_TRUE(IsWaiting());

    Conditions().ignored = {};
    Me().Push("btnDeleteCancle");
    Me().Push("btn_yes");
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(ServerPlayer().Household().characters.at(0).info.charState, eCharacterState::None);
}

}
}
