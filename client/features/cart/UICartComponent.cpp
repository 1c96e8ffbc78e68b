#include "client/features/cart/UICartComponent.h"

#include <algorithm>
#include <utility>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {

void UICartComponent::Init(ICartUI& host, Ref<SceneObject> anchor, int currencyItemId) {
    std::string address = GetCardResourcePath(host.CartType());
    if (address.empty() || _parents) return;
    _parents = &host;
    anchor->SetActive(false);
    auto show = Guarded([this, anchor, currencyItemId](Asset<Template> layout) {
        if (!layout || !anchor) return;
        OnLayoutLoaded(*SceneObject::Copy(layout->Root(), anchor), currencyItemId);
        anchor->SetActive(true);
    });
    // The slots take their cards from this pool.
    UIManager::Instance().CreateUIPool<UICardItemSlot>(
        Guarded([address, show] { Content::Instance().Load<Template>(address).Then(show); }));
}

void UICartComponent::OnLayoutLoaded(SceneObject& layout, int currencyItemId) {
    _dicEventObjects = Elements({&layout});
    SetCurrencyType(currencyItemId);
    SetButtonClickHandlerRef("btn_up1", [this] { OnClickIncCount(10); });
    SetButtonClickHandlerRef("btn_up2", [this] { OnClickIncCount(100); });
    for (int i = 0; i < MAX_CART_SLOT; ++i) {
        SetButtonClickHandlerRef(Format("obj_slot{0}", i), [this, i] { OnClickCartSlot(i); });
    }
    SubInit();
    ShowSlots();
    UpdateCartUI();
}

void UICartComponent::InitInventory(Ref<InventoryScrollView> inventory) {
    _selection = inventory->OnSelectItem.Subscribe([this](const auto&, bool) { OnInventorySelectChanged(); });
}

void UICartComponent::Release() {
    _selection = {};
}

void UICartComponent::ClearPool() {
    _lstCartItems.clear();
    for (Ref<UICardItemSlot>& slot : _slots) {
        if (UIManager* windows = UIManager::Existing()) windows->PushPoolObject(slot);
        slot = {};
    }
}

void UICartComponent::OnInventorySelectChanged() {
    if (_parents && _parents->CartType() != eCartType::NpcShopBuy) UpdateCalcInfoDesc();
}

bool UICartComponent::InCart(int64_t serial) const {
    return std::ranges::find(_lstCartItems, serial, &BriefItem::serial) != _lstCartItems.end();
}

int UICartComponent::GetTotalCartCount(int itemId) const {
    int sum = 0;
    for (const BriefItem& entry : _lstCartItems) {
        if (entry.itemId == itemId) sum += entry.count;
    }
    return sum;
}

int UICartComponent::GetSumStackCountBySelectedItem() const {
    int selected = _parents ? _parents->GetSelectedItemId() : 0;
    return selected == 0 ? 0 : GetTotalCartCount(selected);
}

void UICartComponent::RemoveItemToCart(const InstanceItem& item, int change) {
    auto find = [&](auto wanted, auto member) {
        auto found = std::find_if(_lstCartItems.rbegin(), _lstCartItems.rend(),
                                  [&](const BriefItem& entry) { return entry.*member == wanted; });
        return static_cast<int>(_lstCartItems.rend() - found) - 1;
    };
    int index = item.serial == 0 ? -1 : find(item.serial, &BriefItem::serial);
    if (index < 0) index = find(item.itemId, &BriefItem::itemId);
    if (index < 0) return;
    BriefItem entry = _lstCartItems[index];
    int64_t left = entry.count + int64_t{change} * entry.packetCount;
    if (left < 0) return;
    if (left == 0) return RemoveItem(index);
    entry.count = static_cast<int>(left);
    SetItem(entry, index);
    _parents->UpdateAddCartItem(entry.itemId, entry.serial);
}

void UICartComponent::RemoveAllToCart() {
    InventoryManager::Items marked;
    for (const BriefItem& entry : _lstCartItems) {
        InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(entry.serial);
        if (!item) continue;
        item->checkTarget = false;
        marked.push_back(item);
    }
    Ref<UIWidgetInventory> bag = UIManager::Find<UIWidgetInventory>();
    if (bag && !marked.empty()) bag->UpdateItemList(marked);
    _lstCartItems.clear();
    ShowSlots();
    MoveScroll(0);
    UpdateCartUI();
}

void UICartComponent::AddStacks(BriefItem like, int count) {
    int stack = std::max(CellOf(like.itemData, &ItemData::Stack), 1);
    int most = std::max(like.packetCount, stack - stack % like.packetCount);
    auto take = [&](int room) {
        int taken = std::min(count, room);
        count -= taken;
        return taken;
    };
    for (int i = 0; i < std::ssize(_lstCartItems) && count > 0; ++i) {
        BriefItem entry = _lstCartItems[i];
        if (entry.itemId != like.itemId || entry.serial != like.serial || entry.IsMaxStack()) continue;
        entry.count += take(most - entry.count);
        SetItem(entry, i);
    }
    while (count > 0 && _lstCartItems.size() < MAX_CART_SLOT) {
        like.count = take(most);
        AddItem(like);
    }
}

void UICartComponent::AddItem(BriefItem entry) {
    if (_lstCartItems.size() >= MAX_CART_SLOT) return;
    _lstCartItems.push_back(entry);
    SetItem(std::move(entry), static_cast<int>(_lstCartItems.size()) - 1);
}

void UICartComponent::SetItem(BriefItem entry, int index) {
    _lstCartItems.at(index) = std::move(entry);
    ShowSlots(index, 1);
    MoveScroll(index);
    UpdateCartUI();
}

