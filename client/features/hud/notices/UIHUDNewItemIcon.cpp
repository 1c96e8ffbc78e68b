/*
 * Shows one gained item as a card that can slide from slot to slot. SetData fills the card, MoveTo
 * puts it into a slot, and Play shows it, runs its clip and calls onEnd after Stay(). Stop hides
 * it early, without that call.
 */
#include "client/features/hud/notices/UIHUDNewItemIcon.h"

#include <memory>

#include "client/ui/cards/UICardItemSlot.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIHUDNewItemIcon, "UI/HUD/UIHUDNewItemIcon.prefab");
REGISTER_KIND(UIHUDNewEquipItemIcon, "UI/HUD/UIHUDNewEquipItemIcon.prefab");

void UIHUDNewItemIcon::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> card = Element<UICardItemSlot>("card");
    // All are switched off first, so that of these functions just the ones named next remain on.
    card->UseFunctions(All, false);
    card->UseFunctions(SimpleTooltip | StackText | GradeBackground | EnchantLevel, true);
    // It lies over the world, which takes the touches.
    for (const Ref<Graphic>& part : Object().FindAll<Graphic>(Search::WithInactive)) part->touchable = false;
}

void UIHUDNewItemIcon::SetData(const ItemData& item) {
    Element<UICardItemSlot>("card")->SetData(std::make_shared<InstanceItem>(item.ItemId, 1));
}

void UIHUDNewItemIcon::MoveTo(Ref<SceneObject> slot, float seconds) {
    _slide.Stop();
    // Keeps its place on the screen, so the slide starts where the icon is now and ends at the new
    // slot's anchor.
    Object().SetParent(slot, Placing::KeepWorld);
    Ref<Rectangle> place = &RectTransform();
    if (seconds > 0) {
        _slide = Tween::To<&Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition>(place, {}, seconds);
    } else {
        place->SetAnchoredPosition({});
    }
}

void UIHUDNewItemIcon::Play(std::function<void()> onEnd) {
    Object().SetActive(true);
    Ref<ClipPlayer> player = Element<ClipPlayer>("ani_play");
    player->Stop();
    player->Play();
    // Drops an end still pending from an earlier Play, and must stand before the new call, which
    // it would cancel too.
    CancelCalls();
    CallLater("EndAnimation", Stay(), std::move(onEnd));
}

void UIHUDNewItemIcon::Stop() {
    CancelCalls();
    Object().SetActive(false);
}

void UIHUDNewEquipItemIcon::SetData(const ItemData& item) {
    UIHUDNewItemIcon::SetData(item);
    SetActive("_line", item.ItemRank > eItemRank::Quality);
}

}
