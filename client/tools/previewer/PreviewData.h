/*
 * Defines flat, editable copies of the frame events of an action script, one struct for each kind
 * of event. Fields pairs a copy's field with the event's member, and PreviewCopy walks that list
 * to read an event, write it back, compare two copies and number the fields. A field left out of
 * the list is therefore neither copied nor compared. The two kinds of hits share PreviewHitCopy
 * and give their fields an owner, so that changes to design and to effects can be told apart.
 */
#pragma once

#include <string>

#include "client/combat/action/AttackEvents.h"
#include "client/combat/action/ShowEvents.h"
#include "client/data/ModelBones.h"
#include "client/tools/previewer/PreviewCopy.h"
#include "client/tools/previewer/PreviewNames.h"
#include "engine/base/Color.h"

// The copies that an editor of action scripts works on. Their defaults are what it gives a new event.
namespace vanta {

struct PreviewCameraShakeData : PreviewCopy<PreviewCameraShakeData, FrameEventCameraShake> {
    eCameraShakeNoiseType type{};
    float duration = 3;
    float count = 0.5f;
    float scale = 0.5f;
    bool showAll = false;

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        // This list hides the one of the base, so the description and the frame come in only
        // through this call. Members numbers the fields from 1 in the order of the calls:
        // description is 1, frame 2, type 3 and showAll 7. A field put in between shifts the
        // numbers of those after it.
        Base::Fields(field);
        field("type", &PreviewCameraShakeData::type, &Event::_Type);
        field("duration", &PreviewCameraShakeData::duration, &Event::_fTime);
        field("count", &PreviewCameraShakeData::count, &Event::_fCount);
        field("scale", &PreviewCameraShakeData::scale, &Event::_fScale);
        field("showAll", &PreviewCameraShakeData::showAll, &Event::_bShowAll);
    }
};

struct PreviewSoundData : PreviewCopy<PreviewSoundData, FrameEventSound> {
    int32_t soundId = 0;
    int32_t playRate = 100;
    bool playerOnly = false;

    // Looked up at each call, so it follows soundId when that is edited. It is not in Fields and
    // never reaches the event.
    std::string SoundName() const { return PreviewNames::OfSound(soundId); }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        Base::Fields(field);
        field("soundId", &PreviewSoundData::soundId, &Event::_soundDataId);
        field("playRate", &PreviewSoundData::playRate, &Event::_playRate);
        field("playerOnly", &PreviewSoundData::playerOnly, &Event::_playerOnly);
    }
};

struct PreviewChainEffectData : PreviewCopy<PreviewChainEffectData, FrameEventChainEffect> {
    std::string boneName;
    std::string boneTargetName;
    std::string effName;
    std::string effChainName;
    std::string effEndName;
    Vector3 scopeOffset;
    // Unlike frame this is a float, so the copy can hold a part of a frame.
    float attackFrame = 5;
    float maxRange = 10;
    float duration = 1;

    // Derived from the name at each call. The copy keeps the name itself, so a bone that has no
    // type of its own is still written back as it was.
    eCacheBoneType BoneType() const { return BoneStringToEnum(boneName); }
    eCacheBoneType BoneTargetType() const { return BoneStringToEnum(boneTargetName); }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        Base::Fields(field);
        field("boneName", &PreviewChainEffectData::boneName, &Event::_strFireBoneName);
        field("boneTargetName", &PreviewChainEffectData::boneTargetName, &Event::_strEndBoneName);
        // The head, the chain and the end are separate effect files, each copied by itself.
        field("effName", &PreviewChainEffectData::effName, &Event::_strHeadEffectFile);
        field("effChainName", &PreviewChainEffectData::effChainName, &Event::_strChainEffectFile);
        field("effEndName", &PreviewChainEffectData::effEndName, &Event::_strEndEffectFile);
        field("scopeOffset", &PreviewChainEffectData::scopeOffset, &Event::_localOffset);
        field("attackFrame", &PreviewChainEffectData::attackFrame, &Event::_attackFrame);
        field("maxRange", &PreviewChainEffectData::maxRange, &Event::_maxRange);
        field("duration", &PreviewChainEffectData::duration, &Event::_duration);
    }
};