void UICartComponent::RemoveItem(int index) {
    if (index < 0 || index >= std::ssize(_lstCartItems)) return;
    BriefItem removed = _lstCartItems[index];
    _lstCartItems.erase(_lstCartItems.begin() + index);
    ShowSlots(index);
    _parents->UpdateAddCartItem(removed.itemId, removed.serial);
    UpdateCartUI();
    bool isPageEmpty = index % SLOTS_PER_PAGE == 0 && index == std::ssize(_lstCartItems);
    if (isPageEmpty && index > 0) MoveScroll(index - 1);
}

void UICartComponent::OnClickCartSlot(int index) {
    RemoveItem(index);
}

void UICartComponent::MoveScroll(int index) {
    if (Ref<PageSnap> pages = GetUIEventObjectRef<PageSnap>("scroll_shop")) pages->JumpTo(index / SLOTS_PER_PAGE);
}

void UICartComponent::ShowSlots(int first, int count) {
    for (int i = first; i < std::min(first + count, MAX_CART_SLOT); ++i) {
        bool isFilled = i < std::ssize(_lstCartItems);
        Ref<UICardItemSlot> card = isFilled ? CardOf(i) : _slots[i];
        if (!card) continue;
        card->SetData(isFilled ? std::make_shared<InstanceShopItem>(_lstCartItems[i]) : nullptr);
        card->Object().SetActive(isFilled);
    }
}

Ref<UICardItemSlot> UICartComponent::CardOf(int index) {
    Ref<Rectangle> anchor = GetUIEventObjectRef<Rectangle>(Format("obj_slot{0}", index));
    if (_slots[index] || !anchor) return _slots[index];
    Ref<UICardItemSlot> card = UIManager::Instance().PopPoolObject<UICardItemSlot>(&anchor->Object());
    if (!card) return {};
    card->Object().SetParent(&anchor->Object(), Placing::KeepLocal);
    card->RectTransform().SetAnchor(Anchor::Center);
    card->RectTransform().SetAnchoredPosition({});
    card->RectTransform().SetSizeDelta(anchor->SizeDelta());
    card->UseFunctions(UICardItemSlot::All, false);
    card->UseFunctions(CART_ITEM_SLOT_ATTR, true);
    return _slots[index] = card;
}

int64_t UICartComponent::GetTotalCartCost() const {
    return Sum(_lstCartItems, [this](const BriefItem& entry) { return CostOf(entry); });
}

int64_t UICartComponent::CostOf(const BriefItem& entry) const {
    eCartType type = _parents->CartType();
    if (type == eCartType::StoragePut || type == eCartType::StorageGet) return entry.productCost;
    if (type == eCartType::NpcShopSell) return int64_t{entry.productCost} * entry.count;
    int64_t price = int64_t{entry.productCost} * (entry.count / std::max(entry.packetCount, 1));
    // The server computes the tax in single precision, too.
    return price + static_cast<int64_t>(GetTax() / 100 * static_cast<float>(price));
}

bool UICartComponent::IsEnoughCurrency(eCartType type) const {
    return type == eCartType::NpcShopSell || CurrencyHelper::Currency().Gold >= GetTotalCartCost();
}

float UICartComponent::GetTax() const {
    return UseTax() ? static_cast<float>(DataManager::Get<LoaderConstantConfig>().Expect("Tax").Value1) : 0;
}

float UICartComponent::GetTotalWeight() const {
    float weight = 0;
    for (const BriefItem& entry : _lstCartItems) {
        weight += CellOf(entry.itemData, &ItemData::ItemWeight) * static_cast<float>(entry.count);
    }
    return weight;
}

bool UICartComponent::IsOverWeight() const {
    float change = 0;
    if (_parents->CartType() == eCartType::NpcShopBuy) change = GetTotalWeight();
    if (_parents->CartType() == eCartType::NpcShopSell) change = -GetTotalWeight();
    return InventoryManager::Instance().InventoryFillRate(change) > 1;
}

void UICartComponent::UpdateCartUI() {
    Ref<Label> costTitle = GetUIEventObjectRef<Label>("lbl_costtitle");
    if (!costTitle) return;
    eCartType type = _parents->CartType();
    UIBaseFunction::SetText(costTitle, Localization::Get(GetCostTitleName(type)));
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_totalcost"),
                            UIUtil::GetDisplayCurrencyText(GetTotalCartCost()),
                            IsEnoughCurrency(type) ? Color() : UIUtil::GetImpossibleColor());
    UIBaseFunction::SetActive(GetUIEventObjectRef("txt_cartempty"), _lstCartItems.empty());
    UpdateCartTypeObject(type);
    UpdateCalcInfoDesc();
}

void UICartComponent::UpdateCalcInfoDesc() {
    bool isSelected = _parents && _parents->GetSelectedItemId() > 0;
    for (std::string_view key : {"btn_up1", "btn_up2", "btn_upMax", "btn_calc"}) {
        UIUtil::Interactable(GetUIEventObjectRef<Button>(key), isSelected);
    }
}

void UICartComponent::SetCurrencyType(int itemId) {
    Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    Ref<Image> image = GetUIEventObjectRef<Image>("spr_cost");
    if (row && image) UIManager::Instance().LoadIconSpriteAsync(row->IconId, image);
}

void UICartComponent::SetShopButtonGroup(bool showButtons) {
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

void UICartComponent::OnChangedToggleFunc(bool isOn, int index) {
    if (toggleEventCallback) toggleEventCallback(isOn, index);
}

}
