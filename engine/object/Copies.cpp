/*
 * Finds an original's copy by binary search, so a pair added after the first look-up's sort could
 * be missed; unknown originals give null.
 */
#include "engine/object/Copies.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace engine {

Tracked* Copies::Find(const Tracked* original) const {
    if (!std::exchange(_isSorted, true)) std::ranges::sort(_pairs, std::less(), &Pair::original);
    auto found = std::ranges::lower_bound(_pairs, original, std::less(), &Pair::original);
    return found != _pairs.end() && found->original == original ? found->copy : nullptr;
}

}
