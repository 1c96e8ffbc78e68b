// The disassembly of many items at once.

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/PlayerInfo.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

// The setup in ItemDecomposition turns all functions off first, so an icon of this list has these
// and no others.
constexpr int32_t DecompositionSlot =
    UICardItemSlot::Usable | UICardItemSlot::LongPressDetailInfo | UICardItemSlot::StackText |
    UICardItemSlot::NewItemIcon | UICardItemSlot::CanNotUseImage | UICardItemSlot::GradeBackground |
    UICardItemSlot::EnchantLevel | UICardItemSlot::IconRaycast | UICardItemSlot::CheckTarget |
    UICardItemSlot::AttachedOption | UICardItemSlot::Broken | UICardItemSlot::ApprisalIcon;

// Value1 of this config row is the most items that can be ticked at once. The limit check on a tap
// and the text under the list both read it here, so they agree.
int ResolveItemMaxCount() {
    return DataManager::Get<LoaderConstantConfig>().Expect("DisassembleSelectMaxCount").Value1;
}

// The flag sits on the item record and not on the icon, so giving the list other data would leave
// it set. Call this while the old entries are still in the list.
void EnableAll(ReusableScrollRect& list) {
    for (const ListData& entry : list.GetDataList()) entry.Shared<InstanceItem>()->disableTarget = false;
}

}

// May be called again while the list is open: the former entries lose their disabled mark before
// the new ones are judged, and SetDecompositionMode then changes nothing.
void UIWidgetInventory::ItemDecomposition(const InventoryManager::Items& items) {
    if (_decompositionList) EnableAll(*_decompositionList);
    for (const ItemPtr& item : items) {
        // A level limit equal to the top level already disables the item: with a TopLevel of 50,
        // limits of 50 and 60 are disabled and 49 is not.
        item->disableTarget = CellOf(item->itemData(), &ItemData::UseLvLimit) >= PlayerInfo::Instance().TopLevel;
    }
    SetDecompositionMode(true);
    // Its slots are made when they are needed first.
    if (!_decompositionList) {
        _decompositionList = Element<ReusableScrollRect>("nestedScrollView");
        _decompositionList->SetSlotSetup<UICardItemSlotReusable>([this](UICardItemSlotReusable& card) {
            card.UseFunctions(UICardItemSlot::All, false);
            card.UseFunctions(DecompositionSlot, true);
            card.detail.posType = ItemDetailRequest::PosType::Right;
            // The handler keeps a reference to its own card, so that a tap can redraw just the
            // icon that was touched.
            card.OverrideUseFunction(
                [this, &card](const ItemPtr& item) { OnClickDisassembleSlotByInventory(item, card); }, {});
        });
    }
    _decompositionList->SetData(items);
    UIExtension::MoveToTop(_decompositionList);
    // Items may arrive already ticked, so the count comes from their flags instead of starting at
    // zero.
    _resolveItemCount = static_cast<int>(std::ranges::count(items, true, &InstanceItem::checkTarget));
    SetDisassembleBtnTxt();
}

bool UIWidgetInventory::CloseDecomposition() {
    if (!Element("decomposition")->IsActiveSelf()) return false;
    if (InventoryManager* bag = InventoryManager::Existing()) bag->DisableCheckItemAll();
    // This has to come before the list is emptied, because EnableAll finds the items through the
    // list.
    EnableAll(*_decompositionList);
    _decompositionList->SetData(InventoryManager::Items());
    SetDecompositionMode(false);
    _resolveItemCount = 0;
    return true;
}

void UIWidgetInventory::InitDecomposition() {
    SetButtonClickHandler("btn_decomposition", [this] {
        if (!TutorialContents::CheckCompleted()) return;
        ItemDecomposition(ResolveContents::SetDisassembledItem());
    });
    // The ticked items are gathered from the list at the moment of the tap and handed to the
    // popup; the list and its ticks stay as they are here.
    SetButtonClickHandler("btn_yes", [this] {
        InventoryManager::Items ticked;
        for (const ListData& entry : _decompositionList->GetDataList()) {
            ItemPtr item = entry.Shared<InstanceItem>();
            if (item->checkTarget) ticked.push_back(item);
        }
        ResolveContents::Instance().ShowPopupNotiDecomposition(ticked);
    });
    SetButtonClickHandler("btn_no", [this] { CloseInternal(); }, eUISoundType::closeBtnClick);
}

