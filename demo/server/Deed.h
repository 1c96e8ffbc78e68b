#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>

#include "client/protocol/enums/Quest.h"

namespace vanta::demo {

// What has been done, and what with. One deed can have several names, a more general one among them.
struct Deed {
    eSubType type{};
    int32_t what = 0;
};

// Whether one of the names is what is asked for: a deed of this type with `which`, or with anything if that is 0.
inline bool HasName(std::initializer_list<Deed> names, eSubType type, int32_t which) {
    return std::ranges::any_of(
        names, [=](const Deed& deed) { return deed.type == type && (which == 0 || which == deed.what); });
}

}
