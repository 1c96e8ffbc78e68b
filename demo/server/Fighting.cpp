/*
 * Plays skills from their start to their effects on others. `CheckSkill` says whether one may
 * begin, and has to be asked first, since `BeginSkill` relies on its answer. `BeginSkill` turns
 * the charts of the script into timed events kept in `actor.skill`, and `StepSkill` plays those
 * that are due as the world's time goes on. `Begin` resolves an event at once or sends it off as a
 * shot that lands later; `Resolve` then looks for the target anew and ends in a dash, in blows or
 * in a miss. What happens goes out to the zone as `BattleActionResultPacket`.
 */
#include "demo/server/Fighting.h"

#include <algorithm>
#include <cmath>

#include "client/combat/action/AttackEvents.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/Battle.h"
#include "demo/server/Health.h"
#include "demo/server/Hits.h"
#include "demo/server/Monsters.h"
#include "demo/server/Scripts.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;

// A target may have walked on since its attacker's client saw it, in units.
constexpr float RangeSlack = 2;

// Between the two after a dash.
constexpr float DashGap = 0.3f;
// How long a hit stops its target, in seconds. Players shrug off a monster's hit that costs them less than a part of
// their health, or a few slimes would keep them from their bags.
constexpr float StiffenTime = 0.25f;
// A tenth: with 200 health a hit of 20 is heavy, one of 19 is not.
constexpr int HeavyPart = 10;
// `BeginSkill` divides by the pace, so it must not reach zero. With this, a slowed actor takes at
// most ten times as long.
constexpr float LeastPace = 0.1f;

// How much faster than its script the actor plays it.
float PaceOf(const ActionChart& chart, const Stats& stats) {
    if (!VantaCommon::IsAttackSpeedType(chart.AddSpeedRateType)) return 1;
    return std::max(LeastPace, stats.Factor(VantaCommon::ToStatType(chart.AddSpeedRateType)));
}

// The client lets its player go on to the next skill as soon as an input may end the last action.
float SecondsUntilFree(const ActionChart& chart) {
    // The earliest branch wins, and without branches the end of the action counts. An action of
    // 1.2 seconds that can branch after 0.8 leaves the actor free after 0.8.
    float seconds = chart.actionEndTime;
    for (const ActionBranch& branch : chart.lstActionBranch) {
        seconds = std::min(seconds, chart.SecondsUntil(static_cast<float>(branch.StartFrame)));
    }
    return seconds;
}

// The restriction that forbids a skill of this kind.
eBuffConfig KeptBy(eSkillAttackType type) {
    if (type == eSkillAttackType::NormalAttack) return eBuffConfig::NormalAttack;
    if (type == eSkillAttackType::NormalweaponAttack) return eBuffConfig::NormalWeaponAttack;
    return type == eSkillAttackType::none ? eBuffConfig::SkillBuff : eBuffConfig::SkillAttack;
}

// Two actors on the same spot, or an actor that is its own target, give no direction, and the
// angle stays as it is.
void Face(Actor& actor, const Actor& target) {
    Vector2 way = target.position - actor.position;
    if (way.Length() > 0) actor.angle = AngleOf(way);
}

// A hit may push its target away or pull it near, but not the great ones. Returns for how many seconds it flies.
float Push(Zone& zone, const Actor& actor, const FrameEventAttackValue& value, Actor& target) {
    // A positive distance leads away from the actor, a negative one towards it.
    // `attackReactDistance` itself has to be positive, or nothing moves.
    bool isMoved = value.reactDirectionType != ReactDirectionType::None && target.body->Grade < eGrade::Boss_normal;
    if (!isMoved || value.attackReactDistance <= 0) return 0;
    Vector2 way = target.position - actor.position;
    float distance = value.attackReactDistance;
    if (value.reactDirectionType == ReactDirectionType::HitDirBack) {
        // A pull ends where the two bodies touch. With 5 between the centres and radii of 0.5
        // each, a pull of 6 becomes 4. If they already overlap, the result turns positive and
        // moves the target out until they just touch.
        distance = -std::min(distance, way.Length() - actor.body->Radius - target.body->Radius);
    }
    target.Shift(zone.GoStraight(target.position, target.position + way.Normalized() * distance));
    return value.GetFlyingTimeSec(std::abs(distance));
}

