/*
 * Moves projectiles and chains in fixed steps from attacker to target, and ends them together with
 * their effects. CreateProjectile and CreateChain take elements from the memory pool through
 * Launch; UpdateShootElement flies them, and afterwards gives those marked isOver back to the
 * pool. A projectile's hit has two halves that may come in either order: CheckHit sets _hitted
 * when it touches the target here, and SetAttackElement sets _hittedServer with the server's
 * result. With both, FlyBullet shows the outcome. A chain awaits no result and lasts at most as
 * long as its event says.
 */
#include "client/combat/ProjectileManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "client/combat/SkillScopeDraw.h"
#include "client/combat/action/AttackEvents.h"
#include "client/combat/action/ShowEvents.h"
#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/util/Vectors.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/ChainEffectObject.h"
#include "client/zone/visual/EffectManager.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

const MemoryPoolManager::Pooled<ShootElement> pooled;
const TickWorld::Step flyProjectiles(TickWorld::Projectiles, [] {
    if (ProjectileManager* manager = ProjectileManager::Existing()) manager->UpdateShootElement();
});
const ClearZone::Step endProjectiles(ClearZone::Projectiles, [](eZoneChangeType) {
    if (ProjectileManager* manager = ProjectileManager::Existing()) manager->Clear();
});

// A loaded effect fades out if there is time for it; otherwise it goes at once. Ticket 0 stands
// for no effect and is skipped.
void StopEffect(int64_t ticket, float fadeSeconds) {
    EffectManager* effects = ticket != 0 ? EffectManager::Existing() : nullptr;
    if (!effects) return;
    Ref<EffectComponent> effect = effects->GetEffectComponent(ticket);
    if (effect && fadeSeconds > 0) return effect->StopLoopingEffect(fadeSeconds);
    // One that is still loading does not come any more.
    effects->ReleaseEffectImmediately(ticket);
}

// Only marks the element, so that references to it stay valid for the rest of the step;
// UpdateShootElement or Clear returns it to the pool. The tickets become 0, so a second call stops
// nothing twice.
void End(ShootElement& shoot, float fadeSeconds) {
    StopEffect(std::exchange(shoot.BowEffect, 0), fadeSeconds);
    StopEffect(std::exchange(shoot.ChainEffect, 0), fadeSeconds);
    shoot.isOver = true;
}

Ref<SceneObject> EffectObject(int64_t ticket) {
    Ref<EffectComponent> effect = ticket != 0 ? EffectManager::Instance().GetEffectComponent(ticket) : nullptr;
    return effect ? &effect->Object() : nullptr;
}

void Show(const ShootElement& shoot, Vector3 position, Vector3 direction) {
    Ref<SceneObject> object = EffectObject(shoot.BowEffect);
    if (!object) return;
    object->SetPosition(position);
    // After the hit it keeps the rotation it arrived with. A step of no length has no direction to
    // look in.
    if (!shoot._hitted && direction != Vector3()) object->SetRotation(Quaternion::Look(direction));
}

// On to `next`, but not beyond the end.
Vector3 StopAt(Vector3 end, Vector3 now, Vector3 next) {
    // Both distances are measured on the ground from where it is now: with the end 10 away a step
    // of 3 goes to `next`, with the end 2 away it stops at the end. A purely vertical way has
    // length 0 here and so leads straight to the end.
    return DistanceXZ(end, now) > DistanceXZ(next, now) ? next : end;
}

Vector3 GoTowards(Vector3 end, Vector3 now, float distance) {
    return StopAt(end, now, now + (end - now).Normalized() * distance);
}

