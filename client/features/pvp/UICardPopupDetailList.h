#pragma once

#include "client/protocol/Pvp.h"
#include "client/ui/UIBase.h"

namespace vanta {

// One who has killed a player or helped to, and the damage done.
class UICardPopupDetailList : public UICard {
public:
    void OnReloaded(const PvpHistoryPacket& attacker);
};

}
