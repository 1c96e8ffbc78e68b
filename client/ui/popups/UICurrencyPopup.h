#pragma once

#include "client/ui/popups/UICommonPopup.h"

namespace vanta {

// Asks whether to pay a price. The back key closes it and runs nothing.
class UICurrencyPopup : public UICommonPopup {
public:
    void Display(const PopupCurrencyParam& param);
};

}
