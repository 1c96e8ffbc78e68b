#pragma once

#include <string_view>

#include "client/protocol/enums/Quest.h"
#include "client/ui/UIBase.h"

namespace vanta {

// How much of some quests is done, in the look of their category.
class UICardQuestShare : public UICard {
protected:
    void ShowCategory(eQuestCategory category, std::string_view title);
    // Of 1. What has been begun never shows as 0 %.
    void ShowShare(float share);
};

}
