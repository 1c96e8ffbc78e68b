#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "client/features/inventory/InventoryScrollView.h"

namespace vanta {

class UIBase;

// How many items belong to each tab.
class TabCounts {
public:
    using eShowType = InventoryScrollView::eShowType;

    explicit TabCounts(const OrderedMap<int64_t, InventoryManager::ItemPtr>& items);
    std::string operator[](eShowType tab) const { return std::to_string(_counts.at(static_cast<size_t>(tab))); }

private:
    std::array<int, 5> _counts{};
};

// The tabs above the bag's grid in a window that lets the player choose from it, and its counts: "tapshow..." and
// "lbl...ItemCnt", and "lblTotal" for the slots.
void BindBagTabs(UIBase& window, Ref<InventoryScrollView> bag);
void ShowBagCounts(UIBase& window);

}
