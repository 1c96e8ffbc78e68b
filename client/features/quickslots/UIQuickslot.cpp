/*
 * Shows one quick slot and turns touches and drags on it into requests. The content is drawn by a
 * pooled view that fits its type, and the movable `regist` element stands for the automatic use:
 * pulled down it is on, up it is off. Nothing here changes the slot itself; requests go to
 * QuickslotContents, and Refresh shows what it holds. While `_autoReply` is awaited, the element
 * stays where the player has pulled it. Sideways drags are handed to the scroll view above.
 */
#include "client/features/quickslots/UIQuickslot.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/records/Item.h"
#include "client/data/records/Skill.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quickslots/UIQuickslotConsumeItem.h"
#include "client/features/quickslots/UIQuickslotItem.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/quickslots/UIQuickslotSkill.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/object/Handlers.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(UIQuickslot, "UI/Quickslots/UIQuickslot.prefab");

namespace {

using Type = eQuickSlotEntityType;

// In UI units.
constexpr float PullLength = 10;

constexpr int ItemIsNotAutomatic = 301;
constexpr int FixMorphFirst = 302;
constexpr int SkillIsNotAutomatic = 2104;
constexpr int AutoChanges = 100018;

}

void UIQuickslot::Refresh() {
    ShowContent();
    ShowAuto();
}

void UIQuickslot::OnItemsChanged(const std::vector<std::shared_ptr<InstanceItem>>& items) {
    // There is no view while the slot is empty or its view is loading. One that arrives later is
    // given the content by ShowContent.
    if (!_view) return;
    for (const std::shared_ptr<InstanceItem>& item : items) _view->OnItemChanged(*item);
}

void UIQuickslot::OnActiveSlot() {
    if (_view) _view->Use();
}

bool UIQuickslot::CanUse() const {
    return _view && _view->CanUse();
}

void UIQuickslot::SlotRemove() {
    if (IsEmptySlot()) return;
    QuickslotContents::Instance().SendSetQuickslot(SlotID, Content(), eQuickSlotActionType::Remove);
}

bool UIQuickslot::CanAuto() const {
    return CellOf(Content().SkillRow(), &SkillBaseData::SkillautoUseType) ||
           CellOf(Content().ItemRow(), &ItemData::AutoUse);
}

void UIQuickslot::OnAreaChange(bool canAutoArea) {
    SetImageColor("SlotLine", canAutoArea ? Color() : GetUIEventObjectMetaColor("colorontown"));
}

void UIQuickslot::OnAutoChanged(bool on) {
    // A refusal pulls the element back to the state the slot still has. Turning off needs no such
    // check.
    if (on && !MayBecomeAuto()) return ShowAuto();
    _autoReply = QuickslotContents::Instance().SendSetQuickslot(
        SlotID, Content(), on ? eQuickSlotActionType::AutoOn : eQuickSlotActionType::AutoOff);
    // Called after `_autoReply` is set: with a reply awaited the element stays put, and if nothing
    // was sent it goes back at once.
    ShowAuto();
}

void UIQuickslot::OnChangeModifyMode(bool isModifyMode) {
    SetActive("btn_setslot", isModifyMode);
    // Must follow the line above, because it reads whether `btn_setslot` is active. Outside modify
    // mode `img_canset` therefore stays hidden despite the `true`.
    OnQuickslotItemPicking(true);
}

void UIQuickslot::OnQuickslotItemPicking(bool canQuickslot) {
    // Otherwise it can be touched all the same.
    SetActive("img_canset", canQuickslot && Element("btn_setslot")->IsActiveSelf());
}

void UIQuickslot::OnClickByForce() {
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    // An item being picked goes into this slot before any use is considered. Otherwise a
    // consumable is used, while a skill or other item does nothing here.
    if (slots && slots->IsQuickslotItemPicking()) return slots->EquipQuickslot(SlotID);
    if (Content().entityType == Type::ConsumeItem) OnActiveSlot();
}

void UIQuickslot::OnBeforeDrag(PointerEvent& event) {
    // The direction of the drag is not known yet, so the scroll view is told in either case.
    TurnPage(&DragHandler::OnBeforeDrag, event);
}

void UIQuickslot::OnDragBegin(PointerEvent& event) {
    Vector2 way = event.position - event.pressPosition;
    // The larger part of the way decides, and a tie counts as a pull: 6 across and 8 down pulls, 8
    // across and 6 down turns the page.
    _isPulling = std::abs(way.y) >= std::abs(way.x);
    _pullBegan = event.pressPosition;
    if (!_isPulling) TurnPage(&DragHandler::OnDragBegin, event);
}

void UIQuickslot::OnDrag(PointerEvent& event) {
    if (!_isPulling) return TurnPage(&DragHandler::OnDrag, event);
    if (IsEmptySlot() || _autoReply.IsAwaited()) return;
    // Both points are converted to the slot's own units, and an automatic slot starts at 10.
    // Dragged up by 4 it stands at 6, dragged up by 15 it stops at 0; one that is not automatic
    // stops at 10 when dragged down by 12.
    float down = RectTransform().FromScreen(_pullBegan).y - RectTransform().FromScreen(event.position).y;
    Pull(std::clamp(down + (IsAuto() ? PullLength : 0), 0.0f, PullLength));
}

