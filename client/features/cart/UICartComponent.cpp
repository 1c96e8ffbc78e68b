/*
 * Keeps the entries of a cart and mirrors them in a layout that may arrive after the first
 * entries. AddStacks, TakeOut and KeepWholeBundles change single entries through SetItem and
 * RemoveItem, which redraw slots, choose the page and refresh the totals. Entries count units
 * while products are priced per bundle, so BundlesOf converts between the two. The window behind
 * _parents supplies the cart type, currency and selection and is told when an entry goes, so Init
 * has to come before anything that changes the cart.
 */
#include "client/features/cart/UICartComponent.h"

#include <algorithm>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/input/PointerEvents.h"
#include "engine/ui/Slider.h"

namespace vanta {

void UICartComponent::Init(ICartUI& host, Ref<SceneObject> anchor, int currencyItemId) {
    std::string address = GetCardResourcePath(host.CartType());
    // A cart type without a layout leaves _parents null, so a later call can still succeed. A set
    // _parents keeps a repeated call from loading a second layout.
    if (address.empty() || _parents) return;
    _parents = &host;
    anchor->SetActive(false);
    auto show = Guarded([this, anchor, currencyItemId](Asset<Template> layout) {
        // The anchor may be gone by the time the layout arrives.
        if (!layout || !anchor) return;
        OnLayoutLoaded(*SceneObject::Copy(layout->Root(), anchor), currencyItemId);
        anchor->SetActive(true);
    });
    // The slots take their cards from this pool.
    UIManager::Instance().CreateUIPool<UICardItemSlot>(
        Guarded([address, show] { Content::Instance().Load<Template>(address).Then(show); }));
}

void UICartComponent::OnLayoutLoaded(SceneObject& layout, int currencyItemId) {
    UIManager::ChangeFont(layout);
    UIBase::AwakeTree(layout);
    // From here on elements can be found by key. All that follows needs this, including SubInit of
    // the derived class.
    _dicEventObjects = Elements({&layout});
    SetCurrencyType(currencyItemId);
    for (int i = 0; i < MAX_CART_SLOT; ++i) {
        SetButtonClickHandlerRef(Format("obj_slot{0}", i), [this, i] { OnClickCartSlot(i); });
    }
    SubInit();
    // Entries may have come in while the layout was loading, when CardOf found no anchors. They
    // get their cards now.
    ShowSlots();
    UpdateCartUI();
}

void UICartComponent::InitInventory(Ref<InventoryScrollView> inventory) {
    _selection = inventory->OnSelectItem.Subscribe(Guarded([this](const auto&, bool) { OnInventorySelectChanged(); }));
}

void UICartComponent::Release() {
    _selection = {};
}

// The entries go without a redraw and without a call to the window. _sent goes too, so that a late
// RemoveSent takes nothing out of a cart that has been filled anew.
void UICartComponent::ClearPool() {
    _lstCartItems.clear();
    _sent.clear();
    for (Ref<UICardItemSlot>& slot : _slots) {
        if (UIManager* windows = UIManager::Existing()) windows->PushPoolObject(slot);
        slot = {};
    }
}

void UICartComponent::OnInventorySelectChanged() {
    // In a purchase the count buttons do not follow the selection in the bag.
    if (_parents && _parents->CartType() != eCartType::NpcShopBuy) UpdateCalcInfoDesc();
}

bool UICartComponent::InCart(int64_t serial) const {
    return FindBy(_lstCartItems, serial, &BriefItem::serial) != nullptr;
}

int64_t UICartComponent::GetTotalCartCount(int itemId) const {
    int64_t sum = 0;
    for (const BriefItem& entry : _lstCartItems) {
        if (entry.itemId == itemId) sum += entry.count;
    }
    return sum;
}

// Several entries can share one serial. Of 80 in the bag, with entries of 50 and 20, 10 are left.
int64_t UICartComponent::CountLeft(const InstanceItem& item) const {
    int64_t left = item.count;
    for (const BriefItem& entry : _lstCartItems) {
        if (entry.serial == item.serial) left -= entry.count;
    }
    return left;
}

int64_t UICartComponent::GetSumStackCountBySelectedItem() const {
    int selected = _parents ? _parents->GetSelectedItemId() : 0;
    return selected == 0 ? 0 : GetTotalCartCount(selected);
}

// Bundles are counted over the running sum, so that one split between two entries is counted once,
// where it is completed. With bundles of 30 and entries of 100 and 50, the first has 100 / 30 = 3
// and the second 150 / 30 - 100 / 30 = 2. packetCount must not be 0.
int UICartComponent::BundlesOf(size_t index) const {
    const BriefItem& entry = _lstCartItems.at(index);
    int64_t before = 0;
    for (size_t i = 0; i < index; ++i) {
        if (_lstCartItems[i].uid == entry.uid && _lstCartItems[i].serial == entry.serial) {
            before += _lstCartItems[i].count;
        }
    }
    return static_cast<int>((before + entry.count) / entry.packetCount - before / entry.packetCount);
}

void UICartComponent::RemoveItemToCart(const InstanceItem& item, int change) {
    // Bought entries all have serial 0, so that value identifies none of them; the item id decides
    // instead.
    bool isInCart = item.serial != 0 && InCart(item.serial);
    auto isMeant = [isInCart, itemId = item.itemId, serial = item.serial](const BriefItem& entry) {
        return isInCart ? entry.serial == serial : entry.itemId == itemId;
    };
    int64_t held = 0, taken = 0;
    for (const BriefItem& entry : _lstCartItems) {
        if (!isMeant(entry)) continue;
        held += entry.count;
        // The change counts bundles, the entries count units: -2 with bundles of 30 takes 60. The
        // product is formed in 64 bits so that a large change cannot overflow.
        taken = -int64_t{change} * entry.packetCount;
    }
    if (held == 0 || taken > held) return;
    TakeOut(isMeant, taken);
    // An entry that only shrinks goes through SetItem, which does not tell the window.
    _parents->UpdateAddCartItem(item.itemId, item.serial);
}

template <class Test>
void UICartComponent::TakeOut(Test isMeant, int64_t count) {
    // Runs backwards because RemoveItem erases: only entries already visited move up. Taking 70
    // from entries of 100 and 50 removes the second and leaves 80 in the first.
    for (int i = static_cast<int>(_lstCartItems.size()) - 1; i >= 0 && count > 0; --i) {
        BriefItem entry = _lstCartItems[i];
        if (!isMeant(entry)) continue;
        int taken = static_cast<int>(std::min<int64_t>(count, entry.count));
        count -= taken;
        entry.count -= taken;
        entry.count == 0 ? RemoveItem(i) : SetItem(std::move(entry), i);
    }
}

// Takes the units beyond the last whole bundle, from the last entries on. With bundles of 30, a
// lone entry of 100 shrinks to 90.
void UICartComponent::KeepWholeBundles(const BriefItem& like) {
    if (like.packetCount > 1) {
        TakeOut([uid = like.uid](const BriefItem& entry) { return entry.uid == uid; },
                GetTotalCartCount(like.itemId) % like.packetCount);
    }
}

void UICartComponent::RemoveSent() {
    // _sent is emptied first, so a second call takes nothing. Counts are taken, not whole entries:
    // if 50 were sent and 20 more joined the same entry, 20 stay.
    for (const BriefItem& sent : std::exchange(_sent, {})) {
        auto isMeant = [&](const BriefItem& entry) { return entry.uid == sent.uid && entry.serial == sent.serial; };
        TakeOut(isMeant, sent.count);
        _parents->UpdateAddCartItem(sent.itemId, sent.serial);
    }
}

void UICartComponent::RemoveAllToCart() {
    _sent.clear();
    // The list is emptied before the window hears of it, so each call already finds the cart
    // empty.
    std::vector<BriefItem> removed = std::exchange(_lstCartItems, {});
    ShowSlots();
    for (const BriefItem& entry : removed) _parents->UpdateAddCartItem(entry.itemId, entry.serial);
    MoveScroll(0);
    UpdateCartUI();
}

void UICartComponent::AddStacks(BriefItem like, int64_t count) {
    // At least 1, since a stack of 0 would fill all free slots with empty entries.
    int stack = std::max(CellOf(like.itemData, &ItemData::Stack), 1);
    // Lowers the outstanding count by what fits and returns that, so both loops below share one
    // balance.
    auto take = [&](int room) {
        int taken = static_cast<int>(std::min<int64_t>(count, room));
        count -= taken;
        return taken;
    };
    for (int i = 0; i < std::ssize(_lstCartItems) && count > 0; ++i) {
        BriefItem entry = _lstCartItems[i];
        if (entry.uid != like.uid || entry.serial != like.serial || entry.count >= stack) continue;
        entry.count += take(stack - entry.count);
        SetItem(entry, i);
    }
    // What finds no slot stays in count and is lost. With bundles of 30, a stack of 100 and one
    // free slot, 150 units put 100 in, and KeepWholeBundles cuts them to 90.
    while (count > 0 && _lstCartItems.size() < MAX_CART_SLOT) {
        like.count = take(stack);
        _lstCartItems.push_back(like);
        // The entry must exist before SetItem, which replaces the one at an index and does not
        // append.
        SetItem(like, static_cast<int>(_lstCartItems.size()) - 1);
    }
    KeepWholeBundles(like);
}

void UICartComponent::SetItem(BriefItem entry, int index) {
    _lstCartItems.at(index) = std::move(entry);
    ShowSlots(index, 1);
    MoveScroll(index);
    UpdateCartUI();
}

void UICartComponent::RemoveItem(int index) {
    // A copy, as the window is told its ids after it has been erased.
    BriefItem removed = _lstCartItems[index];
    _lstCartItems.erase(_lstCartItems.begin() + index);
    // The others move up, maybe under a finger.
    if (Ref<SceneObject> slots = GetUIEventObjectRef("scroll_shop")) PointerEvents::Instance().CancelClicks(*slots);
    // Every slot from here on shows another entry now, and the last one becomes empty.
    ShowSlots(index);
    _parents->UpdateAddCartItem(removed.itemId, removed.serial);
    UpdateCartUI();
    // If the sixth entry goes, index 5 starts a page and equals the new size, so the view turns
    // back to the page of slot 4.
    bool isPageEmpty = index % SLOTS_PER_PAGE == 0 && index == std::ssize(_lstCartItems);
    if (isPageEmpty && index > 0) MoveScroll(index - 1);
}

void UICartComponent::OnClickCartSlot(int index) {
    // The buttons of empty slots are bound as well.
    if (index >= std::ssize(_lstCartItems)) return;
    BriefItem entry = _lstCartItems[index];
    RemoveItem(index);
    // The entry may have held part of a bundle that another one continues. Without this step the
    // other would keep units that cannot be bought.
    KeepWholeBundles(entry);
    _parents->OnClickCartSlot(index);
}

void UICartComponent::MoveScroll(int index) {
    // Slots 0 to 4 are page 0, slots 5 to 9 page 1.
    if (Ref<PageSnap> pages = GetUIEventObjectRef<PageSnap>("scroll_shop")) pages->JumpTo(index / SLOTS_PER_PAGE);
}

void UICartComponent::ShowSlots(int first, int count) {
    for (int i = first; i < std::min(first + count, MAX_CART_SLOT); ++i) {
        bool isFilled = i < std::ssize(_lstCartItems);
        // Only a filled slot may create a card; an empty one just hides the card it has, if any.
        Ref<UICardItemSlot> card = isFilled ? CardOf(i) : _slots[i];
        if (!card) continue;
        card->SetData(isFilled ? std::make_shared<InstanceShopItem>(_lstCartItems[i]) : nullptr);
        card->Object().SetActive(isFilled);
    }
}

Ref<UICardItemSlot> UICartComponent::CardOf(int index) {
    Ref<Rectangle> anchor = GetUIEventObjectRef<Rectangle>(Format("obj_slot{0}", index));
    // A card once made stays with its slot until ClearPool. Before the layout has loaded there is
    // no anchor, and the result is null.
    if (_slots[index] || !anchor) return _slots[index];
    Ref<UICardItemSlot> card = UIManager::Instance().PopPoolObject<UICardItemSlot>(&anchor->Object());
    if (!card) return {};
    card->Object().SetParent(&anchor->Object(), Placing::KeepLocal);
    card->RectTransform().SetAnchor(Anchor::Center);
    card->RectTransform().SetAnchoredPosition({});
    card->RectTransform().SetSizeDelta(anchor->SizeDelta());
    // All functions are switched off first, so that just those of a cart slot remain on.
    card->UseFunctions(UICardItemSlot::All, false);
    card->UseFunctions(CART_ITEM_SLOT_ATTR, true);
    return _slots[index] = card;
}

int64_t UICartComponent::GetTotalCartCost() const {
    int64_t sum = 0;
    for (size_t i = 0; i < _lstCartItems.size(); ++i) sum += CostOf(i);
    return sum;
}

int64_t UICartComponent::CostOf(size_t index) const {
    eCartType type = _parents->CartType();
    int productCost = _lstCartItems[index].productCost;
    // Here the price already covers the whole entry, so it is not multiplied.
    if (type == eCartType::StoragePut || type == eCartType::StorageGet) return productCost;
    // At a price of 50 a bundle, entries with 3 and 2 bundles cost 150 and 100. The factor is
    // widened first so that the product cannot overflow an int.
    int64_t price = int64_t{productCost} * BundlesOf(index);
    if (type == eCartType::NpcShopSell) return price;
    return UseTax() ? price + DataManager::Get<LoaderConstantConfig>().GetTaxOn(price) : price;
}

bool UICartComponent::IsEnoughCurrency(eCartType type) const {
    // A sale needs no money, and having exactly the total is enough elsewhere.
    return type == eCartType::NpcShopSell || _parents->GetHasCurrency() >= GetTotalCartCost();
}

float UICartComponent::GetTax() const {
    return UseTax() ? DataManager::Get<LoaderConstantConfig>().GetTax() : 0;
}

float UICartComponent::GetTotalWeight() const {
    float weight = 0;
    for (const BriefItem& entry : _lstCartItems) {
        weight += CellOf(entry.itemData, &ItemData::ItemWeight) * static_cast<float>(entry.count);
    }
    return weight;
}

float UICartComponent::WeightChange() const {
    eCartType type = _parents->CartType();
    bool isGain = type == eCartType::NpcShopBuy || type == eCartType::StorageGet;
    // Selling and storing lighten the bag, hence the minus sign.
    return isGain ? GetTotalWeight() : -GetTotalWeight();
}

bool UICartComponent::IsOverWeight() const {
    // A rate of exactly 1 is a full bag and still allowed.
    return InventoryManager::Instance().InventoryFillRate(WeightChange()) > 1;
}

std::string UICartComponent::GetWeightText(float rate) const {
    return Format("{0:P0}", rate);
}

void UICartComponent::RefreshShopSliderValue() {
    Ref<Slider> bar = GetUIEventObjectRef<Slider>("slr_weight");
    if (!bar) return;
    float rate = InventoryManager::Instance().InventoryFillRate(WeightChange());
    bar->SetValue(rate);
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_weightrate"), GetWeightText(rate));
    UIBaseFunction::SetColor(GetUIEventObjectRef<Image>("img_weight"), InventoryManager::GetFillRateColor(rate));
}

void UICartComponent::UpdateCartUI() {
    Ref<Label> costTitle = GetUIEventObjectRef<Label>("lbl_costtitle");
    // This label also serves as the test that the layout is there. Without it neither _parents is
    // used nor the total, the amount or the weight bar refreshed.
    if (!costTitle) return;
    eCartType type = _parents->CartType();
    UIBaseFunction::SetText(costTitle, Localization::Get(GetCostTitleName(type)));
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_totalcost"),
                            UIUtil::GetDisplayCurrencyText(GetTotalCartCost()),
                            IsEnoughCurrency(type) ? Color() : UIUtil::GetImpossibleColor());
    UIBaseFunction::SetActive(GetUIEventObjectRef("txt_cartempty"), _lstCartItems.empty());
    UpdateCartTypeObject(type);
    UpdateCalcInfoDesc();
    RefreshShopSliderValue();
}

