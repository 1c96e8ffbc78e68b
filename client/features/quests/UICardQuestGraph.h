#pragma once

#include <optional>
#include <string>

#include "client/features/quests/UICardQuestShare.h"
#include "client/ui/cards/ItemRow.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// Quests that are rewarded together.
struct QuestGroup {
    eQuestCategory category{};
    eQuestSubCategory subCategory{};
    // The episode of main and sub quests.
    int index = 0;
    std::string title;
};

// How much of a group is done, and the reward for all of it, which can be claimed here.
class UICardQuestGraph : public UICardQuestShare, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;
    void SetData(QuestGroup group);
    void RefreshCard();
    bool IsRewardComplited() const;

protected:
    void Init() override;

private:
    eQuestStatState RewardState() const;
    int RewardGroupId() const;
    void OnReceive();

    QuestGroup _group;
    std::optional<ItemRow> _rewards;
};

}
