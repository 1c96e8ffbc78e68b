// The cheats that players of the demo can ask for.

#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/protocol/Cheat.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Pets.h"
#include "demo/server/Tables.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

constexpr int32_t Village = 1;
constexpr int32_t Cave = 3;

// A cheat is a line of text sent as a request of its own. The tests look at the result in the
// reply and then at the server's state or at the packets that follow.
class CheatsTest : public HeroWorld {
protected:
    Result Ask(std::string_view cheat) { return ann.Ask<SC_Cheat>(CS_Cheat{cheat}).result; }
};

TEST_F(CheatsTest, WhatIsUnknownOrLeadsNowhereChangesNothing) {
    // The rows go from an unknown command, through too few numbers, a word in place of a number
    // and coordinates far outside the zone, to zones that do not exist or cannot be entered this
    // way.
    const std::pair<const char*, Result> cases[] = {
        {"", Result::UnknownActionType},
        {"/additem 301 1", Result::UnknownActionType},
        {"/teleportbyp", Result::InvalidTeleportPosition},
        {"/teleportbyp 1 2", Result::InvalidTeleportPosition},
        {"/teleportbyp 1 here 2", Result::InvalidTeleportPosition},
        {"/teleportbyp 1 1e30 -1e30", Result::InvalidTeleportPosition},
        {"/teleportbyp 99 0 0", Result::NotFoundZone},
        // The hall of a guild, and a dungeon.
        {"/teleportbyp 2 0 0", Result::NotFoundZone},
        {"/teleportbyp 31 0 0", Result::NotFoundZone},
    };
    for (const auto& [cheat, result] : cases) {
        SCOPED_TRACE(cheat);
        ExpectRefusal<SC_Cheat>(result, CS_Cheat{cheat});
    }
}

TEST_F(CheatsTest, TheClockComesWithTheAnswer) {
    auto reply = ann.Ask<SC_Cheat>(CS_Cheat{"/gametime 22"});
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.cheatStr.Value(), "/gametime 22");
    EXPECT_LT((server->world.now - reply.currentTime).TotalSeconds(), 1);
}

TEST_F(CheatsTest, APointOfAnyZoneIsWithinReach) {
    // A point five units away in the zone where the player already stands. The move is then a
    // teleport within the zone, and the tolerance of two units allows for a slightly different
    // landing place.
    Vector2 near = Ann().Body().position + Vector2{5, 0};
    EXPECT_EQ(Ask(Format("/teleportbyp {0} {1} {2}", Village, near.x, near.y)), Result::Success);
    EXPECT_TRUE(ann.Take<SC_Teleport>());
    EXPECT_LT((Ann().Body().position - near).Length(), 2);

    EXPECT_EQ(Ask(Format("/teleportbyp {0} 0 0", Cave)), Result::Success);
    // For another zone the client is ordered to travel, and the player is there only once it has
    // followed that order.
    EXPECT_EQ(ann.FollowOrder().zoneId, Cave);
    EXPECT_EQ(Ann().place.zoneId, Cave);
}

TEST_F(CheatsTest, AllPetsComeAndOnlyOnce) {
    size_t all = demo::Tables::Get<LoaderPetData>().GetPetDataList().Size();
    // Some pets must still be missing, or the cheat would have nothing to add.
    ASSERT_LT(Hero().pets.owned.Size(), all);
    // The second pass has to give the same list: as many pets as the table has, and no extra
    // copies stacked on the last of them.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Ask("/petallopen"), Result::Success);
        std::optional<SC_PetInfo> told = ann.Take<SC_PetInfo>();
        ASSERT_TRUE(told);
        EXPECT_EQ(told->petPacketList.size(), all);
        EXPECT_EQ(told->petPacketList.back().stack, 0);
    }
}

}
