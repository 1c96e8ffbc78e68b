#pragma once

#include <cstdint>
#include <memory>

#include "client/core/item/ItemUtil.h"
#include "client/data/Row.h"
#include "client/data/records/Achievement.h"
#include "client/data/records/Item.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/enums/Goods.h"
#include "engine/base/Event.h"

namespace vanta {

// An achievement of the player: the server's record of it joined with its table row. Where drops make its progress, it
// counts them itself, so that windows show them at once; the server's next record has the last word.
class AchievementInstance : public AchievementPacket {
public:
    using Ptr = std::shared_ptr<AchievementInstance>;

    // Its count or its state has changed.
    Event<> OnRefreshEvent;
    // The player has not seen it yet.
    bool IsNew = false;
    // Its count in the server's last record. Its own may be ahead of that.
    int32_t toldCount = proceedingCount;

    // Null without a row.
    static Ptr Create(const AchievementPacket& packet);

    const AchievementData& Data() const { return *_data; }
    ItemUtil::Items GetRewards() const { return ItemUtil::GetRewardItems(_data->RewardConfirmId); }
    // It counts nothing from now on.
    void RemoveDelegate() { _counting.Leave(); }

private:
    AchievementInstance(const AchievementPacket& packet, Row<AchievementData> data);

    void CountByItself();
    void OnCashGoldChange(int64_t gold, eItemFromType source);
    void OnAddItem(const ItemData& item, int64_t count, eItemFromType source);
    void AddProceedingCount(int64_t value);

    Row<AchievementData> _data;
    int64_t _lastGold = 0;
    Subscription _counting;
};

}
