#pragma once

#include <string>

#include "client/combat/action/FrameEvent.h"
#include "client/protocol/enums/Camera.h"
#include "engine/base/Maths.h"

// The events that the servers resolve, and the client only shows. There are 30 frames per second; angles are in
// degrees. Members without a comment are only carried for the servers and the editors.
namespace vanta {

// The area of a hit, and what it does to the motion of both sides.
struct FrameEventAttackValue {
    ActionConstants::eSkillScopeType scopeType{};
    ActionConstants::eSkillStartPos scopePos{};
    // A rectangle's length, else the radius.
    float attackRange = 0.1f;
    float maxRange = 1;
    // A fan's angle, or a rectangle's width.
    float scopeRange = 0;
    float scopeRange1 = 0;
    // The area's offset, relative to the attacker's facing.
    Vector3 scopeOffset;
    // The attacker's hit-stop when the hit lands.
    float delayFrame = 0;
    int32_t superArmorBreak = 0;
    bool applyStatusEffect = false;
    int32_t damageRateIndex = 0;
    // How the target is moved.
    ReactDirectionType reactDirectionType{};
    float attackDamageVelocity = 0;
    float attackReactDistance = 0;

    // These are derived from the others.
    float calcScopeAngleHalfCos = 0;
    float calcScopeAngleHalfSin = 0;
    // Negative to the left.
    float calcScopeOffsetAngle = 0;
    float calcScopeOffsetDistance = 0;
    float delayTimeSec = 0;
    float flyingTimeSec = 0;

    void DoAfterLoad();
    // For a target that cannot be moved all the way.
    float GetFlyingTimeSec(float maxDistance) const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("AttackRange", &FrameEventAttackValue::attackRange);
        member("", &FrameEventAttackValue::maxRange);
        member("ScopeType", &FrameEventAttackValue::scopeType);
        member("ScopePosType", &FrameEventAttackValue::scopePos);
        member("ScopeRange1", &FrameEventAttackValue::scopeRange1);
        member("ScopeRange", &FrameEventAttackValue::scopeRange);
        member("ScopeOffset", &FrameEventAttackValue::scopeOffset);
        member("DelayFrame", &FrameEventAttackValue::delayFrame);
        member("SuperArmorBreak", &FrameEventAttackValue::superArmorBreak);
        member("ApplySE", &FrameEventAttackValue::applyStatusEffect);
        member("DamageIndex", &FrameEventAttackValue::damageRateIndex);
        member("ReactDirType", &FrameEventAttackValue::reactDirectionType);
        member("DamageVelocity", &FrameEventAttackValue::attackDamageVelocity);
        member("ReactDistance", &FrameEventAttackValue::attackReactDistance);
    }
};

// The effects and sounds where a hit lands.
struct FrameEventAttackEffect {
    // Of the target.
    std::string _strDamageEffectAttachBone = "Bip001 Spine";
    std::string _AttackEffectHigh;
    std::string _AttackEffect;
    std::string _AttackEffectLow;
    // For a normal and for a critical hit.
    int32_t _AttackSound = 0;
    int32_t _AttackSoundCri = 0;
    Vector3 _vecEffectScale{1, 1, 1};
    Vector3 _vecEffectRotation;
    Vector3 _vecEffectPosition;
    uint32_t _Color = 0xFFF59F10;
    eDamageType _damageType = eDamageType::Critical;
    // In seconds.
    float _fAttackEffectDuration = 2;
    // How the camera shakes at a normal and at a critical hit.
    eCameraShakeNoiseType noiseType = eCameraShakeNoiseType::Max;
    ProjectileShakeType shakeType{};
    eCameraShakeNoiseType noiseCType = eCameraShakeNoiseType::Max;
    ProjectileShakeType shakeCType{};

    const std::string& GetEffectName(int grade) const;
    bool IsShake() const;
    bool IsShakeCri() const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("DamageEffectAttachBone", &FrameEventAttackEffect::_strDamageEffectAttachBone);
        member("AttackEffectHigh", &FrameEventAttackEffect::_AttackEffectHigh);
        member("AttackEffect", &FrameEventAttackEffect::_AttackEffect);
        member("AttackEffectLow", &FrameEventAttackEffect::_AttackEffectLow);
        member("AttackSoundId", &FrameEventAttackEffect::_AttackSound);
        member("AttackSoundCId", &FrameEventAttackEffect::_AttackSoundCri);
        member("EffectScale", &FrameEventAttackEffect::_vecEffectScale);
        member("EffectRotation", &FrameEventAttackEffect::_vecEffectRotation);
        member("EffectPosition", &FrameEventAttackEffect::_vecEffectPosition);
        member("AttackColor", &FrameEventAttackEffect::_Color);
        member("DamageType", &FrameEventAttackEffect::_damageType);
        member("AttackEffectDuration", &FrameEventAttackEffect::_fAttackEffectDuration);
        member("NoiseType", &FrameEventAttackEffect::noiseType);
        member("ShakeType", &FrameEventAttackEffect::shakeType);
        member("NoiseCType", &FrameEventAttackEffect::noiseCType);
        member("ShakeCType", &FrameEventAttackEffect::shakeCType);
    }
};

