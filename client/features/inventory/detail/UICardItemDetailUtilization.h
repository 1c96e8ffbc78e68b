#pragma once

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A block of a crafting material's details, which leads to what can be made of it.
class UICardItemDetailUtilization : public UICard {
public:
    void SetData(InventoryManager::ItemPtr item) { _selectItem = std::move(item); }

protected:
    void Init() override;

private:
    void ShowCraftList();

    InventoryManager::ItemPtr _selectItem;
};

}
