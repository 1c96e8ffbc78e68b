/*
 * Draws a progress bar and its percentage in the colours of a quest category, for the cards
 * derived from it.
 */
#include "client/features/quests/UICardQuestShare.h"

#include <algorithm>

#include "client/features/quests/QuestStyle.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"

namespace vanta {

void UICardQuestShare::ShowCategory(eQuestCategory category, std::string_view title) {
    QuestStyle::ShowCategoryBadge(*this, category);
    SetImageColor("img_fill", QuestStyle::GetFillColor(category));
    Element<Outline>("img_fill")->SetColor(QuestStyle::GetIconBgColor(category));
    SetText("txt_category", title);
}

void UICardQuestShare::ShowShare(float share) {
    constexpr float Least = 0.01f;
    // A share of 0.004 is raised to 0.01 and one of 1.2 lowered to 1, while exactly 0 stays 0. The
    // bar and the text use the same value.
    if (share > 0) share = std::clamp(share, Least, 1.0f);
    Element<Image>("img_fill")->SetFill(share);
    SetText("txt_percentage", Format("{0:P0}", share));
}

}
