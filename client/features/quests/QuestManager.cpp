/*
 * Holds the quests of the player's character and keeps them in line with the server's packets.
 * Zone entry, quest lists and resets all end in OnReceiveQuests(), which adds or refreshes the
 * quests, sorts them, and only then tells listeners and asks for statistics. Single quests arrive
 * through OnReceiveQuest(), which shares AddOrRefreshQuest() with it. A quest that goes passes
 * through Drop(), so that targets and red dots do not outlive it. The steps at the top tie all
 * this to starting, entering and leaving the game.
 */
#include "client/features/quests/QuestManager.h"

#include <algorithm>

#include "client/core/GameSteps.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/MyActor.h"
#include "client/startup/StartupNeighbours.h"
#include "client/ui/RedDotManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const InitPlayerManager::Step beginQuests(InitPlayerManager::Quests, [] { QuestManager::Instance(); });
const TakeOver::Step takeQuests(TakeOver::Quests, [](const MyActorDetailInfoPacket& info, Arrival) {
    QuestManager::Instance().SetReceiveQuest(info.questInfoPacketList, info.mainQuestId);
});
// Another character may enter next.
const LeaveGame::Step forgetQuests(LeaveGame::Quests, [] {
    // Existing() is used so that leaving does not create a manager just to make it forget.
    if (QuestManager* quests = QuestManager::Existing()) quests->Forget();
});

// The place of a quest among all.
int GroupOf(const InstanceQuest& quest) {
    // Tested first, so a change of class stays in front even if it also counts as a main quest.
    if (quest.IsClassChangeQuest()) return 0;
    return quest.IsMainQuest() ? 1 : 2;
}

}

const PacketHandlers<QuestManager> QuestManager::Handlers = {
    &QuestManager::Process_SC_QuestInfo,
    &QuestManager::Process_SC_QuestAction,
    &QuestManager::Process_SC_QuestStatistics,
    &QuestManager::Process_SC_QuestReset,
};

void QuestManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
}

void QuestManager::OnDisabled() {
    // The network manager may be gone already when the game shuts down, so it is not created again
    // here.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void QuestManager::SetReceiveQuest(const std::vector<QuestPacket>& quests, int32_t lastMainQuest) {
    // With the map empty, every quest of the list is added as new. Listeners of OnQuestAddEvents
    // thus hear of all of them, also of those held before.
    DropAll();
    // The character has come without it.
    InterruptAutoQuest();
    OnReceiveQuests(quests, lastMainQuest);
}

QuestManager::Quests QuestManager::GetQuestsProceeding() const {
    return GetQuests([](const InstanceQuest& quest) {
        return quest.state != eQuestState::Completed && quest.state != eQuestState::Reset;
    });
}

QuestManager::Quests QuestManager::GetQuestsByCategory(eQuestCategory category) const {
    return GetQuests([category](const InstanceQuest& quest) { return quest.Data().QuestCategory == category; });
}

QuestManager::QuestPtr QuestManager::FindMyQuest(int questId) const {
    const QuestPtr* quest = _myQuests.Find(questId);
    return quest ? *quest : nullptr;
}

QuestManager::QuestPtr QuestManager::GetCurrentMainQuest() const {
    QuestPtr latest;
    for (const auto& [id, quest] : _myQuests) {
        // The range relies on the order of eQuestState: all states from NeedAccept to
        // RewardAndComplete count as open.
        bool isOpen = quest->state >= eQuestState::NeedAccept && quest->state <= eQuestState::RewardAndComplete;
        // The highest id wins, whatever the order of the map. With main quests 10 completed, 12
        // proceeding and 15 to be accepted, the result is 15.
        if (quest->IsMainQuest() && isOpen && (!latest || latest->questId < id)) latest = quest;
    }
    // Between two main quests none is open, and the last one that came is used. The result is null
    // if that one is not held.
    return latest ? latest : FindMyQuest(mainQuestId);
}

bool QuestManager::CheckMainQuestHideByTutorial() {
    return TutorialContents::IsTutorialZone() || !TutorialContents::IsCompletedTutorial();
}

void QuestManager::Process_SC_QuestInfo(const SC_QuestInfo& packet) {
    if (packet.result == Result::Success) OnReceiveQuests(packet.questList);
}

void QuestManager::Process_SC_QuestStatistics(const SC_QuestStatistics& packet) {
    _statistics.Process_SC_QuestStatistics(packet);
}

