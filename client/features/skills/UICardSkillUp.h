#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// The ranks that a skill can reach, as a ladder: those below the chosen one are behind the player.
class UICardSkillUp : public UICard {
public:
    // Ranks count from 1. `value1` may be empty.
    void UpdateData(std::string_view value1, int select, int max);
};

}
