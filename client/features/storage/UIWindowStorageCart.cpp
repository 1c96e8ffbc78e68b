// What the player is about to store or to take out.

#include <algorithm>
#include <map>
#include <utility>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

// Stack 100, 50 slots, 48 of them taken, one by 70 of the same kind; the cart holds 250. 30 fill
// up that stack, 220 remain and need 219 / 100 + 1 = 3 slots. 48 + 3 = 51 is more than 50, so the
// answer is false.
bool UIWindowStorage::RemainStorageSpace(const std::vector<BriefItem>& cart,
                                         const OrderedMap<int64_t, ItemPtr>& destination, int slotMax) {
    // What is locked and what is not do not share a stack.
    std::map<std::pair<int, bool>, int64_t> counts;
    // Entries of one kind are added up first, so that two half stacks are counted as sharing a
    // slot.
    for (const BriefItem& entry : cart) counts[{entry.itemId, entry.locked}] += entry.count;
    int64_t slots = static_cast<int64_t>(destination.Size());
    for (auto [kind, count] : counts) {
        // Raised to at least 1, because it is the divisor below.
        int stack = std::max(CellOf(DataManager::Get<LoaderItemData>().GetItemData(kind.first), &ItemData::Stack), 1);
        for (const auto& [serial, item] : destination) {
            // An item that already exceeds the stack size offers no room; without the 0 it would
            // add to what has to be placed.
            if (std::pair(item->itemId, item->isLocked) == kind) count -= std::max<int64_t>(0, stack - item->count);
        }
        // Rounds up: 100 left at a stack of 100 take one slot, 101 take two. The count may be
        // negative here when the existing stacks have more room than needed.
        if (count > 0) slots += (count - 1) / stack + 1;
    }
    return slots <= slotMax;
}

bool UIWindowStorage::IsStoragePutItem(const InstanceItem& item) {
    int moves = CellOf(item.itemData(), &ItemData::MoveType);
    // `MoveType` is a set of bits, of which only the one for the warehouse matters here.
    return (moves & static_cast<int>(eItemMoveType::Warehouse)) != 0 && !item.IsEquipedSetItem();
}

void UIWindowStorage::OnPutItem(const ItemPtr& item, int count) {
    // Asked again although the grid has the same condition, since OnAutoPut comes here without
    // passing through the grid.
    if (!IsStoragePutItem(*item)) return;
    SetStorageType(eStorageType::Put);
    _cart.AddItemToCart(*item, count);
    UpdateInfoState();
}

void UIWindowStorage::OnGetItem(const ItemPtr& item, int count) {
    SetStorageType(eStorageType::Get);
    _cart.AddItemToCart(*item, count);
    UpdateInfoState();
}

void UIWindowStorage::SetStorageType(eStorageType type) {
    if (_storageType == type) return;
    // Runs before `_storageType` changes, so that the refresh within it still sees the direction
    // the cart was filled for. The callers refresh once more after adding their item.
    if (!_cart.LstCartItems().empty()) ResetUI();
    _storageType = type;
    ShowDirection();
}

void UIWindowStorage::ShowDirection() {
    std::string direction = Localization::Get(_storageType == eStorageType::Put ? "보관" : "찾기");
    SetText("txtStoragePutGet", direction);
    SetText("txt_send", direction);
}

eCartType UIWindowStorage::CartType() const {
    return _storageType == eStorageType::Put ? eCartType::StoragePut : eCartType::StorageGet;
}

// The cart's buttons act on the selection of this grid alone. While the cart stores, an item
// picked in the warehouse counts as no selection for them.
ItemScrollView& UIWindowStorage::SourceGrid() {
    if (_storageType == eStorageType::Put) return *_inven;
    return *_storageScroll;
}

std::vector<Ref<UICardItemSlot>> UIWindowStorage::ShownCards() {
    auto cards = _inven->reusableContent().GetSlotObjectList<UICardItemSlot>();
    auto stored = _storageScroll->reusableContent().GetSlotObjectList<UICardItemSlot>();
    cards.insert(cards.end(), stored.begin(), stored.end());
    // Callers dereference `Item()` without a check, so cards without an item must not get through.
    std::erase_if(cards, [](const Ref<UICardItemSlot>& card) { return !card->Item(); });
    return cards;
}

int UIWindowStorage::GetSelectedItemId() {
    ItemPtr item = SourceGrid().GetLastSelected();
    return item ? item->itemId : 0;
}

int64_t UIWindowStorage::GetSelectedItemSerial() {
    ItemPtr item = SourceGrid().GetLastSelected();
    return item ? item->serial : 0;
}

void UIWindowStorage::OnCallback_ClickIncCount(int count) {
    ItemPtr item = SourceGrid().GetLastSelected();
    if (!item || item->count < 1) return;
    // Only the upper end is limited: with 30 in the stack, 500 becomes 30 while -5 stays -5.
    // Anything below 1 then goes to RemoveItemToCart with its sign kept.
    count = static_cast<int>(std::min<int64_t>(count, item->count));
    count >= 1 ? _cart.AddItemToCart(*item, count) : _cart.RemoveItemToCart(*item, count);
    UpdateInfoState();
}

void UIWindowStorage::OnCallback_ClickShowPad() {
    ItemPtr item = SourceGrid().GetLastSelected();
    if (!item || item->count < 1) return;
    UIKeyPadPopup::ShowPad({
        .maxNumber = static_cast<int>(std::min<int64_t>(item->count, AsManyAsPossible)),
        .fn = Guarded([this](int count) { OnCallback_ClickIncCount(count); }),
        .allowZero = false,
        .isBackBlock = true,
    });
}

