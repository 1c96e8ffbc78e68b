#include "client/net/SentRequests.h"

#include <algorithm>
#include <ranges>
#include <unordered_set>

#include "engine/base/Clock.h"

namespace vanta {
namespace {

using enum ePacketId;

// Their replies are awaited by nobody, so they may be sent at any time.
constexpr ePacketId Unawaited[] = {
    // Each counts, and most have no reply.
    CS_UserMove, CS_BattleEvent, CS_BattleCancel, CS_GetDropItem, CS_PickupItem, CS_Chatting, CS_ChattingNear,
    CS_ChangeNearFilter, CS_ChangeDisplayFilter, CS_Cheat,
    // An invitation is answered by the invited player.
    CS_PartyAction,
    // The client signs in and enters the lobby or a zone by itself: nobody would try again.
    CS_Login, CS_UserInfo, CS_Select_ServerGroup, CS_ZoneEnter, CS_ZoneMySpawn, CS_ZonePlayReady,
    CS_GetChattingServerInfo, CS_LoginChattingServer};

// They change nothing, so they may be sent again, and only the answer to the last one matters. Most are answered by the
// gateway itself, maybe before an action that the game server has carried out since.
constexpr ePacketId Questions[] = {
    CS_TradeSummaryList, CS_TradeDetailList,      CS_TradeItemPriceCheck, CS_TradeSellList, CS_TradeHistoryList,
    CS_PvpHistoryDetail, CS_DungeonTimeLimitList, CS_DailyDungeonList,    CS_WorldMapSync,  CS_ShopInfo};

bool IsQuestion(ePacketId request) {
    return std::ranges::find(Questions, request) != std::end(Questions);
}

// Some actions of a request are answered by another packet than the others.
constexpr std::pair<ePacketId, ePacketId> OtherReplies[] = {{CS_FriendAction, SC_FriendInfoNotify},
                                                            {CS_ObservationAction, SC_ObservationInfoNotify},
                                                            {CS_Teleport, SC_TeleportFollow}};

ePacketId NextId(ePacketId request) {
    return static_cast<ePacketId>(static_cast<uint16_t>(request) + 1);
}

// A reply has the next id, and the name of its request.
bool IsAnswered(ePacketId request) {
    static const auto answered = [] {
        std::unordered_set<ePacketId> ids;
        for (ePacketId id : EnumValues<ePacketId>()) {
            std::string_view name = EnumName(id);
            std::string_view reply = EnumName(NextId(id));
            if (name.starts_with("CS_") && reply.starts_with("SC_") && name.substr(3) == reply.substr(3))
                ids.insert(id);
        }
        for (ePacketId id : Unawaited) ids.erase(id);
        return ids;
    }();
    return answered.contains(request);
}

bool Answers(ePacketId reply, ePacketId request) {
    return reply == NextId(request) ||
           std::ranges::find(OtherReplies, std::pair(request, reply)) != std::end(OtherReplies);
}

}

std::shared_ptr<const SentRequests::Request> SentRequests::Find(std::string_view frame) const {
    ePacketId id = PacketHeader::Read(frame).id;
    if (IsQuestion(id)) return nullptr;
    auto fromLast = _requests | std::views::reverse;
    auto last = std::ranges::find(fromLast, id, &Request::id);
    return last != fromLast.end() && (*last)->frame == frame ? *last : nullptr;
}

std::shared_ptr<const SentRequests::Request> SentRequests::Add(std::string_view frame) {
    PacketHeader header = PacketHeader::Read(frame);
    if (!IsAnswered(header.id)) return nullptr;
    Request request{header.id, header.throwType, std::string(frame), Clock::RealTime()};
    return _requests.emplace_back(std::make_shared<Request>(std::move(request)));
}

SentRequests::Requests::iterator SentRequests::FindAnswered(ePacketId reply) {
    auto answers = [reply](const auto& request) { return Answers(reply, request->id); };
    auto answered = std::ranges::find_if(_requests, answers);
    if (answered == _requests.end() || !IsQuestion((*answered)->id)) return answered;
    auto next = std::find_if(answered + 1, _requests.end(), answers);
    if (next == _requests.end()) return answered;
    if (Clock::RealTime() - (*answered)->time > LongestReply) {
        _requests.erase(answered);
        return FindAnswered(reply);
    }
    // If the reply is the next one's, that one will never get another. It has been in doubt for as long as this one.
    (*next)->time = (*answered)->time;
    return answered;
}

void SentRequests::OnReply(ePacketId reply) {
    auto answered = FindAnswered(reply);
    if (answered == _requests.end()) return;
    for (auto earlier = _requests.begin(); earlier != answered; ++earlier) {
        if ((*earlier)->throwType == (*answered)->throwType) (*earlier)->isOvertaken = true;
    }
    _requests.erase(answered);
}

bool SentRequests::GiveUp() {
    if (_requests.empty()) return false;
    return std::erase_if(_requests, [now = Clock::RealTime()](const auto& request) {
               return now - request->time > (request->isOvertaken ? LongestReply : LongestStall);
           }) > 0;
}

bool SentRequests::Clear() {
    return !std::exchange(_requests, {}).empty();
}

}
