#pragma once

#include <cstddef>
#include <functional>
#include <iterator>

#include "engine/base/Random.h"

namespace vanta::demo {

// Which of several things happens, by their weights. There has to be one.
template <class Things, class Weight = std::identity>
size_t DrawPlace(Random& dice, const Things& things, Weight weight = {}) {
    double sum = 0;
    for (const auto& thing : things) sum += std::invoke(weight, thing);
    double drawn = dice.Share() * sum;
    size_t place = 0;
    for (const auto& thing : things) {
        double share = std::invoke(weight, thing);
        if (drawn < share || place + 1 == std::size(things)) break;
        drawn -= share;
        ++place;
    }
    return place;
}

}
