#pragma once

#include <string_view>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A block for each thing to tell of an item: its stats, its options, its skill, where it comes from. Those with nothing
// to tell are hidden, and a template may omit some.
class ItemDetailBlocks : public UICard {
public:
    // The item has a row. Its stats are told as differences to `compared`, which may be null.
    void SetItem(const InventoryManager::ItemPtr& item, const InstanceItem* compared = nullptr);

private:
    // Null if the block is not there, or has nothing to tell.
    template <class Card>
    Ref<Card> Show(std::string_view key, bool hasContents);
    void ShowSkill(const InstanceItem& item);
    void ShowText(std::string_view key, std::string_view titleKey, std::string_view text);
};

}
