// What the UI framework needs of the bag.

#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"

namespace vanta {
namespace {

using ItemPtr = InventoryManager::ItemPtr;

// Forwards the framework's GameInventory calls to InventoryManager, fetching the instance on each
// call, so it holds no state of its own.
class BagOfManager : public GameInventory {
public:
    int64_t GetItemStackCount(int itemId) override { return Bag().GetItemStackCount(itemId); }
    // Items waiting for a slot count too, since they are in the backpack as well.
    bool IsInBackpack(int64_t serial) override { return static_cast<bool>(Bag().GetItem(serial)); }
    bool Overflows() override { return !Bag().OverBackpack().empty(); }
    bool IsInOverBackpack(int64_t serial) override {
        ItemPtr item = Bag().GetItem(serial);
        return item && Bag().IsInOverBackpack(*item);
    }
    // False marks a use by the player's own hand, so messages about waiting are not held back.
    void UseItem(const ItemPtr& item) override { Bag().UseItem(item, false); }
    void ItemLock(const ItemPtr& item, bool isLock) override { InventoryManager::ItemLock(item, isLock); }
    void ShowItemDetail(const ItemPtr& item, const ItemDetailRequest& request) override {
        UIPopupItemDetail::Open(item, request);
    }
    void ShowBagExpansion() override {
        // The popup learns just whether there is an expansion scroll, as of the moment it is
        // requested.
        bool hasScroll = !Bag().GetItemsByType(eItemType::InvenSlotExpansion).empty();
        UIManager::Instance().ShowUI<UIPopupInventoryextend>(
            [hasScroll](UIPopupInventoryextend& popup) { popup.SetData(hasScroll); });
    }

private:
    static InventoryManager& Bag() { return InventoryManager::Instance(); }
};

// Nothing refers to this object by name; it does its work by being constructed.
const GameInventory::Provided<BagOfManager> bagOfManager;

}
}
