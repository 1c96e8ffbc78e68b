#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/QuestStatistics.h"
#include "client/features/quests/QuestTalk.h"
#include "client/features/quests/QuestTargets.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Quest.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct AutoTask;

// The quests of the player's character, as the server tells them. Windows read them, and send their requests through
// this class. Quests are shared: one that a window shows stays valid after it has been dropped here.
class QuestManager : public PersistentSingleton<QuestManager> {
public:
    using QuestPtr = InstanceQuest::Ptr;
    using Quests = std::vector<QuestPtr>;

    static const PacketHandlers<QuestManager> Handlers;
    // A row of the table of system messages.
    static constexpr int LevelTooLow = 100;

    Event<const QuestPtr&> OnQuestAddEvents;
    Event<const QuestPtr&> OnQuestCountchangeEvents;
    Event<const QuestPtr&> OnQuestStateChangeEvents;
    // Some have come or gone, or all have been told anew.
    Event<> OnQuestsChanged;
    // A reward may wait, or no longer.
    Event<> OnRewardsChanged;
    // The quest plays by itself from now on, if it can; null for none.
    Event<const QuestPtr&, bool> OnAutoQuest;
    // How far the main story is: its last quest that has come.
    int32_t mainQuestId = 0;

    // What the player holds (QuestManager.cpp).

    // All of it, on entering a zone.
    void SetReceiveQuest(const std::vector<QuestPacket>& quests, int32_t lastMainQuest);
    // Changes of class first, then main quests, then all others.
    Quests GetQuests() const {
        return GetQuests([](const InstanceQuest&) { return true; });
    }
    template <class Test>
    Quests GetQuests(Test test) const {
        Quests found;
        for (const auto& [id, quest] : _myQuests) {
            if (test(*quest)) found.push_back(quest);
        }
        return found;
    }
    // Those that are not over.
    Quests GetQuestsProceeding() const;
    Quests GetQuestsByCategory(eQuestCategory category) const;
    // Null if the player does not hold it.
    QuestPtr FindMyQuest(int questId) const;
    // The latest that is open, else the last one of the story. May be null.
    QuestPtr GetCurrentMainQuest() const;
    // There are none to be seen before the tutorial is over.
    static bool CheckMainQuestHideByTutorial();
    // The game is left.
    void Forget();

    QuestTargets& Targets() { return _targets; }
    const QuestTargets& Targets() const { return _targets; }
    QuestStatistics& Statistics() { return _statistics; }
    const QuestStatistics& Statistics() const { return _statistics; }
    QuestTalk& Talk() { return _talk; }

    // Requests (QuestManagerActions.cpp).

    // Only for a quest that the player holds.
    void RequestQuestAction(int questId, eQuestAction action);
    // The player's characters have reached the level that the quest needs.
    static bool CanDoLevel(const InstanceQuest& quest);
    // The player accepts what is offered, once. False if the level is too low, which the player is told.
    bool Accept(const InstanceQuest& quest);
    // Claims the reward; the last quest of a change of class changes it.
    void CheckAndReqRewardAndComplete(int questId);
    // The same; the quest that follows plays by itself when it comes, unless another one does.
    void ClaimAndGoOn(const QuestPtr& quest);
    void RequestClassChangeAction(int questId);
    static void RequestTalkEnd(int questId);
    static void RequestQuestInfo();
    // What a fight has done for quests.
    void ProcessQuestAction(const std::vector<QuestActionPacket>& actions);
    // What the button of a quest's card does: it leads to where the quest can be carried out. `teleport` may be empty.
    void ProcessQuestAction(eAutoQuestActiveType type, const QuestPtr& quest, const std::function<void()>& teleport);

    // Quests that play by themselves (QuestManagerPlay.cpp).

    // Null for none.
    const QuestPtr& GetCurrentAutoQuest() const { return _currentAutoQuest; }
    bool IsPlayed(const InstanceQuest& quest) const {
        return _currentAutoQuest && _currentAutoQuest->questId == quest.questId;
    }
    // Null ends it, whatever it waits for.
    void SetAutoQuest(const QuestPtr& quest);
    // Something else comes in between: ends it, unless it waits for its zone.
    void InterruptAutoQuest();
    // Its place is in another zone.
    void PauseQuest();
    // The player's character is ready in a zone.
    void ResumeQuest();
    // Walks to where the quest's monsters are, and fights there.
    static void ActionAutoMove(const InstanceQuest& quest);

    // For testers (QuestCheats.cpp). What only the server can do is a line for CheatCommand.

    // A message with the state of the main quest.
    void CheatPrintQuests() const;
    // Whom the main quest is about.
    void CheatQuestTargetSummon() const;
    // Plays any row of DialogueData, which changes nothing.
    static void CheatQuestPortrait(int talkId);
    void CheatQuestReset();
    // Takes the quest one step further, or closes what speaks of one. 0 is the main quest.
    void CheatQuestComplete(int questId);
    void CheatQuestJump(int questId);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // What the automatic quest does now. The next quest is the one that follows it, and plays in its place.
    enum class eAutoQuestStep { Plays, AwaitsZone, AwaitsNextQuest };

    void Process_SC_QuestInfo(const SC_QuestInfo& packet);
    void Process_SC_QuestAction(const SC_QuestAction& packet);
    void Process_SC_QuestStatistics(const SC_QuestStatistics& packet);
    void Process_SC_QuestReset(const SC_QuestReset& packet);

    // Without `lastMainQuest` it follows from the quests.
    void OnReceiveQuests(const std::vector<QuestPacket>& quests, std::optional<int32_t> lastMainQuest = {});
    // False if the quest was there already.
    bool AddOrRefreshQuest(const QuestPacket& packet);
    void SortQuest();
    // A quest that the server tells of by itself, not in a list.
    void OnReceiveQuest(const QuestPacket& packet);
    static void MarkReward(const InstanceQuest& quest);
    // Its group may be complete, too.
    void CheckRewardQuest(int questId);
    void DeleteMissionQuestByResetType(eQuestCategory category, eQuestSubCategory subCategory);
    void Drop(const InstanceQuest& quest);
    void DropAll();
    // The player holds nothing until the server has told of it anew.
    void ForgetForCheat();

    void RefreshQuest(const QuestPtr& quest, const QuestPacket& packet);
    void OnCountsChanged(const QuestPtr& quest, const std::vector<int>& goals);
    void OnStateChanged(const QuestPtr& quest);
    void OnCompleted(const QuestPtr& quest);
    void ShowRewards(const QuestPtr& quest);
    void OnRefused(ePacketCommonResult result);

    bool IsAutoQuestAt(eAutoQuestStep step) const { return _currentAutoQuest && _autoQuestStep == step; }
    // The quest that follows plays by itself, if it comes soon.
    void AwaitNextQuest(const QuestPtr& quest);
    bool StartAutoQuest(const InstanceQuest& quest);
    // As a list of all tells.
    void EndAutoQuestThatIsOver();
    AutoTask TaskOf(const InstanceQuest& quest) const;
    void OnQuestCame(const QuestPtr& quest);
    void PlayAutoBattleByPreBattleQuest(const InstanceQuest& quest);

    OrderedMap<int32_t, QuestPtr> _myQuests;
    QuestTargets _targets;
    QuestStatistics _statistics{*this};
    QuestTalk _talk{*this};
    QuestPtr _currentAutoQuest;
    eAutoQuestStep _autoQuestStep = eAutoQuestStep::Plays;
};

}