// As long as its client takes no steps.
void Hold(const Zone& zone, Actor& target, float seconds) {
    // Without this, a hit that neither throws nor stiffens its target would set `heldUntil` to now
    // and end an earlier hold.
    if (seconds <= 0) return;
    target.heldUntil = zone.world.now + TimeSpan::FromSeconds(seconds);
    if (target.isWalking) target.Stop();
}

BattleActionResultPacket ResultOf(const Actor& actor, const SkillBaseData& skill, eBattleActionType type) {
    return {.skillGroupId = skill.SkillId,
            .actionType = type,
            .senderZid = actor.zId,
            .curPos = actor.ToCharacter().position};
}

// Whom the event's area takes in.
std::vector<Actor*> FindStruck(Zone& zone, const Actor& actor, const Stance& from, const FrameEventAttackValue& area,
                               Actor* target) {
    bool isSingle = area.scopeType == ActionConstants::eSkillScopeType::Single;
    // A single target is tested from the stance in which the attack was launched, not from where
    // the actor stands now. For a shot the two may differ.
    if (isSingle) {
        if (!target || target->IsDead()) return {};
        float reach = area.attackRange + RangeSlack + actor.body->Radius + target->body->Radius;
        if ((target->position - from.position).Length() > reach) return {};
        return {target};
    }
    Vector2 center =
        area.scopePos == ActionConstants::eSkillStartPos::Target && target ? target->position : from.position;
    // The area may lie around the target or the attacker, and is then moved along the direction
    // the attacker had at launch. `RangeSlack` is not added here; it belongs to the single target
    // above.
    center += DirectionOf(from.angle + area.calcScopeOffsetAngle) * area.calcScopeOffsetDistance;
    SkillScope scope{area.scopeType, area.attackRange, area.scopeRange, area.calcScopeAngleHalfCos,
                     area.calcScopeAngleHalfSin};
    // Players who only stand beside a monster are safe.
    bool isDuel = target && target->IsPlayer() && AreEnemies(zone, actor, *target);
    std::vector<Actor*> struck;
    for (auto& [zId, other] : zone.actors) {
        if (actor.IsPlayer() && other.IsPlayer() && !isDuel) continue;
        if (!AreEnemies(zone, actor, other) || other.IsDead() || other.isHidden) continue;
        if (CheckSkillScope(scope, ToVector3(other.position), other.body->Radius, ToVector3(center),
                            ToVector3(DirectionOf(from.angle)), actor.body->Radius)) {
            struck.push_back(&other);
        }
    }
    return struck;
}

// Some worn items do more to whom a blow has struck, now and then.
void ApplySkillsOfGear(Zone& zone, Actor& actor, Actor& target, BattleActionResultPacket& result) {
    const auto& table = Tables::Get<LoaderSkillBaseData>();
    for (const SkillPacket& worn : actor.skillsOfGear) {
        Row<SkillBaseData> skill = table.GetSkillBaseData(worn.skillId);
        if (CellOf(skill, &SkillBaseData::SkillType) != eSkillType::ItemSkillOnHit) continue;
        // `Below(100)` gives 0 to 99, so a rate of 30 lets 30 of 100 draws through, and a skill
        // without a rate does nothing. Each worn skill draws for itself, so one blow may set off
        // several.
        if (zone.world.random.Below(100) >= table.GetSkillEnchantRate(worn.skillId, worn.level).value_or(0)) continue;
        ApplyBuffs(zone, skill->skillBuffSetID, actor, &target, result);
        result.itemSkillList.push_back(worn.skillId);
    }
}

