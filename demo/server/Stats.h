#pragma once

#include <cstdint>

#include "client/data/Lookup.h"
#include "client/data/StatOption.h"
#include "client/protocol/enums/Stat.h"

namespace vanta::demo {

struct Actor;

// What an actor's kind and level, its equipment and its buffs add up to.
class Stats {
public:
    explicit Stats(const Actor& actor);

    // Percentages are in hundredths of one.
    int32_t operator[](eStatType type) const { return _sums[type]; }
    // A percentage, as the factor by which it changes something.
    float Factor(eStatType type) const;

private:
    void Add(const StatOptions& options, int32_t times = 1);
    void AddGains(int32_t bodyId);

    Lookup<eStatType, int32_t> _sums;
};

}
