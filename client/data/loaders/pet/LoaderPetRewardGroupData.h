/*
 * Gives for a reward group its reward count and the reward lists it draws on, each with a rate.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Pet.h"

namespace vanta {

// One used slot of a row: id and rate come from columns of the same number.
struct PetRewardListInfo {
    int32_t petRewardListId = 0;
    int32_t petRewardListRate = 0;
};

struct PetRewardGroupInfo {
    int32_t petRewardCount = 0;
    std::vector<PetRewardListInfo> petRewardList;
};

class LoaderPetRewardGroupData : public BaseLoader {
public:
    // Null for a row without lists.
    Row<PetRewardGroupInfo> GetPetRewardListInfoData(int groupId) const;

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<PetRewardGroupData> _rows;
    Lookup<int, PetRewardGroupInfo> _groups;
};

}
