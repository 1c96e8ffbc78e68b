#pragma once

#include "client/protocol/enums/Arena.h"
#include "client/ui/UIBase.h"

namespace vanta {

// How the player stands in a round of the arena, and what it takes to get on.
class UIArenaSideInfo : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // The values are points and rank in the first two rounds, kills and how many it takes in the third, and the seconds
    // that are left in the last.
    void SetSideInfo(eArenaStage stage, int value1, int value2);
};

}
