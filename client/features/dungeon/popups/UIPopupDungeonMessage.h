#pragma once

#include "client/features/bosses/UIBossMessagePopup.h"

namespace vanta {

// When the player is sent back from a dungeon.
class UIPopupDungeonMessage : public UIBossMessagePopup {
    bool RoundsUp() const override { return true; }
};

}
