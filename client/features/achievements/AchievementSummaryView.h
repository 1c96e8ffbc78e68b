#pragma once

#include <optional>
#include <vector>

#include "client/features/achievements/AchievementProgress.h"
#include "client/features/achievements/UICardAchievementCountReward.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// How much of each category is achieved, and what the points have brought and will bring.
class AchievementSummaryView : public UIView {
protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    // The bars grow to where they are.
    void OnActive() override;
    void OnDeactive() override;

private:
    // The bar ends under the reward that the points have reached, and the strip shows the one that is next.
    void ShowPoints();
    // Brings a place of the strip to the middle, as far as it goes.
    void ScrollTo(float place);

    std::vector<AchievementProgress> _achievementProgressList;
    std::optional<CachedCards<UICardAchievementCountReward>> _countRewards;
};

}
