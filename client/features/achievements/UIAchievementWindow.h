#pragma once

#include <memory>

#include "client/features/achievements/AchievementListView.h"
#include "client/features/achievements/AchievementSummaryView.h"
#include "client/protocol/enums/Achievement.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// The player's achievements: a tab with a summary and the rewards for points, and one for each category.
class UIAchievementWindow : public UIBase, public ITopBar {
public:
    using AchievementPtr = AchievementManager::AchievementPtr;
    using Achievements = AchievementManager::Achievements;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override;
    void Refresh() override;

    void OnClickTopbar(eAchievementTopbarList menu);
    void SetTopBarRedDot(eAchievementCategory category);

    // What the server has told of achievements, which may be of any category.
    void ChangeStateAchievement(const Achievements& changed);
    void AddNewAchievementList(const Achievements& added);
    void FinishedAchievement(const AchievementPtr& finished);

protected:
    void Init() override;
    void OnShow() override;

private:
    // The player has seen what is new in the tab that is left.
    void LeaveMenu();
    void ShowRedDots();

    eAchievementTopbarList _curMenu = eAchievementTopbarList::Summary;
    std::shared_ptr<AchievementSummaryView> _summary;
    std::shared_ptr<AchievementListView> _list;
};

}
