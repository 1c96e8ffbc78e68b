/*
 * Fixes the bytes of messages about entering zones, moving, fighting, notices and teleporting, and
 * reads a few back. The reading cases cover defaults, enums out of range and repeated map keys,
 * the last two of which must end in a DataError. The types differ in how they store a position, so
 * the expected bytes of one cannot be carried over to another.
 */
#include "client/protocol/Battle.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Sync.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/WorldMap.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/ZoneNotice.h"
#include "engine/base/DataError.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(ZoneBytes, Entry) {
    ExpectBytes(CS_ZoneEnter{.zoneChangeType = eZoneChangeType::LastPosition, .charName = "A"}, "10 01 1A 01 41");
    ExpectBytes(SC_ZoneForceChange{eZoneChangeType::ZoneMove, 5, eZoneForceChangeType::GuildPlace_Upgrade,
                                   ePacketCommonResult::Success},
                "08 02 10 05 18 02 20 01");

    CS_ZoneLeave leave;
    leave.inventorySlotIndexDic.Add(5, 0);
    ExpectBytes(leave, "12 02 08 05");

    // No byte carries actionSyncType, so Spawn is what the reader must leave there.
    auto spawn = DataProtoModel::Read<SC_ZoneMySpawn>(FromHex("12 04 1A 02 08 07"));
    EXPECT_EQ(spawn.actorSyncPacket.actionSyncType, eActionSyncType::Spawn);
    EXPECT_EQ(spawn.actorSyncPacket.characterPacket.zId, 7);
}

TEST(ZoneBytes, Movement) {
    ExpectBytes(ZelkPositionPacket(), "");
    // Coordinates and angle are sent as whole thousandths: 1.5 becomes 1500 (DC 0B) and 90 becomes
    // 90000 (90 BF 05). The zero y is left out, and -2250 is sign-extended to 64 bits, which takes
    // ten bytes.
    ExpectBytes(ZelkPositionPacket({1.5f, 0, -2.25f}, 90), "08 DC 0B 18 B6 EE FF FF FF FF FF FF FF 01 20 90 BF 05");
    ExpectBytes(CS_UserMove{{{.state = eMoveType::Move}}}, "0A 06 0A 00 12 00 18 01");
    // Negative zero counts as zero and is dropped, so its sign does not survive.
    ExpectBytes(FieldObjectPacket{.posX = 1.5f, .posZ = -0.0f}, "25 00 00 C0 3F");
    ExpectBytes(CS_PickupItem{-5}, "08 FB FF FF FF FF FF FF FF FF 01");

    EXPECT_EQ(DataProtoModel::Read<SC_SyncEvent>(FromHex("2A 03 10 FF 01")).moveCharList[0].actorMoveType,
              eMoveType(255));
    // AC 02 is 300, too large for the eight bits of the enum, and must not wrap round to 44.
    EXPECT_THROW(DataProtoModel::Read<SC_SyncEvent>(FromHex("2A 03 10 AC 02")), DataError);
}

TEST(ZoneBytes, Battle) {
    ExpectBytes(CS_BattleEvent{.skillId = 100, .targetZid = 7}, "08 64 12 00 18 07");
    ExpectBytes(CS_BattleCancel{.skillId = 5, .cancelType = eBattleCancelType::AndMove}, "08 05 10 01 1A 00 22 00");
    ExpectBytes(CS_BattleCancel{.nextSkillId = 1, .targetZid = 2}, "1A 00 22 00 28 01 38 02");
    ExpectBytes(CS_Resurrection(), "");

    BattleActionResultPacket action;
    ExpectBytes(action, "72 00 7A 00");
    // Key 0 with an empty list is still written, as 62 02 08 00. The buffs in field 12 precede
    // fields 14 and 15, which are sent even when empty, and stiffenTime follows in field 17.
    action.buffDic.Add(3, {BuffPacket()});
    action.buffDic.Add(0, {});
    action.stiffenTime = 0.5f;
    ExpectBytes(action, "62 0A 08 03 12 06 3A 04 08 01 10 0F 62 02 08 00 72 00 7A 00 8D 01 00 00 00 3F");
    // The key 3 comes twice here. That is an error, not a case where the later entry wins.
    EXPECT_THROW(DataProtoModel::Read<BattleActionResultPacket>(FromHex("62 02 08 03 62 02 08 03")), DataError);
}

TEST(ZoneBytes, Notices) {
    ExpectBytes(SC_SystemMessage{.systemMessageId = 1}, "08 01");
    ExpectBytes(SC_SystemMessage{.systemMessageId = 1, .notifyMessage = ""}, "08 01 12 00");
    ExpectBytes(SC_NotifyMessage{{NotifyMessageInfo()}}, "0A 00");
    ExpectBytes(SC_ZoneTimeAttackStart(), "0A 04 08 01 10 0F 12 04 08 01 10 0F");
    ExpectBytes(CS_GetDropItem{{0, 7}}, "08 00 08 07");
    ExpectBytes(SC_WorldMapSync{.actorList = {{.charId = 9, .zoneId = 3}}}, "12 04 08 09 20 03");
}

TEST(ZoneBytes, Teleport) {
    ExpectBytes(SC_Teleport(), "12 02 32 00");
    ExpectBytes(TeleportPacket(), "42 04 08 01 10 0F");
    // The date of 1970 has an empty body (42 00), whereas the unset one above takes four bytes.
    ExpectBytes(TeleportPacket{.zoneId = 2, .title = "", .regDate = DateTime(1970, 1, 1)}, "20 02 3A 00 42 00");
    // Here posX and posZ are varints, not floats as in FieldObjectPacket.
    ExpectBytes(CS_AddTeleportPos{.zoneId = 2, .posX = 3, .posZ = 4, .title = "A"}, "18 02 20 03 28 04 32 01 41");
}

}
}
