#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/features/achievements/AchievementInstance.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"
#include "client/ui/lists/IReusableItem.h"
#include "engine/motion/Tween.h"

namespace vanta {

// An achievement in the list of the achievement window. Its button claims the reward.
class UICardAchievementList : public UICard, public IReusableItem {
public:
    // Asked once for each achievement that it shows: whether its bar grows to where it is.
    std::function<bool()> onAskAni;

    Ref<Toggle> selectToggle() override { return _toggle; }
    void UpdateItemData(const ListData& data) override;
    void Refresh() override;

    // With `isAni` the bar is empty until StartProgressAni.
    void SetData(const AchievementInstance::Ptr& achievement, bool isAni);
    void StartProgressAni();

    // 0 for an empty slot.
    int GetAchievementId() const { return _achievement ? _achievement->achievementId : 0; }
    eAchievementState GetAchievementState() const {
        return _achievement ? _achievement->state : eAchievementState::None;
    }

    // How far an achievement is, and how far it goes.
    static std::string GetCountText(const AchievementInstance& achievement);

protected:
    void Init() override;

private:
    void SetCardUI(bool isAni);
    void OnClickRewardBtn();
    static void ReqAchievementReward(int32_t achievementId);
    float Share() const;

    AchievementInstance::Ptr _achievement;
    Subscription _refreshed;
    Ref<Toggle> _toggle;
    Color _defaultNumColor;
    std::optional<ItemRow> _rewards;
    Tween _progressAni;
};

}
