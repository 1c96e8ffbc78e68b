/*
 * Shows the overall progress of a quest category as one share. SetData sets the look and stores
 * the category, and RefreshCard computes the share anew from the current statistics, so it needs
 * SetData first.
 */
#include "client/features/quests/UICardQuestNew.h"

#include <algorithm>

#include "client/features/quests/QuestManager.h"
#include "client/features/quests/QuestStyle.h"
#include "engine/ui/Label.h"

namespace vanta {

REGISTER_KIND(UICardQuestNew, "UI/Quest/UICardQuestNew.prefab");

namespace {

float TotalShare(eQuestCategory category) {
    const QuestStatistics& statistics = QuestManager::Instance().Statistics();
    if (category == eQuestCategory::Main || category == eQuestCategory::Sub) {
        return statistics.GetSummaryCompletePercent(category, eQuestSubCategory::Etc);
    }
    // The mean of three periods, each capped at 1: shares of 1.5, 0.3 and 0 give (1 + 0.3 + 0) /
    // 3, about 0.43.
    float sum = 0;
    for (auto period : {eQuestSubCategory::Day, eQuestSubCategory::Week, eQuestSubCategory::Month}) {
        // One period does not make up for another.
        sum += std::min(statistics.GetSummaryCompletePercent(category, period), 1.0f);
    }
    return sum / 3;
}

}

void UICardQuestNew::SetData(eQuestCategory category) {
    _category = category;
    ShowCategory(category, QuestStyle::GetCategoryName(category));
    Element<Label>("txt_category")->SetColor(QuestStyle::GetTextColor(category));
    RefreshCard();
}

void UICardQuestNew::RefreshCard() {
    ShowShare(TotalShare(_category));
}

}
