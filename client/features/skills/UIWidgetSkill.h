#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Skill.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

class UICardSkillSlot;

// The skill book: the skills of the character's class and of those that it came from, those of all classes, and those
// of worn items. The selected one is explained in the panel beside it, and goes into the quick slot that the player
// touches next.
class UIWidgetSkill : public UIBase {
public:
    enum class eSkillOwnerType { Specific, Common, Item };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }
    bool HideWhenClose() const override { return true; }

    // 0 for none.
    int32_t SelectedSkill() const { return _selectedSkill; }
    void SelectSkill(int32_t skillId);
    void SetAllDeselect() { SelectSkill(0); }

    // A skill has been used.
    void UpdateSkillslot(int32_t skillId);
    // The bag has changed.
    void UpdateUI();

    // Turns to an item's skill.
    void ShowItemSkillDetaillInfo(int32_t skillId);
    // Turns to the skill, and selects none. Null if it is not listed, or not in sight yet.
    Ref<UICardSkillSlot> GetSkillCard(int32_t skillId);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    using Skills = RowList<SkillBaseData>;

    static Skills GetSkillListBySkillOwnerType(eSkillOwnerType ownerType);
    // Those of the tab that have the rank.
    Skills GetListedSkills() const;

    void ShowClass();
    void ToggleSkillOwnerCategory(eSkillOwnerType type);
    void ToggleSkillRankCategory(eItemRank rank);
    // With all ranks.
    void ShowOwner(eSkillOwnerType type);
    void ShowSkills();
    void RefreshCards();
    // Those that are in sight.
    std::vector<Ref<UICardSkillSlot>> Cards() const;
    // -1 if it is not listed.
    int IndexOf(int32_t skillId) const;
    void MoveTo(int index);
    void ShowDetail();

    eSkillOwnerType _curSkillOwnerTab = eSkillOwnerType::Specific;
    // `None` stands for all.
    eItemRank _curSkillRankTab = eItemRank::None;
    // What is listed.
    Skills _skills;
    int32_t _selectedSkill = 0;
    // It was selected last, and its details stay when none is.
    int32_t _detailedSkill = 0;
    Ref<ReusableScrollRect> _list;
};

}
