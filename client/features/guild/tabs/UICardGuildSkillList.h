#pragma once

#include <functional>

#include "client/data/Row.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Guild.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A skill of the guild: at the level that it has reached, or, greyed, at the first one.
class UICardGuildSkillList : public UICard {
public:
    std::function<void()> onSelect;

    // Null leaves its place empty.
    void SetData(Row<GuildSkill> skill);
    void UpdateSelection(bool isSelected) { SetActive("obj_select", isSelected); }

    // These are null for an empty place, or where the tables lack them.
    Row<GuildSkill> SkillData() const { return _skill; }
    Row<GuildSkillEnchant> EnchantData() const { return _level; }
    Row<SkillBuff> BuffData() const { return _buff; }
    bool HasSkill() const { return _hasSkill; }

protected:
    void Init() override;

private:
    Row<GuildSkill> _skill;
    Row<GuildSkillEnchant> _level;
    Row<SkillBuff> _buff;
    bool _hasSkill = false;
};

}