// Up and down again to where it was aimed, and from there on down, ever more steeply.
Vector3 NextOfArc(ShootElement& shoot, Vector3 aim, float flown) {
    constexpr float SteepestFall = -2;
    const FrameEventAttackRange& event = *shoot.rangeEvent;
    float length = Distance(shoot.vecStartPosition, shoot.vecEndPosition);
    Vector3 straight = shoot.vecStartPosition + shoot.vecDirection * flown;
    if (flown < length) {
        // The sine is 0 at both ends and 1 halfway: with a length of 20 and an AttackHeight of 4,
        // it is 4 above the straight line after 10, and about 2.8 after 5.
        float height = event.AttackHeight * std::sin(flown / length * std::numbers::pi_v<float>);
        Vector3 next = straight + Vector3{0, height, 0};
        // Kept for the time after the end of the arc, which goes on from this point and with this
        // slope.
        shoot.vecLastDirection = (next - shoot.fLastFixedPosition).Normalized();
        shoot.fLastFixedPosition = next;
        shoot.fFixedLens = flown;
        return next;
    }
    // Without an arc there is no slope to go on with, so it stops where it was aimed.
    if (event.AttackHeight <= 0) return StopAt(aim, shoot.vecNowPosition, straight);
    // The slope grows with the way flown: with a range of 20 and a last slope of -0.5, it is -1
    // after 20 and -1.5 after 40. The max keeps it from getting steeper than -2.
    float fall = (flown / event.AttackValue.attackRange + 1) * shoot.vecLastDirection.y;
    shoot.vecDirection.y = std::max(SteepestFall, fall);
    // Only the way since the last point of the arc counts, as the part before it is already in
    // that point.
    return shoot.fLastFixedPosition + shoot.vecDirection * (flown - shoot.fFixedLens);
}

void FlyOn(ShootElement& shoot, Vector3 aim, float seconds) {
    const FrameEventAttackRange& event = *shoot.rangeEvent;
    // It sticks in the ground.
    if (event.SurfaceCrash && shoot._hitted) return;
    if (event.FlyType == ArrowFlyType::FlyType_Guided) {
        // Where the target was last, should it leave.
        shoot.vecEndPosition = aim;
        // A guided one moves on from where it is, since its end may move in each step. The others
        // are placed anew from their start by the whole way flown.
        shoot.vecNowPosition = GoTowards(aim, shoot.vecNowPosition, event.AttackSpeed * seconds);
    } else {
        shoot.vecNowPosition = NextOfArc(shoot, aim, shoot._fSumRange);
    }
}

// On the ground, and of the nearest point of the way between the two.
float DistanceOfWay(Vector3 from, Vector3 to, Vector3 point) {
    Vector2 way = ToVector2(to - from);
    Vector2 offset = ToVector2(point - from);
    float squared = Dot(way, way);
    // Measuring against the whole step rather than its end lets a fast projectile hit what it
    // would otherwise jump over. From (0, 0) to (10, 0), a target at (4, 3) is nearest at share
    // 0.4, and 3 away. The clamp keeps the nearest point between the two ends, and a step of no
    // length counts as its starting point.
    return (offset - way * (squared > 0 ? std::clamp(Dot(offset, way) / squared, 0.0f, 1.0f) : 0)).Length();
}

// Whether it has touched the target since it was there. From then on it waits so many seconds for the server's result.
bool CheckHit(ShootElement& shoot, Vector3 before, const ZoneBattleCharacter& target, float seconds) {
    Vector3 ground = target.Object().Position();
    bool strikesGround = shoot.rangeEvent && shoot.rangeEvent->SurfaceCrash;
    // One that strikes the ground hits when it sinks below the target's position, however far away
    // on the ground that is. The others must pass within half the target's radius of the aimed
    // point; height does not matter to them.
    bool hits = strikesGround
                    ? shoot.vecNowPosition.y < ground.y
                    : DistanceOfWay(before, shoot.vecNowPosition, ground + shoot.vecEndOffset) < target.Radius() / 2;
    if (!hits) return false;
    // The waiting time is set at the first touch and not renewed by later ones, or it would never
    // run out.
    if (shoot._hitted) return true;
    // Lifted a little, so that it is seen on the ground where it sticks and not below it.
    if (strikesGround) shoot.vecNowPosition.y = ground.y + 0.1f;
    shoot.lifeTime = Clock::RealTime() + seconds;
    shoot._hitted = true;
    return true;
}

void ShakeCamera(const ZoneCharacter& attacker, const FrameEventAttackEffect& effect, bool isCritical) {
    CameraManager* camera = CameraManager::Existing();
    // The camera shakes for the player's own blows, and for those of characters that are loaded
    // with all effects.
    if (!camera || (!attacker.IsMyPC && !attacker.HasLoadLevel(eLoadLevelFlag::ShowAllEffect))) return;
    if (isCritical && effect.IsShakeCri()) camera->RunPresetShake(effect.noiseCType, effect.shakeCType);
    if (!isCritical && effect.IsShake()) camera->RunPresetShake(effect.noiseType, effect.shakeType);
}

