#pragma once

#include <optional>

#include "client/features/achievements/AchievementManager.h"
#include "client/features/achievements/UICardAchievementList.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The achievements of a category, and all about the selected one. Those whose reward waits come first, and those whose
// reward has been taken last.
class AchievementListView : public UIView {
public:
    using AchievementPtr = AchievementManager::AchievementPtr;
    using Achievements = AchievementManager::Achievements;

    void Show(eAchievementCategory category);

    // Each ignores those of other categories.

    // The completed ones move to the start.
    void ChangeStateAchievement(const Achievements& changed);
    // They follow those whose reward waits.
    void AddNewAchievementList(const Achievements& added);
    // Its reward has been taken: it moves to the end.
    void FinishedAchievement(const AchievementPtr& finished);

protected:
    void OnInitalize() override;
    // The selection stays if its achievement does.
    void OnRefresh(bool refreshBody) override;
    void OnActive() override { Element("obj_listroot")->SetActive(true); }
    void OnDeactive() override { Element("obj_listroot")->SetActive(false); }

private:
    Achievements Gather() const;
    // In a new order, or with others.
    void Replace(const Achievements& achievements);
    void ShowWhetherEmpty();
    void OnToggleChanged(const AchievementPtr& achievement, bool on);
    void ShowDetails(const AchievementInstance& achievement);

    eAchievementCategory _category{};
    Ref<ReusableScrollRect> _list;
    Achievements _achievements;
    // How many bars still grow when their cards appear.
    int _barsToGrow = 0;
    std::optional<ItemRow> _cardReward;
    Subscription _selectedRefreshed;
};

}
