#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

// Object layers. Cameras, lights and raycasts filter by a layer mask.
class Layers {
public:
    // An object's layer unless another is set.
    static constexpr int Default = 0;

    // The number of a layer, or -1 for a name that is not known.
    static int Index(std::string_view name);
    // Registers the name if it is new; -1 when no layer is left.
    static int Add(std::string_view name);

    static constexpr uint32_t Mask(int index) { return 1u << (index & 31); }
    // Of several layers, by their names.
    template <class Names>
    static uint32_t MaskOf(const Names& names) {
        uint32_t mask = 0;
        for (const auto& name : names) mask |= Mask(Index(name));
        return mask;
    }
};

}
