#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Layers.h"

namespace engine {

class FieldReferences;

// A set of layers. Templates write it as their names: "Default;Character".
struct LayerMask {
    uint32_t bits = ~0u;

    constexpr bool Has(int layer) const { return bits & Layers::Mask(layer); }
    constexpr bool operator==(const LayerMask&) const = default;
};

bool ReadFieldValue(std::string_view text, LayerMask& value, const FieldReferences& references);

}
