#pragma once

#include <cstdint>
#include <string_view>

#include "client/features/pvp/PvpHistoryContents.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An entry of the board of those who fight players: a row, or a tall card for one of the first. A template may leave
// out what it has no room for.
class UICardPVPRankingList : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override { SetData(data.Get<InstancePvpHistoryRanking>()); }
    // Null hides it.
    void SetData(const InstancePvpHistoryRanking* entry);

private:
    void ShowRank(int32_t rank);
    void ShowPortrait(int32_t characterClass);
    void ShowCount(std::string_view key, int64_t count);

    // Whose portrait has been loaded.
    int _portraitClass = 0;
};

}