struct PreviewEffectData : PreviewCopy<PreviewEffectData, FrameEventEffect> {
    // One effect in three grades. Each name is copied by itself, and an empty one stays empty,
    // since nothing here falls back to another grade.
    std::string effNameHigh;
    std::string effName;
    std::string effNameLow;
    std::string boneName;
    Vector3 scale{1, 1, 1};
    Vector3 pos;
    Vector3 rot;
    bool charAniSpeed = true;
    bool surface = false;
    bool trackingPosition = false;
    bool trackingRotation = false;
    bool trackingScale = false;
    float duration = 1;

    // For display or choice only: the event gets boneName, not this type.
    eCacheBoneType BoneType() const { return BoneStringToEnum(boneName); }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        Base::Fields(field);
        field("effNameHigh", &PreviewEffectData::effNameHigh, &Event::_strEffectFileHigh);
        field("effName", &PreviewEffectData::effName, &Event::_strEffectFile);
        field("effNameLow", &PreviewEffectData::effNameLow, &Event::_strEffectFileLow);
        field("boneName", &PreviewEffectData::boneName, &Event::_strBone);
        field("scale", &PreviewEffectData::scale, &Event::_vecScale);
        field("pos", &PreviewEffectData::pos, &Event::_vecLocalPos);
        field("rot", &PreviewEffectData::rot, &Event::_vecRotation);
        field("charAniSpeed", &PreviewEffectData::charAniSpeed, &Event::_bCharAniSpeed);
        // The names differ here: surface stands for the event's _bNormal.
        field("surface", &PreviewEffectData::surface, &Event::_bNormal);
        field("trackingPosition", &PreviewEffectData::trackingPosition, &Event::_bTrackingPosition);
        field("trackingRotation", &PreviewEffectData::trackingRotation, &Event::_bTrackingRotation);
        field("trackingScale", &PreviewEffectData::trackingScale, &Event::_bTrackingScale);
        field("duration", &PreviewEffectData::duration, &Event::_duration);
    }
};

struct PreviewMaterialFXData : PreviewCopy<PreviewMaterialFXData, FrameEventMaterialFX> {
    MaterialFXType fxType{};
    Ease InEase = Ease::Linear;
    Ease OutEase = Ease::Linear;
    float StartValue = 0;
    float TargetValue = 1;
    float EndValue = 0;
    int32_t Count = 1;
    float InTime = 1;
    float KeepTime = 1;
    float OutTime = 1;
    // All parts are zero, alpha included, so the colors of a new event are fully transparent until
    // they are set.
    Color MainColor{0, 0, 0, 0};
    Color EdgeColor{0, 0, 0, 0};
    Color SpecularColor{0, 0, 0, 0};

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        Base::Fields(field);
        field("fxType", &PreviewMaterialFXData::fxType, &Event::_FXType);
        field("InEase", &PreviewMaterialFXData::InEase, &Event::_InEaseType);
        field("OutEase", &PreviewMaterialFXData::OutEase, &Event::_OutEaseType);
        field("StartValue", &PreviewMaterialFXData::StartValue, &Event::_StartValue);
        field("TargetValue", &PreviewMaterialFXData::TargetValue, &Event::_TargetValue);
        field("EndValue", &PreviewMaterialFXData::EndValue, &Event::_EndValue);
        field("Count", &PreviewMaterialFXData::Count, &Event::_Count);
        field("InTime", &PreviewMaterialFXData::InTime, &Event::_InTime);
        field("KeepTime", &PreviewMaterialFXData::KeepTime, &Event::_KeepTime);
        field("OutTime", &PreviewMaterialFXData::OutTime, &Event::_OutTime);
        // The event tells its three colors apart by a last letter: none for the main one, E for
        // the edge and S for the specular one. Swapping two of these lines would still compile, as
        // the types match.
        field("MainColor", &PreviewMaterialFXData::MainColor, &Event::_Color);
        field("EdgeColor", &PreviewMaterialFXData::EdgeColor, &Event::_ColorE);
        field("SpecularColor", &PreviewMaterialFXData::SpecularColor, &Event::_ColorS);
    }
};

// Its fields carry no owner, unlike those of the hits, so all of them count as Nobody's. An owner
// test through AreEqual would find nothing to compare, which is why both tests are written out
// here.
struct PreviewAttackMoveData : PreviewCopy<PreviewAttackMoveData, FrameEventAttackMove> {
    ActDestType actDestType{};
    float moveVelocity = 0;
    // The default reaches an event only for MoveBack, since SetData sets the distance to 0 for
    // every other kind of move.
    float moveDistance = 1;
    bool lookAtTarget = true;

