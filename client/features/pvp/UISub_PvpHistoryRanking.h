#pragma once

#include "client/features/pvp/UIPvpSubPanel.h"

namespace vanta {

// The whole board, with the player's own place below it.
class UISub_PvpHistoryRanking : public UIPvpSubPanel {
public:
    void UpdateUI() override;
};

}
