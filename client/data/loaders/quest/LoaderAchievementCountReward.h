/*
 * Gives access to the rewards for achievement counts, as a whole sheet or by Id; both members
 * refer to the same rows.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Achievement.h"

namespace vanta {

class LoaderAchievementCountReward : public BaseLoader {
public:
    Sheet<AchievementCountReward> GetTotalList() const { return _rows; }
    Row<AchievementCountReward> GetAchievementCountReward(int id) const { return _byId[id]; }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<AchievementCountReward> _rows;
    RowMap<int, AchievementCountReward> _byId;
};

}
