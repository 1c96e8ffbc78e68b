/*
 * Keeps the player's achievements in step with the server's packets and tells the windows about
 * changes through events. Packets that carry achievements go through AddOrRefreshAchievement,
 * which makes or updates the instance, files it in the open or the rewarded map, and sets its red
 * dot. The handlers fire their events only after the maps and points are up to date, so listeners
 * can read both at once. Notices that arise on the way wait in _noticeQueue until the routine
 * FeedPopup finds a moment to show them.
 */
#include "client/features/achievements/AchievementManager.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/features/achievements/UIPopupAchievement.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/Promotion.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/StartupNeighbours.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/streaming/SceneryPause.h"
#include "engine/device/Preferences.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using Category = eAchievementCategory;
using State = eAchievementState;

// Another character may have entered.
const InitPlayerManager::Step beginAchievements(InitPlayerManager::Achievements,
                                                [] { AchievementManager::Instance().Init(); });
const TakeOver::Step takeAchievements(TakeOver::Achievements, [](const MyActorDetailInfoPacket& info, Arrival) {
    AchievementManager::Instance().SetReceiveAchievement(info);
});

// A row of the table of system messages.
constexpr int CompletedByOther = 2088;
// Who has come so far may like to say so.
constexpr int ORRINREVUEWSHOW_LEVELACHIEVEMENT = 100004;

// An enchantment, a restoration or a draw of pets has come to an end, but the player has still to look.
bool IsOutcomeHidden() {
    return SceneryPause::IsOn() || GamePets::Get().IsDrawShown();
}

// A zone that loads would take the announcement away, a guide would cover it, and it would tell what is still hidden.
bool CanAnnounce() {
    ZonePlayer* player = ZonePlayer::Existing();
    // The null check comes first, because without a player there is nothing to ask for readiness.
    return player && player->IsPlayerReady() && !TutorialContents::Instance().Screens().IsProcessing() &&
           UIPopupAchievement::CanBeRead() && !IsOutcomeHidden();
}

// The flag is kept in the preferences under a key that names no character, so another character
// who reaches the same achievement does not bring the question up again. It is set whatever the
// player does with the prompt.
void AskForReviewOnce() {
    constexpr std::string_view Asked = "Orrin_ShowReview";
    if (Preferences::Instance().GetInt(Asked) != 0) return;
    orrin::Promotion::showNativeReview();
    Preferences::Instance().SetInt(Asked, 1);
}

// Its window opens for what play brings, not for the list of a zone entry.
void OfferInPopUpStore(const AchievementManager::Achievements& changed, bool show) {
    for (const AchievementInstance::Ptr& achievement : changed) {
        if (achievement->Data().AchievementCategory != Category::PopUpStore) continue;
        BMPopupStoreContents::Instance().OnAchievementComplete(*achievement, show);
    }
}

// Collects from one category those that pass the test, in ascending order of id because the inner
// map is sorted by it. A category without an entry gives an empty list.
template <class Test>
AchievementManager::Achievements AchievementsWhere(
    const std::map<Category, std::map<int32_t, AchievementInstance::Ptr>>& all, Category category, Test test) {
    AchievementManager::Achievements found;
    auto group = all.find(category);
    if (group == all.end()) return found;
    for (const auto& [id, achievement] : group->second) {
        if (test(*achievement)) found.push_back(achievement);
    }
    return found;
}

}

const PacketHandlers<AchievementManager> AchievementManager::Handlers = {
    &AchievementManager::Process_SC_AchievementAction,         &AchievementManager::Process_SC_AchievementNotify,
    &AchievementManager::Process_SC_AchievementReward,         &AchievementManager::Process_SC_AchievementCountReward,
    &AchievementManager::Process_SC_AchievementCompleteNotify,
};

void AchievementManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
    StartRoutine(_feeding, FeedPopup());
}

