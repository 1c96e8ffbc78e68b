#pragma once

#include <memory>

#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

// A material that restoring takes, with how many the player has of it.
class UICardRenewedSlot : public UICard {
public:
    struct RenewedUIData {
        // Null for an empty card.
        std::shared_ptr<InstanceItem> materialItem;
        int64_t heldCount = 0;
        int64_t neededCount = 0;

        RenewedUIData() = default;
        RenewedUIData(int itemId, int64_t heldCount, int64_t neededCount)
            : materialItem(std::make_shared<InstanceItem>(itemId, 1)), heldCount(heldCount), neededCount(neededCount) {}

        bool IsRenewed() const { return materialItem && heldCount >= neededCount; }
    };

    // Only its box is seen until SetActiveCard. Without a material the card is hidden.
    void SetData(RenewedUIData data);
    const RenewedUIData& Data() const { return _data; }
    void InitialCardData() { SetData({}); }
    void SetActiveCard(bool enable);
    // It lights up only if the player has enough.
    void SetActiveEffect(bool enable) { SetActive("itemCheckFX", enable && _data.IsRenewed()); }

protected:
    void Init() override;

private:
    RenewedUIData _data;
    Ref<UICardItemSlot> _slot;
};

}
