/*
 * Finds a stat's row by its code name or by its type, through two maps over the same sheet.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Stat.h"

namespace vanta {

class LoaderStatData : public BaseLoader {
public:
    Row<StatData> GetStatDataByName(std::string_view statCodeName) const { return _byName[statCodeName]; }
    Row<StatData> GetStatDataByType(eStatType statType) const { return _byType[statType]; }

private:
    void ReadStream() override {
        Sheet<StatData> rows = GetDataObjects<StatData>();
        _byName = KeyRows(rows, &StatData::StatDataCodeName);
        _byType = KeyRows(rows, &StatData::StatType);
    }

    /* The keys are views that own no text, so the names they refer to must outlive the map. */
    RowMap<std::string_view, StatData> _byName;
    RowMap<eStatType, StatData> _byType;
};

}
