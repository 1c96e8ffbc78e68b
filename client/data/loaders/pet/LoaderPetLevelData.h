#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Pet.h"

namespace vanta {

// A level is a position in its group, counted from 1, whatever the row's Level says.
class LoaderPetLevelData : public BaseLoader {
public:
    Row<PetLevelData> GetLevelData(int groupId, int level) const {
        return level > 0 ? RowAt(_groups[groupId], level - 1) : nullptr;
    }
    const RowList<PetLevelData>& GetLevelDataList(int groupId) const { return _groups[groupId]; }
    // The levels that a change of experience can lead through: up to this one for a loss, else from this one on.
    RowList<PetLevelData> GetLevelDataListFromLevel(int groupId, int level, int64_t exp) const;
    int GetMaxLevel(int groupId) const { return static_cast<int>(_groups[groupId].size()); }

    // By an item's ItemFunction.
    Row<PetExpItemData> GetExpData(int id) const { return _expItems[id]; }

private:
    void ReadStream() override;
    void Check() const override;

    RowGroups<int, PetLevelData> _groups;
    RowMap<int, PetExpItemData> _expItems;
};

}
