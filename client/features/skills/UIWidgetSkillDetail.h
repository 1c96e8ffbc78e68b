#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/combat/SkillInfo.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Skill.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/MultipleCachedCards.h"

namespace vanta {

// Explains a skill, beside the skill book or alone. It is transparent until SetVisible.
class UIWidgetSkillDetail : public UIBase {
public:
    // The classes that can use the skills of this one: it and those that follow it.
    static std::vector<eCharacterClass> ToUseClassTypes(int classId);
    // What there is to say about a skill, in this order.
    static std::vector<SkillDescType> ToDisplaySkillDescs(const SkillBaseData& skill);
    static std::string GetCooltimeText(const SkillBaseData& skill);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Right; }
    bool HideWhenClose() const override { return true; }
    // The skill book closes as well.
    void Close() override;

    void UpdateSkillData(const SkillInfo& info);
    // The one that it shows, or null.
    const SkillInfo* CurSkillInfo() const { return _info ? &*_info : nullptr; }
    void SetVisible(bool visible);
    // It has the title of the skill book's page.
    void SetSkillWindowMode(bool skillwindow);

protected:
    void Init() override;
    void OnDelete() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void ShowClasses();
    std::string ExplainText() const;
    void FillCard(int index, UIBase& card);

    // A copy, since the character may lose the skill.
    std::optional<SkillInfo> _info;
    std::string _explanation;
    std::vector<SkillDescType> _descriptions;
    std::optional<MultipleCachedCards> _skillDescCards;
};

}
