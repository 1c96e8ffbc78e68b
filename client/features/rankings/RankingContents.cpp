/*
 * Keeps the boards of characters by class group, along with the player's own places and grades,
 * and asks the server for them. Replies come in through Process_SC_RankingInfo, which stores
 * character boards, passes pvp boards on and raises an event for guild boards. Each character
 * reply also sets the time of the next ranking and starts RefreshInTime, which in the end drops
 * the boards and asks for that of all classes. The reply to that starts the wait again, so the
 * cycle keeps itself going.
 */
#include "client/features/rankings/RankingContents.h"

#include <algorithm>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/net/NetworkManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<RankingContents> rankingContents;
const EnterGame::Step askRanking(EnterGame::Ranking, [] { RankingContents::Instance().ReqMyCalssRankingInfo(); });
const Renew::Step renewRanking(Renew::Ranking, [] { RankingContents::Instance().ReqMyCalssRankingInfo(); });

// After the boards are due, until they are asked for, in seconds.
constexpr float RefreshDelay = 3;

}

const PacketHandlers<RankingContents> RankingContents::Handlers = {&RankingContents::Process_SC_RankingInfo};

void RankingContents::OnCreate() {
    _refresh = GetCoroutineFromPool();
}

AwaitedReply RankingContents::ReqRankingInfo(eRankingType type, int32_t subType) {
    return NetworkManager::Instance().Send(CS_RankingInfo{type, subType});
}

void RankingContents::ReqClassGroupRanking(eClassGroup group) {
    if (IsHeld(group)) return;
    // A board is asked for by class, so the group is sent as its advanced class; SetRankingInfo
    // turns the class back into the group.
    eCharacterClass advanced = DataManager::Get<LoaderUseClassData>().GetAdvancedClass(group);
    _reply = ReqRankingInfo(eRankingType::Character, static_cast<int32_t>(advanced));
}

void RankingContents::ReqMyCalssRankingInfo() {
    // The boards must go first, or IsHeld would stop the request below. The grades stay, so they
    // can still be read until the reply comes.
    _boards.Clear();
    _myPlaces.Clear();
    ReqClassGroupRanking(eClassGroup::None);
}

const RankingPacket* RankingContents::GetMyRanking(eCharacterClass classType) const {
    const RankingPacket* entry = _myPlaces.Find(classType);
    if (!entry) {
        eClassGroup group = DataManager::Get<LoaderUseClassData>().GetClassGroup(classType);
        // With no entry under the class itself, the number of its group is tried as a key. An
        // entry with place 0 does not lead here; it ends as null below.
        entry = _myPlaces.Find(eCharacterClass{static_cast<int32_t>(group)});
    }
    return entry && entry->rankNo != 0 && entry->ownerId != 0 ? entry : nullptr;
}

eRankingGradeType RankingContents::GetMyRankingGrade(eCharacterClass classType) const {
    // A grade from the board of all classes goes before that of the class.
    return _myGrades[_myGrades.Has(eCharacterClass::None) ? eCharacterClass::None : classType];
}

std::string RankingContents::TimeLeftText(DateTime nextRanking) {
    // A time that has passed counts as zero and shows "00" twice.
    TimeSpan left = std::max(nextRanking - TroskUtil::ServerTime(), {});
    return Localization::Format("UI_Rank_Default_Refresh_Time", Format("{0:00}", left.Minutes()),
                                Format("{0:00}", left.Seconds()));
}

void RankingContents::Process_SC_RankingInfo(const SC_RankingInfo& packet) {
    switch (packet.rankingType) {
        case eRankingType::Character:
            // Done before the result is looked at, so a failed reply starts the wait for the next
            // ranking too.
            SetRefreshTime(packet.remainRefreshTime);
            return SetRankingInfo(packet);
        case eRankingType::Pvp:
            return PvpHistoryContents::Instance().SetRankingInfo(packet);
        case eRankingType::Guild:
            if (packet.result == Result::Success) OnGuildBoard(packet);
            return;
        default:
            return;
    }
}

void RankingContents::SetRankingInfo(const SC_RankingInfo& packet) {
    auto classType = eCharacterClass{std::max(packet.subType, 0)};
    eClassGroup group = DataManager::Get<LoaderUseClassData>().GetClassGroup(classType);
    // Nothing is stored, but listeners still hear of it and can stop waiting.
    if (packet.result != Result::Success) return OnChanged(group);
    SetMyRanking(classType, packet.myRankinInfo);
    int64_t own = Client::Account().CurrentSelectCharacterID();
    // The player's entry in the list, if there is one, overwrites the place that was sent apart.
    if (auto* entry = FindBy(packet.rankinInfoList, own, &RankingPacket::ownerId)) SetMyRanking(classType, *entry);
    // Stored before the event, since listeners read the board from here.
    _boards.Set(group, packet.rankinInfoList);
    OnChanged(group);
}

void RankingContents::SetMyRanking(eCharacterClass classType, const RankingPacket& entry) {
    _myPlaces.Set(classType, entry);
    _myGrades.Set(classType, DataManager::Get<LoaderRankingData>().GetRankingGrade(entry.prevRankNo));
}

void RankingContents::SetRefreshTime(int32_t seconds) {
    _nextUpdate = TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds);
    _refresh->Start(RefreshInTime());
}

// It compares clocks once a second instead of sleeping through the whole span, so a later
// _nextUpdate set meanwhile is taken into account.
Routine RankingContents::RefreshInTime() {
    while (TroskUtil::ServerTime() < _nextUpdate) co_await RealSeconds(1);
    co_await RealSeconds(RefreshDelay);
    ReqMyCalssRankingInfo();
}

}
