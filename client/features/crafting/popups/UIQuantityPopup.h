#pragma once

#include <cstdint>
#include <functional>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Asks how many of an item the player wants to use.
class UIQuantityPopup : public UIBase {
public:
    using ItemPtr = InventoryManager::ItemPtr;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // The result is a copy with the chosen count. There is none if that is 0.
    void Set(const ItemPtr& item, std::function<void(const ItemPtr&)> result);

protected:
    void Init() override;

private:
    void SetCount(int64_t count);
    void OnClickShowPad();
    void OnYes();

    ItemPtr _item;
    int64_t _count = 0;
    std::function<void(const ItemPtr&)> _resultCallback;
};

}
