/*
 * Lists the bag's equipment and materials for the enchant window, sorted by how well they go with
 * the items already placed. The tab filters the bag, RankOf orders what is left, and the cards are
 * then dimmed by the same placed items. The view keeps only the tab and the list; the mode and the
 * placed items are read from the window each time, so a change there shows after the next refresh.
 * A click leads back to the window through SetItem.
 */
#include "client/features/enchant/UIViewEnchantInventory.h"

#include <algorithm>
#include <array>
#include <utility>

#include "client/core/CoroutineManager.h"
#include "client/core/item/EnchantUtil.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UITooltip.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Tab = UIViewEnchantInventory::eMenuTab;

// SetMenuTab looks a tab up here and does not check the result, so each value of eMenuTab needs an
// entry.
constexpr std::pair<Tab, const char*> EnchantTabs[] = {
    {Tab::All, "tapshowall"},
    {Tab::Equip, "tapshowequip"},
    {Tab::Material, "tapshowuse"},
};

// The smallest comes first.
using ListRank = std::array<int64_t, 10>;

// Builds a key that is compared from left to right. Places 0 and 1 belong to the placed material,
// 2 and 3 to the placed equipment, and 4 to 9 break ties by the item itself. An empty slot leaves
// its two places at 0 for every item, so it has no effect on the order.
ListRank RankOf(const InstanceItem& item, eWindowMode mode, const UIViewEnchantSlots& slots) {
    ListRank rank{};
    size_t key = 0;
    for (const auto& placed : {slots.MaterialItem(), slots.EquipmentItem()}) {
        if (placed && mode == eWindowMode::AttachOption) {
            rank[key] = !EnchantUtil::CompareToAttachOption(*placed, item);
        } else if (placed) {
            // A match is stored as 0 and so sorts first. An item that passes both comparisons has
            // 0, 0 and comes before one that passes only the second, with 1, 0.
            rank[key] = !EnchantUtil::CompareToEnchant(*placed, item, true);
            rank[key + 1] = !EnchantUtil::CompareToEnchant(*placed, item, false);
        }
        key += 2;
    }
    const ItemData& row = *item.itemData();
    // The view type runs upwards in the normal mode and downwards otherwise. Below, a minus puts
    // the higher rank, enchant level and item id first.
    rank[key++] = mode == eWindowMode::Normal ? row.ItemViewType : -row.ItemViewType;
    rank[key++] = static_cast<int64_t>(row.ItemType);
    rank[key++] = -static_cast<int64_t>(row.ItemRank);
    rank[key++] = -item.enchantLevel;
    rank[key++] = -item.itemId;
    // The slot in the bag comes last, so that equal items keep a steady order.
    rank[key] = item.slotIndex;
    return rank;
}

}

void UIViewEnchantInventory::SetMenuTab(eMenuTab tab) {
    UITooltip::HideTooltip();
    UIBaseFunction::SilentToggles silent;
    auto known = std::ranges::find(EnchantTabs, tab, &std::pair<Tab, const char*>::first);
    Element<Toggle>(known->second)->SetOn(true);
}

void UIViewEnchantInventory::UpdateItemList(const Items& items) {
    RefreshInventory(items);
    UpdateInventoryCount();
}

Ref<UICardItemSlot> UIViewEnchantInventory::GetItemSlot(const InstanceItem& target) {
    // Only the cards that the list holds at the moment are searched, so an item that is scrolled
    // away may give null.
    for (const Ref<UICardItemSlot>& card : _list->reusableContent().GetSlotObjectList<UICardItemSlot>()) {
        if (card->Item() && card->Item()->itemId == target.itemId) return card;
    }
    return nullptr;
}

void UIViewEnchantInventory::OnInitalize() {
    _list = Element<EnchantScrollView>("inventoryScrollView");
    _list->onSlotUpdated = [this](UICardItemSlot& card) { UpdateDimedItem(card); };
    _list->SetCustomUseFunction([this](const ItemPtr& item) { OnClickSlot(item); },
                                [this](const InstanceItem& item) { return CheckCanUseItem(item); },
                                Localization::Get("UI_Btn_Common_pickRegister"));
    for (const auto& [tab, key] : EnchantTabs) {
        // The tab is copied, since the handler outlives this loop.
        UIBaseFunction::SetToggleChangeHandler(Element<Toggle>(key), [this, tab = tab](bool on) {
            // The toggle that goes off is ignored before _tab is touched. For the one that goes
            // on, _tab is set first because Refresh filters by it; pressing the current tab again
            // neither reloads nor scrolls.
            if (!on || std::exchange(_tab, tab) == tab) return;
            Refresh();
            UIExtension::MoveToTop(_list);
        });
    }
}

void UIViewEnchantInventory::OnRefresh(bool /*refreshBody*/) {
    UpdateItemList({});
}

UIWindowEnchant& UIViewEnchantInventory::Window() const {
    // The cast is unchecked, so this view must be owned by a UIWindowEnchant.
    return static_cast<UIWindowEnchant&>(*OwnerUI());
}

bool UIViewEnchantInventory::Belongs(const InstanceItem& item) const {
    // RankOf dereferences the item's row, so items without one must be left out here.
    if (!item.itemData()) return false;
    // Each kind is barred only by the tab of the other one, so All lets both through.
    return (_tab != Tab::Material && UIViewEnchantSlots::IsTarget(item)) ||
           (_tab != Tab::Equip && UIViewEnchantSlots::IsMaterial(item));
}

