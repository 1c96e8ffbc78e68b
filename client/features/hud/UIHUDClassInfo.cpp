/*
 * Shows the class icon and an arrow that tells whether the quick slots are expanded. A tap only
 * asks the quick slot manager to toggle; the effect and the turned arrow follow from OnExpanded.
 * The expanded state is not stored here but read from the manager whenever it is needed.
 */
#include "client/features/hud/UIHUDClassInfo.h"

#include "client/core/util/BitFlag.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIHUDClassInfo, "UI/HUD/UIHUDClassInfo.prefab");

namespace {

bool IsExpanded() {
    // Without the quick slot window the row counts as folded.
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    return slots && slots->IsExpandedQuickslot();
}

}

void UIHUDClassInfo::Refresh() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (pc && pc->CharacterData)
        UIUtil::SetClassSpriteIcon(Element<Image>("img_class"), pc->CharacterData->CharacterClass);
    ShowArrow();
}

void UIHUDClassInfo::ToggleExtendQuickSlot() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || pc->Dead()) return;
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) slots->ToggleExpandQuickslot();
}

void UIHUDClassInfo::OnExpanded() {
    HideEffects();
    // The arrow turns when the effect has passed.
    CancelCalls();
    CallLater("ShowEffect", 0.05f, [this] { ShowEffect(); });
    CallLater("ShowArrow", 1, [this] { ShowArrow(); });
}

void UIHUDClassInfo::Init() {
    Element<Image>("img_class")->SetEnabled(false);
    SetButtonClickHandler(BTN_STATUS, UIBaseFunction::OncePerDoubleTap([this] { ToggleExtendQuickSlot(); }));
}

void UIHUDClassInfo::OnShow() {
    // One that stays active would play again.
    HideEffects();
    Refresh();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
        // Other changes of the character's info are frequent or irrelevant to the badge, so only a
        // new class redraws it.
        if (BitFlag::Is(flag, eUserActorDirtyFlag::ChangeClass)) Refresh();
    });
}

void UIHUDClassInfo::HideEffects() {
    for (const char* effect : {"objClickUpEff", "objClickDownEff"}) SetActive(effect, false);
}

void UIHUDClassInfo::ShowEffect() {
    SetActive(IsExpanded() ? "objClickUpEff" : "objClickDownEff", true);
}

void UIHUDClassInfo::ShowArrow() {
    SetActive("obj_up", IsExpanded());
    SetActive("obj_under", !IsExpanded());
}

}
