/*
 * Decides what the tutorial shows next and what follows when it closes. A finished dialogue leads
 * through EndDialog to the reward request, the mission's guide or a report to the server. Each
 * window, when deleted, resets its own marker through ClearDialogID, EndTutorialUI or
 * ClearRewardTutorialID, and ShowWaiting then takes the next entry from the queues. IsProcessing
 * reads those markers, so one that stayed set would hold up whatever waits.
 */
#include "client/features/tutorial/TutorialScreens.h"

#include <string>

#include "client/core/sound/SoundManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/features/hud/search/UIHUDTapQuestSearch.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "client/features/tutorial/UITutorialQuestCompletePopup.h"
#include "client/features/tutorial/UITutorialQuestTalkPortrait.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

constexpr int MissionCompletedSound = 100001;

}

bool TutorialScreens::OnTalk(int characterId) {
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(characterId);
    const TutorialPtr& tutorial = _contents.GetCurrentQuest();
    bool isMeant = character && tutorial && tutorial->IsInterractionTutorial() && tutorial->HasTarget(characterId) &&
                   tutorial->Step() < TutorialStep::Complete;
    // CanTalk comes last because its weight check may put up a message, which should appear only
    // for a character that the mission needs.
    if (!isMeant || !CanTalk(*character, *tutorial)) return false;
    _talkTarget = character;
    // Set before the call below, which recognises a talk by this step and keeps _talkTarget only
    // for one.
    tutorial->UpdateTutorialStep(TutorialStep::ClientComplete);
    ShowOrEnqueueTalkDialog(tutorial);
    return true;
}

bool TutorialScreens::CanTalk(const CharacterBase& character, const InstanceTutorial& tutorial) const {
    if (character.CharacterBaseType != eCharacterBaseType::NPC || !InventoryManager::CheckWeight()) return false;
    // While a dialogue about group 4 is open, a mission of group 5 gets through, but not another
    // of group 4.
    if (_spokenOf) return _spokenOf->Data().GroupId < tutorial.Data().GroupId;
    // A character that has come by itself tries again when the player is done with a screen.
    bool comesByItself = ZonePlayer::Instance().AutoPlay().IsTutorialAutoPlay();
    return !comesByItself || !UIManager::Instance().IsScreenOpen() || NewTouch::IsLongAgo();
}

void TutorialScreens::ShowOrEnqueueTalkDialog(const TutorialPtr& tutorial) {
    bool isOffer = tutorial->NeedAcceptTalk();
    bool isTalk = tutorial->Step() == TutorialStep::ClientComplete;
    // Only offers are compared with the last one; Clear sets the id back to 0, so that the same
    // offer can be made again.
    bool isRepeated = isOffer && tutorial->Data().StartDialogueId == _lastStartDialogID;
    if (isRepeated || (!isOffer && !isTalk && !tutorial->NeedCompleteTalk())) return;
    // A guide or a reward, shown or waiting, defers the dialogue. Another open dialogue does not:
    // OpenDialog then replaces _spokenOf.
    if (IsTutorialUIShow() || IsRewardPopupShow() || !_rewardQueue.empty()) {
        return Enqueue(_dialogQueue, tutorial);
    }
    int dialogueId = isOffer ? tutorial->Data().StartDialogueId : tutorial->Data().EndDialogueId;
    // Remembered only after the queue check above. An offer that was put off would otherwise count
    // as repeated when ShowWaiting brings it back, and would be dropped.
    if (isOffer) _lastStartDialogID = dialogueId;
    // Nobody has to be near for the others.
    if (!isTalk) _talkTarget = nullptr;
    // Nothing to read, so it has been read.
    if (!OpenDialog(tutorial, dialogueId)) EndDialog(tutorial);
}

bool TutorialScreens::OpenDialog(const TutorialPtr& tutorial, int dialogueId) {
    if (!DataManager::Get<LoaderDialogueData>().GetDialogData(dialogueId)) return false;
    Ref<UITutorialQuestTalkPortrait> portrait = UIManager::Instance().CreateUI<UITutorialQuestTalkPortrait>();
    if (!portrait) return false;
    // Set only once the window exists, because it is the window's deletion that clears it again;
    // without one, IsProcessing would stay true.
    _spokenOf = tutorial;
    portrait->ShowPortrait(tutorial, dialogueId);
    if (Ref<UIHUDTapQuestSearch> tabs = UIManager::Find<UIHUDTapQuestSearch>()) tabs->ActiveQuestTab();
    return true;
}

void TutorialScreens::EndDialog(const TutorialPtr& tutorial) {
    if (tutorial->state == eTutorialState::RewardAndComplete) {
        return TutorialContents::SendReqRewardAndComplete(tutorial->tutorialId);
    }
    if (tutorial->state != eTutorialState::Proceeding) return;
    if (tutorial->Step() == TutorialStep::Start) ShowTutorialUI(tutorial, eTutorialPrefabCallType::MissionStart);
    // The step is read anew: if the guide could not be opened, EndTutorialUI may already have
    // reported the mission and moved it on to WaitForResult.
    if (tutorial->Step() != TutorialStep::ClientComplete || !tutorial->IsCheckForClient()) return;
    TutorialContents::ReqTutorialUIEnd(tutorial->tutorialId);
    tutorial->UpdateTutorialStep(TutorialStep::WaitForResult);
}