void UICartComponent::UpdateCalcInfoDesc() {
    bool isSelected = _parents && _parents->GetSelectedItemId() > 0;
    if (Ref<AmountPicker> amount = GetUIEventObjectRef<AmountPicker>("obj_amount")) {
        // Without a selection the picker gets a count of 0 and both flags off.
        amount->Show(GetSumStackCountBySelectedItem(), isSelected, isSelected);
    }
}

void UICartComponent::SetCurrencyType(int itemId) {
    Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    Ref<Image> image = GetUIEventObjectRef<Image>("spr_cost");
    if (row && image) UIManager::Instance().LoadIconSpriteAsync(row->IconId, image);
}

void UICartComponent::SetShopButtonGroup(bool showButtons) {
    // A sale shows neither group, whatever showButtons says.
    bool isSale = _parents->CartType() == eCartType::NpcShopSell;
    UIBaseFunction::SetActive(GetUIEventObjectRef("obj_buttons"), showButtons && !isSale);
    UIBaseFunction::SetActive(GetUIEventObjectRef("obj_toggles"), !showButtons && !isSale);
}

void UICartComponent::SetButtonClickHandlerRef(std::string_view key, std::function<void()> onClick,
                                               eUISoundType clickSound, int customSoundId) {
    UIBaseFunction::SetButtonClickHandler(GetUIEventObjectRef<Button>(key), std::move(onClick), clickSound,
                                          customSoundId);
}

void UICartComponent::SetToggleEventHandlerRef(std::string_view key, std::function<void(bool)> onValueChange) {
    UIBaseFunction::SetToggleChangeHandler(GetUIEventObjectRef<Toggle>(key), std::move(onValueChange));
}

// The elements exist only once the layout has loaded, so SubInit is the earliest place for this
// call. The picker may be absent. The handlers read _parents when they are pressed.
void UICartComponent::BindCountButtons(eUISoundType resetSound) {
    if (Ref<AmountPicker> amount = GetUIEventObjectRef<AmountPicker>("obj_amount")) {
        amount->onStep = [this](int change) { _parents->OnCallback_ClickIncCount(change); };
        amount->onType = [this] { _parents->OnCallback_ClickShowPad(); };
    }
    BindFunc("btn_empty", FuncReset, resetSound);
}

void UICartComponent::BindFunc(std::string_view key, int index, eUISoundType clickSound) {
    SetButtonClickHandlerRef(key, [this, index] { _parents->OnCallback_ClickFunc(index); }, clickSound);
}

}
