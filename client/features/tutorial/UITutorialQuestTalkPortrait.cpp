/*
 * Opens a mission's dialogue once the zone and the canvas are ready, and brings every way of
 * ending it together in OnBtnSkip, which reports the end and deletes the portrait.
 */
#include "client/features/tutorial/UITutorialQuestTalkPortrait.h"

#include <utility>

#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Image.h"

namespace vanta {

REGISTER_KIND(UITutorialQuestTalkPortrait, "UI/Tutorial/UITutorialQuestTalkPortrait.prefab");

void UITutorialQuestTalkPortrait::ShowPortrait(const InstanceTutorial::Ptr& tutorial, int dialogueId) {
    _tutorial = tutorial;
    StartRoutine(_opening, ShowWhenReady(dialogueId));
}

void UITutorialQuestTalkPortrait::OnBtnSkip() {
    // The mission is taken out of the member first, so a second call, say by a timeout after a
    // touch, does not end the dialogue twice.
    if (auto tutorial = std::exchange(_tutorial, nullptr)) TutorialContents::Instance().Screens().EndDialog(tutorial);
    DeleteSelf();
}

void UITutorialQuestTalkPortrait::OnStackBackBtn(BackButton& back) {
    // The default handling is switched off, because OnBtnSkip removes the portrait itself.
    back = {.isCloseUI = false, .isPopstack = false};
    OnBtnSkip();
}

void UITutorialQuestTalkPortrait::OnDelete() {
    UITalkPortrait::OnDelete();
    if (TutorialContents* tutorials = TutorialContents::Existing()) tutorials->Screens().ClearDialogID();
}

Row<CharacterBase> UITutorialQuestTalkPortrait::Speaker() const {
    return TutorialContents::Instance().Screens().TalkTargetCharacterBaseData();
}

Routine UITutorialQuestTalkPortrait::ShowWhenReady(int dialogueId) {
    co_await Until([] { return ZonePlayer::Existing() && ZonePlayer::Existing()->IsReadyComplited(); });
    co_await Until([this] { return UIManager::Instance().IsShowingCanvas(GetDrawType()); });
    SetActive("obj_talk", true);
    // Without a dialogue to show, the routine ends before Dialogue() is read below.
    if (!ShowDialogue(dialogueId)) co_return;
    // Elsewhere a touch still reaches the world.
    Element<Image>("obj_screen")->touchable = Dialogue()->DimActiveType;
}

}