void TutorialScreens::ClearDialogID() {
    _spokenOf = nullptr;
    _talkTarget = nullptr;
    ShowWaiting();
}

void TutorialScreens::ShowTutorialUI(const TutorialPtr& tutorial, eTutorialPrefabCallType callType) {
    eTutorialPrefabCallType due = tutorial->Data().TutorialPrefabCallType;
    if (due == callType) return OpenGuide(*tutorial);
    PlayerAutoPlay& autoPlay = ZonePlayer::Instance().AutoPlay();
    // A guide that is due at another point leaves auto-play alone; this is for missions whose data
    // names no point at all.
    if (due == eTutorialPrefabCallType{} && !autoPlay.IsBattleAutoPlay()) autoPlay.ClearAutoPlay(false, true, true);
}

void TutorialScreens::OpenGuide(const InstanceTutorial& tutorial) {
    const std::string& name = tutorial.Data().TutorialPrefab.Value();
    const ComponentKind* kind = ComponentKind::Find(name);
    // The name comes from data, so it must belong to a registered kind whose address is the one
    // built from it: "Abc" needs "UI/Tutorial/Abc.prefab".
    bool isGuide = kind && kind->Address() == Format("UI/Tutorial/{0}.prefab", name);
    Ref<UIBase> window = isGuide ? UIManager::Instance().CreateUI(*kind, kind->Address(), true) : nullptr;
    // An unknown name, a failed creation and a window that is no TutorialUIBase all give null
    // here, so one test covers them.
    _guide = dynamic_cast<TutorialUIBase*>(window.Get());
    // The mission goes on without it.
    if (!_guide) return EndTutorialUI(tutorial.tutorialId);
    _guide->SetID(tutorial.tutorialId);
}

void TutorialScreens::ResumeScene() {
    if (_guide) _guide->ResumScene();
}

void TutorialScreens::EndTutorialUI(int tutorialId) {
    // Cleared before the early return, so that a guide whose mission is gone no longer counts as
    // shown.
    _guide = nullptr;
    TutorialPtr tutorial = _contents.FindTutorial(tutorialId);
    // The zone is left, or the tutorial begins anew.
    if (!tutorial) return;
    if (tutorial->IsInterractionTutorial()) {
        _contents.SetAutoTutorial(tutorial);
    } else if (tutorial->Step() == TutorialStep::Start && tutorial->IsCheckForClient()) {
        // Here the end of the guide is what the client confirms. The new step keeps EndDialog and
        // a later call from reporting it again.
        TutorialContents::ReqTutorialUIEnd(tutorialId);
        tutorial->UpdateTutorialStep(TutorialStep::WaitForResult);
    }
    ShowWaiting();
}

void TutorialScreens::ShowOrEnqueueReward(const TutorialPtr& tutorial) {
    // Queued even if the screen is free, so that ShowWaiting alone decides the order.
    Enqueue(_rewardQueue, tutorial);
    ShowWaiting();
}

void TutorialScreens::ClearRewardTutorialID() {
    _currRewardTutorialID = 0;
    ShowWaiting();
}

void TutorialScreens::Enqueue(Queue& queue, const TutorialPtr& tutorial) {
    // Compared with the front only: behind a waiting group 3, another 3 or a 2 is dropped, while a
    // 5 and then a 4 are both added in that order.
    if (queue.empty() || queue.front()->Data().GroupId < tutorial->Data().GroupId) queue.push_back(tutorial);
}

void TutorialScreens::ShowWaiting() {
    if (IsProcessing()) return;
    if (!_rewardQueue.empty()) return ShowReward();
    // An entry with nothing left to say opens no window, so the loop goes on until something is
    // shown or the queue is empty.
    while (!_dialogQueue.empty() && !IsProcessing()) {
        // The server may have sent it anew meanwhile.
        TutorialPtr tutorial = _contents.FindTutorial(TakeFirst(_dialogQueue)->tutorialId);
        if (tutorial) ShowOrEnqueueTalkDialog(tutorial);
    }
}

// It may be another notice's turn first.
void TutorialScreens::ShowReward() {
    UIManager::Instance().AddShowQueue<UITutorialQuestCompletePopup>([this] {
        // This may run later than it was queued: Clear may have emptied the rewards, or something
        // else may be open. In that case the reward stays queued for the next ShowWaiting.
        if (_rewardQueue.empty() || IsProcessing()) return;
        TutorialPtr tutorial = TakeFirst(_rewardQueue);
        Ref<UITutorialQuestCompletePopup> notice = UIManager::Instance().CreateUI<UITutorialQuestCompletePopup>();
        // Without a window, no deletion would call ClearRewardTutorialID, so the id is not set and
        // the next entry gets its turn.
        if (!notice) return ShowWaiting();
        _currRewardTutorialID = tutorial->tutorialId;
        notice->SetData(tutorial);
        SoundManager::Instance().PlaySound(MissionCompletedSound);
    });
}

void TutorialScreens::Clear() {
    // The queues go first: closing a window leads to ShowWaiting, which would otherwise open the
    // next entry in the middle of the clearing.
    _dialogQueue.clear();
    _rewardQueue.clear();
    _lastStartDialogID = 0;
    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    ui->CloseUI<UITutorialQuestTalkPortrait>();
    ui->CloseUI<UITutorialQuestCompletePopup>();
    if (_guide) ui->DeleteUI(_guide->GetID());
}

}
