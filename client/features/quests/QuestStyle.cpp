/*
 * Keeps the colours and name key of each quest category in one table and derives texts, colours
 * and the card badge from it. Each getter asks LookOf anew, so there is no state and no order of
 * calls to keep.
 */
#include "client/features/quests/QuestStyle.h"

#include <string_view>

#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/ui/UIBase.h"

namespace vanta {
namespace {

// The defaults make an unlisted category white and nameless.
struct Look {
    std::string_view text = "#FFFFFF";
    std::string_view fill = "#FFFFFF";
    std::string_view iconBg = "#FFFFFF";
    std::string_view name;
};

Look LookOf(eQuestCategory category) {
    switch (category) {
        case eQuestCategory::Main:
            return {"#E6923F", "#7F4C1E", "#FFB164", "UI_QuestMain_Menu02"};
        case eQuestCategory::Sub:
            return {"#E6923F", "#7F4C1E", "#FFB164", "UI_QuestMain_Menu03"};
        case eQuestCategory::Mission:
            return {"#7BA1AD", "#425F68", "#A0E9FF", "UI_QuestMain_Menu04"};
        case eQuestCategory::Guild:
            return {"#6C8CB5", "#355174", "#86BCFF", "UI_MainMenu_Guild"};
        case eQuestCategory::Event:
            return {"#90AD5C", "#697D44", "#CEFF75", ""};
        default:
            return {};
    }
}

}

std::string QuestStyle::GetCategoryName(eQuestCategory category) {
    std::string_view key = LookOf(category).name;
    // An empty key skips the lookup and gives an empty name, as for events.
    return key.empty() ? std::string() : Localization::Get(key);
}

std::string QuestStyle::GetTextColorValue(eQuestCategory category) {
    return std::string(LookOf(category).text);
}

Color QuestStyle::GetTextColor(eQuestCategory category) {
    // The result is used unchecked here and in the two getters below, so every colour in LookOf
    // must be one that Parse accepts.
    return *Color::Parse(LookOf(category).text);
}

Color QuestStyle::GetFillColor(eQuestCategory category) {
    return *Color::Parse(LookOf(category).fill);
}

Color QuestStyle::GetIconBgColor(eQuestCategory category) {
    return *Color::Parse(LookOf(category).iconBg);
}

std::string QuestStyle::GetTitleWithColoredTag(const QuestData& data) {
    std::string category = Format("[{0}]", GetCategoryName(data.QuestCategory));
    // The brackets are coloured along with the name; the title keeps the colour of the surrounding
    // text.
    return Format("{0} {1}", StringExtension::Color(category, GetTextColorValue(data.QuestCategory)),
                  Localization::Get(data.QuestTitle.Value()));
}

void QuestStyle::ShowCategoryBadge(UIBase& card, eQuestCategory category) {
    card.SetImageColor("img_iconbg", GetIconBgColor(category));
    // The icon number is the category's enum value, so renumbering the enum would show the wrong
    // icon. A category outside 1 to 5 hides all five.
    for (int icon = 1; icon <= 5; ++icon) {
        card.SetActive(Format("obj_icon{0}", icon), icon == static_cast<int>(category));
    }
}

}
