#pragma once

#include "client/protocol/enums/Skill.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct SkillBaseData;

// One thing about a skill: whom it is for, what it costs, which buffs it gives.
class UICardSkillDetailDescription : public UICard {
public:
    // Hides the card if there is nothing to say.
    void UiSetData(SkillDescType type, const SkillBaseData& skill);
};

}
