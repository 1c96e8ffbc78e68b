#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/item/ItemUtil.h"
#include "client/data/QuestGoalKind.h"
#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Placement.h"
#include "client/data/records/Quest.h"
#include "client/data/records/Zone.h"
#include "client/features/quests/QuestTexts.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/Quest.h"
#include "client/protocol/enums/Quest.h"

namespace vanta {

// A quest: the server's record of it joined with its table row, and with what follows from that.
class InstanceQuest : public QuestPacket {
public:
    using Ptr = std::shared_ptr<InstanceQuest>;

    // Null without a row, and if the record's lists differ in length.
    static Ptr CreateInstanceQuest(const QuestPacket& packet);
    // One that the player does not hold, for lists: it has to be accepted. Null without a row.
    static Ptr CreateInstanceQuest(int questId);
    // One whose goals have been reached, to try dialogues with. Null without a row.
    static Ptr TalkTestQuest(int questId);

    const QuestData& Data() const { return *_data; }
    // The place where it is carried out. Either may be null.
    Row<TeleportLinkData> TeleportLink() const { return _teleportLink; }
    Row<TeleportData> Teleport() const { return _teleport; }
    // Whom its goals concern.
    const RowList<CharacterBase>& TargetCharacters() const { return _targetCharacters; }

    bool IsMainQuest() const { return _data->QuestCategory == eQuestCategory::Main; }
    bool IsEventQuest() const { return _data->QuestCategory == eQuestCategory::Event; }
    bool IsClassChangeQuest() const;
    // The HUD lists it.
    bool CanDisplay() const { return IsMainQuest() || IsEventQuest() || IsClassChangeQuest(); }
    const QuestGoalKind& GoalKind() const { return QuestGoalKind::Of(_data->SubType); }
    bool IsInteractionQuest() const { return GoalKind().play == QuestGoalKind::ePlay::Talk; }
    bool IsVisitTypeQuest() const { return GoalKind().play == QuestGoalKind::ePlay::Visit; }
    bool IsBattleQuest() const { return GoalKind().play == QuestGoalKind::ePlay::Fight; }
    // The player is where it has to be fought, so nothing leads there.
    bool IsDungeonCheckQuest() const;
    // Its goals have been reached.
    bool IsDone() const { return state == eQuestState::RewardAndComplete || state == eQuestState::Completed; }
    bool CanAuto() const { return state != eQuestState::Unknown && state != eQuestState::Completed; }
    bool NeedAcceptTalk() const {
        return state != eQuestState::Completed && _data->StartDialogueId != 0 && talkState == eQuestTalkState::TalkNone;
    }
    bool NeedCompleteTalk() const {
        return !NeedAcceptTalk() && _data->EndDialogueId != 0 && state == eQuestState::RewardAndComplete;
    }
    // A row of DialogueData offers it or ends it.
    bool HasDialogue(int id) const { return id == _data->StartDialogueId || id == _data->EndDialogueId; }
    // How those whom it concerns are marked.
    eQuestTargetFlag TargetFlag() const;

    std::string GetTitle() const;
    std::string GetAcceptDescription() const;
    // Both goals, one a line.
    std::string GetDescription(bool useRichColor) const;
    // Goal 0 or 1. The text is empty if there is none.
    QuestGoal GetDescription(int countIndex, bool useRichColor) const;
    QuestProgress GetProgressValue() const;
    // A goal that names the character has been reached.
    bool IsCompletedTaskTarget(int targetId) const;
    Row<QuestData> GetNextQuestData() const;
    ItemUtil::Items GetRewards() const { return ItemUtil::GetRewardItems(_data->RewardConfirmId); }

    // An action on it has been requested, and the reply may still come.
    bool IsTalkPacketResultWaiting() const { return _reply.IsAwaited(); }
    void SetTalkPacketResultWaiting(AwaitedReply reply) { _reply = std::move(reply); }
    // The player has read the dialogue that offers it.
    void SetClientTalkStateEnd() { talkState = eQuestTalkState::TalkEnd; }

    // These take over what a newer record says, and return what has changed.
    std::vector<int> CheckChangedCountIndex(const QuestPacket& packet);
    bool IsStateChaged(const QuestPacket& packet);

private:
    explicit InstanceQuest(const QuestPacket& packet, Row<QuestData> data);

    Row<QuestData> _data;
    Row<TeleportLinkData> _teleportLink;
    Row<TeleportData> _teleport;
    RowList<CharacterBase> _targetCharacters;
    AwaitedReply _reply;
};

}
