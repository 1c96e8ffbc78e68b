/*
 * Keeps the formula sheet and gives out its first row alone; further rows have no getter.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Stat.h"

namespace vanta {

class LoaderFormulaData : public BaseLoader {
public:
    Row<FormulaData> GetFormulaData() const { return _rows.At(0); }

private:
    void ReadStream() override { _rows = GetDataObjects<FormulaData>(); }

    Sheet<FormulaData> _rows;
};

}
