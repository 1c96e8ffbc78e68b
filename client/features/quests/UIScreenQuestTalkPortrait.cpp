/*
 * Ties a dialogue to a quest. ShowPortrait stores the quest's id and whether the end of the talk
 * must be reported; EndTalk leads to CloseTalk, which reports and then deletes the window. A
 * dialogue broken off goes straight to deletion, so OnDelete does only what is due in both cases.
 */
#include "client/features/quests/UIScreenQuestTalkPortrait.h"

#include "client/features/quests/QuestManager.h"

namespace vanta {

REGISTER_KIND(UIScreenQuestTalkPortrait, "UI/Quest/UIScreenQuestTalkPortrait.prefab");

void UIScreenQuestTalkPortrait::ShowPortrait(const InstanceQuest& quest, int portraitId, bool onCompleteRequestReward) {
    _questId = quest.questId;
    _requestsReward = onCompleteRequestReward;
    ShowDialogue(portraitId);
}

void UIScreenQuestTalkPortrait::ShowCheatPortrait(const InstanceQuest& quest, int portraitId) {
    ShowPortrait(quest, portraitId, false);
    // Must come after ShowPortrait, which sets the id of the real quest; with that left in place
    // CloseTalk would report it.
    _questId = 0;
}

void UIScreenQuestTalkPortrait::CloseTalk() {
    if (InstanceQuest::Ptr quest = QuestManager::Instance().FindMyQuest(_questId)) ReportHeard(*quest);
    DeleteSelf();
}

void UIScreenQuestTalkPortrait::OnStackBackBtn(BackButton& /*back*/) {
    QuestManager& quests = QuestManager::Instance();
    const InstanceQuest::Ptr& played = quests.GetCurrentAutoQuest();
    // Automatic play stops only if the quest it plays owns the dialogue on show; for another
    // quest's dialogue it goes on.
    if (played && Dialogue() && played->HasDialogue(Dialogue()->Id)) quests.SetAutoQuest(nullptr);
}

void UIScreenQuestTalkPortrait::OnDelete() {
    UITalkPortrait::OnDelete();
    if (QuestManager* quests = QuestManager::Existing()) quests->Talk().OnQuestPortraitClose();
}

Row<CharacterBase> UIScreenQuestTalkPortrait::Speaker() const {
    return QuestManager::Instance().Talk().TalkTargetCharacterBaseData();
}

void UIScreenQuestTalkPortrait::ReportHeard(InstanceQuest& quest) const {
    bool isTalkDue = quest.state == eQuestState::Proceeding ||
                     (quest.state == eQuestState::RewardAndComplete && quest.Data().MainType == eMainType::Interaction);
    if (_requestsReward && isTalkDue) {
        QuestManager::Instance().RequestQuestAction(quest.questId, eQuestAction::ReqTalkComplete);
    }
    // Apart from the request above: one end of a talk can send both.
    if (!quest.NeedAcceptTalk()) return;
    quest.SetClientTalkStateEnd();
    QuestManager::RequestTalkEnd(quest.questId);
}

}
