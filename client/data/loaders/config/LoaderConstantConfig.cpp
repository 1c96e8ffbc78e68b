/*
 * Keeps the constants by name and derives the weight grades from them. ReadStream has to key the
 * rows before Connect can look up the numbered pairs. Expect is const but records missed names,
 * hence the mutable set and its mutex.
 */
#include "client/data/loaders/config/LoaderConstantConfig.h"

namespace vanta {

const ConstantConfig& LoaderConstantConfig::Expect(std::string_view name) const {
    if (Row<ConstantConfig> row = _constants[name]) return *row;
    std::lock_guard guard(_missedLock);
    if (_missed.emplace(name).second) PrintLogError(Format("ConstantConfig has no row {0}", name));
    // Static, because the caller gets a reference that must outlive the call.
    static const ConstantConfig none;
    return none;
}

Row<WeightData> LoaderConstantConfig::GetWeightData(int grade) const {
    return grade >= 1 && grade <= GetMaxWeightLevel() ? &_weightGrades[grade - 1] : nullptr;
}

void LoaderConstantConfig::ReadStream() {
    _constants = KeyRows(GetDataObjects<ConstantConfig>(), &ConstantConfig::Parameter);
}

void LoaderConstantConfig::Connect() {
    for (int level = 1;; ++level) {
        Row<ConstantConfig> weight = _constants[Format("InventoryWeightPenalty{0}", level)];
        Row<ConstantConfig> debuff = _constants[Format("InventoryWeightPenaltyDeburf{0}", level)];
        // The first incomplete pair ends the list, so grades have no gaps and grade n sits at
        // index n - 1. With pairs 1, 2 and 4, the list ends at 2.
        if (!weight || !debuff) return;
        _weightGrades.push_back({level, weight->Value1, weight->Value2, debuff->Value1});
    }
}

void LoaderConstantConfig::Check() const {
    for (std::string_view name : {"RainRandomGap", "RainMaintainTime", "SandRandomGap", "SandMaintainTime"}) {
        Row<ConstantConfig> row = _constants[name];
        if (!row) {
            PrintLogError(Format("{0}, not exist", name));
        } else if (row->Value2 >= row->Value1) {
            Report(*row, "{0}, it must be value1 > value2", name);
        }
    }
}

}
