// What the player can do with the item, and what it is compared with.

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/inventory/detail/UIPopupItemDetailCompare.h"
#include "client/features/inventory/detail/UIPopupSetItem.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Entry i of both arrays belongs to _compared[i]: ShowComparison gives the column this name and
// places it at this marker.
constexpr std::string_view comparisonNames[] = {"ComapreDetailUI", "ComapreAssistDetailUI"};
constexpr std::string_view comparisonMarkers[] = {"obj_comparison", "obj_comparisonassist"};

// Equipment counts as used by hand too, because the same button puts it on and takes it off.
bool IsUsedByHand(eItemCategory category) {
    using enum eItemCategory;
    return !Contains(std::array{Currency, Rune, ETC}, category);
}

}

// The handlers read Item() at the click and not here, so they need not be bound again when the
// popup shows another item.
void UIPopupItemDetail::BindButtons() {
    SetButtonClickHandler("btn_setitem", [this] { OnClickSetItem(); });
    SetButtonClickHandler("btn_enchant", [this] { OnClickEnchant(); });
    SetButtonClickHandler("btn_renewed", [this] { OnClickRenewed(); });
    SetButtonClickHandler("btn_collection", [this] { OnClickCollection(); });
    SetButtonClickHandler("btn_trade", [this] { OnClickTrade(); });
    SetButtonClickHandler("btn_decomposition", [this] {
        if (TutorialContents::CheckCompleted()) ResolveContents::Instance().ShowPopupNotiDecomposition({Item()});
    });
    // This button and btn_boxdetail are toggles: a second tap that counted on its own would undo
    // the first.
    SetButtonClickHandler("btn_compare", UIBaseFunction::OncePerDoubleTap([this] { OnClickCompare(); }));
    SetButtonClickHandler("btn_useitem", [this] { InventoryManager::Instance().UseItem(ItemPtr(Item()), false); });
    SetButtonClickHandler("btn_boxdetail", UIBaseFunction::OncePerDoubleTap([this] { OnClickBoxDetail(); }));
}

// Needs an item that has its data row, as both are dereferenced right away. The conditions build
// on each other: at hand means in the bag with a living character, and usable adds that the item
// is whole and fits the character's class.
void UIPopupItemDetail::SetButtonData() {
    const InstanceItem& item = *Item();
    const ItemData& row = *item.itemData();
    bool isBroken = item.IsBrokenItem();
    // Looked up by serial, so an item that is only displayed, or has left the bag meanwhile, does
    // not count.
    bool isInBag = static_cast<bool>(InventoryManager::Instance().GetItem(item.serial));
    bool isAtHand = isInBag && GamePlayer::Get().Character() && !GamePlayer::Get().IsDead();
    bool isUsable = isAtHand && !isBroken && item.CanUseItem(GamePlayer::Get().CharacterClass());
    bool isEnchantable = isAtHand && !isBroken && item.IsEnchantable(true);

    // _isDisabledButton outweighs whatever condition is passed in, so a new button should be
    // enabled through this too.
    auto enable = [this](std::string_view button, bool isEnabled) {
        UIUtil::Interactable(Element<Button>(button), isEnabled && !_isDisabledButton);
    };
    // A button tints only what is shown on it.
    ShowSetCount();
    enable("btn_setitem", row.ItemSet > 0);
    enable("btn_enchant", isEnchantable && (_func & ItemDetailRequest::Enchantable) != 0);
    // Unlike enchanting, this asks for no living character, only for a broken, unlocked item in
    // the bag.
    enable("btn_renewed", isInBag && isBroken && !item.isLocked);
    bool isWanted =
        row.ItemCategory != eItemCategory::Currency && CollectionContents::Instance().IsMaterialItem(row.ItemId);
    // Some collections are of broken items.
    enable("btn_collection", isAtHand && !item.isLocked && isWanted);
    enable("btn_trade", isAtHand && !item.isLocked && item.IsTradableItem());
    enable("btn_decomposition",
           isInBag && ResolveContents::IsTargetItem(item) && !ResolveContents::Instance().IsAwaitingReply());
    // An item that is worn itself gets an empty list from GetCompareTarget, so it cannot be
    // compared.
    enable("btn_compare", isUsable && !GetCompareTarget(item).empty());
    bool canUse = isUsable && IsUsedByHand(row.ItemCategory);
    enable("btn_useitem", canUse);

    // The two take turns: a broken item offers renewal in place of enchanting.
    SetActive("btn_enchant", !isBroken);
    SetActive("btn_renewed", isBroken);
    SetText("txt_usebutton", Localization::Get(!item.IsEquipment() ? "OBRANTIX_COMMON_POPUP_USE"
                                               : IsEquiped()       ? "OBRANTIX_COMMON_POPUP_RELEASE"
                                                                   : "OBRANTIX_COMMON_POPUP_MOUNTING"));

    using enum UICardItemSlot::Functions;
    Icon().UseFunctions(Usable, canUse && !_isDisabledButton);
    // These go by the Lockable flag of the request alone; _isDisabledButton has no influence on
    // them.
    Icon().UseFunctions(LockButton | AttachedOption | Broken | ApprisalIcon, (_func & ItemDetailRequest::Lockable) != 0,
                        true);
}

// The count shows for every item of a set, the line only if this very item is worn. With two parts
// worn and a third looked at in the bag, the count is there and the line is not.
void UIPopupItemDetail::ShowSetCount() {
    int32_t setId = Item()->itemData()->ItemSet;
    SetActive("txt_setequipcount", setId > 0);
    size_t worn = UIPopupSetItem::WornOfSet(setId).size();
    SetActive("obj_setline", worn > 0 && IsEquiped());
    if (setId > 0) SetText("txt_setequipcount", UIPopupSetItem::WornCountText(setId));
}

