/*
 * Shows the icon of one skill buff and whether it is learnt, and reports a touch through onClick,
 * which the owner must set.
 */
#include "client/features/pets/tabs/UICardPetSkill.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardPetSkill);

void UICardPetSkill::Init() {
    // Reads _buffId at the touch, so it reports the buff set last.
    SetButtonClickHandler("btn_skillok", [this] { onClick(_buffId); });
}

void UICardPetSkill::SetData(int32_t buffId, bool isLearnt) {
    _buffId = buffId;
    Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
    Element<DynamicIcon>("img_skillicon")->ShowIcon(CellOf(buff, &SkillBuff::BuffIconId));
    SetActive("obj_equip", isLearnt);
    SetActive("obj_disable", !isLearnt);
}

}
