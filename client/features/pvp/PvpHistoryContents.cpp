/*
 * Keeps the player's fight records and the ranking board, and sends the requests to taunt, take
 * revenge or see details. Requests go out through the Req methods; replies arrive in the Process
 * methods listed in Handlers, except the board, which is handed to SetRankingInfo. Both stores are
 * replaced whole, sorted, and then announced by OnChanged, so pointers into them must not be kept
 * past the next reply. _heldUntil spaces out requests for the records, and _detailed with
 * _detailPopup ties a detail reply to the fight it was asked for.
 */
#include "client/features/pvp/PvpHistoryContents.h"

#include <algorithm>

#include "client/core/CharacterInfo.h"
#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/util/ServerTime.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/pvp/UIPopupPvpHistoryDetail.h"
#include "client/features/pvp/UIPvpHistoryHUDMessage.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/features/rankings/RankingContents.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<PvpHistoryContents> pvpHistoryContents;

// Between two requests of the records, in seconds.
constexpr double ListHold = 10;
// The board is asked for at most so often, and rarer while there is none.
constexpr int32_t LeastRefresh = 10;
constexpr int32_t LeastRefreshWithoutBoard = 60;

void Say(const std::string& line) {
    if (VantaOptions::pvpHistory.isUse && !line.empty()) ChatManager::Instance().SendChat(eChattingType::Near, line);
}

}

const PacketHandlers<PvpHistoryContents> PvpHistoryContents::Handlers = {
    &PvpHistoryContents::Process_SC_PvpHistoryList,
    &PvpHistoryContents::Process_SC_PvpHistoryDetail,
    &PvpHistoryContents::Process_SC_PvpHistoryTaunt,
    &PvpHistoryContents::Process_SC_PvpHistoryRevenge,
};

bool InstancePvpHistoryRanking::IsMyPC() const {
    // An owner id of 0 belongs to nobody, so such an entry does not count as the player's even if
    // the selected id is 0 as well.
    return ownerId != 0 && ownerId == Client::Account().CurrentSelectCharacterID();
}

// They may be another character's.
void PvpHistoryContents::OnReset() {
    // The board and its next update time are kept, as they are not one character's own.
    _records.clear();
    _isHistoryKnown = false;
    _heldUntil = 0;
    _detailed.reset();
    TauntMessageQueue.clear();
}

// It asks for the board once it is there to hear that there is none.
void PvpHistoryContents::OpenPvpHistoryWindow() {
    UIManager::Instance().ShowUI<UIPvpHistoryWindow>(nullptr);
}

AwaitedReply PvpHistoryContents::ReqRanking() {
    return RankingContents::ReqRankingInfo(eRankingType::Pvp, 0);
}

AwaitedReply PvpHistoryContents::ReqPvpHistoryList(bool force) {
    // The hold starts with a reply, not with the request. A reply at 100 seconds holds until 110,
    // so an unforced call at 105 sends nothing and returns an empty AwaitedReply, while one at 111
    // goes out.
    if (!force && Clock::RealTime() <= _heldUntil) return {};
    return NetworkManager::Instance().Send(CS_PvpHistoryList());
}

void PvpHistoryContents::ReqPvpDetailInfo(const PvpHistoryListPacket& record) {
    // A second request replaces the first, whose reply is then turned away by its serial in
    // Process_SC_PvpHistoryDetail.
    _detailed = record;
    _detailPopup = LateWindow::Ask();
    NetworkManager::Instance().Send(CS_PvpHistoryDetail{record.historySerial});
}

void PvpHistoryContents::ReqPvpTaunt(const PvpHistoryListPacket& record) {
    NetworkManager::Instance().Send(CS_PvpHistoryTaunt{record.historySerial});
}

void PvpHistoryContents::ReqPvpRevenge(const PvpHistoryListPacket& record) {
    ZoneManager::Instance().Depart(CS_PvpHistoryRevenge{record.historySerial});
}

const InstancePvpHistoryRanking* PvpHistoryContents::GetRankingInfo(int32_t rank) const {
    return FindBy(_board, rank, &RankingPacket::rankNo);
}

