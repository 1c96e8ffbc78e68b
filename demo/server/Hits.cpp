/*
 * Rolls the outcome of one blow from the stats of both sides. DecideHit first settles whether it
 * lands, then builds the damage step by step: power and skill, skill level, critical, double,
 * defence, and last the flat reduction. DecideCritical stands apart so that a caller can roll it
 * beforehand and pass the result in.
 */
#include "demo/server/Hits.h"

#include <algorithm>
#include <cmath>

#include "client/core/util/BitFlag.h"
#include "demo/server/Actor.h"
#include "demo/server/Stats.h"

namespace vanta::demo {
namespace {

// All of these are in hundredths.
constexpr int32_t BaseHitRate = 92;
constexpr int32_t LeastHitRate = 10;
constexpr int32_t BaseCriticalRate = 8;
constexpr int32_t BaseDoubleRate = 4;
constexpr int32_t BaseCriticalDamage = 150;
constexpr int32_t DoubleDamage = 200;
// How far damage strays to both sides. The upper tenth of that counts as a maximum hit.
constexpr float DamageSpread = 0.15f;
constexpr float MaximumShare = 0.9f;
// A target with so much defence takes half of the damage.
constexpr float HalvingDefense = 25;
// What each level of a skill adds to its damage.
constexpr float SkillLevelGain = 0.05f;

int32_t HitRateOf(const Stats& stats) {
    using enum eStatType;
    return stats[AllHitRate] + stats[MeleeHitRate] + stats[RangeHitRate] + stats[MagicalHitRate];
}

// Each class has its own kind of damage.
int32_t PowerOf(const Stats& stats) {
    using enum eStatType;
    return stats[WeaponDamage] + stats[AllDamage] + stats[AddDamage] + stats[MeleeDamage] + stats[RangeDamage] +
           stats[MagicalDamage];
}

// The draw is below 100, so a rate of 100 or more is certain and needs no cap.
bool Happens(Random& random, int32_t rate) {
    return random.Below(100) < rate;
}

}

Hit DecideHit(Random& random, const Actor& attacker, const SkillBaseData& skill, const Actor& target,
              std::optional<bool> isCritical) {
    using enum eStatType;
    using Flag = eBattleDamageActionFlag;
    Stats own(attacker);
    Stats other(target);
    int32_t hitRate = BaseHitRate + HitRateOf(own) + skill.SkillHitRate - other[AllDodgeRate] - other[MeleeDodgeRate];
    // The floor keeps a chance against extreme dodging: 92 against a dodge rate of 95 would be -3,
    // and becomes 10.
    if (!Happens(random, std::max(hitRate, LeastHitRate))) return {.flags = Flag::Miss};
    // Such a skill only brings its debuffs.
    if (skill.SkillAttackType == eSkillAttackType::SkillAttack && skill.SkillMaxDamage == 0) return {};

    Hit hit;
    // One draw decides both the damage and the flag. A power of 100 strays from 85 to 115, and
    // counts as maximum above 113.5. The skill's own damage is drawn separately and does not
    // stray.
    float stray = random.Between(-1.0f, 1.0f);
    if (stray > MaximumShare) BitFlag::Set(hit.flags, Flag::Maximum);
    float damage = static_cast<float>(PowerOf(own)) * (1 + stray * DamageSpread) +
                   random.Between(static_cast<float>(skill.SkillMinDamage), static_cast<float>(skill.SkillMaxDamage));
    damage *= 1 + SkillLevelGain * static_cast<float>(attacker.SkillLevel(skill.SkillId) - 1);
    // A settled value wins even if it is false, and then no critical is rolled here.
    if (isCritical ? *isCritical : DecideCritical(random, attacker, target)) {
        BitFlag::Set(hit.flags, Flag::Critical);
        damage *= static_cast<float>(BaseCriticalDamage + own[CriticalDamage]) * 0.01f;
    }
    if (Happens(random, BaseDoubleRate + own[DoubleRate] - other[DoubleResist])) {
        BitFlag::Set(hit.flags, Flag::Double);
        damage *= DoubleDamage * 0.01f;
    }
    bool isMagical = skill.SkillDamageType == eSkillDamageType::MagicalAttackSkill;
    // Defence below 0 counts as none, which also keeps the divisor below at 25 or more.
    auto defense = static_cast<float>(std::max(0, other[isMagical ? MagicalDefense : PhysicalDefense]));
    // With 200 damage, a defence of 75 and a reduction of 10 this gives 200 * 25 / 100 - 10 = 40.
    damage = damage * HalvingDefense / (HalvingDefense + defense) - static_cast<float>(other[DamageReduce]);
    // A blow that gets this far costs at least 1, however strong the defence. Only a miss or a
    // pure debuff leaves 0.
    hit.damage = std::max(1, static_cast<int32_t>(std::lround(damage)));
    return hit;
}

bool DecideCritical(Random& random, const Actor& attacker, const Actor& target) {
    using enum eStatType;
    Stats own(attacker);
    int32_t rate = BaseCriticalRate + own[AllCriticalRate] + own[MeleeCriticalRate] + own[RangeCriticalRate] +
                   own[MagicalCriticalRate];
    return Happens(random, rate - Stats(target)[CriticalResist]);
}

}
