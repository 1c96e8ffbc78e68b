/*
 * Converts positions to whole thousandths and measures their length, keeping each step within the
 * range of its number type.
 */
#include "client/navigation/Int3.h"

#include <cmath>
#include <limits>

namespace vanta {
namespace {

int32_t ToThousandths(float units) {
    using Limits = std::numeric_limits<int32_t>;
    double thousandths = static_cast<double>(units * static_cast<float>(Int3::Precision));
    if (std::isnan(thousandths)) return 0;
    // Casting a float beyond the range of int32_t is undefined, so both ends are handled before
    // the cast.
    if (thousandths <= Limits::min()) return Limits::min();
    return thousandths < Limits::max() ? static_cast<int32_t>(thousandths) : Limits::max();
}

}

uint32_t Int3::CostMagnitude() const {
    // Squared as doubles, because an int32_t overflows from 46341 on. The longest possible length,
    // about 3.7 billion, still fits the result.
    auto squared = [](int32_t number) { return static_cast<double>(number) * number; };
    return static_cast<uint32_t>(static_cast<float>(std::sqrt(squared(x) + squared(y) + squared(z))));
}

Int3 Int3::From(Vector3 position) {
    return {ToThousandths(position.x), ToThousandths(position.y), ToThousandths(position.z)};
}

}
