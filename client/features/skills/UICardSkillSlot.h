#pragma once

#include <optional>
#include <string>

#include "client/combat/SkillInfo.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

class UIWidgetSkill;

// A skill as a card: in the list of the skill book, or in the panel that explains it. It looks itself whether the
// player has the skill, and when that can be used again.
class UICardSkillSlot : public UICard, public IReusableItem {
public:
    // Only a card of the book shows the selection and the cooldown, and uses the skill at a second touch.
    void SetBook(Ref<UIWidgetSkill> book) { _book = book; }
    void UpdateData(const SkillInfo& skill);
    // A row of the table of skills.
    void UpdateItemData(const ListData& data) override;
    void RefreshSkillCard();
    void SetUseSkill(bool usable);

    // As the player has it, or else as its table row says. Null without a skill.
    const SkillInfo* SkillInfoRef() const;
    // 0 for none.
    int32_t SkillBaseID() const { return _skill ? _skill->SkillBaseId() : 0; }

protected:
    void Init() override;
    void OnShow() override;

private:
    const SkillInfo* Learned() const;
    bool IsSelected() const;
    void OnSelectSkill();
    void UseSkillByIcon();
    void ShowRank();
    void RefreshSkillCoolTime();
    Routine coUpdateSkillCoolTimeAndUseable();

    std::optional<SkillInfo> _skill;
    Ref<UIWidgetSkill> _book;
    std::string _rankSprite;
};

}
