#pragma once

#include "client/data/Row.h"
#include "client/data/records/Achievement.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

// What a number of achievement points brings. A touch claims the one that is due, and explains any other.
class UICardAchievementCountReward : public UICard, public PoolableUI {
public:
    void SetData(Row<AchievementCountReward> row, bool isReceived);
    // It is due.
    void SetCurReward();

protected:
    void Init() override;

private:
    void ButtonClick();
    void OnClickRewardBtn();

    Row<AchievementCountReward> _achievementCountReward;
    bool _isCurReward = false;
    Ref<UICardItemSlot> _itemslot;
};

}