    // Clears what has no meaning for the kind of move, in the copy as well.
    static void SetData(Event& event, PreviewAttackMoveData& copy);
    // All of a move is design data, the description and the frame included, so this is the full
    // comparison.
    bool IsDesignDataEqual(const PreviewAttackMoveData& other) const { return *this == other; }
    bool IsEffectDataEqual(const PreviewAttackMoveData& other) const {
        // These two fields count in both tests. A move from frame 10 to frame 12 fails both, while
        // a new moveVelocity fails only the design test.
        return description == other.description && frame == other.frame;
    }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        Base::Fields(field);
        field("actDestType", &PreviewAttackMoveData::actDestType, &Event::_actDestType);
        field("moveVelocity", &PreviewAttackMoveData::moveVelocity, &Event::_moveVelocity);
        field("moveDistance", &PreviewAttackMoveData::moveDistance, &Event::_moveDistance);
        field("lookAtTarget", &PreviewAttackMoveData::lookAtTarget, &Event::_lookAtTarget);
    }
};

// What both kinds of hits have.
template <class Copy, class FrameEventRecord>
struct PreviewHitCopy : PreviewCopy<Copy, FrameEventRecord> {
    // Read from the event but not written back. Another value here changes the names below, yet it
    // leaves the event as it is and does not make two copies differ.
    int32_t skillBaseKey = 0;
    // A ranged hit starts with 30 instead, which its constructor sets.
    float attackRange = 1;
    ActionConstants::eSkillScopeType scopeType = ActionConstants::eSkillScopeType::Single;
    float scopeRange = 0;
    // This and damageRateIndex are missing from the shared list below, because their owner depends
    // on the kind of hit: Artist for a normal one, Both for a ranged one. Each derived copy must
    // list them itself.
    bool applyStatusEffect = false;
    int32_t damageRateIndex = 0;
    // For a normal and for a critical hit.
    int32_t soundId = 0;
    int32_t soundCId = 0;
    eCameraShakeNoiseType noiseType = eCameraShakeNoiseType::camerashake_Random;
    ProjectileShakeType shakeType{};
    eCameraShakeNoiseType noiseCType = eCameraShakeNoiseType::camerashake_Random;
    ProjectileShakeType shakeCType{};

    // These names are worked out from the ids at each call, so they cannot go stale after an edit,
    // and they take no part in copying or comparing.
    std::string SkillName() const { return PreviewNames::OfSkill(skillBaseKey); }
    std::string BuffName() const { return PreviewNames::OfBuffs(skillBaseKey); }
    std::string SoundName() const { return PreviewNames::OfSound(soundId); }
    std::string SoundCName() const { return PreviewNames::OfSound(soundCId); }

    // Looks at the fields of Designer and those of Both. A field of Nobody, such as AttackSpeed of
    // a ranged hit, changes neither this result nor that of the effect test.
    bool IsDesignDataEqual(const Copy& other) const { return IsEqualFor(PreviewOwner::Designer, other); }
    bool IsEffectDataEqual(const Copy& other) const { return IsEqualFor(PreviewOwner::Artist, other); }

    // Leaves the description and the frame to the derived copies, which list them with an owner
    // before calling this. Calling Base::Fields here as well would list both twice.
    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        using enum PreviewOwner;
        // Serves ranged hits too: the member pointer has the class that declares skillBaseId, and
        // this compiles only while both events have that class in common.
        field("skillBaseKey", &Copy::skillBaseKey, &FrameEventAttackNormal::skillBaseId, ReadOnly);
        // The class in the member pointer matters: entries of FrameEventAttackValue are found in
        // the event's AttackValue, and those of FrameEventAttackEffect in its AttackEffect.
        field("attackRange", &Copy::attackRange, &FrameEventAttackValue::attackRange, Designer);
        field("scopeType", &Copy::scopeType, &FrameEventAttackValue::scopeType, Designer);
        field("scopeRange", &Copy::scopeRange, &FrameEventAttackValue::scopeRange, Designer);
        field("soundId", &Copy::soundId, &FrameEventAttackEffect::_AttackSound, Artist);
        field("soundCId", &Copy::soundCId, &FrameEventAttackEffect::_AttackSoundCri, Artist);
        field("noiseType", &Copy::noiseType, &FrameEventAttackEffect::noiseType, Artist);
        field("shakeType", &Copy::shakeType, &FrameEventAttackEffect::shakeType, Artist);
        field("noiseCType", &Copy::noiseCType, &FrameEventAttackEffect::noiseCType, Artist);
        field("shakeCType", &Copy::shakeCType, &FrameEventAttackEffect::shakeCType, Artist);
    }

