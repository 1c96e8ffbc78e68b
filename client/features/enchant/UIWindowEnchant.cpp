/*
 * Connects the slots, the item list, the two modes and the result view, and keeps changes back
 * while an attempt plays out. Items to be placed come through SetItem and changes of the bag
 * through UpdateItemList; both act at once if IsBusy is false and otherwise wait in a routine
 * until it is. Server replies go to the mode that they concern, whichever is selected.
 * UiStart_Direction and UiEnd_Direction enclose the time in which closing, the stats and the list
 * are locked.
 */
#include "client/features/enchant/UIWindowEnchant.h"

#include "client/core/Client.h"
#include "client/features/enchant/UIViewEnchantInventory.h"
#include "client/features/enchant/UIViewEnchantModeAttachOption.h"
#include "client/features/enchant/UIViewEnchantModeNormal.h"
#include "client/features/enchant/UIViewEnchantResult.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIWindowEnchant, "UI/Enchant/UIWindowEnchant.prefab");

void UIWindowEnchant::SetItem(const ItemPtr& item, bool invenTabChange) {
    if (!item || !item->itemData()) return;
    if (!IsBusy()) return _viewSlots->SetItem(item, invenTabChange);
    StartRoutine(PlaceLater(item, invenTabChange));
}

// The item is taken by value because the routine outlives the call, and with it any reference to
// the caller's pointer. The slots look it up again by serial when the wait is over.
Routine UIWindowEnchant::PlaceLater(ItemPtr item, bool invenTabChange) {
    co_await While([this] { return IsBusy(); });
    _viewSlots->SetItem(item, invenTabChange);
}

void UIWindowEnchant::UiSet_WindowMode(eWindowMode mode) {
    // The selection comes first, since the top bar and the refresh both ask WindowMode, which
    // reads it from the group.
    _viewGroup->Select(static_cast<int>(mode), true);
    SetTopBar();
    UiRefresh();
}

eWindowMode UIWindowEnchant::WindowMode() const {
    // Views created in Init before the group may already ask for the mode; without a group the
    // answer is Normal.
    return _viewGroup && _viewGroup->SelectedIndex() == static_cast<int>(eWindowMode::AttachOption)
               ? eWindowMode::AttachOption
               : eWindowMode::Normal;
}

void UIWindowEnchant::UiRefresh() {
    _viewSlots->Refresh();
    _viewGroup->Refresh();
}

// Changes are gathered without duplicates, and one routine serves them all: two reports during a
// direction are applied together at its end. An empty list is valid and still updates the views.
void UIWindowEnchant::UpdateItemList(const Items& items) {
    for (const ItemPtr& item : items) AddOnce(_changedItems, item);
    if (!IsBusy()) return ApplyChanges();
    if (!_applying.Running()) StartRoutine(_applying, ApplyLater());
}

Routine UIWindowEnchant::ApplyLater() {
    co_await While([this] { return IsBusy(); });
    ApplyChanges();
}

void UIWindowEnchant::ApplyChanges() {
    // The list is emptied before the views are updated, so a change reported in the meantime
    // starts a new list and is not lost.
    Items items = std::exchange(_changedItems, {});
    _viewSlots->UpdateItems(items);
    _viewInventory->UpdateItemList(items);
}

// The window's own direction and that of the selected mode both count, as one can run without the
// other.
bool UIWindowEnchant::IsBusy() const {
    return IsDirecting() || SelectedMode().IsRunningDirection();
}

void UIWindowEnchant::ShowEnchantResult(const SC_EnchantItem& reply, const HiddenOutcome& outcome) {
    // Not SelectedMode(): the player may have changed the mode before the reply came.
    ModeNormal().DoResult(reply, outcome);
    ShowWhetherFree();
}

void UIWindowEnchant::ShowAttachOptionResult(ePacketCommonResult result, const ItemPtr& item,
                                             const HiddenOutcome& outcome) {
    ModeAttachOption().DoResult(result, item, outcome);
    ShowWhetherFree();
}

void UIWindowEnchant::ShowWhetherFree() {
    // At its end the direction shows it by itself.
    if (!IsBusy()) UiRefresh();
}

Ref<UICardItemSlot> UIWindowEnchant::GetScrollCard(const InstanceItem& item) {
    return _viewInventory->GetItemSlot(item);
}

void UIWindowEnchant::CloseGuideDetailTooltip() {
    if (WindowMode() == eWindowMode::AttachOption) ModeAttachOption().GuideTab().Select(UITab::InvalidSelectedIndex);
}

