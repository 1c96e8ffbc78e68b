/*
 * Parses a latency by splitting off the stall at "+" and then the range at "-".
 */
#include "engine/net/Latency.h"

#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace engine {

std::optional<Latency> Latency::Parse(std::string_view text) {
    std::vector<std::string_view> parts = Split(text, "+");
    std::vector<std::string_view> times = Split(parts[0], "-");
    if (parts.size() > 2 || times.size() > 2) return {};
    std::optional<float> least = engine::Parse<float>(times.front());
    // For "0.3" front and back are the same part, so both times are 0.3.
    std::optional<float> most = engine::Parse<float>(times.back());
    std::optional<float> stall = engine::Parse<float>(parts.size() == 2 ? parts[1] : "0");
    // Negating the whole condition also rejects NaN, which fails every comparison.
    if (!least || !most || !stall || !(0 <= *least && *least <= *most && 0 <= *stall)) return {};
    return Latency(*least, *most, *stall);
}

}
