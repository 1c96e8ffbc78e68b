#pragma once

#include "client/features/inventory/boxes/UIPopupResultItemBox.h"

namespace vanta {

// What the player has just taken from mails.
class UIMailRecievedItemPopup : public UIPopupResultItemBox {
protected:
    void Init() override;
};

}
