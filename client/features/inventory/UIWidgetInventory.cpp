/*
 * Runs the bag window: it passes tabs, buttons and bag changes on to the grid, and derives the
 * slot counts, red dots and button states. Init binds the controls, and OnShow adds listeners that
 * last while the window is shown. Changing the tab or hiding the window ends both the swap mode
 * and the choice of items to take apart. The delay between two sorts is kept as a time in the
 * InventoryManager, so it runs on while the window is hidden.
 */
#include "client/features/inventory/UIWidgetInventory.h"

#include <algorithm>
#include <set>

#include "client/core/util/BitFlag.h"
#include "client/features/inventory/BagTabs.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/NewTouch.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UIWidgetInventory, "UI/Inventory/UIWidgetInventory.prefab");

namespace {

const RefreshRedDots::Step refreshBag(RefreshRedDots::Inventory, [](eRedDotFlag flag) {
    // Looked up at each refresh, since the window may be closed at that moment; then there is
    // nothing to redraw.
    Ref<UIWidgetInventory> window = UIManager::Instance().GetActiveUI<UIWidgetInventory>();
    if (window && BitFlag::Is(flag, eRedDotFlag::Inventory)) window->ShowCategoryRedDot();
});

// In seconds.
constexpr int sortingTime = 5;
constexpr int BagOpens = 100010;

struct BagTab {
    InventoryScrollView::eShowType type;
    const char* toggle;
    const char* redDot;
};
// The toggle handlers, SetTapOn and the red dots all go through this table, which keeps type,
// toggle and dot together.
constexpr BagTab BagTabs[] = {
    {InventoryScrollView::eShowType::All, "tapshowall", "obj_reddotall"},
    {InventoryScrollView::eShowType::Equip, "tapshowequip", "obj_reddotequip"},
    {InventoryScrollView::eShowType::Use, "tapshowuse", "obj_reddotuse"},
    {InventoryScrollView::eShowType::Etc, "tapshowetc", "obj_reddotetc"},
};

void NotifyQuickslots(bool active, bool forceOff) {
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) slots->NotifyQuickslot(active, forceOff);
}

}

void UIWidgetInventory::Close() {
    CloseDecomposition();
    UITooltip::HideTooltip();
    UIBase::Close();
}

void UIWidgetInventory::SetTapOn(eShowType tab) {
    for (const BagTab& known : BagTabs) {
        if (known.type == tab) return Element<Toggle>(known.toggle)->SetOn(true);
    }
    // None has no row in the table, so it ends up at the tab of all items.
    Element<Toggle>("tapshowall")->SetOn(true);
}

void UIWidgetInventory::UpdateItemList(const InventoryManager::Items& items) {
    _grid->UpdateItemList(items);
    UpdateDecompositionModeItemList();
    UpdateSlotCount();
}

// Null if the bag lacks the serial, as the grid accepts a null item, and also if the card is not
// in sight.
Ref<UICardItemSlot> UIWidgetInventory::GetItemSlot(int64_t serial) {
    return _grid->GetItemSlot(InventoryManager::Instance().GetItem(serial));
}

Ref<UICardItemSlot> UIWidgetInventory::GetItemSlotByItemType(eItemType type) {
    InventoryManager::Items items = InventoryManager::Instance().GetItemsByType(type);
    // Only the first item of the type is tried, even if another one is in sight.
    return items.empty() ? nullptr : _grid->GetItemSlot(items.front());
}

void UIWidgetInventory::SetTutorialEquipItem(int itemId) {
    _grid->SetGridPositionForTutorial([itemId](const InstanceItem& item) { return item.itemId == itemId; });
}

void UIWidgetInventory::SetEnchant() {
    SetActive("tapshowetc", false);
    // Setting the filter changes nothing on screen by itself, so SetItems has to follow. That also
    // clears the selection.
    _grid->customItemFilter = [](const InstanceItem& item) {
        return item.IsEnchantScroll() || item.IsEnchantable(true);
    };
    _grid->SetItems();
}

// Undoes SetEnchant. Without SetItems the filtered entries would remain.
void UIWidgetInventory::ReleaseEnchant() {
    SetActive("tapshowetc", true);
    _grid->customItemFilter = nullptr;
    _grid->SetItems();
}

