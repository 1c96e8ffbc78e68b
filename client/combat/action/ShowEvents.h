/*
 * Holds the data of the chart events that the servers do not decide, one record for each event
 * type. A record hands its Type to the base, so code that has only a FrameEvent can find the
 * concrete record by _type. Its Members passes pairs of attribute name and member pointer to a
 * visitor, the base's first, so that one list describes the stored form. Values that are derived,
 * or stored in a special way, stay out of the list or have an empty name. The material record can
 * also be filled by presets, without any script.
 */
#pragma once

#include <string>
#include <vector>

#include "client/combat/action/FrameEvent.h"
#include "client/protocol/enums/Camera.h"
#include "client/protocol/enums/Ease.h"
#include "client/protocol/enums/Model.h"
#include "engine/base/Maths.h"

// The events that concern the client alone. Times are in seconds, angles in degrees, colours 0xAARRGGBB.
namespace vanta {

// An effect on the acting character.
struct FrameEventEffect : FrameEvent {
    // Must differ from the Type of the other records: WithRecordType makes a call for each match,
    // and WithRecord casts to that record without checking.
    static constexpr auto Type = FrameEventType::CFE_Effect;

    // The file for grade 2. This and the low file are optional.
    std::string _strEffectFileHigh;
    // The middle file, and the only one of the three that GetEffectFileName lists.
    std::string _strEffectFile;
    std::string _strEffectFileLow;
    // Empty means the character itself.
    std::string _strBone;
    Vector3 _vecScale;
    Vector3 _vecLocalPos;
    Vector3 _vecRotation;
    int32_t _iIndex = 0;
    // It plays as fast as the action.
    bool _bCharAniSpeed = true;
    // It lies on the ground, unless it tracks something.
    bool _bNormal = false;
    bool _bTrackingPosition = false;
    bool _bTrackingRotation = false;
    bool _bTrackingScale = false;
    float _duration = 1;
    std::vector<int32_t> _lstLearns;
    // It belongs to the action DEAD.
    bool DeadEffect = false;

    FrameEventEffect() : FrameEvent(Type) {}
    const std::string& GetEffectName(int grade) const;
    // Grade plays no part here, and the name is added even if it is empty, so the list can hold
    // empty names.
    void GetEffectFileName(std::vector<std::string>& files) const override { files.push_back(_strEffectFile); }
    void DoAfterLoad(const ActionChart& chart) override;

    // The order is that of the binary form: Frame, ID and NeedID from the base, then these. Moving
    // or inserting a line shifts everything after it, so existing data would be read into the
    // wrong members. DeadEffect is not listed because DoAfterLoad works it out from the action.
    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("EffectFileHigh", &FrameEventEffect::_strEffectFileHigh);
        member("EffectFile", &FrameEventEffect::_strEffectFile);
        member("EffectFileLow", &FrameEventEffect::_strEffectFileLow);
        member("Bone", &FrameEventEffect::_strBone);
        member("Scale", &FrameEventEffect::_vecScale);
        member("LocalPosition", &FrameEventEffect::_vecLocalPos);
        member("Rotation", &FrameEventEffect::_vecRotation);
        member("Index", &FrameEventEffect::_iIndex);
        member("CharAniSpeed", &FrameEventEffect::_bCharAniSpeed);
        // The attribute is Surface although the member is _bNormal. Scripts depend on the string
        // alone, so the member can be renamed but the string cannot.
        member("Surface", &FrameEventEffect::_bNormal);
        member("TrackingPosition", &FrameEventEffect::_bTrackingPosition);
        member("TrackingRotation", &FrameEventEffect::_bTrackingRotation);
        member("TrackingScale", &FrameEventEffect::_bTrackingScale);
        member("Duration", &FrameEventEffect::_duration);
        member("LearnSkills", &FrameEventEffect::_lstLearns);
    }
};

// A chain from the attacker to the target.
struct FrameEventChainEffect : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_ChainEffect;

    // Of the attacker; empty means its centre.
    std::string _strFireBoneName;
    // Of the target; empty means "Bip001".
    std::string _strEndBoneName;
    std::string _strHeadEffectFile;
    std::string _strChainEffectFile;
    std::string _strEndEffectFile;
    Vector3 _localOffset;
    // The frames that its head takes to the target or, without one, over the range.
    float _attackFrame = 0;
    // Used for the head's speed when there is no target: with _attackFrame 10 and a range of 5,
    // the head covers 0.5 per frame on average.
    float _maxRange = 0;
    float _duration = 0;

    FrameEventChainEffect() : FrameEvent(Type) {}

    // The binary form follows this order, which is also the order of the fields. The three file
    // names stand together in the middle, each as its own string, so none can be dropped without
    // changing the form.
    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("FireBoneName", &FrameEventChainEffect::_strFireBoneName);
        member("EndBoneName", &FrameEventChainEffect::_strEndBoneName);
        member("HeadEffectFile", &FrameEventChainEffect::_strHeadEffectFile);
        member("ChainEffectFile", &FrameEventChainEffect::_strChainEffectFile);
        member("EndEffectFile", &FrameEventChainEffect::_strEndEffectFile);
        // Another attribute whose name differs from its member: scripts say AttackOffset.
        member("AttackOffset", &FrameEventChainEffect::_localOffset);
        member("AttackFrame", &FrameEventChainEffect::_attackFrame);
        member("MaxRange", &FrameEventChainEffect::_maxRange);
        member("Duration", &FrameEventChainEffect::_duration);
    }
};

