/*
 * Connects a window's four bag tabs to an InventoryScrollView and writes the counts above it.
 * TabCounts tallies the bag once by inventory type, and ShowBagCounts turns the tallies into text.
 */
#include "client/features/inventory/BagTabs.h"

#include <utility>

#include "client/ui/UIBase.h"
#include "client/ui/UIUtil.h"

namespace vanta {

TabCounts::TabCounts(const OrderedMap<int64_t, InventoryManager::ItemPtr>& items) {
    for (const auto& [serial, item] : items) {
        // at() throws if a type lies outside the five counters.
        ++_counts.at(static_cast<size_t>(InventoryScrollView::GetInventoryType(*item)));
    }
}

void BindBagTabs(UIBase& window, Ref<InventoryScrollView> bag) {
    using enum InventoryScrollView::eShowType;
    constexpr std::pair<const char*, InventoryScrollView::eShowType> Tabs[] = {
        {"tapshowall", All}, {"tapshowequip", Equip}, {"tapshowuse", Use}, {"tapshowetc", Etc}};
    for (auto [key, type] : Tabs) {
        window.SetToggleChangeHandler(key, [bag, type](bool isOn) {
            // The tab that goes off is reported too; only the one that goes on may set the type.
            if (isOn && bag) bag->SetShowType(type, false, false, false);
        });
    }
}

void ShowBagCounts(UIBase& window) {
    using enum InventoryScrollView::eShowType;
    const InventoryManager& bag = InventoryManager::Instance();
    // Waiting items are counted, so 32/30 is possible; at 0 free slots or fewer the colour
    // changes.
    window.SetText("lblTotal", Format("{0}/{1}", bag.Backpack().Size(), bag.SlotMax()),
                   bag.GetEmptySlotCount() > 0 ? Color() : UIUtil::GetImpossibleColor());
    TabCounts counts(bag.Backpack());
    window.SetText("lblEquipItemCnt", counts[Equip]);
    window.SetText("lblUseItemCnt", counts[Use]);
    window.SetText("lblEtcItemCnt", counts[Etc]);
}

}
