/*
 * Looks up a damage rate by index, with 1 as the fallback.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Ai.h"

namespace vanta {

class LoaderActionDamageRate : public BaseLoader {
public:
    // 1 for index 0, and without a row.
    float GetDamageRateData(int index) const {
        Row<ActionDamageRate> row = _rates[index];
        // Index 0 gives 1 even if the table has a row with that Id.
        return row && index != 0 ? row->DamageRate : 1;
    }

private:
    void ReadStream() override { _rates = KeyRows(GetDataObjects<ActionDamageRate>(), &ActionDamageRate::Id); }

    RowMap<int, ActionDamageRate> _rates;
};

}
