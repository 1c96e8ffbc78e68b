/*
 * Pins the exact bytes of character, skill, buff and cheat records: first with their defaults,
 * then with values set, then with maps. ExpectBytes checks each of them as written and again after
 * reading. The last test starts from handwritten bytes instead, because a map cannot hold the same
 * key twice.
 */
#include "client/protocol/Actor.h"
#include "client/protocol/Cheat.h"
#include "client/protocol/MyActor.h"
#include "client/protocol/StatBonus.h"
#include "engine/base/DataError.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(CharacterBytes, NewRecords) {
    ExpectBytes(MyActorDetailInfoPacket(), "");
    ExpectBytes(ActorSyncPacket(), "12 02 4A 00 1A 02 32 00 52 00");
    // 3A 04 is field 7 with four bytes, a default DateTime: count -1, in zigzag 1, and unit 15.
    ExpectBytes(UserActorPacket(), "3A 04 08 01 10 0F 52 00");
    ExpectBytes(BuffPacket(), "3A 04 08 01 10 0F");
    ExpectBytes(SkillPacket(), "1A 04 08 01 10 0F");
    ExpectBytes(SC_Cheat(), "1A 04 08 01 10 0F");
    ExpectBytes(SC_Cheat_Data(), "12 00");
    ExpectBytes(SC_Cheat_SyncTest(), "");
}

TEST(CharacterBytes, Values) {
    // Fields from 16 on take a tag of two bytes: B0 02 is 304, or 38 * 8 + 0, so field 38 as a
    // plain number.
    ExpectBytes(MyActorDetailInfoPacket{.elixirStatLimit = 2, .message_kill = ""}, "B0 02 02 CA 02 00");
    ExpectBytes(CharacterPacket{.charType = eCharacterBaseType::PC, .isPurpleMan = true}, "32 00 60 01 68 01");
    ExpectBytes(BuffPacket{.state = eSEPackageState::Remove, .remainApplyTime = 1.5f},
                "08 02 35 00 00 C0 3F 3A 04 08 01 10 0F");
    // The 90.5 becomes a time 90.5 seconds after the start of year 1: -62135596709500 milliseconds
    // since 1970, with unit 4.
    ExpectBytes(SkillPacket::MakeSkillData(1, 2, 90.5), "08 01 10 02 1A 0A 08 F7 D9 DB A2 E2 A0 1C 10 04");
    ExpectBytes(QuickSlotPacket{.entityType = eQuickSlotEntityType::Skill, .entityId = 5, .isAuto = true},
                "10 03 20 05 28 01");
    ExpectBytes(CS_QuickSlotAction{.entityId = 5, .entityType = eQuickSlotEntityType::Skill}, "10 05 18 03");
}

TEST(CharacterBytes, Maps) {
    // A zero value in a map keyed by an enumeration is sent, as 10 00.
    ExpectBytes(CS_StatBonus{.bonusStatDic = {{eStatType::STR, 3}, {eStatType::DEX, 0}}},
                "0A 04 08 01 10 03 0A 04 08 02 10 00");
    ExpectBytes(SC_Cheat_StatValuePer{.statValueDic = {{eStatType::STR, 1.5f}, {eStatType::None, 0}}},
                "0A 07 08 01 15 00 00 C0 3F 0A 07 08 00 15 00 00 00 00");
    ExpectBytes(CheatPacketData{.targetContributionDic = {{5, {}}, {0, {{1, 2}}}}},
                "2A 02 08 05 2A 08 08 00 12 04 08 01 10 02");
    ExpectBytes(SC_Cheat_Data{.zoneMonsterPosData = {{0, {}}}}, "12 00 22 02 12 00");
}

TEST(CharacterBytes, ARepeatedStatIsAnErrorARepeatedPositionReplaces) {
    EXPECT_THROW(DataProtoModel::Read<CS_StatBonus>(FromHex("0A 04 08 01 10 03 0A 04 08 01 10 03")), DataError);

    // Both entries have key 5, so the IntX of 2 from the later one is left.
    auto cheat = DataProtoModel::Read<SC_Cheat_Data>(FromHex("22 06 08 05 12 02 08 01 22 06 08 05 12 02 08 02"));
    EXPECT_EQ(cheat.zoneMonsterPosData.Size(), 1u);
    EXPECT_EQ(cheat.zoneMonsterPosData.At(5).IntX, 2);
}

}
}