// Where each ray leads. Those of an array begin side by side, so that only their direction counts.
struct Ray {
    Vector3 start;
    Vector3 end;
};

Ray RayOf(const FrameEventAttackRange& event, int index, int count, Vector3 start, Vector3 end) {
    constexpr float ShotgunLength = 15;
    Vector3 way = end - start;
    Vector3 aim = way.Normalized();
    // Runs evenly from -0.5 to 0.5: three rays get -0.5, 0 and 0.5. It needs a count of at least
    // 2, as 1 would divide by 0; CreateProjectile handles a single ray itself.
    float share = static_cast<float>(index) / static_cast<float>(count - 1) - 0.5f;
    float spread = static_cast<float>(event.nRayAngle);
    switch (event.FireType) {
        case ArrowFireType::FireType_ArrayShot: {
            // Here nRayAngle is a width and not an angle: 4 with three rays puts them 2 to one
            // side, in the middle, and 2 to the other. Start and end shift alike, so the rays stay
            // parallel.
            Vector3 aside = Cross({0, 1, 0}, aim).Normalized() * (spread * share);
            return {start + aside, end + aside};
        }
        case ArrowFireType::FireType_MultiShot:
            // The rays fan out from one start: an nRayAngle of 30 with three rays turns them by
            // -15, 0 and 15. They keep the length of the way to the target.
            return {start, start + RotateY(way, std::abs(spread) * share)};
        case ArrowFireType::FireType_Shotgun: {
            float up = Random::Shared().Between(-spread, spread);
            float sideways = Random::Shared().Between(-spread, spread);
            // Each ray is turned at random within the spread, and is 15 long however near the
            // target is.
            return {start, start + RotateY(RotateX(aim, up), sideways) * ShotgunLength};
        }
        default:
            return {start, end};
    }
}

}

void ProjectileManager::CreateProjectile(ZoneBattleCharacter& attacker, const FrameEventAttackRange& event,
                                         Vector3 start, Vector3 end, Ref<ZoneBattleCharacter> target) {
    // A faulty script may ask for millions.
    constexpr int MostRays = 100;
    // A single shot ignores nRay. For the other types, 0 or less still gives one ray.
    int count = event.FireType == ArrowFireType::FireType_Single ? 1 : std::clamp(event.nRay, 1, MostRays);
    for (int i = 0; i < count; ++i) {
        Ray ray = count == 1 ? Ray{start, end} : RayOf(event, i, count, start, end);
        ShootElement& shoot = Launch(attacker, ray.start, ray.end, target);
        shoot.rangeEvent = &event;
        // Only those rays hit that come near to what was aimed at.
        if (target) shoot.vecEndOffset = end - target->Object().Position();
        // Comes last, since the effect is handed the element and may read its event and its
        // offset.
        attacker.BattleControl()->Act_MissileEffect(start, shoot);
    }
}

void ProjectileManager::CreateChain(ZoneBattleCharacter& attacker, const FrameEventChainEffect& event, Vector3 start,
                                    Vector3 end, Ref<ZoneBattleCharacter> target) {
    ShootElement& shoot = Launch(attacker, start, end, target);
    shoot.chainEvent = &event;
    // The chain hangs on the named bone if the model has it, or else on the attacker itself.
    shoot.fireNode = attacker.Model() ? attacker.Model()->FindBone(event._strFireBoneName) : nullptr;
    if (!shoot.fireNode) shoot.fireNode = &attacker.Object();
    // Stored as seen from the node, without its rotation. FlyChain turns it back by the rotation
    // of that moment, so the beginning of the chain follows the node as it moves and turns.
    shoot.vecStartOffset = shoot.fireNode->Rotation().Inverse() * (start - shoot.fireNode->Position());
    if (target) shoot.vecEndOffset = end - target->Object().Position();
    attacker.BattleControl()->Act_ChainEffect(start, shoot);
}

void ProjectileManager::SetAttackElement(int32_t attackerZid, int32_t actionCode, int32_t frameEventIndex,
                                         int32_t damageFlag) {
    // All rays of the shot share one result, so the loop does not stop at the first match. Those
    // that already have theirs keep it, and chains are passed over as they have no rangeEvent.
    for (ShootElement* shoot : _lstShootElement) {
        const FrameEventAttackRange* event = shoot->rangeEvent;
        if (!event || shoot->_hittedServer || shoot->ShootFromCharacterZid != attackerZid) continue;
        if (event->_actionCode != actionCode || event->_frameEventIndex != frameEventIndex) continue;
        shoot->_hittedServer = true;
        shoot->_miss = BitFlag::Is(damageFlag, eBattleDamageActionFlag::Miss);
        shoot->_cri = BitFlag::Is(damageFlag, eBattleDamageActionFlag::Critical);
    }
}