// Has to be followed by UiEnd_Direction, which takes back each of these locks. Repeated calls of
// either do nothing.
void UIWindowEnchant::UiStart_Direction() {
    if (IsDirecting()) return;
    _direction.emplace();
    UITopStateBar::UiLock_CloseButton(true);
    // Neither the character's stats nor the list may tell the outcome beforehand.
    UITopStateBar::HoldStats(true);
    Element("inventoryLock")->SetActive(true);
}

void UIWindowEnchant::UiEnd_Direction() {
    if (!IsDirecting()) return;
    _direction.reset();
    UITopStateBar::UiLock_CloseButton(false);
    UITopStateBar::HoldStats(false);
    Element("inventoryLock")->SetActive(false);
    TutorialContents::Instance().Screens().ResumeScene();
}

// The cast relies on Init, which puts nothing but modes into the group.
UIViewEnchantModeBase& UIWindowEnchant::SelectedMode() const {
    return static_cast<UIViewEnchantModeBase&>(*_viewGroup->GetSelectedView());
}

UIViewEnchantModeNormal& UIWindowEnchant::ModeNormal() const {
    return static_cast<UIViewEnchantModeNormal&>(*_viewGroup->Views()[static_cast<size_t>(eWindowMode::Normal)]);
}

UIViewEnchantModeAttachOption& UIWindowEnchant::ModeAttachOption() const {
    return static_cast<UIViewEnchantModeAttachOption&>(
        *_viewGroup->Views()[static_cast<size_t>(eWindowMode::AttachOption)]);
}

void UIWindowEnchant::SetTopBar() {
    bool isEnchant = WindowMode() == eWindowMode::Normal;
    UITopStateBar::SetMenu(isEnchant ? ScreenContentsType::Enchant : ScreenContentsType::AttachOption, this);
}

void UIWindowEnchant::Init() {
    IsUseBackButton = true;
    _viewSlots = UIView::Create<UIViewEnchantSlots>(this);
    _viewInventory = UIView::Create<UIViewEnchantInventory>(this);
    _viewGroup = UIView::Create<UIViewGroup>(this);
    _viewGroup->SetDisposeInTargets(true);
    // The order must follow eWindowMode: ModeNormal() and ModeAttachOption() take their view by
    // the number of the enumerator and cast it unchecked.
    _viewGroup->AddView(UIView::Create<UIViewEnchantModeNormal>(this, false));
    _viewGroup->AddView(UIView::Create<UIViewEnchantModeAttachOption>(this, false));
    _viewResult = UIView::Create<UIViewEnchantResult>(this, false);
    _viewGroup->Select(static_cast<int>(eWindowMode::Normal));
    UiRefresh();
}

void UIWindowEnchant::OnShow() {
    SetTopBar();
    // A lost reply brings no outcome, so the views are only drawn again, unless the window is
    // still busy.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { ShowWhetherFree(); });
    InventoryManager& bag = InventoryManager::Instance();
    ListenWhileShown(bag.OnEnchantReply, [this](const SC_EnchantItem& reply, const HiddenOutcome& outcome) {
        ShowEnchantResult(reply, outcome);
    });
    ListenWhileShown(bag.OnOptionReply,
                     [this](ePacketCommonResult result, const ItemPtr& item, const HiddenOutcome& outcome) {
                         ShowAttachOptionResult(result, item, outcome);
                     });
    ListenWhileShown(bag.OnItemsChanged, [this](const Items& items) { UpdateItemList(items); });
    // It may suffice for the cost now, or no longer.
    ListenWhileShown(Client::Account().onCashChangeDel, [this] {
        // Skipped while busy, since the end of the direction refreshes the cost anyway.
        if (!IsBusy()) _viewSlots->Refresh();
    });
    // The list is still empty, or out of date.
    UpdateItemList({});
    TutorialContents::Instance().Screens().ResumeScene();
}

void UIWindowEnchant::OnStackBackBtn(BackButton& back) {
    // During a direction the back button does nothing, and the mode is not even asked. Otherwise
    // it first closes an open guide, and only without one does `back` keep its value.
    if (IsDirecting() || SelectedMode().CloseGuide()) back = {false, false};
}

void UIWindowEnchant::OnDelete() {
    _viewInventory->Dispose();
    _viewSlots->Dispose();
    _viewGroup->Dispose();
    _viewResult->Dispose();
    _direction.reset();
}

}
