#pragma once

#include <cstdint>
#include <optional>

#include "client/data/records/Skill.h"
#include "client/protocol/enums/Battle.h"
#include "engine/base/Random.h"

namespace vanta::demo {

struct Actor;

// What a hit does to its target.
struct Hit {
    int32_t damage = 0;
    eBattleDamageActionFlag flags{};
};

// By the stats of both, and by luck; whether it is critical may be settled already.
Hit DecideHit(Random& random, const Actor& attacker, const SkillBaseData& skill, const Actor& target,
              std::optional<bool> isCritical);
bool DecideCritical(Random& random, const Actor& attacker, const Actor& target);

}