bool ProjectileManager::IsFlying(int32_t attackerZid, const FrameEvent& event) const {
    return std::ranges::any_of(_lstShootElement, [&](const ShootElement* shoot) {
        return shoot->rangeEvent == &event && shoot->ShootFromCharacterZid == attackerZid && !shoot->_hittedServer;
    });
}

void ProjectileManager::ProcessHitProjectileByTool(ShootElement& shoot, const ZoneBattleCharacter& attacker,
                                                   ZoneBattleCharacter& target) const {
    // For an attacker that is not offline nothing changes here, and the flags stay as the server
    // sets them.
    if (!attacker.HasLoadLevel(eLoadLevelFlag::Offline) || !target.BattleControl()) return;
    shoot._hittedServer = shoot._cri = true;
    shoot._miss = false;
    const FrameEventAttackRange* event = shoot.rangeEvent;
    target.BattleControl()->Flinch(event ? event->AttackEffect._damageType : eDamageType::Front);
    Vector3 place = target.Object().Position();
    if (event) SkillScopeDraw::Show(*event, place, place, attacker.Rotation());
}

void ProjectileManager::UpdateShootElement() {
    // Indices and a size read anew in each round allow the list to grow while an effect or a
    // control is called. The references hold as well, because the list has pointers to the
    // elements and not the elements themselves.
    for (size_t i = 0; i < _lstShootElement.size(); ++i) {
        ShootElement& shoot = *_lstShootElement[i];
        Ref<ZoneBattleCharacter> attacker = shoot._attackerRef.GetBattleZC();
        BattleCharacterControl* control = attacker ? attacker->BattleControl() : nullptr;
        if (!control) {
            // Once the attacker has left or cannot fight, nobody is there to show the hit, so the
            // flight ends without one.
            End(shoot, 0);
        } else if (shoot.rangeEvent) {
            FlyBullet(shoot, *control, Clock::FixedStep);
        } else {
            FlyChain(shoot, *control, Clock::FixedStep);
        }
    }
    // Removal waits until all have flown, so that no index shifts in the loop above. The condition
    // is called exactly once for each element, so each finished one goes back to the pool once.
    std::erase_if(_lstShootElement, [](ShootElement* shoot) {
        if (!shoot->isOver) return false;
        Client::MemPoolMgr().Push(*shoot);
        return true;
    });
}

void ProjectileManager::Clear() {
    for (ShootElement* shoot : std::exchange(_lstShootElement, {})) {
        End(*shoot, 0);
        Client::MemPoolMgr().Push(*shoot);
    }
}

// The attacker must have a battle control, which is used unchecked. The caller still has to set
// rangeEvent or chainEvent before the next step, as UpdateShootElement takes whatever has no
// rangeEvent for a chain.
ShootElement& ProjectileManager::Launch(ZoneBattleCharacter& attacker, Vector3 start, Vector3 end,
                                        Ref<ZoneBattleCharacter> target) {
    ShootElement& shoot = Client::MemPoolMgr().Pop<ShootElement>();
    // Holding the chart keeps alive the script that the event belongs to, even if the attacker
    // starts another action meanwhile.
    shoot.chart = attacker.BattleControl()->ActiveChart().Chart();
    shoot._attackerRef.Set(&attacker);
    shoot.ShootFromCharacterZid = attacker.zId;
    shoot._targetRef.Set(target);
    shoot.vecStartPosition = shoot.vecNowPosition = shoot.fLastFixedPosition = start;
    shoot.vecEndPosition = end;
    shoot.vecDirection = shoot.vecLastDirection = (end - start).Normalized();
    _lstShootElement.push_back(&shoot);
    return shoot;
}