// Shakes the camera. A new record already describes a whole shake, of 3 seconds with scale 0.5 and
// count 10, before anything is loaded into it.
struct FrameEventCameraShake : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_CameraShake;

    float _fTime = 3;
    float _fScale = 0.5f;
    float _fCount = 10;
    // Also when a character other than the player's acts.
    bool _bShowAll = false;
    // The kind of camera noise. It is easily confused with Type, the constant of the record, and
    // with _type, the event type kept in the base.
    eCameraShakeNoiseType _Type = eCameraShakeNoiseType::camerashake_L;

    FrameEventCameraShake() : FrameEvent(Type) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("ShakeTime", &FrameEventCameraShake::_fTime);
        member("ShakeScale", &FrameEventCameraShake::_fScale);
        member("ShakeCount", &FrameEventCameraShake::_fCount);
        member("ShowAll", &FrameEventCameraShake::_bShowAll);
        member("ShakeType", &FrameEventCameraShake::_Type);
    }
};

// The model dissolves, fades, or turns to stone or ice. A value goes from its start to its target, is kept there, and
// goes out again.
struct FrameEventMaterialFX : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_MaterialFX;

    MaterialFXType _FXType = MaterialFXType::Dissolve;
    Ease _InEaseType = Ease::Linear;
    Ease _OutEaseType = Ease::Linear;
    // With the defaults, one run takes 0.5 seconds: the value goes from 0 to 1 in 0.25, turns back
    // at once because the keep time is 0, and is at 0 again after another 0.25.
    float _StartValue = 0;
    float _TargetValue = 1;
    float _EndValue = 0;
    // Negative: forever.
    int32_t _Count = 1;
    float _InTime = 0.25f;
    // -1: until it is cleared.
    float _KeepTime = 0;
    float _OutTime = 0.25f;
    // Of a dissolve: main, edge and specular. 0 keeps the material's own.
    uint32_t _Color = 0;
    // The edge colour; the next one is the specular colour.
    uint32_t _ColorE = 0;
    uint32_t _ColorS = 0;
    std::string _SrcPath;

    FrameEventMaterialFX() : FrameEvent(Type) {}

    // The presets that models use without a script.
    void SetSpawnDissolve() { SetDissolve(3, -3, 0.5f); }
    // The value goes from 0.7 to -1 in 0.75 seconds, then stays at -1 until the effect is cleared,
    // because the keep time is -1.
    void SetDespawnDissolve() { SetDissolve(0.75f, -1, 2); }
    // Alpha is only a switch and is not stored: 0.1 and 1 both give a target of 0.7, while 0 and
    // below give 0. The value starts from 0.7 in either case, so a positive alpha leaves it
    // unchanged and 0 takes it down within half a second.
    void SetHideValue(float alpha) { SetLasting(MaterialFXType::Transparency, alpha > 0 ? Usual : 0); }
    // Start, target and end are all 0.7, so the value does not move while it goes in or out. The
    // look holds until it is cleared.
    void SetStoneValue() { SetLasting(MaterialFXType::Stone, Usual); }
    void SetFreezingValue() { SetLasting(MaterialFXType::Freezing, Usual); }

    // The colours are stored as main, edge, specular. The presets write the same members that this
    // list reads and writes, so a preset and a loaded event differ in their values alone.
    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("FX", &FrameEventMaterialFX::_FXType);
        member("InEase", &FrameEventMaterialFX::_InEaseType);
        member("OutEase", &FrameEventMaterialFX::_OutEaseType);
        member("StartValue", &FrameEventMaterialFX::_StartValue);
        member("TargetValue", &FrameEventMaterialFX::_TargetValue);
        member("EndValue", &FrameEventMaterialFX::_EndValue);
        member("Count", &FrameEventMaterialFX::_Count);
        member("InTime", &FrameEventMaterialFX::_InTime);
        member("KeepTime", &FrameEventMaterialFX::_KeepTime);
        member("OutTime", &FrameEventMaterialFX::_OutTime);
        member("Color", &FrameEventMaterialFX::_Color);
        member("ColorE", &FrameEventMaterialFX::_ColorE);
        member("ColorS", &FrameEventMaterialFX::_ColorS);
        member("SrcPath", &FrameEventMaterialFX::_SrcPath);
    }

