/*
 * Groups the pet level rows, cuts out the part that a change of experience concerns, and reports
 * rows whose Level differs from their position.
 */
#include "client/data/loaders/pet/LoaderPetLevelData.h"

namespace vanta {

RowList<PetLevelData> LoaderPetLevelData::GetLevelDataListFromLevel(int groupId, int level, int64_t exp) const {
    // Ensures that the level lies within the group, as the iterator arithmetic below needs.
    if (!GetLevelData(groupId, level)) return {};
    const RowList<PetLevelData>& levels = _groups[groupId];
    // Of 5 levels, level 3 gives 1 to 3 for a loss and 3 to 5 otherwise.
    if (exp < 0) return {levels.begin(), levels.begin() + level};
    return {levels.begin() + level - 1, levels.end()};
}

void LoaderPetLevelData::ReadStream() {
    Sheet<PetLevelData> levels = GetDataObjects<PetLevelData>();
    RequireUnique(levels, &PetLevelData::Id);
    _groups = GroupRows(levels, &PetLevelData::PetLevelGroupId);
    _expItems = KeyRows(GetDataObjects<PetExpItemData>(), &PetExpItemData::Id);
}

void LoaderPetLevelData::Check() const {
    for (const auto& [groupId, levels] : _groups) {
        int place = 0;
        for (Row<PetLevelData> row : levels) {
            if (row->Level == ++place) continue;
            Report(*row, "PetLevelData.Level 레벨이 일률적이지 않음 id:{0}, level:{1}, idx:{2}", row->Id, row->Level,
                   place);
        }
    }
}

}