void ProjectileManager::FlyBullet(ShootElement& shoot, BattleCharacterControl& control, float seconds) {
    constexpr float LongestOnGround = 30;
    const FrameEventAttackRange& event = *shoot.rangeEvent;
    // With a range of 20, one that never hits ends after 30. For one that strikes the ground the
    // way keeps counting while it sticks there: at a speed of 10 it is gone after about 3 seconds.
    float farthest = event.SurfaceCrash ? LongestOnGround : 1.5f * event.AttackValue.attackRange;
    if (event.AttackSpeed <= 0 || shoot._fSumRange >= farthest) return End(shoot, 0);

    Ref<ZoneBattleCharacter> target = shoot._targetRef.GetBattleZC();
    Vector3 aim = target ? target->Object().Position() + shoot.vecEndOffset : shoot.vecEndPosition;
    Vector3 before = shoot.vecNowPosition;
    shoot.NowTime += seconds;
    // Worked out from the whole time, not summed up step by step: a speed of 20 gives 10 after
    // half a second.
    shoot._fSumRange = event.AttackSpeed * shoot.NowTime;
    FlyOn(shoot, aim, seconds);

    // It has waited long enough for a result, and bursts where it is. With an fDuration of 0 it
    // does not wait at all and ends in the step in which it touches.
    if (target && CheckHit(shoot, before, *target, event.fDuration) && shoot.lifeTime <= Clock::RealTime()) {
        control.Act_MissileEndEffect(shoot.vecNowPosition, shoot);
        return End(shoot, 0);
    }
    // A result that comes before the projectile arrives waits in the element until it does.
    if (shoot._hitted && shoot._hittedServer) {
        constexpr float ShortFlight = 3;
        // A miss shows nothing at the target, but what strikes the ground bursts there even then.
        if (!shoot._miss || event.SurfaceCrash) {
            control.Act_MissileEndEffect(event.SurfaceCrash ? shoot.vecNowPosition : aim, shoot);
            ShakeCamera(*shoot._attackerRef.GetZC(), event.AttackEffect, shoot._cri);
        }
        bool isShort = DistanceXZ(shoot.vecStartPosition, shoot.vecNowPosition) <= ShortFlight;
        // After more than 3 on the ground its effect may fade for fDuration; after a shorter
        // flight it goes at once.
        return End(shoot, isShort ? 0 : event.fDuration);
    }
    Show(shoot, shoot.vecNowPosition, shoot.vecNowPosition - before);
}

void ProjectileManager::FlyChain(ShootElement& shoot, BattleCharacterControl& control, float seconds) {
    const FrameEventChainEffect& event = *shoot.chainEvent;
    shoot.NowTime += seconds;
    if (shoot.NowTime >= event._duration) return End(shoot, 0);

    Ref<ZoneBattleCharacter> target = shoot._targetRef.GetBattleZC();
    if (target) shoot.vecEndPosition = target->Object().Position() + shoot.vecEndOffset;
    Vector3 before = shoot.vecNowPosition;
    // At least one step, so that an attack frame of 0 does not divide by 0 but arrives in the
    // first step.
    float flight = std::max(event._attackFrame * ActionConst::UPDATE_TIME_30FPS, seconds);
    // Computed anew in each step, because the target moves: 10 apart with a flight of half a
    // second makes 20 per second.
    float speed = DistanceXZ(shoot.vecEndPosition, shoot.vecStartPosition) / flight;
    shoot.vecNowPosition = GoTowards(shoot.vecEndPosition, before, speed * seconds);

    bool wasHit = shoot._hitted;
    // CheckHit stays true while the chain touches the target, so the effect is tied to the first
    // touch.
    if (target && CheckHit(shoot, before, *target, event._duration) && !wasHit) {
        control.Act_MissileEndEffect(shoot.vecEndPosition, shoot);
    }
    // From the hit on, the head sits on the target instead of following it at the speed of flight.
    Vector3 head = shoot._hitted ? shoot.vecEndPosition : shoot.vecNowPosition;
    Show(shoot, head, shoot.vecNowPosition - before);

    Ref<SceneObject> chainObject = EffectObject(shoot.ChainEffect);
    Ref<ChainEffectObject> chain = chainObject ? chainObject->Get<ChainEffectObject>() : nullptr;
    // Its effect may still be loading; the ends are then placed in a later step.
    if (!chain) return;
    if (chain->StartChain && shoot.fireNode) {
        chain->StartChain->SetPosition(shoot.fireNode->Position() + shoot.fireNode->Rotation() * shoot.vecStartOffset);
    }
    if (chain->EndChain) chain->EndChain->SetPosition(head);
}

}
