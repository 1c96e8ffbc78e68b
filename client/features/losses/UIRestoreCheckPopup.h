#pragma once

#include <cstdint>

#include "client/protocol/enums/Inventory.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What the player is about to pay for.
struct RestoreOrder {
    eLossListItemType kind{};
    ePkDropCurrencyType currency{};
    int64_t price = 0;
    // The loss that is restored; 0 extends the list instead.
    int64_t serial = 0;
};

// Asks whether to restore a loss, or to extend the list of losses. It closes with the window that lists them.
class UIRestoreCheckPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    static void Show(const RestoreOrder& order);
    // If not, the player learns what is lacking.
    static bool CanPay(const RestoreOrder& order);

protected:
    void Init() override;

private:
    void SetData(const RestoreOrder& order);
    void OnRestoration();

    RestoreOrder _order;
};

}
