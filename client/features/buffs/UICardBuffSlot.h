#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

struct IntegratedBuff;

// A buff's icon, in a frame that tells whether it ends by itself, stays, or does harm.
class UICardBuffSlot : public UICard {
public:
    void UpdateUI(const IntegratedBuff& buff);

private:
    void ShowFrame(std::string_view sprite);

    std::string_view _frame;
};

}
