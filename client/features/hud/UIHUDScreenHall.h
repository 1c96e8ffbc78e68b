#pragma once

#include <limits>

#include "client/ui/UIBase.h"

namespace vanta {

// Darkens the screen, below the rest of the HUD, while the character is blind.
class UIHUDScreenHall : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }
    int OrderInHierachy() const override { return std::numeric_limits<int>::min(); }

protected:
    // It is created with the HUD, whether the character is blind or not.
    void OnLoadAfter() override;
};

}
