// The places that a character has saved: keeping them, and the way there.

#include "client/protocol/Teleport.h"
#include "demo/server/Goods.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

constexpr int32_t VillageZone = 1;
constexpr int32_t ToTrial = 31;
// One is used up for each journey to a saved place.
constexpr int32_t Waystone = 545;

class WayPointsTest : public HeroWorld {};

TEST_F(WayPointsTest, APlaceIsSavedWhereTheCharacterStands) {
    Vector2 place = Ann().Body().position;
    // The index, the position and the title are all unfit on purpose. The server takes the
    // position from where the character stands, chooses the index itself, turns the line break
    // into a space and keeps 18 characters of the title.
    auto reply = ann.Ask<SC_AddTeleportPos>(CS_AddTeleportPos{99, 5000, -5000, "A\nname that is far too long"});
    EXPECT_EQ(reply.result, Result::Success);
    const TeleportPacket& saved = Hero().wayPoints.back();
    EXPECT_EQ(saved.idx, reply.teleportInfo.idx);
    EXPECT_EQ(saved.title.Value(), "A name that is far");
    EXPECT_EQ(saved.zoneId, VillageZone);
    EXPECT_NEAR(static_cast<float>(saved.posX), place.x, 1);
    EXPECT_NEAR(static_cast<float>(saved.posZ), place.y, 1);
}

TEST_F(WayPointsTest, RefusalsChangeNothing) {
    ExpectRefusal<SC_UpdateTeleportPos>(Result::InvalidTeleportIdx, CS_UpdateTeleportPos{999, "Mill"});
    ExpectRefusal<SC_RemoveTeleportPos>(Result::InvalidTeleportIdx, CS_RemoveTeleportPos{999});
    // A hundred entries fill the list, so one more is refused.
    Hero().wayPoints.resize(100);
    ExpectRefusal<SC_AddTeleportPos>(Result::InvalidTeleportIdx, CS_AddTeleportPos{.title = "Mill"});
    // Emptied, so that the next refusal is due to the area and not to a full list.
    Hero().wayPoints.clear();
    demo::SendToZone(Ann(), demo::FollowLink(server->world, ToTrial));
    run.Run(0.1);
    ann.FollowOrder();
    ExpectRefusal<SC_AddTeleportPos>(Result::CannotTeleportArea, CS_AddTeleportPos{.title = "Trial"});
}

TEST_F(WayPointsTest, TheWayThereCostsAWaystone) {
    // A copy, so that the request and the checks don't depend on the live list.
    const TeleportPacket place = Hero().wayPoints.front();
    CS_Teleport request{eTeleportType::Custom, place.idx};
    // Locked before the next one is given, so that the two don't share a stack and the server has
    // a choice.
    Spare(Waystone).isLocked = true;
    int64_t locked = CountOf(Waystone);
    demo::Goods(Ann()).Give(Waystone, 1);
    int64_t stones = CountOf(Waystone);
    EXPECT_EQ(ann.Ask<SC_Teleport>(request).result, Result::Success);
    EXPECT_EQ(CountOf(Waystone), stones - 1);
    EXPECT_EQ(Spare(Waystone).count, locked) << "what is locked is taken last";
    Vector2 spot(static_cast<float>(place.posX), static_cast<float>(place.posZ));
    EXPECT_LT((Ann().Body().position - spot).Length(), 1);
    // Removes the locked ones too, as they would still be used when nothing else is left.
    std::erase_if(Items(), [](const ItemPacket& item) { return item.itemId == Waystone; });
    ExpectRefusal<SC_Teleport>(Result::NotEnoughTeleportCost, request);
}

}
