#pragma once

#include "client/protocol/enums/Inventory.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Sells more slots for the bag. The server's reply closes it.
class UIPopupInventoryextend : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // For a scroll, or else for diamonds.
    void SetData(bool useScroll);

protected:
    void Init() override;
    void OnShow() override;

private:
    void OnClickYes();
    void OnClickVeil();

    eInventoryExpandCurrencyType _selectType = eInventoryExpandCurrencyType::Dia;
};

}
