/*
 * Compares friend, mail, party, ranking and guild messages with their expected bytes, covering
 * floating-point values, nested lists and maps. Most tests only write; the last one reads, to fix
 * the range of an enum. Several literals give their values by position, so reordering the members
 * of those structs would change what these tests send.
 */
#include "client/protocol/Friend.h"
#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/protocol/GuildSkill.h"
#include "client/protocol/GuildSummary.h"
#include "client/protocol/Mail.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Party.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Ranking.h"
#include "engine/base/DataError.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(SocialBytes, FriendsAndWatchList) {
    ExpectBytes(CS_FriendAction{.actionType = eFriendActionType::InfoAll}, "08 05");
    ExpectBytes(CS_FriendAction{eFriendActionType::Memo, "A", ""}, "08 0B 12 01 41 1A 00");
    // 255 needs eight bits, one more than a varint byte carries, and so becomes FF 01.
    ExpectBytes(FriendInfoPacket{.isConnected = true, .reserveType = 255},
                "2A 04 08 01 10 0F 32 04 08 01 10 0F 38 01 48 FF 01");
    ExpectBytes(ObservationInfoPacket{.isConnected = true}, "28 01 32 04 08 01 10 0F");
}

TEST(SocialBytes, Mail) {
    ExpectBytes(CS_MailSend{.receiveName = "A", .guildName = "", .mailType = 2}, "0A 01 41 12 00 40 02");
    ExpectBytes(SC_MailAction{{{7, 2}}, {5, 6}, ePacketCommonResult::Success}, "0A 04 08 07 10 02 10 05 10 06 18 01");
}

TEST(SocialBytes, Party) {
    // Floats are four bytes with the lowest first: 1.5 is 3FC00000 and appears as 00 00 C0 3F. The
    // keys 35 and 3D are fields 6 and 7 with wire type 5.
    ExpectBytes(PartyMemberPacket{.positionX = 1.5f, .positionZ = -2.25f, .isLogout = true},
                "35 00 00 C0 3F 3D 00 00 10 C0 68 01");
    ExpectBytes(CS_PartyResponse{ePartyActionType::Invite, ePartyResponseType::Accept, 7}, "08 02 10 01 18 07");
    ExpectBytes(CS_PartyCommand{.lootItemRank = eItemRank::Rare}, "28 03");
    // The default second element is kept as 0A 00, so the number of results survives.
    ExpectBytes(SC_PartyRandomRollResult{{{3, 42}, {}}}, "0A 04 08 03 10 2A 0A 00");
}

TEST(SocialBytes, FightsAndRankings) {
    ExpectBytes(PvpHistoryListPacket{.reactionCount = 255}, "12 04 08 01 10 0F 40 FF 01");
    // Wire type 1 carries this double in eight bytes, unlike the four-byte floats of a party
    // member.
    ExpectBytes(PvpHistoryPacket{.damage = 1.5}, "31 00 00 00 00 00 00 F8 3F");
    ExpectBytes(RankingPacket{.rankingType = 3, .name = "", .message = "", .packingValues = ""},
                "10 03 32 00 42 00 4A 00");
    ExpectBytes(SC_RankingInfo(), "2A 00");
}

TEST(SocialBytes, Guild) {
    ExpectBytes(GuildSummaryInfoPacket{.crestId = 3}, "60 03");
    // Field numbers from 16 up need two key bytes: 98 01 is 152, or 19 * 8.
    ExpectBytes(GuildPacket{.charTableId = 1, .diffRank = 2, .ranking = 3},
                "92 01 04 08 01 10 0F 98 01 01 A8 01 02 B0 01 03");
    ExpectBytes(GuildRecruitPacket{.charId = 7}, "10 07 3A 04 08 01 10 0F");
    ExpectBytes(GuildRelationPacket{.relationType = 4}, "18 04 3A 04 08 01 10 0F");
    ExpectBytes(GuildCrestPacket{9, 4}, "18 09 20 04");
    ExpectBytes(CS_GuildAction{eGuildActionType::Give, {{eGuildParamType::GiveId, 3}}}, "08 06 12 04 08 0A 10 03");
    // The empty first value leaves no trace, while the last one holds a default element and
    // becomes 1A 00.
    ExpectBytes(SC_GuildAction{{}, eGuildActionType::Give, {{}}}, "10 06 1A 00");
    ExpectBytes(SC_GuildSkillSlotInfo{.saveCount = 1}, "2A 04 08 01 10 0F 30 01");

    GuildMemberPacket member;
    // A zero count is dropped from its entry, and so is the key 0, which leaves 8A 01 00. Entries
    // stay in the order added and are not sorted.
    member.dailyGiveCountDic.Add(3, 0);
    member.dailyGiveCountDic.Add(0, 0);
    ExpectBytes(member, "8A 01 02 08 03 8A 01 00 AA 01 04 08 01 10 0F");
}

TEST(SocialBytes, AWayToJoinHasEightBits) {
    // 255 is accepted even as a bare number cast to the enum. 256 (80 02) must throw, since
    // cutting it to eight bits would silently turn it into 0.
    EXPECT_EQ(DataProtoModel::Read<SC_GuildJoin>(FromHex("10 FF 01")).joinType, static_cast<eGuildJoinType>(255));
    EXPECT_THROW(DataProtoModel::Read<SC_GuildJoin>(FromHex("10 80 02")), DataError);
}

}
}