// The order matters. Health falls first, so that the flag for a death and the health in the packet
// fit together; the target is pushed before its position is written; buffs add to the same packet
// before it is sent. `Die` and `Provoke` come last, so that clients learn of the blow before its
// consequences.
void Strike(Zone& zone, Actor& actor, const SkillUse& use, const FrameEventAttackNormal& event, Actor& target) {
    const SkillBaseData& skill = *use.skill;
    Hit hit = DecideHit(zone.world.random, actor, skill, target, use.isCritical);
    bool isHit = !BitFlag::Is(hit.flags, eBattleDamageActionFlag::Miss);
    target.HP = std::max(0, target.HP - hit.damage);
    actor.lastBlow = target.lastBlow = zone.world.now;
    NoteWound(zone, actor, target, hit.damage);
    if (target.IsDead()) BitFlag::Set(hit.flags, eBattleDamageActionFlag::Dead);

    BattleActionResultPacket result = ResultOf(actor, skill, eBattleActionType::Damage);
    result.fEventIndex = event._frameEventIndex;
    result.actionDataHash = event._actionCode;
    result.receiverZid = target.zId;
    result.hpValue = target.HP;
    result.mpValue = target.MP;
    result.flag = static_cast<int32_t>(hit.flags);
    float flight = isHit ? Push(zone, actor, event.AttackValue, target) : 0;
    result.targetPos = target.ToCharacter().position;
    // Clients take only a hit that stiffens for one by which a player is attacked, or killed.
    if (isHit && actor.IsPlayer() && target.IsPlayer()) result.stiffenTime = StiffenTime;
    if (isHit && !target.IsDead()) {
        bool isHeavy = hit.damage * HeavyPart >= target.maxHP;
        // Clients would stop a monster on its way, which goes on here.
        if (target.IsPlayer() ? isHeavy : !target.isWalking) result.stiffenTime = StiffenTime;
        // Only players are held here, for the longer of flight and stiffening. A light hit that
        // throws a player still holds it for the flight.
        if (target.IsPlayer()) Hold(zone, target, std::max(flight, result.stiffenTime));
        // The blow wakes the target before its own buffs are applied. The other way round, a skill
        // that puts its target to sleep would wake it at once.
        EndBuffs(zone, target, eSkillBuffType::SleepDeBuff);
        ApplyBuffs(zone, skill.skillBuffSetID, actor, &target, result);
        ApplySkillsOfGear(zone, actor, target, result);
    }
    zone.Tell(std::move(result));
    target.IsDead() ? Die(zone, target, actor.zId) : Provoke(target, actor);
}

// The client waits for a shot's result, whomever it strikes.
void TellOfMiss(Zone& zone, const Actor& actor, const SkillUse& use, const FrameEvent& event, const Actor* target) {
    // The receiver is taken from the use of the skill and not from `target`, as that actor may
    // have left the zone. Health and mana are then left out.
    BattleActionResultPacket result = ResultOf(actor, *use.skill, eBattleActionType::Damage);
    result.fEventIndex = event._frameEventIndex;
    result.actionDataHash = event._actionCode;
    result.receiverZid = use.targetZid;
    result.flag = static_cast<int32_t>(eBattleDamageActionFlag::Miss);
    if (target) {
        result.hpValue = target->HP;
        result.mpValue = target->MP;
    }
    zone.Tell(std::move(result));
}

// Where a dash ends, seen from the target or from the actor itself.
Vector2 AimOf(const Actor& actor, const FrameEventAttackMove& dash, const Actor* target) {
    // Except for the step back, the end depends on `gap`, the distance at which the two stand
    // apart afterwards. With 5 between the centres and radii of 0.5 each, the gap is 1.3 and the
    // way 3.7, cut to 3 if the dash reaches no further. An actor already nearer than the gap stays
    // where it is and does not move backwards.
    Vector2 ahead = DirectionOf(actor.angle);
    if (dash._actDestType == ActDestType::MoveBack) return actor.position - ahead * dash._moveDistance;
    if (!target) return actor.position + ahead * dash._moveDistance;
    float gap = actor.body->Radius + target->body->Radius + DashGap;
    if (dash._actDestType == ActDestType::MoveTargetBack) return target->position + ahead * gap;
    float distance = (target->position - actor.position).Length() - gap;
    return actor.position + ahead * std::clamp(distance, 0.0f, dash._moveDistance);
}

