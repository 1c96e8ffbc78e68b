#pragma once

#include "client/features/pvp/UIPvpSubPanel.h"

namespace vanta {

// The first ten of the board; three of them in person.
class UISub_PvpHistoryMain : public UIPvpSubPanel {
public:
    void UpdateUI() override;
};

}
