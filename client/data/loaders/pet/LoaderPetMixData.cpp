/*
 * Keeps the pet mix rows by rank and checks that the lists of group ids, rates and rewards in a
 * row have the same length.
 */
#include "client/data/loaders/pet/LoaderPetMixData.h"

namespace vanta {

void LoaderPetMixData::ReadStream() {
    _rows = GetDataObjects<PetMixData>();
    _byRank = KeyRows(_rows, &PetMixData::MixRankType);
}

void LoaderPetMixData::Check() const {
    for (const PetMixData& row : _rows) {
        // Both other lists are measured against MixSelectGroupId: if it has 2 entries and they
        // have 3, the row gets two reports.
        size_t outcomes = row.MixSelectGroupId.size();
        if (outcomes != row.MixSelectRate.size()) {
            Report(row,
                   "MixSelectGroupId와 MixSelectRate의 개수가 일치하지 않음 id:{0}, MixSelectGroupId의 길이:{1}, "
                   "MixSelectRate의 길이: {2}",
                   row.Id, outcomes, row.MixSelectRate.size());
        }
        if (outcomes != row.RewardMixGroupId.size()) {
            Report(row,
                   "MixSelectGroupId와 RewardGroupId의 개수가 일치하지 않음 id:{0}, MixSelectGroupId의 길이:{1}, "
                   "RewardGroupId의의 길이:{2}",
                   row.Id, outcomes, row.RewardMixGroupId.size());
        }
    }
}

}
