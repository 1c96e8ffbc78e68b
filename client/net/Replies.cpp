#include "client/net/Replies.h"

#include <algorithm>
#include <array>
#include <unordered_set>

#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Guild.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Quest.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/Trade.h"
#include "client/wire/DataProtoModel.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

bool IsSuccess(ePacketCommonResult result) {
    return result == ePacketCommonResult::Success;
}

// Quests also go on by themselves. A refusal may name none.
bool AnswersQuest(const SC_QuestAction& reply, const CS_QuestAction& request) {
    int questId = reply.questPacketData.questId;
    return questId == 0 || questId == request.questId;
}

bool AnswersQuestGroup(const SC_QuestStatistics& reply, const CS_QuestStatistics& request) {
    return !IsSuccess(reply.result) || reply.groupRewardId == request.groupRewardId;
}

// All members hear of what one of them has done; with a skill, also of whom it was.
bool AnswersGuild(const SC_GuildAction& reply, const CS_GuildAction& request) {
    auto requester = [](const std::vector<GuildParam>& params) {
        auto* param = FindBy(params, eGuildParamType::RequestInfo, &GuildParam::type);
        return param ? param->value : 0;
    };
    return !IsSuccess(reply.result) ||
           (reply.type == request.type && requester(reply.paramList) == requester(request.paramList));
}

// Friends and guild of both fighters hear of it, too.
bool AnswersTaunt(const SC_PvpHistoryTaunt& reply, const CS_PvpHistoryTaunt&) {
    return !IsSuccess(reply.result) || reply.type == eTauntTargetType::Winner;
}

// Of an earlier attempt that has been given up, one may still come. A refusal may name no item.
bool AnswersEnchant(const SC_EnchantItem& reply, const CS_EnchantItem& request) {
    return reply.sourceItemSerial == 0 || reply.sourceItemSerial == request.sourceItemSerial;
}

bool AnswersOptions(const SC_ItemOptionAttach& reply, const CS_ItemOptionAttach& request) {
    return reply.itemSerial == 0 || reply.itemSerial == request.itemSerial;
}

// Others may be put elsewhere, too.
bool AnswersTeleport(const SC_Teleport& reply, const CS_Teleport&) {
    return !IsSuccess(reply.result) || GamePlayer::Get().IsMe(reply.character.zId);
}

bool AnswersFriendList(const SC_FriendInfoNotify&, const CS_FriendAction& request) {
    using enum eFriendActionType;
    return Contains(std::array{InfoAll, InfoSync, InfoFriend, InfoReserve}, request.actionType);
}

bool AnswersWatchList(const SC_ObservationInfoNotify&, const CS_ObservationAction& request) {
    return request.actionType == eObservationActionType::InfoAll;
}

bool IsAskedFor(const TradeSummaryPacket& offered, const CS_TradeSummaryList& request) {
    if (request.type == eTradeSummaryType::ItemId) return offered.itemId == request.value1;
    if (request.type != eTradeSummaryType::SubGroup) return true;
    // A newer server may list what the tables lack.
    Row<TradeItemData> row = DataManager::Get<LoaderTradeData>().GetTradeData(offered.itemId);
    return !row || row->IsOf(static_cast<eTradeGroup>(request.value1), static_cast<eTradeSubGroup>(request.value2));
}

// The lists of categories, levels and bookmarks are asked for by the same packet, and none names its category.
bool AnswersSummaries(const SC_TradeSummaryList& reply, const CS_TradeSummaryList& request) {
    const std::vector<TradeSummaryPacket>& list = reply.tradeSummaryList;
    auto isAskedFor = [&](const TradeSummaryPacket& offered) { return IsAskedFor(offered, request); };
    return !IsSuccess(reply.result) ||
           (reply.type == request.type && (list.empty() || std::ranges::any_of(list, isAskedFor)));
}

bool AnswersOffers(const SC_TradeDetailList& reply, const CS_TradeDetailList& request) {
    if (!IsSuccess(reply.result) || reply.tradeItemList.empty()) return true;
    const TradeItemPacket& offer = reply.tradeItemList.front();
    return offer.itemId == request.itemId && offer.enchantLevel == request.enchantLevel;
}