private:
    // The start and end value of all presets, and the target of those that hold a look. A change
    // here therefore affects dissolving, hiding, stone and ice together.
    static constexpr float Usual = 0.7f;

    // Keeps the linear easing and the start and end of 0.7 that SetLasting gives, with -1 as the
    // target.
    void SetDissolve(float inTime, float keepTime, float outTime);
    // Leaves _Count, the colours and _SrcPath alone. On a record that was a dissolve before, the
    // dissolve's colours therefore remain; a new record has 0, which keeps the material's own.
    void SetLasting(MaterialFXType type, float target);
};

struct FrameEventSound : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_Sound;

    // A sound is named by an id and not by a file, so this record has nothing to add in
    // GetEffectFileName and keeps the base's empty one.
    int32_t _soundDataId = 0;
    // The chance, in percent.
    int32_t _playRate = 100;
    bool _playerOnly = false;

    FrameEventSound() : FrameEvent(Type) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("DataId", &FrameEventSound::_soundDataId);
        member("Rate", &FrameEventSound::_playRate);
        member("PlayerOnly", &FrameEventSound::_playerOnly);
    }
};

// The rest are read and written, and do nothing in the client.

struct FrameEventEffectRemove : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_EffectRemove;

    // This and the index use the same attribute names as in FrameEventEffect.
    std::string _strEffectFile;
    int32_t _iIndex = 0;

    FrameEventEffectRemove() : FrameEvent(Type) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("EffectFile", &FrameEventEffectRemove::_strEffectFile);
        member("Index", &FrameEventEffectRemove::_iIndex);
    }
};

struct FrameEventMeshSlotShow : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_MeshSlotShow;

    int32_t _iSlotHashCode = 0;
    bool _bShow = false;

    FrameEventMeshSlotShow() : FrameEvent(Type) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        // The empty name means that no attribute is matched to this member in the usual way. It
        // must still be listed, and before Show, because the binary form has it at this place.
        member("", &FrameEventMeshSlotShow::_iSlotHashCode);
        member("Show", &FrameEventMeshSlotShow::_bShow);
    }
};

struct FrameEventAnimatorControl : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_AnimatorControl;

    // The braces make it 0 until a value is loaded; without them it would be indeterminate in a
    // new record.
    AnimatorControlType SubType{};
    std::string State;
    float Duration = 0;
    int32_t Layer = 0;
    float Speed = 0;
    std::string ParamName;
    float ParamValue = 0;

    FrameEventAnimatorControl() : FrameEvent(Type) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("SubType", &FrameEventAnimatorControl::SubType);
        member("State", &FrameEventAnimatorControl::State);
        member("Duration", &FrameEventAnimatorControl::Duration);
        member("Layer", &FrameEventAnimatorControl::Layer);
        member("Speed", &FrameEventAnimatorControl::Speed);
        member("ParamName", &FrameEventAnimatorControl::ParamName);
        member("ParamValue", &FrameEventAnimatorControl::ParamValue);
    }
};

struct FrameEventForce : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_Force;

    float _fForce = 0;
    // A whole number, unlike the base's _frame, which is a float. The visitor learns the type from
    // the member pointer, so changing it can change the stored form too.
    int32_t _nEndFrame = 0;
    float _fRange = 0;
    float _fMinRange = 0;
    float _fMinAngle = 0;
    float _fMaxAngle = 0;
    float _fDistance = 0;
    bool _bPush = false;
    bool _bAllTarget = false;
    bool _bFriendlyFire = false;

    FrameEventForce() : FrameEvent(Type) {}

    // A field that is not listed here never reaches a visitor, so a new one needs both a
    // declaration and a line at its place in the binary form.
    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("Force", &FrameEventForce::_fForce);
        member("EndFrame", &FrameEventForce::_nEndFrame);
        member("Range", &FrameEventForce::_fRange);
        member("MinRange", &FrameEventForce::_fMinRange);
        member("MinAngle", &FrameEventForce::_fMinAngle);
        member("MaxAngle", &FrameEventForce::_fMaxAngle);
        member("Distance", &FrameEventForce::_fDistance);
        member("Push", &FrameEventForce::_bPush);
        member("AllTarget", &FrameEventForce::_bAllTarget);
        member("FriendlyFire", &FrameEventForce::_bFriendlyFire);
    }
};

struct FrameEventPlayerValue : FrameEvent {
    static constexpr auto Type = FrameEventType::CFE_PlayerValue;

    // The binary form has only its hash.
    std::string _strName;
    int32_t _dwNameHashCode = 0;
    int32_t _iValue = 0;

    FrameEventPlayerValue() : FrameEvent(Type) {}

    // _strName is left out, since the binary form lacks it; a visitor of this list never sees the
    // name. The hash takes its place, with an empty attribute name, ahead of the value.
    template <class Visitor>
    static void Members(Visitor&& member) {
        FrameEvent::Members(member);
        member("", &FrameEventPlayerValue::_dwNameHashCode);
        member("Value", &FrameEventPlayerValue::_iValue);
    }
};

}
