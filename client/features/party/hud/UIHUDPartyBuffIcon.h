#pragma once

#include "client/combat/SkillBuffControl.h"
#include "client/features/buffs/UIHUDBuffIcon.h"

namespace vanta {

// A buff of another member of the party. Nothing happens on a touch.
class UIHUDPartyBuffIcon : public UIHUDBuffIcon {
public:
    void OnReloaded(const SkillBuffInstance& buff);

protected:
    void Init() override {}
};

}
