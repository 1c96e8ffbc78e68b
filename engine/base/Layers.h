#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

// The layers on which objects lie. Cameras, lights and rays choose among them by a mask.
class Layers {
public:
    // The layer of an object that was given none.
    static constexpr int Default = 0;

    // The number of a layer, or -1 for a name that is not known.
    static int Index(std::string_view name);
    // Makes the name known if it is not; -1 when no layer is left.
    static int Add(std::string_view name);

    static constexpr uint32_t Mask(int index) { return 1u << (index & 31); }
};

}
