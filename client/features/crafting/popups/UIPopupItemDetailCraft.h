#pragma once

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

struct CraftingData;

// A recipe, with a button that opens the crafting screen on it.
class UICardDetailCraft : public UICard, public IReusableItem {
public:
    // A row of CraftingData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnBtnShortcutsCraft();

    int _craftingId = 0;
};

// All recipes that use an item.
class UIPopupItemDetailCraft : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const InventoryManager::ItemPtr& item);

protected:
    void Init() override;

private:
    Ref<ReusableScrollRect> _list;
};

}
