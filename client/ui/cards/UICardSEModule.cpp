/*
 * Turns a stat and its value into the texts of two labels. The Set overloads differ in how they
 * format the value and what they highlight, and all end in Show.
 */
#include "client/ui/cards/UICardSEModule.h"

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardSEModule, "UI/Common/UICardSEModule.prefab");

namespace {

const Color HighlightColor = *Color::Parse("#F0C566");
const Color UsualColor = *Color::Parse("#E6E1D6");

// A rate is in ten thousandths.
std::string ValueText(const StatData& stat, int64_t value) {
    // 1500 becomes 0.15 and reads as plus 15 percent. A negative value brings its own sign; a rate
    // of zero gets a plus, a plain zero does not.
    if (VantaCommon::IsCalculationAs_Per(&stat))
        return Format(value < 0 ? "{0:P0}" : "+{0:P0}", static_cast<double>(value) / 10'000);
    return Format(value > 0 ? "+{0:N0}" : "{0:N0}", value);
}

}

void UICardSEModule::Set(const StatOption& option, bool isHighlighted) {
    Show(Localization::Get(option.Data->Name), ValueText(*option.Data, option.Value), isHighlighted, isHighlighted);
}

void UICardSEModule::Set(const StatOption& option, int32_t nextStatValue) {
    std::string value = ValueText(*option.Data, option.Value);
    // A next value of zero or less counts as none. A plain stat of 300 with 450 next reads "+300
    // (+150)".
    bool isGained = nextStatValue > 0 && nextStatValue != option.Value;
    if (isGained) value += Format(" ({0})", ValueText(*option.Data, int64_t{nextStatValue} - option.Value));
    Show(Localization::Get(option.Data->Name), value, false, isGained);
}

void UICardSEModule::Set(std::string_view nameKey, float value, bool isRate) {
    // Here a rate is in hundredths, unlike in ValueText: 15 becomes 0.15, and it gets no plus.
    std::string text = isRate ? Format("{0:P0}", value / 100) : Format(value > 0 ? "+{0:N0}" : "{0:N0}", value);
    Show(Localization::Get(nameKey), text, false, false);
}

void UICardSEModule::Show(std::string_view name, std::string_view value, bool isNameHighlighted,
                          bool isValueHighlighted) {
    SetText("lbl_name", name, isNameHighlighted ? HighlightColor : UsualColor);
    SetText("lbl_value", value, isValueHighlighted ? HighlightColor : UsualColor);
}

}
