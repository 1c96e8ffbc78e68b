/*
 * Fills a guide line in one of several forms, each of which ends in Show. Show stores the range
 * and decides from it whether the line can be selected, so the texts and the state of the button
 * change together. Titles and plain chances pass an empty range, which clears what an earlier use
 * of the card left behind.
 */
#include "client/features/enchant/UICardEnchantGuide.h"

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardEnchantGuide, "UI/Enchant/UICardEnchantGuide.prefab");

void UICardEnchantGuide::UiSetData_EnchantItemTitle(std::string_view itemName) {
    SetText("titleText", itemName);
    Show(true, {});
}

void UICardEnchantGuide::UiSetData_EnchantItemDesc(std::string_view name, std::string_view value) {
    SetText("nameText", name);
    SetText("valueText", value);
    Show(false, {});
}

void UICardEnchantGuide::UiSetData_AttachOptionTitle(int step) {
    SetText("titleText", Localization::Format("UI_AttachOption_PopUp_OptionList_Step", step));
    Show(true, {});
}

void UICardEnchantGuide::UiSetData_AttachOptionDesc(const EnchantUtil::OptionRange& range) {
    // The table holds hundredths: a rate of 1250 reads as 12.5%. The bounds are divided only for
    // stats shown as a percentage, so 300 to 500 reads as 3% ~ 5% there, and as 300 ~ 500 for
    // other stats.
    auto hundredths = [](int32_t value) { return static_cast<double>(value) / 100; };
    std::string value =
        VantaCommon::IsCalculationAs_Per(range.stat)
            ? Format("({0}%) {1}% ~ {2}%", hundredths(range.rate), hundredths(range.minimum), hundredths(range.maximum))
            : Format("({0}%) {1} ~ {2}", hundredths(range.rate), range.minimum, range.maximum);
    SetText("nameText", UIUtil::GetStatName(range.stat));
    SetText("valueText", value);
    Show(false, range);
}

Ref<Button> UICardEnchantGuide::TabButton() {
    return Element<Button>("button");
}

void UICardEnchantGuide::OnSelect(UITab&, bool isSelected) {
    SetActive("selectImage", isSelected);
}

void UICardEnchantGuide::Show(bool isTitle, const EnchantUtil::OptionRange& range) {
    _range = range;
    SetActive("titleText", isTitle);
    SetActive("nameText", !isTitle);
    SetActive("valueText", !isTitle);
    SetActive("selectImage", false);
    // A group id of 0 means there is no option behind the line, so it cannot be pressed.
    TabButton()->SetInteractable(range.statGroupsId != 0);
}

}
