#include "client/protocol/Account.h"
#include "client/protocol/Bot.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"
#include "client/protocol/Option.h"
#include "client/protocol/Ping.h"
#include "client/wire/Codec.h"

namespace vanta {

// The platform is told by which empty field comes.
template <>
void WriteRoot(WireWriter& writer, const CS_OrrinLogin& login) {
    if (login.platform != eLoginPlatform::None)
        writer.EndMessage(writer.StartMessage(static_cast<int>(login.platform)));
    WriteMembers(writer, login);
}

template <>
void ReadRoot(WireReader& reader, CS_OrrinLogin& login) {
    WireReader ahead = reader;
    while (int number = ahead.NextField()) {
        if (EnumName(eLoginPlatform(number)).empty()) {
            ahead.SkipField();
            continue;
        }
        if (login.platform != eLoginPlatform::None && login.platform != eLoginPlatform(number)) {
            throw DataError("a sign-in names two platforms");
        }
        login.platform = eLoginPlatform(number);
        ahead.EndMessage(ahead.StartMessage());
    }
    ReadMembers(reader, login);
}

static const WireTypes SessionTypes = {
    KeyedType<CS_BotLogin>(30),
    KeyedType<SC_BotLogin>(31),
    KeyedType<SC_BotCommand>(32),
    KeyedType<SC_BotTeleport>(33),
    KeyedType<CS_BotError>(34),
    KeyedType<CS_BotConcurrentCount>(35),
    KeyedType<SC_BotConcurrentCount>(36),
    KeyedType<CS_Create_Character>(37),
    KeyedType<SC_Create_Character>(38),
    KeyedType<CS_Select_Character>(39),
    KeyedType<SC_Select_Character>(40),
    KeyedType<CS_Delete_Character>(41),
    KeyedType<SC_Delete_Character>(42),
    KeyedType<CS_CharacterDeleteCheck>(43),
    KeyedType<SC_CharacterDeleteCheck>(44),
    KeyedType<CS_GetChattingServerInfo>(49),
    KeyedType<SC_GetChattingServerInfo>(50),
    KeyedType<CS_LoginChattingServer>(51),
    KeyedType<SC_LoginChattingServer>(52),
    KeyedType<CS_ChangeDisplayFilter>(53),
    KeyedType<SC_ChangeDisplayFilter>(54),
    KeyedType<CS_Chatting>(55),
    KeyedType<SC_Chatting>(56),
    KeyedType<CS_ChattingReport>(57),
    KeyedType<SC_ChattingReport>(58),
    KeyedType<CS_ChatBlockAction>(59),
    KeyedType<SC_ChatBlockAction>(60),
    KeyedType<CS_ChattingNear>(61),
    KeyedType<SC_ChattingNear>(62),
    KeyedType<CS_ChangeNearFilter>(63),
    KeyedType<SC_ChangeNearFilter>(64),
    KeyedType<CharacterSummaryData>(166),
    KeyedType<CS_Login>(167),
    KeyedType<CS_OrrinLogin>(168),
    KeyedType<SC_OrrinLogin>(169),
    KeyedType<SC_Login>(170),
    KeyedType<CS_Logout>(177),
    KeyedType<SC_UserKick>(178),
    KeyedType<CS_ReserveLeaveAccount>(179),
    KeyedType<SC_ReserveLeaveAccount>(180),
    KeyedType<CS_CancelLeaveAccount>(181),
    KeyedType<SC_CancelLeaveAccount>(182),
    KeyedType<CS_ConfirmLeaveAccount>(183),
    KeyedType<SC_ConfirmLeaveAccount>(184),
    KeyedType<CS_PingToGateWay>(236),
    KeyedType<SC_PingToGateWay>(237),
    KeyedType<CS_PingToGame>(238),
    KeyedType<SC_PingToGame>(239),
    KeyedType<CS_Select_ServerGroup>(266),
    KeyedType<SC_Select_ServerGroup>(267),
    KeyedType<CS_LeaveLobby>(268),
    KeyedType<SC_LeaveLobby>(269),
    KeyedType<CS_CancelWaiting>(270),
    KeyedType<SC_CancelWaiting>(271),
    KeyedType<SC_WaitingNumber>(272),
    KeyedType<CS_BackgroundApp>(273),
    KeyedType<CS_ForegroundApp>(274),
    KeyedType<UserBlockInfo>(335),
    KeyedType<UserBlockDeleteInfo>(336),
    KeyedType<CS_UserInfo>(337),
    KeyedType<SC_UserInfo>(338),
    KeyedType<lobbyCharacterInfo>(339),
    KeyedType<CS_SetGameOption>(340),
    KeyedType<SC_SetGameOption>(341),
    KeyedType<ContentNotifyInfo>(413),
    KeyedType<SC_ContentNotify>(414),
    KeyedType<CS_BlockContentsInfo>(415),
    KeyedType<SC_BlockContentsInfo>(416),
    KeyedType<SC_BlockContentsNotify>(417),
    KeyedType<BlockContentsNotify>(418),
    KeyedType<CS_AdjustEventTrackingInfo>(419),
    KeyedType<SC_AdjustEventTrackingInfo>(420),
    KeyedType<AccountPacket>(421),
    KeyedType<ChatInfoPacket>(435),
    KeyedType<UserChatBlockPacket>(436),
    KeyedType<OptionPacket>(474),
    KeyedType<ServerGroupPacket>(488),
    KeyedType<UserInfoPacket>(498),
};

}
