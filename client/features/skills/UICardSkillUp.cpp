/*
 * Draws six rank steps, of which the first `max` are visible, with the chosen one marked and
 * arrows between them.
 */
#include "client/features/skills/UICardSkillUp.h"

#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardSkillUp, "UI/Skill/UICardSkillUp.prefab");

void UICardSkillUp::UpdateData(std::string_view value1, int select, int max) {
    constexpr int RankCount = 6;
    SetText("lbl_value1", value1);
    SetActive("lbl_value1", !value1.empty());
    for (int i = 0; i < RankCount; ++i) {
        std::string rank = Format("obj_rank{0}", i);
        SetActive(rank, i < max);
        // With `select` 3, steps 0 and 1 are greyed and step 2 gets the color of rank 3.
        Element<Label>(rank)->SetColor(i < select - 1 ? GetUIEventObjectMetaColor("meta_rankdisablecolor")
                                                      : UIUtil::GetItemGradeColor(static_cast<eItemRank>(i + 1)));
        SetActive(Format("obj_max{0}", i), i == max - 1);
        SetActive(Format("obj_select{0}", i), i == select - 1);
        // Arrows stand between steps: `max` 4 shows arrows 0 to 2.
        if (i < RankCount - 1) SetActive(Format("obj_arrow{0}", i), i < max - 1);
    }
    Object().SetActive(true);
}

}
