/*
 * Finds the quest that a character has to do with, and opens the dialogue in which it is accepted
 * or completed. Talks that the player starts come through OnTalk and open at once, while those
 * that come by themselves may wait in a queue that a routine empties one by one. The id of the
 * current dialogue and the character spoken to are shared state: they help decide whether a newer
 * talk closes the dialogue or waits for it, and OnQuestPortraitClose and HoldBack reset them.
 */
#include "client/features/quests/QuestTalk.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// What goals of this kind count of such a character.
const RowList<EventTask>& EventsOf(const QuestGoalKind& kind, int characterId) {
    const auto& events = DataManager::Get<LoaderEventTask>();
    return kind.targets == QuestGoalKind::eTargets::Victims ? events.GetCharacterKillEventData(characterId)
                                                            : events.GetCharacterInteractionEventData(characterId);
}

// The dialogue would close it. Automatic play does not wait for what was left open.
bool IsWindowInUse() {
    return !NewTouch::IsLongAgo() && !UIManager::Instance().WindowsInUse().empty();
}

}

// A quest without an end dialogue has its completion requested at once, and still gives false
// because nothing opens.
bool QuestTalk::OnTalk(int characterId) {
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(characterId);
    InstanceQuest::Ptr quest = character ? TryGetCurrentQuest(*character) : nullptr;
    if (!quest || !CanTalk(*character, *quest)) return false;
    int dialogueId = quest->Data().EndDialogueId;
    if (dialogueId == 0) {
        _quests.RequestQuestAction(quest->questId, eQuestAction::ReqTalkComplete);
        return false;
    }
    // There is nothing to show for an id without a row, so automatic play is interrupted.
    if (!DataManager::Get<LoaderDialogueData>().GetDialogData(dialogueId)) {
        _quests.InterruptAutoQuest();
        return false;
    }
    // A character that has come by itself tries again when the player is done with the window.
    if (_quests.IsPlayed(*quest) && IsWindowInUse()) return false;
    // Set before the call below, which reads it in CheckAndClosePortait to find the quest that the
    // player is busy with.
    _talkTarget = character;
    ShowOrEnqueueTalkPortrait(quest, true);
    return true;
}

bool QuestTalk::CanTalk(const CharacterBase& character, const InstanceQuest& quest) {
    // The kind is tested first, so that a character who is no NPC causes no message about a full
    // bag.
    if (character.CharacterBaseType != eCharacterBaseType::NPC || !InventoryManager::CheckWeight()) return false;
    if (quest.IsTalkPacketResultWaiting()) return false;
    // A quest without a dialogue does not need the screen.
    return quest.Data().EndDialogueId == 0 ||
           (!IsOpening() && !UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>());
}

InstanceQuest::Ptr QuestTalk::TryGetCurrentQuest(const CharacterBase& character) const {
    return FindQuest(character, {eQuestState::Proceeding, eQuestState::RewardAndComplete});
}

InstanceQuest::Ptr QuestTalk::FindOfferedQuest(const CharacterBase& character) const {
    return FindQuest(character, {eQuestState::NeedAccept});
}

// A quest matches if the character's events share an id with the quest's call events under way. If
// several match, the first in the order of GetQuests wins.
InstanceQuest::Ptr QuestTalk::FindQuest(const CharacterBase& character, const std::vector<eQuestState>& states) const {
    auto concerns = [&](const InstanceQuest& quest) {
        const QuestGoalKind& kind = quest.GoalKind();
        return kind.isSpokenOf && std::ranges::any_of(EventsOf(kind, character.Id), [&](Row<EventTask> event) {
                   return Contains(quest.proceedingCallEventIdList, event->EventId);
               });
    };
    auto found =
        _quests.GetQuests([&](const InstanceQuest& quest) { return Contains(states, quest.state) && concerns(quest); });
    return found.empty() ? nullptr : found.front();
}