// Removes the quests of each period that is due, then adds those of the packet. The order matters:
// deleting afterwards would take the new quests away too. With only isWeeklyReset set, Week quests
// go; isMissionReset clears all three periods.
void QuestManager::Process_SC_QuestReset(const SC_QuestReset& packet) {
    auto reset = [&](bool isDue, eQuestSubCategory period) {
        if (isDue || packet.isMissionReset) DeleteMissionQuestByResetType(packet.questCategory, period);
    };
    reset(packet.isDailyReset, eQuestSubCategory::Day);
    reset(packet.isWeeklyReset, eQuestSubCategory::Week);
    reset(packet.isMonthlyReset, eQuestSubCategory::Month);
    // The old statistics go first; OnReceiveQuests() asks for new ones at its end.
    _statistics.Clear();
    OnReceiveQuests(packet.questPacketList);
}

void QuestManager::OnReceiveQuests(const std::vector<QuestPacket>& quests, std::optional<int32_t> lastMainQuest) {
    for (const QuestPacket& packet : quests) AddOrRefreshQuest(packet);
    // Comes after the loop, because each new main quest sets mainQuestId as well and the server's
    // value has to win.
    if (lastMainQuest) mainQuestId = *lastMainQuest;
    // Sorting precedes OnQuestsChanged, so listeners that call GetQuests() get the final order.
    SortQuest();
    EndAutoQuestThatIsOver();
    OnQuestsChanged();
    _statistics.RequestQuestStatisticsInfo();
}

bool QuestManager::AddOrRefreshQuest(const QuestPacket& packet) {
    if (packet.questId == 0) return false;
    if (QuestPtr quest = FindMyQuest(packet.questId)) {
        // A known quest is changed in place. Windows, the automatic quest and waiting popups share
        // the instance and see the new values.
        RefreshQuest(quest, packet);
        return false;
    }
    QuestPtr quest = InstanceQuest::CreateInstanceQuest(packet);
    if (!quest) return false;
    if (quest->IsMainQuest()) mainQuestId = quest->questId;
    // The quest enters the map before talk and listeners hear of it, so FindMyQuest() already
    // finds it for them. The order of groups is restored later by the caller through SortQuest().
    _myQuests.Set(quest->questId, quest);
    _targets.RefreshTargetCount(*quest);
    MarkReward(*quest);
    if (quest->NeedAcceptTalk()) _talk.ShowOrEnqueueTalkPortrait(quest, false);
    OnQuestAddEvents(quest);
    return true;
}

void QuestManager::SortQuest() {
    std::vector<QuestPtr> sorted = GetQuests();
    // The map keeps the order of insertion, so it is rebuilt from a sorted copy. The order main A,
    // other B, class change C, main D becomes C, A, D, B.
    std::ranges::stable_sort(sorted, {}, [](const QuestPtr& quest) { return GroupOf(*quest); });
    _myQuests.Clear();
    for (const QuestPtr& quest : sorted) _myQuests.Set(quest->questId, quest);
}

void QuestManager::CheckRewardQuest(int questId) {
    if (QuestPtr quest = FindMyQuest(questId)) _statistics.CheckGroupOf(*quest);
    OnRewardsChanged();
}

void QuestManager::MarkReward(const InstanceQuest& quest) {
    // Only these two states touch the red dot; in the others it stays as it is.
    if (quest.state == eQuestState::Completed) RedDotManager::Instance().RemoveRewardQuest(quest.questId);
    if (quest.state == eQuestState::RewardAndComplete) RedDotManager::Instance().AddRewardQuest(quest.questId);
}

void QuestManager::DeleteMissionQuestByResetType(eQuestCategory category, eQuestSubCategory subCategory) {
    auto isOver = [&](const InstanceQuest& quest) {
        eQuestCategory own = quest.Data().QuestCategory;
        // A reset of missions takes guild quests of the same period along. A reset of guild quests
        // leaves missions alone.
        bool isMeant = own == category || (category == eQuestCategory::Mission && own == eQuestCategory::Guild);
        return isMeant && quest.Data().QuestSubCategory == subCategory;
    };
    // GetQuests() returns a list of its own, so the map can lose quests during the loop, and each
    // quest stays alive until the loop is done with it.
    for (const QuestPtr& quest : GetQuests(isOver)) {
        Drop(*quest);
        _myQuests.Remove(quest->questId);
    }
}

void QuestManager::Forget() {
    _currentAutoQuest = nullptr;
    _statistics.Clear();
}

void QuestManager::Drop(const InstanceQuest& quest) {
    _targets.Remove(quest);
    if (RedDotManager* dots = RedDotManager::Existing()) dots->RemoveRewardQuest(quest.questId);
}

void QuestManager::DropAll() {
    // Drop() does not touch the map, so it can be called while walking through it. The map is
    // cleared once all are dropped.
    for (const auto& [id, quest] : _myQuests) Drop(*quest);
    _myQuests.Clear();
    _talk.HoldBack();
}

}
