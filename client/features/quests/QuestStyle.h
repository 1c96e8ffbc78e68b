#pragma once

#include <string>

#include "client/data/records/Quest.h"
#include "client/protocol/enums/Quest.h"
#include "engine/base/Color.h"

namespace vanta {

class UIBase;

// The name and the colours by which the player tells the categories of quests apart.
struct QuestStyle {
    // Empty for events.
    static std::string GetCategoryName(eQuestCategory category);
    // As markup has it.
    static std::string GetTextColorValue(eQuestCategory category);
    static Color GetTextColor(eQuestCategory category);
    static Color GetFillColor(eQuestCategory category);
    static Color GetIconBgColor(eQuestCategory category);
    // Behind the category's name in its colour.
    static std::string GetTitleWithColoredTag(const QuestData& data);
    // For a card that has UI/Quest/CategoryBadge.frame.
    static void ShowCategoryBadge(UIBase& card, eQuestCategory category);
};

}