void UIWidgetInventory::ActiveSwap(bool active) {
    // ShowTab, BtnSort and OnHide call this whatever the mode is, and the quickslots should hear
    // only of real changes.
    if (_grid->IsSwapping() == active) return;
    SetActive("btn_swap", !active);
    SetActive("btn_swapcancel", active);
    _grid->SetSwapping(active);
    NotifyQuickslots(!active, true);
}

void UIWidgetInventory::Init() {
    IsUseBackButton = true;
    _grid = Element<InventoryScrollView>("scrollview");
    SetButtonClickHandler("btn_close", [this] { CloseInternal(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btn_sort", [this] { BtnSort(); });
    SetButtonClickHandler("btn_swap", [this] { BtnSwap(); });
    SetButtonClickHandler("btn_swapcancel", [this] { BtnSwapCancel(); });
    SetButtonClickHandler("btn_detail", [this] { _grid->ShowDetailLastSelected(); });
    SetButtonClickHandler("btn_itemdelete", [this] { _grid->SelectItemDelete(); });
    for (const BagTab& tab : BagTabs) {
        SetToggleChangeHandler(tab.toggle, [this, type = tab.type](bool on) {
            if (on) ShowTab(type);
        });
    }
    InitDecomposition();
}

void UIWidgetInventory::OnShow() {
    SetTapOn(eShowType::All);
    UIExtension::MoveToTop(_grid);
    UpdateSortDelayText();
    UpdateSlotCount();
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const InventoryManager::Items& items) { UpdateItemList(items); });
    ListenWhileShown(_grid->OnSelectItem,
                     [this](const ItemPtr& target, bool selected) { OnSelectChanged(target, selected); });
    ListenWhileShown(ResolveContents::Instance().OnRequest, [this] { SetDisassembleBtnTxt(); });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { SetDisassembleBtnTxt(); });
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
            // A new level can change which items the player may use, though the items are the
            // same. So the cards of those with a level limit are refreshed directly in the grid;
            // the slot counts can stay.
            if (!BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) return;
            _grid->UpdateItemList(InventoryManager::Instance().GetItems(
                [](const InstanceItem& item) { return CellOf(item.itemData(), &ItemData::UseLvLimit) > 0; }));
        });
    }
    // No selection event has come yet, so this puts the detail and delete buttons into their
    // disabled state.
    OnSelectChanged(nullptr, false);
    NotifyQuickslots(true, false);
    Object().SetLast();
    UIBaseFunction::PlayUISound(BagOpens);
    ShowCategoryRedDot();
}

void UIWidgetInventory::OnHide() {
    // Each manager is used only if it still exists, so that hiding also works after one of them is
    // gone.
    if (InventoryManager* bag = InventoryManager::Existing()) bag->DisableNewItemAll();
    if (UIManager* manager = UIManager::Existing()) manager->CloseUI<UIPopupItemDetail>();
    if (RedDotManager* dots = RedDotManager::Existing()) dots->RemoveDirty(eRedDotFlag::Inventory);
    CloseDecomposition();
    ActiveSwap(false);
    DeselectAll();
    // Has to follow ActiveSwap, which calls NotifyQuickslots(true, true) when it ends a swap. In
    // the other order that call would have the last word.
    NotifyQuickslots(false, false);
    // Calls a copy, so the callback may replace or clear onDisableCallback while it runs.
    if (auto callback = onDisableCallback) callback();
}

void UIWidgetInventory::OnFrame() {
    if (TutorialContents::Instance().Screens().IsProcessing()) return;
    // A touch clears the selection only while nothing is Selected(). Otherwise a press on
    // btn_detail could lose the very item it is meant for.
    if (NewTouch::IsAnywhere() && !PointerEvents::Instance().Selected()) DeselectAll();
}

void UIWidgetInventory::CloseInternal() {
    // If CloseDecomposition reports that it ended the mode, the window stays open, and it takes
    // another click to close it.
    if (!CloseDecomposition()) Close();
}

void UIWidgetInventory::ShowTab(eShowType tab) {
    CloseDecomposition();
    ActiveSwap(false);
    _grid->SetShowType(tab);
}