void AchievementManager::OnDisabled() {
    // The network manager may already be gone when this runs, so it is asked for with Existing and
    // checked for null.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

// Unlike SetReceiveAchievement, this also drops the notices that wait, so those of the previous
// character are not announced to the next one. The points stay as they are until
// SetReceiveAchievement sets them.
void AchievementManager::Init() {
    ClearMyAchievement();
    _noticeQueue.clear();
}

void AchievementManager::SetReceiveAchievement(const MyActorDetailInfoPacket& myInfo) {
    // Emptying the maps first drops what the server no longer lists. It also sends the
    // achievements of the list through Add and not Refresh, and since isNew is false, Add queues
    // no notice: what was completed long ago is not announced again at each zone entry.
    ClearMyAchievement();
    OfferInPopUpStore(AddOrRefreshAchievement(myInfo.achievementPacketList, false), false);
    // Some may have been bought before, even just as the connection was lost.
    BMPopupStoreContents::Instance().ReqSalesCounts();
    // The points must be in place before OnChanged, because its listeners read them from here.
    _achievementPoint = myInfo.achievementPoint;
    _achievementStepPoint = myInfo.achievementStepPoint;
    OnChanged();
}

// Only the open map is walked for red dots, since a rewarded achievement has none: Refresh removes
// the dot when it moves one over, and AddOrRefreshAchievement sets none for that state.
void AchievementManager::ClearMyAchievement() {
    RedDotManager* dots = RedDotManager::Existing();
    for (const auto& [category, achievements] : _myAchievement) {
        for (const auto& [id, achievement] : achievements) {
            // A window may still show it.
            achievement->RemoveDelegate();
            if (dots) dots->RemoveAchievement(category, id);
        }
    }
    _myAchievement.clear();
    _myRewadCompleteAchievement.clear();
}

AchievementManager::Achievements AchievementManager::GetSortCompletedAchievementByCategory(Category category) const {
    return AchievementsWhere(_myAchievement, category,
                             [](const AchievementInstance& each) { return each.state == State::Completed; });
}

AchievementManager::Achievements AchievementManager::GetSortProceedingAchievementByCategory(Category category) const {
    return AchievementsWhere(_myAchievement, category,
                             [](const AchievementInstance& each) { return each.state == State::Proceeding; });
}

AchievementManager::Achievements AchievementManager::GetSortRewadCompleteAchievementByCategory(
    Category category) const {
    return AchievementsWhere(_myRewadCompleteAchievement, category, [](const AchievementInstance&) { return true; });
}

int AchievementManager::GetCompletedAchievementCountByCategory(Category category) const {
    auto isDone = [](const AchievementInstance& each) { return each.state >= State::Completed; };
    // An id is in one of the two maps at a time, so nothing is counted twice: with 2 completed in
    // the open map and 5 rewarded, the result is 7. The comparison relies on RewardAndComplete
    // coming after Completed in the enum.
    return static_cast<int>(AchievementsWhere(_myAchievement, category, isDone).size() +
                            AchievementsWhere(_myRewadCompleteAchievement, category, isDone).size());
}

bool AchievementManager::IsProceedingInventoryLack() const {
    return std::ranges::any_of(
        GetSortProceedingAchievementByCategory(Category::PopUpStore),
        [](const AchievementPtr& each) { return each->Data().AchievementType == eSubType::InventoryLack; });
}

void AchievementManager::Announce(std::deque<AchievementPopupInfo> announcements) {
    // Appends behind what already waits, so the order of arrival is kept; FeedPopup picks the
    // notices up on its next round.
    std::ranges::move(announcements, std::back_inserter(_noticeQueue));
}

void AchievementManager::MakeOld(Category category) {
    auto isNew = [](const AchievementInstance& each) { return each.IsNew; };
    for (const AchievementPtr& achievement : AchievementsWhere(_myAchievement, category, isNew)) {
        // The flag goes from each new one, but the red dot only from those not yet completed. Of a
        // new one under way and a new one completed, both lose IsNew and only the second keeps its
        // dot.
        achievement->IsNew = false;
        // The mark of one whose reward waits stays.
        if (achievement->state == State::Completed) continue;
        RedDotManager::Instance().RemoveAchievement(category, achievement->achievementId);
    }
    RedDotManager::RefreshMenuUI(eRedDotFlag::Achievement);
}

void AchievementManager::Process_SC_AchievementAction(const SC_AchievementAction& packet) {
    if (packet.result != Result::Success) return;
    // Known achievements are updated here, so isNew is false and no red dot appears for mere
    // progress. A failed result is passed over without a message, while the reward handlers show
    // one.
    Achievements changed = AddOrRefreshAchievement(packet.achievementPacketList, false);
    OfferInPopUpStore(changed, true);
    OnStatesChanged(changed);
}

void AchievementManager::Process_SC_AchievementNotify(const SC_AchievementNotify& packet) {
    if (packet.result != Result::Success) return;
    // With isNew true, each achievement is flagged as new, gets a red dot unless its reward has
    // been taken, and may queue a notice.
    Achievements added = AddOrRefreshAchievement(packet.achievementPacketList, true);
    OfferInPopUpStore(added, true);
    OnAdded(added);
}

void AchievementManager::Process_SC_AchievementReward(const SC_AchievementReward& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    // The packet's state decides where the achievement ends up: with RewardAndComplete, Refresh
    // moves it to the rewarded map. The result is null if the data has no row for the id, and it
    // is passed to OnFinished as it is, so listeners have to check it.
    AchievementPtr finished = AddOrRefreshAchievement(packet.achievementPacketData, false);
    _achievementPoint = packet.achievementPoint;
    _achievementStepPoint = packet.achievementStepPoint;
    // The overload for a single packet does not refresh the menu, as the one for lists does, so it
    // is done here.
    RedDotManager::RefreshMenuUI(eRedDotFlag::Achievement);
    OnFinished(finished);
}

void AchievementManager::Process_SC_AchievementCountReward(const SC_AchievementCountReward& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    _achievementPoint = packet.achievementPoint;
    _achievementStepPoint = packet.achievementStepPoint;
    // No achievement changes with a count reward, only the points, so the general event is enough.
    OnChanged();
}

// This concerns another player's achievement: it touches neither the maps nor the events and only
// shows a message. An id without a row shows nothing.
void AchievementManager::Process_SC_AchievementCompleteNotify(const SC_AchievementCompleteNotify& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    Row<AchievementData> data = DataManager::Get<LoaderAchievementData>().GetAchievementData(packet.achievementId);
    if (data)
        UIManager::Instance().ShowSystemMessage(CompletedByOther,
                                                {PlainText(packet.name), data->AchievementTitle.Value()});
}

AchievementManager::Achievements AchievementManager::AddOrRefreshAchievement(
    const std::vector<AchievementPacket>& packets, bool isNew) {
    Achievements touched;
    for (const AchievementPacket& packet : packets) {
        // Packets without a data row give null and are left out, so callers may dereference each
        // entry. The result can therefore be shorter than the packet list, or empty.
        if (AchievementPtr achievement = AddOrRefreshAchievement(packet, isNew)) touched.push_back(achievement);
    }
    RedDotManager::RefreshMenuUI(eRedDotFlag::Achievement);
    return touched;
}

AchievementManager::AchievementPtr AchievementManager::AddOrRefreshAchievement(const AchievementPacket& packet,
                                                                               bool isNew) {
    Row<AchievementData> data = DataManager::Get<LoaderAchievementData>().GetAchievementData(packet.achievementId);
    if (!data) return nullptr;
    Category category = data->AchievementCategory;
    ById& open = _myAchievement[category];
    // Only the open map is searched. An id that is in the rewarded map counts as not held, and Add
    // then takes it out of there.
    auto held = open.find(packet.achievementId);
    AchievementPtr achievement = held == open.end() ? Add(packet, isNew) : Refresh(held->second, packet, isNew);
    // A completed one gets a dot whether new or not, one under way only if it is new, and one
    // whose reward has been taken gets none. The last case matters because Refresh has just
    // removed that dot.
    if (packet.state == State::Completed || (isNew && packet.state != State::RewardAndComplete)) {
        RedDotManager::Instance().AddAchievement(category, packet.achievementId);
    }
    bool isPleased = packet.achievementId == ORRINREVUEWSHOW_LEVELACHIEVEMENT && packet.state == State::Completed;
    // This is also reached from the list of a zone entry while the reward waits, so the flag in
    // AskForReviewOnce is what keeps the question from being repeated.
    if (isPleased) AskForReviewOnce();
    return achievement;
}

AchievementManager::AchievementPtr AchievementManager::Add(const AchievementPacket& packet, bool isNew) {
    AchievementPtr achievement = AchievementInstance::Create(packet);
    const AchievementData& data = achievement->Data();
    achievement->IsNew = isNew;
    // Only new ones whose row asks for it are announced here; the notice of completion comes from
    // Refresh.
    if (isNew && data.AchievementAchieveNotice) AddPopupAchievement(eAchievementPopupType::Add, data);
    // The server may begin it anew.
    _myRewadCompleteAchievement[data.AchievementCategory].erase(packet.achievementId);
    // Achievements whose reward was taken earlier arrive this way in the list of a zone entry and
    // go straight to the rewarded map.
    bool isOver = packet.state == State::RewardAndComplete && !isNew;
    ByCategory& held = isOver ? _myRewadCompleteAchievement : _myAchievement;
    held[data.AchievementCategory][packet.achievementId] = achievement;
    return achievement;
}

// Updates the held instance in place, so a window that shows it keeps the same object. The pointer
// is taken by value because the erase below destroys the map entry it was read from.
AchievementManager::AchievementPtr AchievementManager::Refresh(AchievementPtr achievement,
                                                               const AchievementPacket& packet, bool isNew) {
    Category category = achievement->Data().AchievementCategory;
    if (isNew) achievement->IsNew = true;
    // Stores the new count and tells whether it differs from the one the server sent last. If
    // toldCount was 9 and a completed packet brings 10, the completion is announced; if the same
    // packet comes again, 10 equals 10 and no second notice is queued.
    bool hasCounted = std::exchange(achievement->toldCount, packet.proceedingCount) != packet.proceedingCount;
    achievement->proceedingCount = packet.proceedingCount;
    achievement->state = packet.state;
    achievement->completeDate = packet.completeDate;
    if (packet.state != State::Proceeding) achievement->RemoveDelegate();
    if (packet.state == State::Completed && hasCounted) {
        AddPopupAchievement(eAchievementPopupType::Complete, achievement->Data());
    }
    if (packet.state == State::RewardAndComplete) {
        RedDotManager::Instance().RemoveAchievement(category, packet.achievementId);
        _myAchievement[category].erase(packet.achievementId);
        _myRewadCompleteAchievement[category][packet.achievementId] = achievement;
    }
    // Fired last, so that listeners find the new state and the achievement in its final map.
    achievement->OnRefreshEvent();
    return achievement;
}

void AchievementManager::AddPopupAchievement(eAchievementPopupType type, const AchievementData& data) {
    // Achievements of the pop-up store are kept out of the queue, since OfferInPopUpStore hands
    // them to the store's own contents.
    if (data.AchievementCategory != Category::PopUpStore) _noticeQueue.push_back({type, &data, {}});
}

// Looks at the queue every half second. Once something waits, it gives further notices 3 seconds
// to arrive and then shows them all in one popup. If that moment does not suit, the queue stays
// untouched and the next attempt follows 3.5 seconds later.
Routine AchievementManager::FeedPopup() {
    // Those that come together are announced together.
    constexpr float GatherTime = 3;
    constexpr float POPUP_QUEUE_CHECK_TERM = 0.5f;
    while (true) {
        if (!_noticeQueue.empty()) {
            co_await Seconds(GatherTime);
            // Asked after the wait and not before it, because a zone change or a guide may have
            // begun in those 3 seconds.
            if (CanAnnounce()) {
                // The exchange hands over the whole queue and leaves an empty one, so no notice is
                // shown twice.
                UIManager::Instance().ShowUI<UIPopupAchievement>(
                    [this](UIPopupAchievement& popup) { popup.StartShowPopup(std::exchange(_noticeQueue, {})); });
            }
        }
        co_await Seconds(POPUP_QUEUE_CHECK_TERM);
    }
}

}