bool QuestTalk::IsQuestTalkNPC(const ZoneCharacter& zc) const {
    InstanceQuest::Ptr quest = _quests.GetCurrentMainQuest();
    if (!quest || quest->state == eQuestState::NeedAccept || !quest->IsInteractionQuest()) return false;
    return zc.GetCharacterBaseType() == eCharacterBaseType::NPC &&
           std::ranges::any_of(quest->TargetCharacters(),
                               [&](Row<CharacterBase> target) { return zc.CompareTableId(target->Id); });
}

void QuestTalk::ShowOrEnqueueTalkPortrait(const InstanceQuest::Ptr& quest, bool npcTalk) {
    if (!npcTalk && !quest->NeedAcceptTalk() && !quest->NeedCompleteTalk()) return;
    // Must come before the test below: a current dialogue makes MustWait true, so one that is out
    // of place would hold up the newer talk.
    CheckAndClosePortait();
    if (!npcTalk && MustWait()) {
        _portraitQueue.push_back(quest);
        if (!_queueRoutine.Running()) _quests.StartRoutine(_queueRoutine, ShowQueue());
        return;
    }
    // The callback runs when the screen has loaded, so it holds the quest by its pointer, and Show
    // tests the quest's state again.
    UIManager::Instance().CreateUIAsync<UIScreenQuestTalkPortrait>(
        [this, quest, npcTalk](UIScreenQuestTalkPortrait& screen) { Show(screen, *quest, npcTalk); });
}

void QuestTalk::Show(UIScreenQuestTalkPortrait& screen, const InstanceQuest& quest, bool npcTalk) {
    // Accepting comes first even when an NPC speaks, so the end dialogue is left for quests that
    // need no accepting talk.
    if (quest.NeedAcceptTalk()) {
        _currPortraitID = quest.Data().StartDialogueId;
        return screen.ShowPortrait(quest, _currPortraitID, false);
    }
    // It may have been completed while the screen was loading.
    if (!npcTalk && !quest.NeedCompleteTalk()) return screen.DeleteSelf();
    _currPortraitID = quest.Data().EndDialogueId;
    screen.ShowPortrait(quest, _currPortraitID, true);
}

bool QuestTalk::CheckAndClosePortait() {
    if (_currPortraitID == 0) return false;
    InstanceQuest::Ptr current = _quests.GetCurrentAutoQuest();
    // Without an automatic quest, the one of the character spoken to counts as current. If there
    // is neither, the shown dialogue is closed.
    if (!current && _talkTarget) current = TryGetCurrentQuest(*_talkTarget);
    Ref<UIScreenQuestTalkPortrait> screen = UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>();
    if (!screen || (current && current->HasDialogue(_currPortraitID))) return false;
    screen->CloseTalk();
    return true;
}

void QuestTalk::OnQuestPortraitClose() {
    _currPortraitID = 0;
    _talkTarget = nullptr;
}

void QuestTalk::HoldBack() {
    // Talks that come by themselves later are still queued while the flag is set, and the routine
    // takes none of them until it is cleared.
    _isHeldBack = true;
    _portraitQueue.clear();
    _currPortraitID = 0;
    _talkTarget = nullptr;
}

Routine QuestTalk::ShowQueue() {
    while (!_portraitQueue.empty()) {
        co_await While([this] { return MustWait(); });
        // HoldBack may have emptied the queue during the wait.
        if (!_portraitQueue.empty()) ShowOrEnqueueTalkPortrait(TakeFirst(_portraitQueue), false);
    }
}

bool QuestTalk::MustWait() const {
    return _isHeldBack || IsSettingPortrait() || !UIManager::CanOpenScreenUI() || IsWindowInUse();
}

bool QuestTalk::IsSettingPortrait() const {
    return _currPortraitID != 0 || IsOpening();
}

bool QuestTalk::IsOpening() {
    // There may be no UI manager; then nothing is loading either.
    UIManager* ui = UIManager::Existing();
    return ui && ui->IsUniqueUIAlreadyLoading<UIScreenQuestTalkPortrait>();
}

}
