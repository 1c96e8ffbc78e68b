/*
 * Compares two states of an item and shows one difference per card. EnchantChanges gathers the
 * stats that differ and the rate of the item's skill; a list then asks Count() for the number of
 * cards and gives each its index through UiSetChange. Show writes the texts and picks the arrow
 * from the sign of the change.
 */
#include "client/features/enchant/UICardEnchantOption.h"

#include <iterator>

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardEnchantOption, "UI/Enchant/UICardEnchantOption.prefab");

EnchantChanges::EnchantChanges(const InstanceItem& before, const InstanceItem& after)
    : stats(EnchantUtil::GetDiffAllStatConditions(UIUtil::GetItemStat(before), UIUtil::GetItemStat(after))),
      skill(EnchantUtil::GetItemSkillRate(before, after)) {}

void UICardEnchantOption::UiSetData(eStatType statType, float beforeValue, float afterValue) {
    // The text drops the fraction, while the arrow is chosen from the full values.
    auto text = [statType](float value) { return EnchantUtil::ToValueText({statType, static_cast<int32_t>(value)}); };
    Show(UIUtil::GetStatName(statType), text(beforeValue), text(afterValue), afterValue - beforeValue);
}

void UICardEnchantOption::UiSetItemSkillOption(int beforeValue, int afterValue) {
    Show(Localization::Get("UI_Enchant_Desc_ItemSkill"), Format("+{0}%", beforeValue), Format("+{0}%", afterValue),
         static_cast<float>(afterValue - beforeValue));
}

// The stats come first and the skill takes the index after them: with 3 stats, 0 to 2 are stats
// and 3 is the skill. If there is no skill, index 3 leaves the card as it was.
void UICardEnchantOption::UiSetChange(const EnchantChanges& changes, int index) {
    if (index < std::ssize(changes.stats)) {
        const EnchantUtil::StatChange& change = changes.stats[index];
        UiSetData(change.stat, change.before, change.after);
    } else if (changes.skill) {
        UiSetItemSkillOption(changes.skill->before, changes.skill->after);
    }
}

void UICardEnchantOption::Show(const std::string& name, const std::string& before, const std::string& after,
                               float change) {
    SetText("statName", name);
    SetText("beforeText", before);
    SetText("afterText", after);
    // A change of 0 hides both arrows, which also resets a card that had one before.
    SetActive("upIcon", change > 0);
    SetActive("downIcon", change < 0);
}

}
