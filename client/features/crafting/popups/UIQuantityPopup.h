#pragma once

#include <functional>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"
#include "client/ui/widgets/AmountPicker.h"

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
    void OnYes();

    ItemPtr _item;
    Ref<AmountPicker> _amount;
    std::function<void(const ItemPtr&)> _resultCallback;
};

}