// Returns at once if the mode is already as wanted. Otherwise a swap under way is ended first,
// since the grid it works on is about to be hidden or shown.
void UIWidgetInventory::SetDecompositionMode(bool on) {
    if (Element("decomposition")->IsActiveSelf() == on) return;
    ActiveSwap(false);
    if (ResolveContents* state = ResolveContents::Existing()) state->isChoosing = on;
    _grid->Object().SetActive(!on);
    SetActive("decomposition", on);
    SetActive("btn_decomposition", !on);
    SetActive("btn_decomposition_mode", on);
    for (std::string_view key : {"btn_sort", "btn_swap"}) UIUtil::Interactable(Element<Button>(key), !on);
    // They stay so until the next selection.
    UIUtil::Interactable(Element<Button>("btn_detail"), false, Element("obj_disableddeteil"));
    UIUtil::Interactable(Element<Button>("btn_itemdelete"), false, Element("obj_disableditemdelete"));
}

// Turns the tick of one item around. The count moves by one with each flag that changes, so the
// two must be altered together.
void UIWidgetInventory::OnClickDisassembleSlotByInventory(const ItemPtr& item, UICardItemSlot& card) {
    if (!item) return;
    PointerEvents::Instance().CancelClicks(card.Object());
    bool isTicked = !item->checkTarget;
    if (isTicked) {
        UITooltip::ShowTooltip(item->GetNameLocalized(), &card.RectTransform(), UITooltip::PosType::Top, true);
    }
    // Only a new tick is refused at the limit. With a maximum of 10 and 10 ticked, one more leaves
    // flag, count and icon alone, while unticking still brings the count to 9.
    if (isTicked && _resolveItemCount >= ResolveItemMaxCount()) {
        return UIManager::Instance().ShowSystemMessageLocalized("UI_ItemDisassemble_SelectLimit");
    }
    _resolveItemCount = std::max(0, _resolveItemCount + (isTicked ? 1 : -1));
    item->checkTarget = isTicked;
    card.UpdateData();
    SetDisassembleBtnTxt();
}

// Rebuilds the list from its own entries, looked up again by serial: those that are gone from the
// bag or no longer qualify drop out, and new items of the bag are not added. If none remain, the
// mode closes.
void UIWidgetInventory::UpdateDecompositionModeItemList() {
    if (!Element("decomposition")->IsActiveSelf() || _decompositionList->GetDataList().empty()) return;
    InventoryManager::Items items;
    for (const ListData& entry : _decompositionList->GetDataList()) {
        // The bag may have other records of the same items.
        ItemPtr item = InventoryManager::Instance().GetItem(entry.Get<InstanceItem>()->serial);
        if (!item) continue;
        if (ResolveContents::IsTargetItem(*item)) {
            items.push_back(item);
            continue;
        }
        // The record stays in the bag after it leaves this list, so both marks are taken off it
        // here.
        item->disableTarget = false;
        item->checkTarget = false;
    }
    if (items.empty()) {
        CloseDecomposition();
        return;
    }
    ReusableContent& content = _decompositionList->reusableContent();
    // Others may move under a finger.
    bool moves = items.size() < content.ItemData().size();
    // The held target is saved before SetData and restored after it, as the new data changes what
    // stands at each position. The -1 is not used, since restoring has the same condition.
    int64_t held = moves ? content.BackupLongPressTarget() : -1;
    _decompositionList->SetData(items);
    if (moves) content.RestoreLongPressTarget(held);
    _resolveItemCount = static_cast<int>(std::ranges::count(items, true, &InstanceItem::checkTarget));
    SetDisassembleBtnTxt();
}

void UIWidgetInventory::SetDisassembleBtnTxt() {
    SetText("txt_under", Format("{0}/{1}", _resolveItemCount, ResolveItemMaxCount()));
    // Depends on the count and on the awaited reply, so this method has to run again whenever
    // either changes.
    UIUtil::Interactable(Element<Button>("btn_yes"),
                         _resolveItemCount > 0 && !ResolveContents::Instance().IsAwaitingReply());
}

}
