// What testers do to quests.

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestCompletePopup.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

void SendCheat(std::string_view line) {
    CheatCommand::Instance().Command(line);
}

// Players would wonder where it comes from.
bool IsSummonAnnounced(eCharacterBaseType type) {
    return type == eCharacterBaseType::NPC || type == eCharacterBaseType::FieldObject ||
           type == eCharacterBaseType::Enviornment;
}

// Both windows are looked up before either is closed, so one call closes both, and the result
// tells whether there was anything to close. CheatQuestComplete() relies on that and leaves the
// quest alone when it is true.
bool CloseNotices() {
    Ref<UIQuestCompletePopup> popup = UIManager::Find<UIQuestCompletePopup>();
    Ref<UIScreenQuestTalkPortrait> talk = UIManager::Find<UIScreenQuestTalkPortrait>();
    bool isAnyOpen = popup || talk;
    if (popup) popup->OnBtnClose();
    if (talk) talk->CloseTalk();
    return isAnyOpen;
}

}

void QuestManager::CheatPrintQuests() const {
    QuestPtr quest = GetCurrentMainQuest();
    if (!quest) return;
    UIManager::Instance().ShowSystemMessage(
        Format("[debug] 메인퀘스트 id - {0}, title - {1}, state - {2}, packetwait - {3}", quest->questId,
               quest->GetTitle(), quest->state, quest->IsTalkPacketResultWaiting()));
}

// Sends one summon line for each target, and only if the kind of goal marks its targets. The
// summons need no player character; the message that announces one does, as it names the
// character.
void QuestManager::CheatQuestTargetSummon() const {
    QuestPtr quest = GetCurrentMainQuest();
    if (!quest || !quest->GoalKind().marksTargets) return;
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    for (Row<CharacterBase> target : quest->TargetCharacters()) {
        SendCheat(Format("summon {0} 1", target->Id));
        if (!pc || !IsSummonAnnounced(target->CharacterBaseType)) continue;
        std::string text = Format("유저 {0} 의 NPC {1} 소환 안내메시지", pc->GetDisplayName(),
                                  Localization::Get(target->CharacterName));
        // The underscores keep the text a single word of the command line: "A B C" is sent as
        // "systemmessage A_B_C".
        SendCheat("systemmessage " + ReplaceAll(text, " ", "_"));
    }
}

void QuestManager::CheatQuestPortrait(int talkId) {
    InstanceQuest::Ptr quest = InstanceQuest::TalkTestQuest(1);
    if (!quest) return;
    // The screen may be created after this method has returned. The callback holds the test quest
    // by value, which keeps it alive until ShowCheatPortrait() has used it.
    UIManager::Instance().CreateUIAsync<UIScreenQuestTalkPortrait>(
        [quest, talkId](UIScreenQuestTalkPortrait& screen) { screen.ShowCheatPortrait(*quest, talkId); });
}

void QuestManager::CheatQuestReset() {
    SendCheat("resetquest");
    // Forgetting comes before the request, so that the quests in the answer are added as new ones
    // instead of refreshing those held now.
    ForgetForCheat();
    RequestQuestInfo();
}

// One call takes one step: it closes notices, or accepts, or shows the closing talk, or completes.
// A quest that still has to be accepted and has a closing talk therefore needs several calls.
// Accepting here goes straight to RequestQuestAction(), without the level check of Accept().
void QuestManager::CheatQuestComplete(int questId) {
    if (CloseNotices()) return;
    QuestPtr quest = questId == 0 ? GetCurrentMainQuest() : FindMyQuest(questId);
    if (!quest || quest->state == eQuestState::Completed) return;
    if (quest->state == eQuestState::NeedAccept) return RequestQuestAction(quest->questId, eQuestAction::ReqAccept);
    if (quest->NeedCompleteTalk()) {
        // The talk is opened only if its dialogue row exists. Without the row a red message is
        // shown and the quest is completed by command, so missing data does not hold the tester
        // up.
        if (DataManager::Get<LoaderDialogueData>().GetDialogData(quest->Data().EndDialogueId)) {
            return _talk.ShowOrEnqueueTalkPortrait(quest, false);
        }
        ChatManager::Instance().AddCustomSystemMessage(
            Format("<color=red>포트레이트 데이터가 없는 퀘스트 컴플리트 요청. questId - {0}</color>", quest->questId));
    }
    SendCheat(Format("completequest {0}", quest->questId));
}

void QuestManager::CheatQuestJump(int questId) {
    // The server needs some time for all that the player skips.
    constexpr float TimeToJump = 1;
    SendCheat(Format("jumpquest {0}", questId));
    ForgetForCheat();
    CallLater("JumpQuest", TimeToJump, RequestQuestInfo);
}

// The quests are dropped before OnQuestsChanged, so listeners that read the manager find it empty.
// DropAll() leaves the automatic quest alone, which is why it is ended separately.
void QuestManager::ForgetForCheat() {
    DropAll();
    _talk.ShowNextPortrait();
    OnQuestsChanged();
    SetAutoQuest(nullptr);
}

}
