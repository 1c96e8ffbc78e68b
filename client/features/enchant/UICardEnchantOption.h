#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/core/item/EnchantUtil.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What sets two levels of an item apart, in the unit of the tables.
struct EnchantChanges {
    std::vector<EnchantUtil::StatChange> stats;
    // The last of them. Nullopt if the item has no skill of its own.
    std::optional<EnchantUtil::SkillRates> skill;

    EnchantChanges() = default;
    EnchantChanges(const InstanceItem& before, const InstanceItem& after);

    int Count() const { return static_cast<int>(stats.size()) + (skill ? 1 : 0); }
};

// One stat of an item before and after an enchant, with an arrow if it changes.
class UICardEnchantOption : public UICard {
public:
    // In the unit of the tables.
    void UiSetData(eStatType statType, float beforeValue, float afterValue);
    // How often the item's own skill fires, in percent.
    void UiSetItemSkillOption(int beforeValue, int afterValue);
    // One of all.
    void UiSetChange(const EnchantChanges& changes, int index);

private:
    void Show(const std::string& name, const std::string& before, const std::string& after, float change);
};

}
