/*
 * Checks how sign-in, account, lobby, chat, content, option and ping messages are encoded,
 * comparing literals with hex text, and reads some bytes back to check defaults and refusals. Most
 * cases write one message and stand alone. The sign-in message is the unusual one, since its
 * platform is expressed by which field is present and not by a number in a field.
 */
#include "client/protocol/Account.h"
#include "client/protocol/Bot.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Contents.h"
#include "client/protocol/EventTracking.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"
#include "client/protocol/Option.h"
#include "client/protocol/Ping.h"
#include "engine/base/DataError.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(SessionBytes, SignIn) {
    // The key C2 04 is 578, or 72 * 8 + 2: field 72 with a length of 0. It goes out ahead of
    // player_id in field 2, so this type does not follow ascending field numbers.
    ExpectBytes(CS_OrrinLogin{.platform = eLoginPlatform::AOS}, "C2 04 00");
    ExpectBytes(CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = 5}, "C2 04 00 10 05");
    ExpectBytes(CS_OrrinLogin{.loginType = eLoginType::FastZoneLogin}, "08 01");
    ExpectBytes(SC_Login{.result = ePacketCommonResult::Success}, "08 01 2A 04 08 01 10 0F");

    SC_Login login;
    // Entries keep the order in which they were added, 3 before 0. Here the key 0 is written (08
    // 00) although its list is empty, and DateTime(1970, 1, 1) has a body of length 0 (22 00).
    login.characterInfoListDic.Add(3, {{"A", 10, eCharacterClass::Knight, DateTime(1970, 1, 1)}});
    login.characterInfoListDic.Add(0, {});
    ExpectBytes(login, "2A 04 08 01 10 0F 42 0D 08 03 12 09 0A 01 41 10 0A 18 01 22 00 42 02 08 00");
}

TEST(SessionBytes, ThePlatformMayComeLaterButIsOne) {
    auto login = DataProtoModel::Read<CS_OrrinLogin>(FromHex("10 05 C2 04 00"));
    EXPECT_EQ(login.platform, eLoginPlatform::AOS);
    EXPECT_EQ(login.player_id, 5);
    // Refused are a second field 73 (CA 04) after field 72, field 72 sent as a varint (C0 04), and
    // a body holding a key without its value (08).
    for (const char* bytes : {"C2 04 00 CA 04 00", "C0 04 00", "C2 04 01 08"}) {
        EXPECT_THROW(DataProtoModel::Read<CS_OrrinLogin>(FromHex(bytes)), DataError) << bytes;
    }
}

TEST(SessionBytes, Account) {
    ExpectBytes(SC_UserKick{.notifyMessage = "", .userLogoutType = eUserLogoutType::TimeOut}, "12 00 20 03");
    ExpectBytes(SC_ReserveLeaveAccount{}, "12 04 08 01 10 0F");
    ExpectBytes(UserBlockInfo{}, "2A 04 08 01 10 0F");
    // This time is optional and vanishes when unset. Setting it to a default DateTime writes the
    // same body that UserBlockInfo sends unasked.
    ExpectBytes(AccountPacket{}, "");
    ExpectBytes(AccountPacket{.reserveLeaveTime = DateTime()}, "1A 04 08 01 10 0F");
}

TEST(SessionBytes, Lobby) {
    ExpectBytes(CS_Create_Character{}, "1A 00");
    ExpectBytes(SC_Select_Character{}, "12 00");
    ExpectBytes(CS_Delete_Character{.charId = 7}, "08 07");
    ExpectBytes(CS_Delete_Character{.charId = 7, .actionType = eCharacterDeleteType::Recovery}, "08 07 10 01");
    ExpectBytes(lobbyCharacterInfo{}, "0A 02 4A 00 1A 04 08 01 10 0F 42 04 08 01 10 0F 4A 04 08 01 10 0F");
    ExpectBytes(UserInfoPacket{}, "22 04 08 01 10 0F");
}

TEST(SessionBytes, Chat) {
    // Field 17 needs a two-byte key (8A 01), so the inner message is 3 + 4 = 7 bytes long. The
    // unset texts add nothing, unlike the empty context below, which is written as 12 00.
    ExpectBytes(CS_Chatting{}, "0A 07 8A 01 04 08 01 10 0F");
    ExpectBytes(CS_Chatting{{.type = eChattingType::WhisperCheck, .context = "", .targetName = "A"}},
                "0A 0E 08 0B 12 00 1A 01 41 8A 01 04 08 01 10 0F");
    // The key 98 06 is 792, or 99 * 8: relationFilter sits in field 99, far behind its neighbours.
    ExpectBytes(ChatInfoPacket{.idx = 1, .relationFilter = 1}, "58 01 8A 01 04 08 01 10 0F 98 06 01");
    // The 63 set bits fill nine groups of seven, so the last byte is 7F with no continuation bit.
    ExpectBytes(CS_ChangeNearFilter{.filter = INT64_MAX}, "08 FF FF FF FF FF FF FF FF 7F");
    ExpectBytes(CS_ChatBlockAction{.actionType = eChatBlockActionType::InfoAll, .targetCharName = ""}, "08 03 12 00");
    ExpectBytes(UserChatBlockPacket{.charId = 1, .dirtyFlag = eChatUserDirtyFlag::Delete}, "18 01 28 02");
}

TEST(SessionBytes, Contents) {
    ExpectBytes(ContentNotifyInfo{.type = eContentNotifyType::MailReceived, .paramList = {0, 9}},
                "08 05 10 00 10 09 1A 04 08 01 10 0F");
    ExpectBytes(SC_BlockContentsInfo{{{eContentsType::Trade, 2, 1}}, ePacketCommonResult::Success},
                "0A 06 08 0B 10 02 18 01 10 01");
    ExpectBytes(CS_AdjustEventTrackingInfo{eAdjustType::IAP}, "08 43");
    ExpectBytes(SC_AdjustEventTrackingInfo{.adjustType = eAdjustType::Login}, "08 01 10 02");
    // The line above shows that result is written as 1 when nobody sets it, so an explicit 0 has
    // to override that default on reading.
    EXPECT_FALSE(DataProtoModel::Read<SC_AdjustEventTrackingInfo>(FromHex("08 00 10 02")).result);
}

TEST(SessionBytes, Others) {
    // Two options with the same first number both stay, in the order given.
    ExpectBytes(CS_SetGameOption{{{5, 0}, {5, 1}}}, "0A 02 08 05 0A 04 08 05 10 01");
    ExpectBytes(SC_PingToGame{.sendTime = DateTime(1970, 1, 1), .recvTime = DateTime(2000, 1, 1)},
                "0A 00 12 04 08 01 10 0F");
    ExpectBytes(SC_BotCommand{.cmd = eBotCommand::Activate, .botCount = 10, .CommandText = ""}, "08 01 10 0A 2A 00");
}

}
}