void Dash(Zone& zone, Actor& actor, const SkillUse& use, const FrameEventAttackMove& dash, const Actor* target) {
    actor.Shift(zone.GoStraight(actor.position, AimOf(actor, dash, target)));
    // After the move, because a dash behind the target turns the direction to it around. The
    // packet is made later still, so it carries the new position.
    if (target && dash._lookAtTarget) Face(actor, *target);
    BattleActionResultPacket result = ResultOf(actor, *use.skill, eBattleActionType::Move);
    result.fEventIndex = dash._frameEventIndex;
    result.actionDataHash = dash._actionCode;
    result.receiverZid = use.targetZid;
    if (target) {
        result.hpValue = target->HP;
        result.mpValue = target->MP;
        result.targetPos = target->ToCharacter().position;
    }
    zone.Tell(std::move(result));
}

// A class has an order in which its normal attacks follow each other, and critical ones have places of their own there.
void ChooseAttack(Zone& zone, const Actor& actor, const Actor& target, SkillUse& use) {
    // The last skill used decides which node follows. If there is no node, or the script has
    // nothing for the skill chosen, `use` is left as it came and the wanted skill is played.
    Row<NormalAttackNode> last =
        Tables::Get<LoaderClassData>().GetNextAttackSkillNode(actor.body->Id, actor.lastSkillId);
    if (!last) return;
    bool isCritical = DecideCritical(zone.world.random, actor, target);
    Row<SkillBaseData> next =
        Tables::Get<LoaderSkillBaseData>().GetSkillBaseData((isCritical ? last->Critical : last->Normal)->SkillId);
    if (!next || ScriptOf(*actor.body)->GetSkillSequenceData(next->SkillId).empty()) return;
    use.skill = next;
    // Drawn here and not at the blow, because it has already decided which skill is shown.
    // `Strike` hands it on to `DecideHit`.
    use.isCritical = isCritical;
}

// The waiting time runs from the start of the skill, and skills of the same reuse group wait along
// with it until the same moment. Clients are told of health only if the skill costs some health or
// mana.
void PayFor(Zone& zone, Actor& actor, const SkillBaseData& skill) {
    if (skill.ReuseCycleTime > 0) {
        DateTime end = zone.world.now + TimeSpan::FromSeconds(skill.ReuseCycleTime);
        actor.cooldowns[skill.SkillId] = end;
        if (skill.ReuseGroupId > 0) {
            for (int id : Tables::Get<LoaderSkillBaseData>().GetReuseGroupSkillIdList(skill.ReuseGroupId)) {
                actor.cooldowns[id] = end;
            }
        }
    }
    if (skill.UseSkillRequireHP == 0 && skill.UseSkillRequireMp == 0) return;
    actor.HP -= skill.UseSkillRequireHP;
    actor.MP -= skill.UseSkillRequireMp;
    TellHealth(zone, actor, actor.zId);
}

void Resolve(Zone& zone, Actor& actor, const Stance& from, const SkillUse& use, const FrameEvent& event) {
    // Looked up by id each time, since the target may have left while a shot was in the air. An
    // area around the attacker can still strike others then, so a missing target does not end it
    // here.
    auto found = zone.actors.find(use.targetZid);
    Actor* target = found == zone.actors.end() ? nullptr : &found->second;
    if (const auto* dash = event.As<FrameEventAttackMove>()) return Dash(zone, actor, use, *dash, target);
    const auto* attack = event.As<FrameEventAttackNormal>();
    if (!attack) return;
    std::vector<Actor*> struck = FindStruck(zone, actor, from, attack->AttackValue, target);
    // Only a ranged attack that strikes nobody is answered with a miss. A blow at close range that
    // meets no one sends nothing.
    if (struck.empty() && event._type == FrameEventType::CFE_AttackRange) TellOfMiss(zone, actor, use, event, target);
    for (Actor* other : struck) Strike(zone, actor, use, *attack, *other);
}

