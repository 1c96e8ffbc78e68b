#include "client/features/hud/UIHUDClassInfo.h"

#include "client/player/ZonePlayer.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIHUDClassInfo, "UI/HUD/UIHUDClassInfo.prefab");

void UIHUDClassInfo::Refresh() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (pc && pc->CharacterData)
        UIUtil::SetClassSpriteIcon(Element<Image>("img_class"), pc->CharacterData->CharacterClass);
}

void UIHUDClassInfo::ToggleExtendQuickSlot() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || pc->Dead()) return;
    // TODO(UIQuickslotManager): it expands the row, and its state takes the place of this one. Without it there is no
    // row.
    _isExpanded = !_isExpanded;
    HideEffects();
    // The arrow turns when the effect has passed.
    CancelCalls();
    CallLater("ShowEffect", 0.05f, [this] { ShowEffect(); });
    CallLater("ShowArrow", 1, [this] { ShowArrow(); });
}

void UIHUDClassInfo::Init() {
    Element<Image>("img_class")->SetEnabled(false);
    ShowArrow();
    SetButtonClickHandler(BTN_STATUS, [this] { ToggleExtendQuickSlot(); });
    // TODO(UIHUDBuffIcon): its pool is created.
    // TODO(UIQuickslotManager): once it exists, it expands the row if VantaOptions::control.QuickSlotExpend is on.
}

void UIHUDClassInfo::OnShow() {
    // One that stays active would play again.
    HideEffects();
    Refresh();
}

void UIHUDClassInfo::HideEffects() {
    for (const char* effect : {"objClickUpEff", "objClickDownEff"}) SetActive(effect, false);
}

void UIHUDClassInfo::ShowEffect() {
    SetActive(_isExpanded ? "objClickUpEff" : "objClickDownEff", true);
}

void UIHUDClassInfo::ShowArrow() {
    SetActive("obj_up", _isExpanded);
    SetActive("obj_under", !_isExpanded);
}

}