UIViewEnchantInventory::Items UIViewEnchantInventory::GetInventory() const {
    InventoryManager* bag = InventoryManager::Existing();
    if (!bag) return {};
    eWindowMode mode = Window().WindowMode();
    const UIViewEnchantSlots& slots = Window().ViewSlots();
    std::vector<std::pair<ListRank, ItemPtr>> ranked;
    for (const ItemPtr& item : bag->GetItems([this](const InstanceItem& item) { return Belongs(item); })) {
        // The rank is worked out once for each item, not again for each comparison of the sort.
        ranked.emplace_back(RankOf(*item, mode, slots), item);
    }
    std::ranges::stable_sort(ranked, {}, &std::pair<ListRank, ItemPtr>::first);
    Items items;
    for (auto& [rank, item] : ranked) items.push_back(std::move(item));
    return items;
}

void UIViewEnchantInventory::RefreshInventory(const Items& changed) {
    Items items = GetInventory();
    ReusableContent& content = _list->reusableContent();
    content.showAllSlot = _tab == Tab::All;
    InventoryManager* bag = InventoryManager::Existing();
    // The grid has a place for each slot of the bag, but never fewer than there are items: 30
    // items in a bag of 100 give 100, and 105 items give 105.
    content.itemCountMax = std::max<int>(bag ? bag->SlotMax() : 0, std::ssize(items));
    _list->UpdateEntries({items.begin(), items.end()}, changed);
    // The other cards have been bound anew.
    for (const Ref<UICardItemSlot>& card : content.GetSlotObjectList<UICardItemSlot>()) UpdateDimedItem(*card);
}

void UIViewEnchantInventory::UpdateInventoryCount() {
    InventoryManager* bag = InventoryManager::Existing();
    if (!bag) return;
    // Counts the whole bag and not the list, so the numbers stay the same whichever tab is open.
    auto count = [bag](bool (*belongs)(const InstanceItem&)) { return std::ssize(bag->GetItems(belongs)); };
    auto equipment = count(UIViewEnchantSlots::IsTarget);
    auto materials = count(UIViewEnchantSlots::IsMaterial);
    UIBaseFunction::SetText(Element<Label>("lblEquipSlotCount"), std::to_string(equipment));
    UIBaseFunction::SetText(Element<Label>("lblUseSlotCount"), std::to_string(materials));
    // Reaching the limit is enough for red: 60 pieces of equipment and 40 materials in a bag of
    // 100 read 100/100 in red.
    bool isFull = equipment + materials >= bag->SlotMax();
    UIBaseFunction::SetText(Element<Label>("slotcount"), Format("{0}/{1}", equipment + materials, bag->SlotMax()),
                            isFull ? Color{1, 0, 0, 1} : Color());
}

void UIViewEnchantInventory::UpdateDimedItem(UICardItemSlot& card) const {
    const ItemPtr& item = card.Item();
    if (!item) return;
    bool canUse = CheckCanUseItem(*item);
    // Usable is in the normal set and not in the disabled one, so it tells which of them the card
    // has now. The functions are swapped only when that is the wrong one, and all are taken off
    // first so that none of the old set stays.
    if (card.Has(UICardItemSlot::Usable) != canUse) {
        card.UseFunctions(UICardItemSlot::All, false);
        card.UseFunctions(canUse ? EnchantScrollView::ENCHANT_ITEMSLOT_FUNCTION
                                 : EnchantScrollView::ENCHANT_DISABLE_ITEMSLOT_FUNCTION,
                          true, true);
    }
    card.SetCheckIcon(item->checkTarget);
    // An item that cannot be used already has the mark of the disabled set; the grey is for usable
    // ones that do not go with what is placed.
    card.SetGreyEmptyIcon(canUse && !IsFitting(*item));
}

// A locked item is refused in any mode. Materials pass otherwise, and so does equipment outside
// the normal mode. In the normal mode equipment has to be enchantable, unless the placed material
// is a doomed enchant scroll.
bool UIViewEnchantInventory::CheckCanUseItem(const InstanceItem& item) const {
    if (item.isLocked) return false;
    if (!item.IsEquipment() || Window().WindowMode() != eWindowMode::Normal) return true;
    const ItemPtr& material = Window().ViewSlots().MaterialItem();
    return (material && material->IsDoomedEnchantScroll()) || item.IsEnchantable(true);
}

bool UIViewEnchantInventory::IsFitting(const InstanceItem& item) const {
    const UIViewEnchantSlots& slots = Window().ViewSlots();
    // An item is held against the slot of the other kind: equipment against the placed material,
    // and a material against the placed equipment. If that slot is empty, everything fits.
    const ItemPtr& placed = item.IsEquipment() ? slots.MaterialItem() : slots.EquipmentItem();
    return !placed ||
           UIViewEnchantSlots::GoTogether(item.IsEquipment() ? item : *placed, item.IsEquipment() ? *placed : item);
}

void UIViewEnchantInventory::OnClickSlot(const ItemPtr& item) {
    // The slot has a sound of its own, and the button plays its one after this.
    int click = UIBaseFunction::GetButtonClickSound(eUISoundType::buttonClick);
    SoundManager::AddExcludeSound(click);
    // The sound is excluded for this frame only, so later presses are heard again. The callback
    // runs after this method has returned and therefore holds its own copy of the id.
    CoroutineManager::WaitForNextFrame([click] { SoundManager::RemoveExcludeSound(click); });
    Window().SetItem(item, true);
}

}