void Begin(Zone& zone, Actor& actor, const FrameEvent& event) {
    // A death may end the skill.
    SkillUse use = *actor.skill;
    // The copy serves this one event; those still to come stay in `actor.skill`.
    use.events.clear();
    // Kept as it is at launch, so that the actor may walk or turn while its shot flies.
    Stance from{actor.position, actor.angle};
    const auto* shot = event.As<FrameEventAttackRange>();
    auto target = zone.actors.find(use.targetZid);
    // Without a speed there is no flight, and without a target no distance to reckon it from, so
    // the event takes effect at once.
    if (!shot || shot->AttackSpeed <= 0 || target == zone.actors.end()) return Resolve(zone, actor, from, use, event);
    // A shot over 12 units at speed 24 lands after 0.5 seconds. The time is fixed at launch,
    // however the target moves afterwards.
    float flight = (target->second.position - actor.position).Length() / shot->AttackSpeed;
    actor.shots.push_back({zone.world.now + TimeSpan::FromSeconds(flight), &event, from, std::move(use)});
}

}

// The first reason found is the answer, so the order of the tests decides what the player is told.
// Nothing is changed here.
Result CheckSkill(const Zone& zone, const Actor& actor, const SkillBaseData& skill, const Actor& target) {
    using enum ePacketCommonResult;
    DateTime now = zone.world.now;
    if (actor.IsDead()) return FailedSkillUseByDead;
    auto struck = actor.skill ? zone.actors.find(actor.skill->targetZid) : zone.actors.end();
    // A skill still being played blocks the next one until its `end`, but not if its target has
    // died or left: the actor may turn to another at once.
    bool hasFallen = struck == zone.actors.end() || struck->second.IsDead();
    if (actor.skill && now < actor.skill->end && !hasFallen) return FailedSkillUseByBehaviorState;
    if (IsKeptFrom(actor, KeptBy(skill.SkillAttackType))) return FailedSkillByDeBuff;
    auto cooldown = actor.cooldowns.find(skill.SkillId);
    if (cooldown != actor.cooldowns.end() && now < cooldown->second) return FailedSkillUseByCooltime;
    // Health has to be more than the cost, or the skill would kill its user: with a cost of 50, 50
    // is refused and 51 is enough. Mana may be used up completely.
    if (actor.HP <= skill.UseSkillRequireHP) return FailedSkillUseByHp;
    if (actor.MP < skill.UseSkillRequireMp) return FailedSkillUseByMp;
    const ActionData* script = ScriptOf(*actor.body);
    if (!script || script->GetSkillSequenceData(skill.SkillId).empty()) return NotFoundSkillSequenceData;
    eSkillApplyTargetType kind = skill.SkillApplyTargetType;
    // An actor as its own target needs no further tests of enmity or distance, but a skill made
    // for a target cannot be used this way.
    if (&target == &actor) return kind == eSkillApplyTargetType::target ? InVaildTarget : Success;
    bool isFit = kind == eSkillApplyTargetType::InstantTarget ? target.IsPlayer() : AreEnemies(zone, actor, target);
    if (!isFit || target.IsDead() || target.isHidden) return InVaildTarget;
    bool isNear = IsWithin(actor, target, RangeOf(skill) + RangeSlack);
    return isNear ? Success : FailedSkillUseBySkillRange;
}

