/*
 * Builds one action script as bytes and as XML, from pairs of parts that have to agree value by
 * value. The header and the start of the only chart come first, then the events, which both
 * builders take from the same list in the same order. Whoever changes a value in one form has to
 * change it in the other. Apart from this pair there is a small script whose actions lead into
 * each other.
 */
#pragma once

#include <array>
#include <iterator>
#include <string>
#include <type_traits>

#include "engine/base/Format.h"
#include "tests/client/combat/Scripts.h"

// A script with an event of every kind, in both of its forms. None of its values is what it would be if it were left
// out.
namespace vanta {

// The values one after the other, each as wide as its type.
template <class... Values>
std::string Bytes(const Values&... values) {
    // The type of each argument sets what is written, so 2 in place of 2.f gives other bytes. The
    // arguments are written from left to right.
    ByteWriter writer;
    auto write = [&]<class T>(const T& value) {
        if constexpr (std::is_arithmetic_v<T>) {
            writer.Write<T>(value);
        } else {
            writer.WriteText(value);
        }
    };
    (write(values), ...);
    return writer.Take();
}

// A script of one chart, up to the count of its events.
inline const std::string Head =
    Bytes(1u, 1.5f, 1.f, 0, 0.25f, 1, Code("Rage"), 9, 1) +
    Bytes("Hit", Code("Hit"), "pc_a_hit", Code("pc_a_hit"), 2.f, 3.f, 4.f, 5.f, 6.f, 7.f, 38.f, 2, 0.5f, 9.f, 10.f,
          11.f, 12.f, "WAIT", 1266380369, 13, true, false, 14, true, 15.f, false, 16, 2, 17, 18, 19) +
    Bytes(1, "RUN", -1188161099, int64_t{33}, 20, 21, 22, true);
// Action and Script stay open here, because the events are added behind this text. Only Rage
// reaches the bytes: the value without a name and Calm, which has no number, are dropped. The
// blanks around Hit go too, and the group keys 17 and 18 are preceded by their count.
inline const std::string HeadXML = R"(<Script>
    <ActionDataInfo AnimationSpeed="1.5" EffectRadius="0.25">
      <PlayerValueInfo><PValue Name="Rage" Value="9"/><PValue Name="" Value="1"/><PValue Name="Calm"/></PlayerValueInfo>
    </ActionDataInfo>
    <Action AnimationName="pc_a_hit" MoveSpeed="2" AttackDirection="3" AnimationSpeed="4" MoveDirection="5"
        SmoothRotate="6" StartFrame="7" EndFrame="38" AddSpeedRate="Attack" RateValue="0.5" FrameMoveSpeed="9 10 11"
        MoveRotation="12" SuperArmorValue="14" MeshCamera="true" TurnAngle="15" ExcludeTargeting="False"
        SkillBaseKey="16" SkillGroupKeys="17 18" AttackSection="19"> Hit
      <ActionEnd BlendTime="13" End="True" Cancelable="False">WAIT</ActionEnd>
      <ActionBranch Input="MOVE+CANCEL" BlendTime="20" StartFrame="21" EndFrame="22" WaitActionEnd="True">RUN</ActionBranch>)";

// Shared by both kinds of attack, and ends in a blank so that more attributes can follow.
inline const std::string BlowXML =
    R"(AllFrame="True" SkillIndex="1" DamageEffectAttachBone="bone" AttackEffectHigh="high"
    AttackEffect="mid" AttackEffectLow="low" AttackSoundId="2" AttackSoundCId="3" EffectScale="4 5 6"
    EffectRotation="7 8 9" EffectPosition="10 11 12" AttackColor="4000000000" DamageType="Front"
    AttackEffectDuration="13" NoiseType="Shake_F" ShakeType="TypeA" NoiseCType="any" ShakeCType="TypeD" AttackRange="14"
    ScopeType="Fan" ScopePosType="Self" ScopeRange1="15" ScopeRange="90" ScopeOffset="-2 17 0" DelayFrame="6"
    SuperArmorBreak="19" ApplySE="True" DamageIndex="20" ReactDirType="Back" DamageVelocity="6" ReactDistance="3" )";
// The order of the fields is fixed here, whereas attributes may come in any order. The colour is
// above INT32_MAX and needs the unsigned literal. Names turn into numbers: Front is 1.
inline const std::string Blow = Bytes(true, 1, "bone", "high", "mid", "low", 2, 3, 4.f, 5.f, 6.f, 7.f, 8.f, 9.f, 10.f,
                                      11.f, 12.f, 4000000000u, 1, 13.f, 2, 1, 3, 4) +
                                Bytes(14.f, 1.f, 3, 2, 15.f, 90.f, -2.f, 17.f, 0.f, 6.f, 19, true, 20, 2, 6.f, 3.f);