// The item is captured by value, so the callback has the right one whatever this popup shows when
// it runs.
void UIPopupItemDetail::OnClickSetItem() {
    UIManager::Instance().ShowUI<UIPopupSetItem>([item = Item()](UIPopupSetItem& popup) { popup.SetData(item); });
}

void UIPopupItemDetail::OnClickEnchant() {
    // SetButtonData does not test the lock for this button itself, so a locked item is answered
    // here with a message, and the popup stays open.
    if (Item()->isLocked) return UIManager::Instance().ShowSystemMessageLocalized("UI_Featured_Enchant_LockItem");
    if (!Item()->IsEnchantable(true)) return;
    UIManager::Instance().ShowUI<UIWindowEnchant>(
        [item = Item()](UIWindowEnchant& window) { window.SetItem(item, true); });
    Close();
}

void UIPopupItemDetail::OnClickRenewed() {
    // Taken before Close, so that nothing after it depends on what this popup still holds.
    ItemPtr item = Item();
    Close();
    UIManager& windows = UIManager::Instance();
    // Other screens are closed only if the window is not up yet; one that is already active stays
    // and is given the new item.
    if (!windows.GetActiveUI<UIRenewedWindow>()) windows.CloseScreenUI();
    windows.ShowUI<UIRenewedWindow>([item](UIRenewedWindow& window) { window.SetData(item); });
}

void UIPopupItemDetail::OnClickCollection() {
    // Checked before Close, so the popup stays open when the tutorial is not completed.
    if (!TutorialContents::CheckCompleted()) return;
    int itemId = Item()->itemId;
    Close();
    UIManager& windows = UIManager::Instance();
    if (!windows.GetActiveUI<UICollectionWindow>()) windows.CloseScreenUI();
    windows.ShowUI<UICollectionWindow>([itemId](UICollectionWindow& window) { window.SetCollectionSearch(itemId); });
}

void UIPopupItemDetail::OnClickTrade() {
    int itemId = Item()->itemId;
    Close();
    UIManager::Instance().CloseScreenUI();
    UITradeWindow::Open(itemId);
}

void UIPopupItemDetail::OnClickBoxDetail() {
    _isShowBoxDetail = !_isShowBoxDetail;
    ShowBox();
}

void UIPopupItemDetail::OnClickCompare() {
    // A click closes the comparison only while the first column is open. If the player has closed
    // that one and left the second, the click fills both again.
    if (_compared[0] && _compared[0]->IsActive()) return ComparePopupCloseUI();
    _compareTemplate.Then(Guarded([this](const Asset<Template>&) {
        // A centred popup moves aside for the columns. ComparePopupCloseUI does not change the
        // type back.
        if (_positionType == PosType::Center) _positionType = PosType::Right;
        ShowComparison();
        PlaceFrame();
    }));
}

bool UIPopupItemDetail::IsComparing() const {
    // Closed columns stay in the array, hidden, so being there is not enough: they must be active.
    return std::ranges::any_of(_compared, [](const auto& column) { return column && column->IsActive(); });
}

// Closing a column from here does not run its onClickClose, which belongs to its own button. The
// frame is therefore placed once, after both are hidden.
void UIPopupItemDetail::ComparePopupCloseUI() {
    for (const Ref<UIPopupItemDetailCompare>& column : _compared) {
        if (column) column->Close();
    }
    PlaceFrame();
}

InventoryManager::Items UIPopupItemDetail::GetCompareTarget(const InstanceItem& item) {
    eEquipSlotType slot = CellOf(item.itemData(), &ItemData::EquipSlotType);
    if (slot == eEquipSlotType::None || item.IsEquipedItem()) return {};
    const InventoryManager& bag = InventoryManager::Instance();
    InventoryManager::Items worn = bag.GetEquipedItem(slot);
    // Done before the list is cut, or an item without data could take the place of one that can be
    // shown.
    std::erase_if(worn, [](const ItemPtr& other) { return !other->itemData(); });
    std::ranges::stable_sort(worn, {}, [&](const ItemPtr& other) { return other->EquipSlotLR(bag.equipSet()); });
    // A slot with a left and a right side keeps up to two items, another slot one. With nothing
    // worn the size stays 0.
    worn.resize(std::min<size_t>(worn.size(), VantaCommon::IsEquipItemLR(slot) ? 2 : 1));
    return worn;
}

void UIPopupItemDetail::ShowComparison(bool onlyOpen) {
    Asset<Template> source = _compareTemplate.Result();
    InventoryManager::Items worn = GetCompareTarget(*Item());
    // An empty list sends the loop into the closing branch only, so `source` is not dereferenced
    // while there is no template.
    if (!source) worn.clear();
    for (size_t i = 0; i < _compared.size(); ++i) {
        Ref<UIPopupItemDetailCompare>& column = _compared[i];
        // When only renewing, a column that the player has closed must not open again.
        if (onlyOpen && !(column && column->IsActive())) continue;
        // With one ring worn for a slot of two, column 0 shows it and column 1 is closed.
        if (i >= worn.size()) {
            if (column) column->Close();
            continue;
        }
        // Created when first needed and then reused, which is why name, marker and callback are
        // set only here.
        if (!column) {
            column = UIManager::Instantiate<UIPopupItemDetailCompare>(*source, Element("obj_bg"));
            column->Object().SetName(std::string(comparisonNames[i]));
            column->SetComparePosition(*Element<Rectangle>(comparisonMarkers[i]));
            // Closing one column by hand leaves the other open, and the frame is placed for what
            // remains.
            column->onClickClose = [this] { PlaceFrame(); };
        }
        column->SetCompareItem(worn[i]);
    }
}

}