// Call it after `CheckSkill` has returned `Success`: the script is used here without asking
// whether there is one. An earlier skill is replaced together with its events not yet played,
// while shots already in the air stay.
void BeginSkill(Zone& zone, Actor& actor, const SkillBaseData& wanted, Actor& target) {
    DateTime now = zone.world.now;
    SkillUse use{.skill = &wanted, .targetZid = target.zId};
    if (wanted.SkillAttackType == eSkillAttackType::NormalweaponAttack) ChooseAttack(zone, actor, target, use);
    const SkillBaseData& skill = *use.skill;
    actor.lastSkillId = skill.SkillId;
    PayFor(zone, actor, skill);
    if (actor.isWalking) actor.Stop();
    Face(actor, target);

    const ActionData::Sequence& charts = ScriptOf(*actor.body)->GetSkillSequenceData(skill.SkillId);
    Stats stats(actor);
    float begin = 0;
    for (const ActionChart* chart : charts) {
        // The inverse of the speed, by which times are multiplied. At double speed it is 0.5: an
        // event at 0.4 seconds comes after 0.2, and a chart of 1 second makes room for the next
        // after 0.5. The delay between charts is not shortened.
        float pace = 1 / PaceOf(*chart, stats);
        for (const auto& event : chart->lstFrameEvent) {
            use.events.push_back({now + TimeSpan::FromSeconds(begin + event->TimeSec * pace), event.get()});
        }
        // Overwritten by each chart, so that of the last remains: the actor is free at the first
        // branch of the final action.
        use.end = now + TimeSpan::FromSeconds(begin + SecondsUntilFree(*chart) * pace);
        begin += chart->actionEndTime * pace + chart->GetDelayFrameTime();
    }
    // `StepSkill` looks only at the front, so an early event behind a late one would be held up.
    // Events of the same moment keep the order of the script.
    std::ranges::stable_sort(use.events, {}, &SkillUse::Event::due);
    actor.skill = std::move(use);

    BattleActionResultPacket start = ResultOf(actor, skill, eBattleActionType::Attack);
    start.receiverZid = target.zId;
    // Skills for players and for the actor itself work at the start. Those against enemies bring
    // their buffs with the blow in `Strike`; here they only end the attacker's hiding.
    if (skill.SkillApplyTargetType == eSkillApplyTargetType::InstantTarget) {
        ApplyBuffs(zone, skill.skillBuffSetID, actor, &target, start);
    } else if (&target == &actor) {
        ApplyBuffs(zone, skill.skillBuffSetID, actor, nullptr, start);
    } else {
        EndBuffs(zone, actor, eSkillBuffType::HideBuff);
    }
    zone.Tell(std::move(start));
}

void StepSkill(Zone& zone, Actor& actor) {
    // The skill is tested again in each round, because an event may end it. The event is taken out
    // of the list before it is played; what `event` refers to belongs to the chart and outlives
    // the entry.
    while (actor.skill && !actor.skill->events.empty() && actor.skill->events.front().due <= zone.world.now) {
        const FrameEvent& event = *actor.skill->events.front().event;
        actor.skill->events.pop_front();
        Begin(zone, actor, event);
    }
    for (size_t i = 0; i < actor.shots.size();) {
        if (zone.world.now < actor.shots[i].due) {
            ++i;
            continue;
        }
        // Taken out before it lands, as the consequences may reach the actor's own shots. The next
        // one moves into its place, so `i` stays.
        Shot shot = std::move(actor.shots[i]);
        actor.shots.erase(actor.shots.begin() + static_cast<ptrdiff_t>(i));
        Resolve(zone, actor, shot.from, shot.use, *shot.event);
    }
    // Events may lie after `end`, since that is the first moment at which another skill may
    // follow. Until then they are still played.
    if (actor.skill && actor.skill->events.empty() && actor.skill->end <= zone.world.now) actor.skill.reset();
}

// The table counts in hundredths of a unit: 250 is a range of 2.5.
float RangeOf(const SkillBaseData& skill) {
    return static_cast<float>(skill.SkillAttackRange) * 0.01f;
}

// Measured between the edges of the bodies, not their centres, so large monsters can be reached
// from further away.
bool IsWithin(const Actor& actor, const Actor& other, float range) {
    return (other.position - actor.position).Length() <= range + actor.body->Radius + other.body->Radius;
}

// Works the same in both directions. Players against each other are a matter for `CanDuel`;
// otherwise one side has to be a monster and the other a ward or a player who is not on a stroll.
// A strolling player can therefore neither strike monsters nor be struck by them.
bool AreEnemies(const Zone& zone, const Actor& actor, const Actor& other) {
    if (actor.IsPlayer() && other.IsPlayer()) return CanDuel(zone, actor, other);
    auto isFighter = [](const Actor& one) { return one.isWard || (one.IsPlayer() && !one.stroll); };
    return (isFighter(actor) && other.IsMonster()) || (actor.IsMonster() && isFighter(other));
}

}
