/*
 * Indexes one sheet of floating combat texts twice, by Id and by the condition that triggers them,
 * so that both lookups avoid a search. The template address is derived from the row of a
 * condition.
 */
#pragma once

#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/records/Effect.h"

namespace vanta {

class LoaderCombatFloatingData : public BaseLoader {
public:
    Row<CombatFloatingData> GetCombatFloatingData(int id) const { return _byId[id]; }
    Row<CombatFloatingData> GetCombatFloatingData(eCombatFloatingCondition condition) const {
        return _byCondition[condition];
    }
    // Empty for a condition without a row.
    std::string GetTemplateAddress(eCombatFloatingCondition condition) const {
        Row<CombatFloatingData> row = _byCondition[condition];
        // A FloatingFileName of "Hit" gives "UI/Nameplate/Hit.prefab".
        return row ? Format("UI/Nameplate/{0}.prefab", row->FloatingFileName) : std::string();
    }

private:
    void ReadStream() override {
        Sheet<CombatFloatingData> rows = GetDataObjects<CombatFloatingData>();
        _byId = KeyRows(rows, &CombatFloatingData::Id);
        _byCondition = KeyRows(rows, &CombatFloatingData::CombatFloatingCondition);
    }

    RowMap<int, CombatFloatingData> _byId;
    RowMap<eCombatFloatingCondition, CombatFloatingData> _byCondition;
};

}
