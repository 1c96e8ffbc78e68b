#pragma once

#include "client/data/StatOption.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What the guild's skills add to a stat of its members.
class UICardGuildSkillStat : public UICard {
public:
    void OnReloaded(const StatOption& stat);
};

}