private:
    bool IsEqualFor(PreviewOwner owner, const Copy& other) const {
        // The cast holds because Copy derives from this struct. Both is added to the asked owner
        // so that a shared field, such as damageType, counts in either test.
        return this->AreEqual(static_cast<const Copy&>(*this), other, {owner, PreviewOwner::Both});
    }
};

struct PreviewAttackNormalData : PreviewHitCopy<PreviewAttackNormalData, FrameEventAttackNormal> {
    ActionConstants::eSkillStartPos scopePos = ActionConstants::eSkillStartPos::Self;
    // Stands beside scopeRange of the shared part; a ranged hit has only that one.
    float scopeRange1 = 0;
    Vector3 scopeOffset;
    float delayFrame = 0;
    ReactDirectionType reactType{};
    float damageVelocity = 5;
    float damageDistance = 1;
    eDamageType damageType = eDamageType::Critical;
    std::string effNameHigh;
    std::string effName;
    std::string effNameLow;
    float duration = 1;
    Vector3 pos;
    Vector3 rot;
    Vector3 scale{1, 1, 1};
    std::string boneName;
    Color color;

    // Derived from the name, which is what the event keeps.
    eCacheBoneType BoneType() const { return BoneStringToEnum(boneName); }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        using enum PreviewOwner;
        using Copy = PreviewAttackNormalData;
        using Value = FrameEventAttackValue;
        using Effect = FrameEventAttackEffect;
        // Listed here rather than through Base::Fields, which would make them Nobody's and hide a
        // change of them from the design test.
        field("description", &Copy::description, &Event::_description, Designer);
        field("frame", &Copy::frame, &Event::_frame, Designer);
        // The ten shared fields follow the two above, so they get the numbers 3 to 12 and scopePos
        // gets 13.
        PreviewHitCopy::Fields(field);
        field("scopePos", &Copy::scopePos, &Value::scopePos, Designer);
        field("scopeRange1", &Copy::scopeRange1, &Value::scopeRange1, Designer);
        field("scopeOffset", &Copy::scopeOffset, &Value::scopeOffset, Designer);
        // The owner does not follow from the part of the event. This field lies in the attack
        // value, yet it is the artist's: a delay changed from 0 to 2 fails the effect test and
        // passes the design test.
        field("delayFrame", &Copy::delayFrame, &Value::delayFrame, Artist);
        field("applyStatusEffect", &Copy::applyStatusEffect, &Value::applyStatusEffect, Artist);
        field("damageRateIndex", &Copy::damageRateIndex, &Value::damageRateIndex, Artist);
        field("reactType", &Copy::reactType, &Value::reactDirectionType, Designer);
        field("damageVelocity", &Copy::damageVelocity, &Value::attackDamageVelocity, Designer);
        field("damageDistance", &Copy::damageDistance, &Value::attackReactDistance, Designer);
        // A change of this one fails the design test and the effect test alike.
        field("damageType", &Copy::damageType, &Effect::_damageType, Both);
        field("effNameHigh", &Copy::effNameHigh, &Effect::_AttackEffectHigh, Artist);
        field("effName", &Copy::effName, &Effect::_AttackEffect, Artist);
        field("effNameLow", &Copy::effNameLow, &Effect::_AttackEffectLow, Artist);
        field("duration", &Copy::duration, &Effect::_fAttackEffectDuration, Artist);
        field("pos", &Copy::pos, &Effect::_vecEffectPosition, Artist);
        field("rot", &Copy::rot, &Effect::_vecEffectRotation, Artist);
        field("scale", &Copy::scale, &Effect::_vecEffectScale, Artist);
        field("boneName", &Copy::boneName, &Effect::_strDamageEffectAttachBone, Artist);
        field("color", &Copy::color, &Effect::_Color, Artist);
    }
};

