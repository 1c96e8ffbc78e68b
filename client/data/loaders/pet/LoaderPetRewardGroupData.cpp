/*
 * Turns the numbered columns of a reward group into pairs of list id and rate, kept under the
 * group id with the reward count. Check follows the list ids into LoaderPetRewardListData, which
 * leads on to the pets.
 */
#include "client/data/loaders/pet/LoaderPetRewardGroupData.h"

#include "client/data/Columns.h"
#include "client/data/loaders/pet/LoaderPetRewardListData.h"

namespace vanta {

Row<PetRewardGroupInfo> LoaderPetRewardGroupData::GetPetRewardListInfoData(int groupId) const {
    const PetRewardGroupInfo& group = _groups[groupId];
    // The result points into _groups and is valid only as long as the entry stays there.
    return group.petRewardList.empty() ? nullptr : &group;
}

void LoaderPetRewardGroupData::ReadStream() {
    auto ids = NumberedColumns<int32_t, PetRewardGroupData>("PetRewardListId{0:D2}");
    auto rates = NumberedColumns<int32_t, PetRewardGroupData>("PetRewardListId{0:D2}Rate");
    _rows = GetDataObjects<PetRewardGroupData>();
    for (const PetRewardGroupData& row : _rows) {
        // Sized to the used slots, so that unused columns do not become entries with the id 0,
        // which Check would look up.
        std::vector<PetRewardListInfo> lists(UsedSlots(ids, row));
        for (size_t i = 0; i < lists.size(); ++i) lists[i] = {ids[i](row), rates[i](row)};
        AddUnique(_groups, row.PetRewardGroupId, row, {row.PetRewardCount, std::move(lists)});
    }
}

void LoaderPetRewardGroupData::Check() const {
    for (const PetRewardGroupData& row : _rows) {
        int id = row.PetRewardGroupId;
        for (auto [listId, rate] : _groups[id].petRewardList) {
            if (!Get<LoaderPetRewardListData>().GetPetRewardListData(listId)) {
                Report(row, "PetRewardGroup({0}) - PetRewardList({1})의 데이터가 존재하지 않음", id, listId);
            }
            if (rate == 0) {
                Report(row, "PetRewardGroup({0}) - PetRewardListId({1})의 Pet Reward List Rate가 0 입니다. ", id,
                       listId);
            }
        }
    }
}

}
