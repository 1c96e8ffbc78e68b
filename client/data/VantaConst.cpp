/*
 * Resolves layer numbers on demand and reads value pairs from the ConstantConfig table. The lookup
 * that throws is built on the one that returns false.
 */
#include "client/data/VantaConst.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "engine/base/DataError.h"
#include "engine/base/Layers.h"

namespace vanta::VantaConst {

int LayerIndex::operator()() const {
    // A number below 1 is not taken as final but asked for again at the next call, so a layer that
    // is registered later is still found.
    if (_index < 1) _index = Layers::Index(_name);
    return _index;
}

float GetConstaintConfig(std::string_view config, int index) {
    float val1, val2;
    if (!GetConstaintConfig(config, val1, val2)) throw DataError(Format("ConstantConfig has no row {0}", config));
    // Every index other than 0 selects Value2, not just 1.
    return index == 0 ? val1 : val2;
}

bool GetConstaintConfig(std::string_view config, float& val1, float& val2) {
    Row<ConstantConfig> row = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData(config);
    // A float holds whole numbers exactly only up to 16777216, so larger values in the table may
    // come back rounded.
    val1 = row ? static_cast<float>(row->Value1) : 0;
    val2 = row ? static_cast<float>(row->Value2) : 0;
    return static_cast<bool>(row);
}

}
