#pragma once

#include <optional>
#include <string_view>

namespace engine {

// How long a simulated network takes in each direction, in seconds. Nothing overtakes what was sent before it.
struct Latency {
    Latency(float fixed = 0) : Latency(fixed, fixed) {}
    Latency(float least, float most, float longestStall = 0) : least(least), most(most), longestStall(longestStall) {}

    // Each frame takes a random time between these two.
    float least;
    float most;
    // From time to time nothing arrives at all, for no longer than this.
    float longestStall;

    // Nullopt for anything but these.
    static std::optional<Latency> Parse(std::string_view text);
    static constexpr const char* Forms =
        "seconds that the network takes each way: 0.3, 0.3-0.8 with jitter, or 0.3-0.8+7 with stalls of up to 7 s";
};

}
