#include "client/features/enchant/UICardEnchantOption.h"

#include <iterator>

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardEnchantOption, "UI/Enchant/UICardEnchantOption.prefab");

void UICardEnchantOption::UiSetData(eStatType statType, float beforeValue, float afterValue) {
    bool isPercentage = VantaCommon::IsCalculationAs_Per(statType);
    auto text = [isPercentage](float value) {
        return isPercentage ? Format("+{0}%", value * 0.01f) : Format("+{0}", value);
    };
    Show(UIUtil::GetStatName(statType), text(beforeValue), text(afterValue), afterValue - beforeValue);
}

void UICardEnchantOption::UiSetItemSkillOption(int beforeValue, int afterValue) {
    Show(Localization::Get("UI_Enchant_Desc_ItemSkill"), Format("+{0}%", beforeValue), Format("+{0}%", afterValue),
         static_cast<float>(afterValue - beforeValue));
}

void UICardEnchantOption::UiSetChange(const std::vector<EnchantUtil::StatChange>& stats,
                                      const std::optional<EnchantUtil::SkillRates>& skill, int index) {
    if (index < std::ssize(stats)) {
        const EnchantUtil::StatChange& change = stats[index];
        UiSetData(change.stat, change.before, change.after);
    } else if (skill) {
        UiSetItemSkillOption(skill->before, skill->after);
    }
}

void UICardEnchantOption::Show(const std::string& name, const std::string& before, const std::string& after,
                               float change) {
    SetText("statName", name);
    SetText("beforeText", before);
    SetText("afterText", after);
    SetActive("upIcon", change > 0);
    SetActive("downIcon", change < 0);
}

}