// The type is the number used in the bytes and the name is its counterpart in XML. The bytes leave
// out the type, frame and ids, which every event has.
struct EventCase {
    int type;
    std::string name;
    std::string attributes;
    std::string bytes;
};
// The numbers do not follow the order of the list. Some bytes have no attribute, such as the 100
// of Sound. Others differ from their text: in AttackRange a Radius of 0 becomes 0.1, and the
// BowAngle of 3 4 gets a zero in front. The abc of MeshSlotShow and PlayerValue is stored as its
// hash.
inline const EventCase Events[] = {
    {3, "Effect",
     R"(EffectFileHigh="h" EffectFile="m" EffectFileLow="l" Bone="b" LocalPosition="1 2 3" Rotation="4 5 6" Index="7"
        CharAniSpeed="False" Surface="True" TrackingRotation="True" Duration="8" LearnSkills="9 10")",
     Bytes("h", "m", "l", "b", 1.f, 1.f, 1.f, 1.f, 2.f, 3.f, 4.f, 5.f, 6.f, 7, false, true, false, true, false, 8.f, 2,
           9, 10)},
    {0, "AttackNormal", BlowXML, Blow},
    {13, "Sound", R"(DataId="1" PlayerOnly="True")", Bytes(1, 100, true)},
    {1, "AttackRange",
     BlowXML + R"(FireBoneName="a" EndBoneName="b" BowEffectFileHigh="c" BowEffectFile="d" BowEffectFileLow="e"
        EndEffectFile="f" EndEffectFileLow="g" BowFixedEffectFile="h" BowBreakEffectFile="i" FlyType="Guided"
        FireType="ArrayShot" Radius="0" AttackSpeed="1" AttackHeight="2" BowAngle="3 4" Surface="True"
        BowFireOffset="5 6 7" RayAngle="8" RayCount="9" BowEffectDuration="10" BowEndEffectDuration="11")",
     Blow + Bytes("a", "b", "c", "d", "e", "f", "g", "h", "i", 1, 3, 0.1f, 1.f, 2.f, 0.f, 3.f, 4.f, true, 5.f, 6.f, 7.f,
                  1.f, 1.f, 1.f, 1.f, 8, 9, false, 10.f, 11.f)},
    {2, "AttackMove", R"(ActDestType="Back" MoveVelocity="2" MoveDistance="3")", Bytes(3, 2.f, 3.f, true)},
    {4, "EffectRemove", R"(EffectFile="a" Index="1")", Bytes("a", 1)},
    {5, "ChainEffect",
     R"(FireBoneName="a" EndBoneName="b" HeadEffectFile="c" ChainEffectFile="d" EndEffectFile="e" AttackOffset="1 2 3"
        AttackFrame="4" MaxRange="5" Duration="6")",
     Bytes("a", "b", "c", "d", "e", 1.f, 2.f, 3.f, 4.f, 5.f, 6.f)},
    {6, "MeshSlotShow", R"(SlotIndex="abc" Show="True")", Bytes(891568578, true)},
    {7, "AnimatorControl", R"(SubType="Aura" State="a" Duration="1" Layer="2" Speed="3" ParamName="b" ParamValue="4")",
     Bytes(2, "a", 1.f, 2, 3.f, "b", 4.f)},
    {9, "CameraShake", R"(ShakeTime="1" ShakeScale="2" ShowAll="True" ShakeType="Shake_R")",
     Bytes(1.f, 2.f, 10.f, true, 1)},
    {10, "Force",
     R"(Force="1" EndFrame="2" Range="3" MinRange="4" MinAngle="5" MaxAngle="6" Distance="7" Push="True" FriendlyFire="True")",
     Bytes(1.f, 2, 3.f, 4.f, 5.f, 6.f, 7.f, true, false, true)},
    {11, "MaterialFX",
     R"(FX="Stone" InEase="22" StartValue="2" TargetValue="3" EndValue="4" Count="5" InTime="1" KeepTime="-1" OutTime="6"
        Color="7" ColorE="8" ColorS="9" SrcPath="a")",
     Bytes(2, 22, 21, 2.f, 3.f, 4.f, 5, 1.f, -1.f, 6.f, 7u, 8u, 9u, "a")},
    {12, "PlayerValue", R"(Name="abc" Value="1")", Bytes(891568578, 1)},
};

inline std::string WholeBytes() {
    // The count of the events completes what Head begins.
    std::string bytes = Head + Bytes(static_cast<int>(std::size(Events)));
    // The frame is a float, followed by the event's own id and the id it needs. WholeXML writes
    // the same 19, 23 and 24.
    for (const EventCase& event : Events) bytes += Bytes(event.type, 19.f, 23, 24) + event.bytes;
    return bytes;
}

inline std::string WholeXML() {
    std::string source = HeadXML;
    for (const EventCase& event : Events) {
        source += Format("<FrameEvent Type='{0}' Frame='19' ID='23' NeedID='24' {1}/>", event.name, event.attributes);
    }
    // Closes what HeadXML left open.
    return source + "</Action></Script>";
}

// Skills that lead into each other.
inline std::string ChainXML() {
    // Shout leads to Raise, Raise to Strike, and Strike and Spin lead to each other. Following the
    // ends never stops by itself, so whoever walks them has to notice an action that comes again.
    // Only Raise has a base key, and only Shout has group keys.
    std::string source = "<Script><ActionDataInfo/>";
    for (const auto& [name, attributes, next] :
         {std::array{"Raise", "SkillBaseKey='1' AddSpeedRate='Casting'", "Strike"}, std::array{"Strike", "", "Spin"},
          std::array{"Spin", "", "Strike"}, std::array{"Shout", "SkillGroupKeys='7 8'", "Raise"}}) {
        source += Format("<Action AnimationName='a' EndFrame='31' {1}>{0}<ActionEnd>{2}</ActionEnd></Action>", name,
                         attributes, next);
    }
    return source + "</Script>";
}

}
