#pragma once

#include "client/protocol/enums/Lobby.h"
#include "client/ui/UIBase.h"
#include "engine/base/DateTime.h"

namespace vanta {

// Floats over a slot of the stage, and shows that it is empty or locked, or when its character will be deleted.
class UILobbyListButton : public UICard {
public:
    void SetData(int slot);
    // In screen pixels.
    void SetPosition(Vector3 mark, Vector3 deletionBadge);

protected:
    void Init() override { ShowState(eLobbySlot::Live); }

private:
    void ShowState(eLobbySlot state);
    Routine coUpdateDeleteTime(DateTime end);

    RoutineHandle _coUpdateDeleteTime;
};

}