struct Rule {
    ePacketId reply;
    ePacketId request;
    bool (*answers)(const void* packet, std::string_view requestBody);
};

template <auto answers, Packet Reply, Packet Request>
constexpr Rule RuleOf(bool (*)(const Reply&, const Request&)) {
    return {Reply::Info.packetType, Request::Info.packetType, [](const void* packet, std::string_view requestBody) {
                return answers(*static_cast<const Reply*>(packet), DataProtoModel::Read<Request>(requestBody));
            }};
}
template <auto answers>
constexpr Rule RuleBy = RuleOf<answers>(answers);

constexpr Rule Rules[] = {RuleBy<AnswersQuest>,     RuleBy<AnswersQuestGroup>, RuleBy<AnswersGuild>,
                          RuleBy<AnswersTaunt>,     RuleBy<AnswersEnchant>,    RuleBy<AnswersOptions>,
                          RuleBy<AnswersTeleport>,  RuleBy<AnswersFriendList>, RuleBy<AnswersWatchList>,
                          RuleBy<AnswersSummaries>, RuleBy<AnswersOffers>};

ePacketId NextId(ePacketId request) {
    return static_cast<ePacketId>(static_cast<uint16_t>(request) + 1);
}

}

// A reply has the next id, and the name of its request.
bool IsReplyAwaited(ePacketId request) {
    using enum ePacketId;
    static constexpr ePacketId unawaited[] = {
        // Each counts, and most have no reply.
        CS_UserMove, CS_BattleEvent, CS_BattleCancel, CS_Chatting, CS_ChattingNear, CS_ChangeNearFilter,
        CS_ChangeDisplayFilter, CS_Cheat,
        // An invitation is answered by the invited player.
        CS_PartyAction,
        // The client signs in and enters the lobby or a zone by itself: nobody would try again.
        CS_UserInfo, CS_Select_ServerGroup, CS_ZoneEnter, CS_ZoneMySpawn, CS_ZonePlayReady, CS_GetChattingServerInfo,
        CS_LoginChattingServer};
    static const auto awaited = [] {
        std::unordered_set<ePacketId> ids;
        for (ePacketId id : EnumValues<ePacketId>()) {
            std::string_view name = EnumName(id);
            std::string_view reply = EnumName(NextId(id));
            if (name.starts_with("CS_") && reply.starts_with("SC_") && name.substr(3) == reply.substr(3)) {
                ids.insert(id);
            }
        }
        for (ePacketId id : unawaited) ids.erase(id);
        return ids;
    }();
    return awaited.contains(request);
}

bool IsRepeatable(ePacketId request) {
    using enum ePacketId;
    // The gateway answers those of the exchange itself, maybe before an action that the game server has carried out
    // since.
    static constexpr ePacketId repeatable[] = {
        CS_TradeSummaryList, CS_TradeDetailList, CS_TradeItemPriceCheck, CS_TradeSellList, CS_TradeHistoryList,
        CS_PvpHistoryDetail, CS_DungeonTimeLimitList, CS_DailyDungeonList, CS_WorldMapSync, CS_ShopInfo,
        // Nothing else that the gateway answers would show that it has skipped them.
        CS_CharacterDeleteCheck, CS_Delete_Character, CS_ReserveLeaveAccount};
    return Contains(repeatable, request);
}

bool IsClaim(ePacketId request) {
    using enum ePacketId;
    static constexpr ePacketId claims[] = {CS_QuestStatistics,     CS_AchievementReward,     CS_AchievementCountReward,
                                           CS_GetBattlePassReward, CS_GetDailyMissionReward, CS_GetEventMissionReward,
                                           CS_AttendReceiveReward, CS_GetLoginKeepReward};
    return Contains(claims, request);
}

bool Answers(ePacketId reply, const void* packet, ePacketId request, std::string_view requestBody) {
    auto* rule = FindIf(Rules, [&](const Rule& rule) { return rule.reply == reply && rule.request == request; });
    if (rule) return !packet || rule->answers(packet, requestBody);
    // A journey into another zone has a reply of its own.
    return reply == NextId(request) || (request == ePacketId::CS_Teleport && reply == ePacketId::SC_TeleportFollow);
}

}
