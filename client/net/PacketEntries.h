#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace vanta {

// What goes wrong with one entry of a packet is logged, and costs no other.
template <class Entries, class Take>
void ForEachEntry(std::string_view place, const Entries& entries, Take take) {
    for (const auto& entry : entries) {
        try {
            take(entry);
        } catch (...) {
            Log::CurrentException(place);
        }
    }
}

}
