/*
 * Shows a monster with an icon for its grade and a toggle that tells whether it is the selected
 * one. The card does not decide that: a touch reports the monster's id through onSelect, and the
 * toggle follows the entry at each update.
 */
#include "client/features/worldmap/places/UICardAreaRewardInfo_Monster.h"

#include "client/core/text/Localization.h"
#include "client/data/records/Character.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardAreaRewardInfo_Monster, "UI/WorldMap/UICardAreaRewardInfo_Monster.prefab");

namespace {

// A grade that is neither of the two tested gets the normal icon.
int GradeIcon(eGrade grade) {
    constexpr int Normal = 7010;
    constexpr int Elite = 7011;
    constexpr int Boss = 7012;
    return grade == eGrade::Boss_normal ? Boss : grade == eGrade::Elite_normal ? Elite : Normal;
}

}

void UICardAreaRewardInfo_Monster::Init() {
    SetToggleChangeHandler("toggle", [this](bool isOn) { OnToggleChange(isOn); });
}

void UICardAreaRewardInfo_Monster::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<AreaMonster>();
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    _monster = entry->monster;
    SetText("lbl_monstername", Localization::Get(_monster->CharacterName));
    Element<DynamicIcon>("img_monster")->ShowIcon(GradeIcon(_monster->Grade));
    // Silently, or filling the card would count as a touch and report a selection.
    Element<Toggle>("toggle")->SetOnSilently(entry->isSelected);
}

void UICardAreaRewardInfo_Monster::OnToggleChange(bool isOn) {
    // A second touch does not deselect it.
    if (!isOn) return Element<Toggle>("toggle")->SetOnSilently(true);
    if (onSelect) onSelect(_monster->Id);
}

}
