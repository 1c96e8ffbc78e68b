/*
 * The common course of a guide. Unless a derived guide turns it off, opening closes other windows,
 * stops the character and holds off movement, and each scene renews that hold. A touch goes first
 * to ProcessInteractiveTouch, which plays it on the highlighted control, and then to the sequence
 * if that allows it. Deletion releases the holds and reports to TutorialScreens, which may show
 * what waits.
 */
#include "client/features/tutorial/TutorialUIBase.h"

#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

std::string TutorialUIBase::GetSceneUIEventKey(int scene) {
    return Format("scene_{0}", scene);
}

std::string TutorialUIBase::GetTargetUIEventKey(int scene) {
    return Format("target_scene{0}", scene);
}

std::string TutorialUIBase::GetTouchUIEventKey(int scene) {
    return Format("scene{0}_touch", scene);
}

void TutorialUIBase::OnShow() {
    SceneSequenceUI::OnShow();
    if (!_isCloseOtherUIsWhenFirstScene) return;
    CloseWidgetMenu();
    _moveInput = ZonePlayer::EnableMoveInput.HoldOff();
    if (ZonePlayer* player = ZonePlayer::Existing()) player->StopPCAction();
}

void TutorialUIBase::OnDelete() {
    SceneSequenceUI::OnDelete();
    // Both holds are released before EndTutorialUI, which may start auto-play or open the next
    // window.
    _moveInput = nullptr;
    _autoPlay = nullptr;
    if (TutorialContents* tutorials = TutorialContents::Existing()) tutorials->Screens().EndTutorialUI(_tutorialId);
}

void TutorialUIBase::OnScene(const SceneSequence& scene) {
    SceneSequenceUI::OnScene(scene);
    // Takes back what AllowMoveInput gave to the scene before. An override has to call
    // AllowMoveInput after this method, or the hold returns at once.
    if (_isCloseOtherUIsWhenFirstScene) _moveInput = ZonePlayer::EnableMoveInput.HoldOff();
}

void TutorialUIBase::OnUIEvent(std::string_view key, SceneObject& element, TutoEventType type) {
    // Tells after the call whether the guide still exists, which the bare pointer could not.
    Ref<TutorialUIBase> self = this;
    // What it opens may close this guide.
    if (ProcessInteractiveTouch(key, type) && self) SceneSequenceUI::OnUIEvent(key, element, type);
}

bool TutorialUIBase::ProcessInteractiveTouch(std::string_view key, TutoEventType type) {
    auto isTouched = [&](int scene) { return key == GetTouchUIEventKey(scene); };
    // For a listed scene 3, "scene3_touch" leads to the control behind "target_scene3". Other keys
    // go straight on to the sequence.
    auto* scene = FindIf(_interactiveTouchSceneNumbers, isTouched);
    if (!scene) return true;
    Ref<SceneObject> target = GetFollowTarget(GetTargetUIEventKey(*scene));
    if (!target) return true;
    // A drag is reported only once.
    if (type == TutoEventType::Click && !CanPass()) return false;
    if (Ref<Button> button = target->Get<Button>()) {
        button->Clicked();
    } else if (Ref<Toggle> toggle = target->Get<Toggle>(); toggle && !target->Get<UICardItemSlot>()) {
        // Set on, not flipped, so a toggle that is already on stays on. Card slots are left to the
        // call below.
        toggle->SetOn(true);
    }
    // Tested again because the press may have destroyed the control.
    if (target) target->Call(type == TutoEventType::Click ? "OnClickByForce" : "OnDragByTutorial");
    return true;
}

// Menus open nothing while another window loads, and items refuse a character that is dazed: the player has to touch
// them again.
bool TutorialUIBase::CanPass() {
    if (!UIManager::Instance().GetAsyncLoadingIds().empty()) return false;
    return !ZonePlayer::FindPC() || InventoryManager::CanUseItem_PlayerStatus(false);
}

void TutorialUIBase::SetHideObject(int maxIndex) {
    for (int scene = 1; scene < maxIndex; ++scene) {
        SetVisible(GetTargetUIEventKey(scene), false);
        SetVisible(GetSceneUIEventKey(scene), false);
    }
}

void TutorialUIBase::CloseWidgetMenu() {
    UIManager& manager = UIManager::Instance();
    manager.CloseUI<UIHUDMenuDetail>();
    // These would stay, and cover or hide what the lesson points at.
    manager.CloseUI<UIPopupBMPopupStore>();
    manager.CloseUI<UIScreenQuestTalkPortrait>();
    manager.CloseScreenAndWidgetAndPopup();
    std::vector<int> loading = manager.GetAsyncLoadingIds();
    // A window that is still loading cannot be closed yet, so its id is kept for a second try.
    if (!loading.empty()) StartRoutine(CloseLoadingWindows(loading));
}

// Takes the ids by value: the caller's vector is gone when the wait is over.
Routine TutorialUIBase::CloseLoadingWindows(std::vector<int> ids) {
    co_await Seconds(1);
    for (int id : ids) {
        Ref<UIBase> window = UIManager::Instance().GetUI(id);
        if (!window) continue;
        eUIDrawType type = window->GetDrawType();
        // Windows of other draw types stay open, even if they were loading.
        if (type == eUIDrawType::Screen || type == eUIDrawType::Popup || type == eUIDrawType::Widget) window->Close();
    }
}

}
