#pragma once

#include <cstdint>

#include "client/protocol/enums/Arena.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The scoreboard of a round of the arena, with the time that is left of it.
class UIArenaInfo : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void SetStage(eArenaStage stage);
    void RefreshTime();

    // Of the two teams: the flags that they hold, and the monsters that they have killed.
    void SetRound1Point(int32_t team1, int32_t team2);
    void SetRound2Point(int32_t team1, int32_t team2);
    // Of the player's own team.
    void SetRound3Point(int32_t point);
    void SetRound4Point(int32_t point);

protected:
    void OnShow() override;

private:
    Routine coUpdateTime();

    RoutineHandle _coUpdateTime;
};

}