InstancePvpHistoryRanking PvpHistoryContents::MySummary() const {
    auto* own = FindIf(_board, &InstancePvpHistoryRanking::IsMyPC);
    // Without a place the summary starts from a default entry, and the owner id is set by hand so
    // that IsMyPC can recognise it.
    InstancePvpHistoryRanking summary = own ? *own : InstancePvpHistoryRanking();
    summary.ownerId = Client::Account().CurrentSelectCharacterID();
    if (const CharacterInfo* character = GamePlayer::Get().Character()) {
        summary.name = character->Name;
        summary.characterClass = static_cast<int32_t>(GamePlayer::Get().CharacterClass());
        // The board may not know yet that it has joined or left one.
        summary.values.guildName = character->GetGuildInfo().name;
        summary.values.crestId = character->GetGuildInfo().crestId;
    }
    return summary;
}

void PvpHistoryContents::ShowDelayTauntUI() {
    if (!TauntMessageQueue.empty()) UIManager::Instance().ShowUI<UIPvpHistoryHUDMessage>(nullptr);
}

void PvpHistoryContents::SetRankingInfo(const SC_RankingInfo& packet) {
    bool isSuccess = packet.result == Result::Success;
    bool isEmpty = packet.rankinInfoList.empty();
    // A failure with entries is ignored. One without entries keeps the old board but still puts
    // off the next update and raises OnBoardMissing.
    if (!isSuccess && !isEmpty) return;
    // A remaining time of 3 becomes 10 with entries and 60 without; 90 stays 90 either way.
    int32_t wait = std::max(packet.remainRefreshTime, isEmpty ? LeastRefreshWithoutBoard : LeastRefresh);
    _nextUpdate = TroskUtil::ServerTime() + TimeSpan::FromSeconds(wait);
    if (isSuccess) {
        _board.clear();
        for (const RankingPacket& entry : packet.rankinInfoList) _board.emplace_back(entry);
        std::ranges::stable_sort(_board, {}, &RankingPacket::rankNo);
        OnChanged();
    }
    // An empty success raises both events, OnChanged first.
    if (isEmpty) OnBoardMissing();
}

void PvpHistoryContents::OnDead() {
    Say(VantaOptions::pvpHistory.Defeat);
}

void PvpHistoryContents::OnKill() {
    Say(VantaOptions::pvpHistory.Victory);
}

void PvpHistoryContents::Process_SC_PvpHistoryList(const SC_PvpHistoryList& packet) {
    _records = packet.historyList;
    _isHistoryKnown = true;
    std::ranges::stable_sort(_records, std::greater(), &PvpHistoryListPacket::BattleEndTime);
    _heldUntil = Clock::RealTime() + ListHold;
    OnChanged();
}

void PvpHistoryContents::Process_SC_PvpHistoryDetail(const SC_PvpHistoryDetail& packet) {
    // It names no fight. A request that has been given up does not tell it either.
    auto request = NetworkManager::Instance().Answered<CS_PvpHistoryDetail>();
    // Without a known request the reply is taken to be for _detailed; with one, the serials have
    // to match.
    if (!_detailed || (request && request->historySerial != _detailed->historySerial)) return;
    if (!_detailPopup.TakePermission()) return;
    // Holds copies, so that filling the popup depends neither on the packet nor on a later
    // ForgetDetail.
    auto show = [record = *_detailed, packet](UIPopupPvpHistoryDetail& popup) {
        popup.SetData(record, packet.charHistoryList, packet.itemHistoryList);
    };
    UIManager::Instance().ShowUI<UIPopupPvpHistoryDetail>(show);
}

void PvpHistoryContents::Process_SC_PvpHistoryTaunt(const SC_PvpHistoryTaunt& packet) {
    if (packet.result != Result::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result, true);
    }
    // Queued before the checks below, so a taunt that cannot be shown now waits for a later
    // ShowDelayTauntUI.
    TauntMessageQueue.push_back(packet);
    const CharacterInfo* character = GamePlayer::Get().Character();
    // On the way to another zone nobody would see it.
    if (!character || !ZonePlayer::Instance().IsPlayerReady()) return;
    ShowDelayTauntUI();
    // One less is left.
    if (packet.winnerName == character->Name) ReqPvpHistoryList(true);
}

void PvpHistoryContents::Process_SC_PvpHistoryRevenge(const SC_PvpHistoryRevenge& packet) {
    if (packet.result != Result::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result, true);
    }
    // One less is left, which the player has to see on the next look.
    _heldUntil = 0;
    UIManager::Instance().CloseUI<UIPvpHistoryWindow>();
}

}
