#pragma once

#include <cstdint>
#include <optional>

#include "client/features/storage/UICardStorageAuto.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What can be stored by itself, for the player to tick.
class UIWidgetStorageAuto : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // One item of each kind. An empty list changes nothing.
    void SetData(const InventoryManager::Items& items);
    // Something is ticked that is in the bag.
    bool CanPut() const;
    // By serial.
    OrderedMap<int64_t, int64_t> GetAutoPutList() const;

protected:
    void Init() override;
    void OnShow() override { SetData(InventoryManager::Instance().GetAllItemByItemID(true)); }

private:
    void OnSave();
    void OnInit();

    std::optional<CachedCards<UICardStorageAuto>> _cards;
};

}