void UIWindowStorage::OnCallback_ClickFunc(int index) {
    if (index == UICartComponent::FuncReset) ResetUI();
}

// The serial is looked up on both sides, and `mark` skips the side that has no such item. The mark
// is set on the item even if no card shows it at the moment.
void UIWindowStorage::UpdateAddCartItem(int /*itemId*/, int64_t serial) {
    auto mark = [&](ItemScrollView& grid, const ItemPtr& item) {
        if (!item) return;
        item->checkTarget = _cart.InCart(serial);
        if (Ref<UICardItemSlot> slot = grid.GetItemSlot(item)) slot->UpdateData();
    };
    mark(*_inven, InventoryManager::Instance().GetItem(serial));
    mark(*_storageScroll, StorageContents::Instance().GetItem(serial));
}

void UIWindowStorage::ResetUI() {
    // The marks on the items and the cart are cleared before the cards are redrawn.
    // UpdateInfoState comes last, because it takes the dimming and the main button from the now
    // empty cart.
    InventoryManager::Instance().ClearInstanceTarget();
    StorageContents::Instance().ClearInstanceData();
    _cart.RemoveAllToCart();
    for (const Ref<UICardItemSlot>& card : ShownCards()) card->UpdateData();
    UpdateInfoState();
}

void UIWindowStorage::OnActionReply(const SC_WarehouseAction& reply) {
    // Replies to other actions, such as Expand, leave the cart as it is, and so does a failed
    // move, which the player can then send again.
    bool isMove = reply.actionType == eWareHouseActionType::Put || reply.actionType == eWareHouseActionType::Get;
    // What it was for is on the other side now.
    if (isMove && reply.result == ePacketCommonResult::Success) _cart.RemoveSent();
    UpdateSlotCount();
    UpdateInfoState();
}

// Has to follow each change to the cart, the direction or the state of the request, since gold,
// dimming and buttons are derived here and not stored.
void UIWindowStorage::UpdateInfoState() {
    ShowGold();
    UpdateDimmedItems();
    bool isFree = !StorageContents::Instance().IsAwaitingReply();
    UIUtil::Interactable(Element<Button>("btn_storing_or_find"), isFree && !_cart.LstCartItems().empty());
    UIUtil::Interactable(Element<Button>("btn_expand"), isFree);
}

void UIWindowStorage::ShowGold() {
    // Shows what would be left after taking the items out, but not less than 0: with 500 gold and
    // a cost of 700 it shows 0.
    int64_t cost = _storageType == eStorageType::Get ? _cart.GetTotalCartCost() : 0;
    SetText("lbl_mygold", UIUtil::GetDisplayCurrencyText(std::max<int64_t>(0, CurrencyHelper::Currency().Gold - cost)));
}

// Dims the side from which the cart does not take. An empty cart dims neither, and the flags are
// written for all items, so old ones are cleared as well.
void UIWindowStorage::UpdateDimmedItems() {
    bool isEmpty = _cart.LstCartItems().empty();
    bool dimsStorage = !isEmpty && _storageType == eStorageType::Put;
    bool dimsBag = !isEmpty && _storageType == eStorageType::Get;
    for (const auto& [serial, item] : StorageContents::Instance().StorageItems()) item->greyEmptyTarget = dimsStorage;
    // The others are seen to be of no use here already.
    for (const auto& [serial, item] : InventoryManager::Instance().Backpack()) {
        item->greyEmptyTarget = dimsBag && IsStoragePutItem(*item);
    }
    for (const Ref<UICardItemSlot>& card : ShownCards()) card->SetGreyEmptyIcon(card->Item()->greyEmptyTarget);
}

// Space, weight and gold are checked in this order, and each failure returns with the cart intact
// and nothing sent.
void UIWindowStorage::OnBtnStoringOrFind() {
    UIManager& windows = UIManager::Instance();
    InventoryManager& bag = InventoryManager::Instance();
    StorageContents& storage = StorageContents::Instance();
    bool isPut = _storageType == eStorageType::Put;
    if (isPut && !RemainStorageSpace(_cart.LstCartItems(), storage.StorageItems(), storage.SlotMax())) {
        return windows.ShowSystemMessageLocalized("UIPK_StorageMaxSlotOverError");
    }
    if (!isPut && !RemainStorageSpace(_cart.LstCartItems(), bag.Backpack(), bag.SlotMax())) {
        return windows.ShowSystemMessageLocalized("UIPK_InventorySlotNotFoundError");
    }
    if (!isPut && bag.IsOverWeight(true)) return;
    if (!UIUtil::CheckBalance(ePriceType::Gold, _cart.GetTotalCartCost())) return windows.ShowGoldReqPopup();
    eWareHouseActionType action = isPut ? eWareHouseActionType::Put : eWareHouseActionType::Get;
    // If the request is not accepted, the cart is emptied. Only after a true result is it noted
    // what was sent, which RemoveSent relies on when the reply comes.
    if (!storage.ReqActionStorage(action, _cart.LstCartItems())) return ResetUI();
    _cart.KeepSent();
    UpdateInfoState();
    // HasGoneOn compares with this when the warehouse's items change.
    _sentFrom = {_inven->GetCurrentShowType(), _currentStorageTab, GetSelected()};
}

}
