#include "client/protocol/Friend.h"
#include "client/protocol/Mail.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Party.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Ranking.h"
#include "client/wire/Codec.h"

namespace vanta {

static const WireTypes SocialTypes = {
    KeyedType<FriendInfoPacket>(3),
    KeyedType<ObservationInfoPacket>(4),
    KeyedType<PartyMemberPacket>(5),
    KeyedType<CS_FriendAction>(78),
    KeyedType<SC_FriendAction>(79),
    KeyedType<SC_FriendInfoNotify>(80),
    KeyedType<CS_FriendSummon>(81),
    KeyedType<SC_FriendSummon>(82),
    KeyedType<SC_FriendSummonNotify>(83),
    KeyedType<CS_MailList>(185),
    KeyedType<SC_MailList>(186),
    KeyedType<CS_MailSend>(187),
    KeyedType<SC_MailSend>(188),
    KeyedType<CS_MailRead>(189),
    KeyedType<SC_MailRead>(190),
    KeyedType<CS_Web_SystemMailSend>(191),
    KeyedType<SC_Web_SystemMailSend>(192),
    KeyedType<CS_MailAction>(193),
    KeyedType<SC_MailAction>(194),
    KeyedType<CS_ObservationAction>(201),
    KeyedType<SC_ObservationAction>(202),
    KeyedType<CS_ObservationMemo>(203),
    KeyedType<SC_ObservationMemo>(204),
    KeyedType<SC_ObservationInfoNotify>(205),
    KeyedType<SC_ObservationConnectNotify>(206),
    KeyedType<CS_PartyAction>(207),
    KeyedType<SC_PartyAction>(208),
    KeyedType<SC_PartyRequest>(209),
    KeyedType<CS_PartyResponse>(210),
    KeyedType<CS_PartyCommand>(211),
    KeyedType<CS_GetPartyGuildInviteList>(212),
    KeyedType<SC_GetPartyGuildInviteList>(213),
    KeyedType<SC_PartyLeaderTarget>(214),
    KeyedType<SC_PartyStatSync>(215),
    KeyedType<SC_PartyNotify>(216),
    KeyedType<SC_PartyKick>(217),
    KeyedType<RollResultInfo>(218),
    KeyedType<SC_PartyRandomRollResult>(219),
    KeyedType<CS_PvpSetKillMessage>(240),
    KeyedType<SC_PvpSetKillMessage>(241),
    KeyedType<CS_PvpSetDeathMessage>(242),
    KeyedType<SC_PvpSetDeathMessage>(243),
    KeyedType<CS_PvpHistoryList>(244),
    KeyedType<SC_PvpHistoryList>(245),
    KeyedType<CS_PvpHistoryDetail>(246),
    KeyedType<SC_PvpHistoryDetail>(247),
    KeyedType<CS_PvpHistoryTaunt>(248),
    KeyedType<SC_PvpHistoryTaunt>(249),
    KeyedType<CS_PvpHistoryRevenge>(250),
    KeyedType<SC_PvpHistoryRevenge>(251),
    KeyedType<CS_RankingInfo>(264),
    KeyedType<SC_RankingInfo>(265),
    KeyedType<MailPacket>(468),
    KeyedType<MailActionData>(469),
    KeyedType<MailSystemPacket>(470),
    KeyedType<PvpHistoryListPacket>(479),
    KeyedType<PvpHistoryPacket>(480),
    KeyedType<PvpItemHistoryPacket>(481),
    KeyedType<PvpPacket>(482),
    KeyedType<RankingPacket>(487),
};

}