// A hit.
struct FrameEventAttackNormal : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_AttackNormal;

    FrameEventAttackValue AttackValue;
    FrameEventAttackEffect AttackEffect;
    bool checkAllFrame = false;
    int32_t skillIndex = 0;
    // Of the skill whose sequence plays it.
    int32_t skillBaseId = 0;

    FrameEventAttackNormal() : FrameEvent(Type) {}
    void DoAfterLoad(const ActionChart& chart) override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("AllFrame", &FrameEventAttackNormal::checkAllFrame);
        member("SkillIndex", &FrameEventAttackNormal::skillIndex);
        member("", &FrameEventAttackNormal::AttackEffect);
        member("", &FrameEventAttackNormal::AttackValue);
    }

protected:
    explicit FrameEventAttackNormal(FrameEventType type) : FrameEvent(type) {}
    bool IsCheckAllFrame() const override { return checkAllFrame; }
};

// A hit that a projectile carries.
struct FrameEventAttackRange : FrameEventAttackNormal {
    static constexpr auto Type = FrameEventType::CFE_AttackRange;

    // Of the attacker; empty means its centre.
    std::string strBowFireBoneName;
    // Of the target; empty means "Bip001".
    std::string strBowEndBoneName;
    // The projectile's effect.
    std::string strBowEffectFileHigh;
    std::string strBowEffectFile;
    std::string strBowEffectFileLow;
    // Its impact.
    std::string strEndEffectFile;
    std::string strEndEffectFileLow;

    std::string strBowFixedEffectFile;
    std::string strBowBreakEffectFile;
    ArrowFlyType FlyType{};
    ArrowFireType FireType{};
    float Radius = 0;
    // The projectile's speed, in units per second, and the height of its arc.
    float AttackSpeed = 0;
    float AttackHeight = 0;

    float ArcRange = 0;
    float BowAngleX = 0;
    float BowAngleY = 0;
    // It hits the ground, not the target.
    bool SurfaceCrash = false;
    Vector3 vecBowEffectScale;
    Vector3 vecBowFireOffset;
    float fEndEffectScale = 0;
    // Over which the rays spread: an angle, or for an array a width.
    int32_t nRayAngle = 0;
    int32_t nRay = 1;
    bool bEffectLoop = false;
    // The seconds of both effects.
    float fDuration = 0;
    float fEndEffectduration = 2;

    FrameEventAttackRange() : FrameEventAttackNormal(Type) {}
    const std::string& GetEffectName(int grade) const;
    const std::string& GetEndEffectName(int grade) const;
    void GetEffectFileName(std::vector<std::string>& files) const override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEventAttackNormal::Members(member);
        member("FireBoneName", &FrameEventAttackRange::strBowFireBoneName);
        member("EndBoneName", &FrameEventAttackRange::strBowEndBoneName);
        member("BowEffectFileHigh", &FrameEventAttackRange::strBowEffectFileHigh);
        member("BowEffectFile", &FrameEventAttackRange::strBowEffectFile);
        member("BowEffectFileLow", &FrameEventAttackRange::strBowEffectFileLow);
        member("EndEffectFile", &FrameEventAttackRange::strEndEffectFile);
        member("EndEffectFileLow", &FrameEventAttackRange::strEndEffectFileLow);
        member("BowFixedEffectFile", &FrameEventAttackRange::strBowFixedEffectFile);
        member("BowBreakEffectFile", &FrameEventAttackRange::strBowBreakEffectFile);
        member("FlyType", &FrameEventAttackRange::FlyType);
        member("FireType", &FrameEventAttackRange::FireType);
        member("Radius", &FrameEventAttackRange::Radius);
        member("AttackSpeed", &FrameEventAttackRange::AttackSpeed);
        member("AttackHeight", &FrameEventAttackRange::AttackHeight);
        member("", &FrameEventAttackRange::ArcRange);
        member("", &FrameEventAttackRange::BowAngleX);
        member("", &FrameEventAttackRange::BowAngleY);
        member("Surface", &FrameEventAttackRange::SurfaceCrash);
        member("BowFireOffset", &FrameEventAttackRange::vecBowFireOffset);
        member("BowEffectScale", &FrameEventAttackRange::vecBowEffectScale);
        member("EndEffectScaleRate", &FrameEventAttackRange::fEndEffectScale);
        member("RayAngle", &FrameEventAttackRange::nRayAngle);
        member("RayCount", &FrameEventAttackRange::nRay);
        member("BowEffectLoop", &FrameEventAttackRange::bEffectLoop);
        member("BowEffectDuration", &FrameEventAttackRange::fDuration);
        member("BowEndEffectDuration", &FrameEventAttackRange::fEndEffectduration);
    }
};

// A dash of the attacker, to where the servers say.
struct FrameEventAttackMove : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_AttackMove;

    ActDestType _actDestType{};
    float _moveVelocity = 1;
    float _moveDistance = 1;
    // Afterwards.
    bool _lookAtTarget = true;

    FrameEventAttackMove() : FrameEvent(Type) {}
    float GetMovingTimeSec(float distance) const { return _moveVelocity > 0 ? distance / _moveVelocity : 0; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("ActDestType", &FrameEventAttackMove::_actDestType);
        member("MoveVelocity", &FrameEventAttackMove::_moveVelocity);
        member("MoveDistance", &FrameEventAttackMove::_moveDistance);
        member("LookAtTarget", &FrameEventAttackMove::_lookAtTarget);
    }
};

}