void UIQuickslot::OnDragEnd(PointerEvent& event) {
    if (!_isPulling) TurnPage(&DragHandler::OnDragEnd, event);
    if (IsEmptySlot() || _autoReply.IsAwaited()) return;
    if (!CanAuto()) {
        UIManager::Instance().ShowSystemMessage(Content().entityType == Type::Skill ? SkillIsNotAutomatic
                                                                                    : ItemIsNotAutomatic);
        return ShowAuto();
    }
    // The pull counts if it went the whole way: to -10 to turn on, to 0 to turn off. The exact
    // comparison works because OnDrag clamps to these very ends; a pull of 9 springs back.
    float whereTheOtherIs = IsAuto() ? 0 : -PullLength;
    if (_regist->AnchoredPosition().y != whereTheOtherIs) return ShowAuto();
    OnAutoChanged(!IsAuto());
    UIBaseFunction::PlayUISound(AutoChanges);
}

void UIQuickslot::Init() {
    _regist = Element<Rectangle>("regist");
    SetButtonClickHandler("btn_setslot", UIBaseFunction::OncePerDoubleTap([this] { OnBtnSetSlot(); }));
    OnChangeModifyMode(false);
    // A lost reply brings no answer that would refresh the slot, so the pulled element is put
    // right here.
    ListenUntilDestroyed(NetworkManager::Instance().OnReplyLost, [this] { ShowAuto(); });
    ShowAuto();
}

// Null means that no view is needed, as for an empty slot. ShowContent compares these kinds by
// address.
const ComponentKind* UIQuickslot::ViewKind() const {
    switch (Content().entityType) {
        case Type::Skill:
            return &ComponentKind::Of<UIQuickslotSkill>();
        case Type::ConsumeItem:
            return &ComponentKind::Of<UIQuickslotConsumeItem>();
        case Type::Item:
            return &ComponentKind::Of<UIQuickslotItem>();
        default:
            return nullptr;
    }
}

void UIQuickslot::ShowContent() {
    UIManager& ui = UIManager::Instance();
    const ComponentKind* kind = ViewKind();
    if (_view && &_view->Kind() != kind) {
        // The kind is fetched while the view is still ours. `_view` is null from the exchange on,
        // so the pooled object is not used through it any more.
        const ComponentKind& former = _view->Kind();
        ui.PushPoolObject(std::exchange(_view, nullptr), former);
    }
    if (_view) return _view->SetContent(Content());
    if (!kind) return;
    ui.PopPoolObjectAsync(*kind, {.parent = &_regist->Object()}, Guarded([this, kind](UIBase& loaded) {
        // Meanwhile the slot may have got something else, or the same again.
        if (_view || ViewKind() != kind) return UIManager::Instance().PushPoolObject(&loaded, *kind);
        _view = dynamic_cast<UIQuickslotView*>(&loaded);
        loaded.Object().SetActive(true);
        // The content is read now, not when loading began: if one skill has replaced another
        // meanwhile, the kind is the same and the later skill is shown.
        _view->SetContent(Content());
    }));
}

void UIQuickslot::OnBtnSetSlot() {
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (!slots) return;
    bool isPicking = slots->IsQuickslotItemPicking();
    // Picking goes before exchanging. An empty slot takes the picked item even if the first
    // condition fails.
    if (slots->IsQuickslotItemPickingAndRegistable() || (isPicking && IsEmptySlot())) {
        return slots->EquipQuickslot(SlotID);
    }
    // The second touch of an exchange: with slot 3 chosen, touching 7 swaps the two, and touching
    // 3 again just ends the choice.
    if (int chosen = slots->SelectSlotIdByEditMode(); chosen >= 0) {
        if (chosen != SlotID) QuickslotContents::Instance().MoveQuickslot(chosen, SlotID);
        return slots->SetRemoveButton(-1);
    }
    // What is being picked cannot go into this filled slot, so the picking is dropped and the slot
    // becomes the chosen one for the next touch.
    if (isPicking) {
        slots->ClearQuickslotPicking(true);
        UIQuickslotManager::SetAllDeselect();
    }
    slots->SetRemoveButton(SlotID);
}

bool UIQuickslot::MayBecomeAuto() const {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    if (Holds(Type::ConsumeItem, constants.GetMorphScrollID()) && MorphContents::Instance().CurrentMorphID() == 0) {
        UIManager::Instance().ShowSystemMessage(FixMorphFirst);
        return false;
    }
    // QuickPetSummon is asked just when the slot holds the pet scroll, and its answer decides.
    // Contents other than the two scrolls pass.
    return !Holds(Type::ConsumeItem, constants.GetPetScrollID()) || PetContents::Instance().QuickPetSummon(true);
}

void UIQuickslot::Pull(float distance) {
    // The y axis points up, so a pull of 10 is stored as -10.
    _regist->SetAnchoredPosition({_regist->AnchoredPosition().x, -distance});
}

void UIQuickslot::ShowAuto() {
    SetActive("SlotLine", IsAuto());
    // Moving it while the reply is awaited would make it jump back to the old state and then
    // forward again.
    if (!_autoReply.IsAwaited()) Pull(IsAuto() ? PullLength : 0);
}

void UIQuickslot::TurnPage(void (DragHandler::*step)(PointerEvent&), PointerEvent& event) {
    // Without a scroll view above the slot the drag step is dropped.
    if (Ref<ScrollView> pages = Object().FindAbove<ScrollView>()) TellHandlers(&pages->Object(), step, event);
}

}
