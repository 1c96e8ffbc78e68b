/*
 * Fills a skill card from a table row and the level that the guild has reached. SetData keeps the
 * skill, level and buff rows, which the tab reads back for its details, and a tap only calls
 * onSelect, so the card never marks itself as selected.
 */
#include "client/features/guild/tabs/UICardGuildSkillList.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildSkillList);

void UICardGuildSkillList::Init() {
    SetButtonClickHandler("btn_select", [this] { onSelect(); });
}

void UICardGuildSkillList::SetData(Row<GuildSkill> skill) {
    int level = skill ? GuildManager::Instance().Skills().LevelOf(skill->id) : 0;
    _skill = skill;
    _hasSkill = level > 0;
    // A skill not yet learned has level 0 and borrows the row of level 1, so its card still has a
    // name and icons. _hasSkill keeps the two cases apart.
    _level = DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(skill, std::max(1, level));
    _buff = GuildSkills::BuffOf(_level);

    // An empty place cannot be tapped, so the player cannot select it.
    SetActive("btn_select", static_cast<bool>(skill));
    Element<DynamicIcon>("img_icon")->ShowIcon(CellOf(_buff, &SkillBuff::BuffIconId));
    Element<DynamicIcon>("img_level")->ShowIcon(CellOf(_level, &GuildSkillEnchant::EnchantIcon));
    SetText("txt_name", GuildSkills::NameOf(_level));
    SetActive("obj_disabled", !_hasSkill);
    bool isPassive = skill && LoaderGuildSkill::isPassiveSkill(*skill);
    SetActive("obj_markpassive", isPassive);
    SetActive("obj_markactive", !isPassive);
}

}
