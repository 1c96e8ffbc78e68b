#pragma once

#include <string_view>

#include "client/data/Row.h"
#include "client/data/records/Skill.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A block of an item's details: the skill that comes with it.
class UICardItemDetailItemSkill : public UICard {
public:
    // While the item is worn, a button leads to a skill that the player uses.
    void SetData(int skillid, Row<SkillBaseData> data, std::string_view name, std::string_view desc, bool isEquipped);

protected:
    void Init() override;

private:
    void ShowSkill();

    int _skillId = 0;
};

}
