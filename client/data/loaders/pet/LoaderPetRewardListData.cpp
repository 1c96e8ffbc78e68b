/*
 * Turns the numbered pet columns of a reward list into pairs of pet id and rate, and checks the
 * pets against LoaderPetData.
 */
#include "client/data/loaders/pet/LoaderPetRewardListData.h"

#include "client/data/Columns.h"
#include "client/data/loaders/pet/LoaderPetData.h"

namespace vanta {

void LoaderPetRewardListData::ReadStream() {
    auto ids = NumberedColumns<int32_t, PetRewardListData>("PetId{0:D2}");
    auto rates = NumberedColumns<int32_t, PetRewardListData>("PetId{0:D2}Rate");
    _rows = GetDataObjects<PetRewardListData>();
    for (const PetRewardListData& row : _rows) {
        std::vector<PetRewardInfo> pets(UsedSlots(ids, row));
        for (size_t i = 0; i < pets.size(); ++i) pets[i] = {ids[i](row), rates[i](row)};
        // A row without pets is added as well, with an empty vector. LoaderPetRewardGroupData
        // relies on this: its check reports a list that has no row, not one that is empty.
        AddUnique(_pets, row.PetRewardListId, row, std::move(pets));
    }
}

void LoaderPetRewardListData::Check() const {
    for (const PetRewardListData& row : _rows) {
        int id = row.PetRewardListId;
        for (auto [petId, rate] : _pets[id]) {
            if (!Get<LoaderPetData>().GetPetData(petId)) {
                Report(row, "PetRewardList({0}) - PetRewardList({1})의 데이터가 존재하지 않음", id, petId);
            }
            if (rate == 0) Report(row, "PetRewardList({0}) - PetRewardList({1})의 Rate가 0 입니다.", id, petId);
        }
    }
}

}
