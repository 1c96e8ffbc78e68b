/*
 * Shows a skill's name and description and keeps its id for the button. A press closes the bag, if
 * it is open, and then opens the skill window at that skill.
 */
#include "client/features/inventory/detail/UICardItemDetailItemSkill.h"

#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailItemSkill, "UI/Inventory/UICardItemDetailItemSkill.prefab");

void UICardItemDetailItemSkill::SetData(int skillid, Row<SkillBaseData> data, std::string_view name,
                                        std::string_view desc, bool isEquipped) {
    _skillId = skillid;
    SetText("labeltitle", name);
    SetText("labelname", desc);
    // Both conditions must hold: an active skill of an item that is not worn gets no button, nor
    // does a worn item's skill of another type.
    SetActive("objskillinfo", isEquipped && CellOf(data, &SkillBaseData::SkillType) == eSkillType::ItemSkillActive);
}

void UICardItemDetailItemSkill::Init() {
    SetButtonClickHandler("btnskillinfo", [this] { ShowSkill(); });
}

void UICardItemDetailItemSkill::ShowSkill() {
    if (Ref<UIWidgetInventory> bag = UIManager::Instance().GetActiveUI<UIWidgetInventory>()) {
        bag->CloseDecomposition();
        bag->Close();
    }
    // The id is copied into the callback, which therefore does not depend on this card still being
    // there.
    UIManager::Instance().ShowUI<UIWidgetSkill>(
        [skillId = _skillId](UIWidgetSkill& book) { book.ShowItemSkillDetaillInfo(skillId); });
}

}
