#pragma once

#include "client/data/BaseLoader.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// What a box holds depends on who opens it.
struct ItemBoxClassHubData {
    int32_t itemBoxClassHubId = 0;
    // Without those that are 0.
    Lookup<eClassGroup, int32_t> rewardConfirmIdByClassGroup;
    bool noneInvenBox = false;

    int GetRewardConfirmIdByClassGroup(eClassGroup group) const { return rewardConfirmIdByClassGroup[group]; }
};

class LoaderItemBoxClassHub : public BaseLoader {
public:
    Row<ItemBoxClassHubData> GetItemBoxClassHubData(int hubId) const { return _hubs.Find(hubId); }

private:
    void ReadStream() override;

    OrderedMap<int, ItemBoxClassHubData> _hubs;
};

}
