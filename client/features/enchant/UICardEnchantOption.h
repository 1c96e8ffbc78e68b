#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/core/item/EnchantUtil.h"
#include "client/ui/UIBase.h"

namespace vanta {

// One stat of an item before and after an enchant, with an arrow if it changes.
class UICardEnchantOption : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    // In the unit of the tables.
    void UiSetData(eStatType statType, float beforeValue, float afterValue);
    // How often the item's own skill fires, in percent.
    void UiSetItemSkillOption(int beforeValue, int afterValue);
    // For a list of all changes, in which that of the skill is the last.
    void UiSetChange(const std::vector<EnchantUtil::StatChange>& stats,
                     const std::optional<EnchantUtil::SkillRates>& skill, int index);

private:
    void Show(const std::string& name, const std::string& before, const std::string& after, float change);
};

}
