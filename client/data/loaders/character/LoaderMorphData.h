/*
 * Indexes each morph row three ways: by its id, by group and class, and by class alone. ReadStream
 * fills all three in one pass, so they refer to the same rows.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Looks.h"

namespace vanta {

// A form is a group, with one row for each class.
class LoaderMorphData : public BaseLoader {
public:
    Row<MorphData> GetMorphData(int dataId) const { return _byId[dataId]; }
    Row<MorphData> GetMorphData(int morphGroupId, eCharacterClass classType) const {
        return _groups[morphGroupId][classType];
    }
    const RowList<MorphData>& GetMorphDataList(eCharacterClass classType) const { return _byClass[classType]; }

private:
    void ReadStream() override {
        for (const MorphData& row : GetDataObjects<MorphData>()) {
            AddUnique(_byId, row.Id, row);
            // Within a group a class may occur once, which lets the pair name a single row.
            AddUnique(_groups.GetOrAdd(row.MorphRecordGroupId), row.ClassType, row);
            // Keeps the order of the sheet within each class.
            _byClass.GetOrAdd(row.ClassType).push_back(&row);
        }
    }

    RowMap<int, MorphData> _byId;
    Lookup<int, RowMap<eCharacterClass, MorphData>> _groups;
    RowGroups<eCharacterClass, MorphData> _byClass;
};

}
