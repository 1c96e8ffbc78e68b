#pragma once

#include <optional>
#include <string_view>

#include "client/features/events/pass/BattlePassUIData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A step of a pass: its free reward, that of the pass, and what it costs to have it now.
class UICardBattlePassList : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    enum class RewardKind { Free, Premium };
    struct RewardState {
        int rewardConfirmId = 0;
        bool isNext = false;
        bool isComplited = false;
    };

    void ShowReward(RewardKind kind, const RewardState& state);
    void ShowDetail(RewardKind kind);
    void Claim(RewardKind kind);
    void BuySteps() const;

    BattlePassIndexUIData _data;
};

}
