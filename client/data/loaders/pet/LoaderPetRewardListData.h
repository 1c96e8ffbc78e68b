/*
 * Gives the pets of a reward list with their rates; reward groups refer to these lists by id.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Pet.h"

namespace vanta {

// One used slot of a row, a pet and its rate.
struct PetRewardInfo {
    int32_t petId = 0;
    int32_t petRate = 0;
};

class LoaderPetRewardListData : public BaseLoader {
public:
    // Empty for a row without pets.
    Row<std::vector<PetRewardInfo>> GetPetRewardListData(int listId) const { return _pets.Find(listId); }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<PetRewardListData> _rows;
    Lookup<int, std::vector<PetRewardInfo>> _pets;
};

}