void UIWidgetInventory::UpdateSlotCount() {
    InventoryManager* bag = InventoryManager::Existing();
    if (!bag) return;
    // With 38 of 100 slots taken this reads 38/100. The colour changes once no slot is empty.
    SetText("slotcount", Format("{0}/{1}", bag->Backpack().Size(), bag->SlotMax()),
            bag->GetEmptySlotCount() > 0 ? Color() : UIUtil::GetImpossibleColor());
    TabCounts counts(bag->Backpack());
    SetText("lblEquipSlotCount", counts[eShowType::Equip]);
    SetText("lblUseSlotCount", counts[eShowType::Use]);
    SetText("lblEtcSlotCount", counts[eShowType::Etc]);
}

void UIWidgetInventory::ShowCategoryRedDot() {
    const std::set<eItemCategory>& categories = RedDotManager::Instance().IsDirtyItemCategory();
    for (const BagTab& tab : BagTabs) {
        // Without new categories even the tab of all items has no dot. A category that belongs to
        // no other tab yields All from GetInventoryType, so it lights only that one.
        bool isNew = std::ranges::any_of(categories, [&](eItemCategory category) {
            return tab.type == eShowType::All || InventoryScrollView::GetInventoryType(category) == tab.type;
        });
        SetActive(tab.redDot, isNew);
    }
}

void UIWidgetInventory::OnSelectChanged(const ItemPtr& target, bool selected) {
    // The target is null if the selected entry holds no item, so hasItem has to come before any
    // use of it.
    bool hasItem = selected && target;
    bool canDelete =
        hasItem && !target->isLocked && !target->IsEquipedItem() && CellOf(target->itemData(), &ItemData::Remove);
    UIUtil::Interactable(Element<Button>("btn_detail"), hasItem, Element("obj_disableddeteil"));
    UIUtil::Interactable(Element<Button>("btn_itemdelete"), canDelete, Element("obj_disableditemdelete"));
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find(); slots && target) {
        if (selected) slots->SetQuickslotPicking(*target);
        // Deselecting ends the picking only for an item that can go into a quickslot.
        if (!selected && CellOf(target->itemData(), &ItemData::QuickSlotUse)) slots->ClearQuickslotPicking(true);
    }
    // Only a selection can complete a pair. The DeselectAll in there may lead back to this method,
    // but with selected false, so it goes no deeper.
    if (selected) ApplySwapFunction();
}

void UIWidgetInventory::ApplySwapFunction() {
    // SetSwapping sets the limit to 2 for the swap mode and back to 1 afterwards.
    if (_grid->GetSelectCount() != 2) return;
    // Fetched before DeselectAll, which leaves nothing to fetch.
    InventoryManager::Items selected = _grid->GetSelectedItems();
    DeselectAll();
    _grid->SwapItem(selected[0], selected[1]);
    ActiveSwap(false);
}

void UIWidgetInventory::BtnSort() {
    if (_coSortDelay.Running()) return;
    DeselectAll();
    ActiveSwap(false);
    // Despite its name this holds the end of the delay: a sort at 100 seconds stores 105. It must
    // be set before UpdateSortDelayText, whose routine reads it.
    InventoryManager::Instance().lastSortTime = Clock::RealTime() + sortingTime;
    UpdateSortDelayText();
    _grid->SortInventory();
}

// OnShow calls this too, so that a delay begun before the window was hidden shows what is left of
// it.
void UIWidgetInventory::UpdateSortDelayText() {
    StartRoutine(_coSortDelay, CoroutineSortDelay());
}

Routine UIWidgetInventory::CoroutineSortDelay() {
    auto left = [] {
        InventoryManager* bag = InventoryManager::Existing();
        // Without a bag nothing is left, which ends the loop below.
        return bag ? static_cast<float>(bag->lastSortTime - Clock::RealTime()) : 0;
    };
    Ref<Image> fill = Element<Image>("cooltime_sort");
    SetActive("btn_sort_disabled", true);
    // The fill is measured against what is left now, not against sortingTime. Opened with 3
    // seconds left it starts full, and is at 0.5 with 1.5 left. If nothing is left the loop is
    // skipped, so start is above 0 wherever it divides.
    float start = left();
    for (float now = start; now > 0; now = left()) {
        fill->SetFill(now / start);
        co_await NextFrame();
    }
    // With no delay left this is reached in the same run, before any frame has passed.
    SetActive("btn_sort_disabled", false);
    fill->SetFill(0);
}

}
