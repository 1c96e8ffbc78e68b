#pragma once

#include <functional>

#include "client/features/inventory/detail/UIItemDetailColumn.h"

namespace vanta {

// An item that the character wears, beside the popup of another one. It has no actions but its lock.
class UIPopupItemDetailCompare : public UIItemDetailColumn {
public:
    // Runs when the player has closed it.
    std::function<void()> onClickClose;

    bool EquipGem() const override { return false; }
    // It stays with the popup that it belongs to, hidden.
    void Close() override { Object().SetActive(false); }

    void SetCompareItem(const ItemPtr& item);
    void SetComparePosition(const Rectangle& marker) { PlaceAt(RectTransform(), marker); }

protected:
    void Init() override;
};

}