struct PreviewAttackRangeData : PreviewHitCopy<PreviewAttackRangeData, FrameEventAttackRange> {
    ArrowFlyType flyType = ArrowFlyType::FlyType_Guided;
    ArrowFireType FireType{};
    float Radius = 0.1f;
    float AttackSpeed = 15;
    float AttackHeight = 0;
    bool Surface = false;
    std::string BowEffectFileHigh;
    std::string BowEffectFile;
    std::string BowEffectFileLow;
    Vector3 BowEffectScale{1, 1, 1};
    bool loop = true;
    float duration = 2;
    // The end effect has two grades, without a high one, unlike the bow effect above.
    std::string EndEffectFile;
    std::string EndEffectFileLow;
    float endEffectDuration = 2;
    float EndEffectScaleRate = 1;
    std::string boneName;
    Vector3 vecBowFireOffset;
    // An event whose bone is of this type already keeps it: Custom stands for any other name.
    eCacheBoneType bowEndBoneName = eCacheBoneType::None;
    int32_t ray = 1;
    int32_t rayAngle = 0;

    // The field belongs to the shared struct, so its other default is set here, over the 1 that it
    // gets there. GetData starts from this value too and then replaces it with the event's.
    PreviewAttackRangeData() { attackRange = 30; }
    // The bow's fire bone is kept as a name and its type is derived, while bowEndBoneName keeps
    // the type itself.
    eCacheBoneType BowFireBoneName() const { return BoneStringToEnum(boneName); }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        using enum PreviewOwner;
        using Copy = PreviewAttackRangeData;
        // A new description makes two copies unequal under ==, while both owner tests still pass.
        // For a normal hit it counts as design data.
        field("description", &Copy::description, &Event::_description, Nobody);
        field("frame", &Copy::frame, &Event::_frame, Designer);
        PreviewHitCopy::Fields(field);
        // These two get the numbers 13 and 14 here, but 17 and 18 in the copy of a normal hit, so
        // a number means something only together with its kind of copy.
        field("applyStatusEffect", &Copy::applyStatusEffect, &FrameEventAttackValue::applyStatusEffect, Both);
        field("damageRateIndex", &Copy::damageRateIndex, &FrameEventAttackValue::damageRateIndex, Both);
        field("flyType", &Copy::flyType, &Event::FlyType, Designer);
        field("FireType", &Copy::FireType, &Event::FireType, Artist);
        field("Radius", &Copy::Radius, &Event::Radius, Designer);
        // Only == sees a change of the speed: with 15 in one copy and 20 in the other, both owner
        // tests still call them equal.
        field("AttackSpeed", &Copy::AttackSpeed, &Event::AttackSpeed, Nobody);
        field("AttackHeight", &Copy::AttackHeight, &Event::AttackHeight, Artist);
        // The names differ here too: Surface stands for SurfaceCrash.
        field("Surface", &Copy::Surface, &Event::SurfaceCrash, Artist);
        field("BowEffectFileHigh", &Copy::BowEffectFileHigh, &Event::strBowEffectFileHigh, Artist);
        field("BowEffectFile", &Copy::BowEffectFile, &Event::strBowEffectFile, Artist);
        field("BowEffectFileLow", &Copy::BowEffectFileLow, &Event::strBowEffectFileLow, Artist);
        field("BowEffectScale", &Copy::BowEffectScale, &Event::vecBowEffectScale, Artist);
        field("loop", &Copy::loop, &Event::bEffectLoop, Artist);
        field("duration", &Copy::duration, &Event::fDuration, Artist);
        field("EndEffectFile", &Copy::EndEffectFile, &Event::strEndEffectFile, Artist);
        field("EndEffectFileLow", &Copy::EndEffectFileLow, &Event::strEndEffectFileLow, Artist);
        field("endEffectDuration", &Copy::endEffectDuration, &Event::fEndEffectduration, Artist);
        field("EndEffectScaleRate", &Copy::EndEffectScaleRate, &Event::fEndEffectScale, Artist);
        field("boneName", &Copy::boneName, &Event::strBowFireBoneName, Artist);
        field("vecBowFireOffset", &Copy::vecBowFireOffset, &Event::vecBowFireOffset, Artist);
        // The event has a string here and the copy a bone type, so this entry is what the bone
        // branches of Convert serve. Writing back an unedited copy leaves the event's string
        // untouched, even if it is a custom name.
        field("bowEndBoneName", &Copy::bowEndBoneName, &Event::strBowEndBoneName, Artist);
        field("ray", &Copy::ray, &Event::nRay, Artist);
        field("rayAngle", &Copy::rayAngle, &Event::nRayAngle, Artist);
    }
};

}
