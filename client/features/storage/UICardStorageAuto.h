#pragma once

#include <cstdint>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A kind of item that can be stored by itself. Its tick is kept on the device, for all characters, once it is saved.
class UICardStorageAuto : public UICard, public PoolableUI {
public:
    using ItemPtr = InventoryManager::ItemPtr;

    // The saved tick of an item id.
    static bool IsAutoStored(int itemId);

    const ItemPtr& Item() const { return _item; }
    void SetData(ItemPtr item);
    void SetToggle(bool isOn) { _check->SetOn(isOn); }
    void Save() const;
    // All of that kind in the bag, or 0 without the tick.
    int CanPutCount() const;
    // By serial: those that are not worn, and are worth something.
    OrderedMap<int64_t, int> GetItemList() const;

    void OnPush() override { _item = nullptr; }

protected:
    void Init() override;

private:
    ItemPtr _item;
    Ref<UICardItemSlot> _slot;
    Ref<Toggle> _check;
};

}
