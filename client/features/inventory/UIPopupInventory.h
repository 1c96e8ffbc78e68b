/*
 * Declares a popup around one item grid, which Init looks up and BindTab's toggle handlers then
 * switch between item types.
 */
#pragma once

#include "client/features/inventory/InventoryScrollView.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The bag's items as a popup.
class UIPopupInventory : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;

private:
    void BindTab(std::string_view key, InventoryScrollView::eShowType type);

    Ref<InventoryScrollView> _inven;
};

}
