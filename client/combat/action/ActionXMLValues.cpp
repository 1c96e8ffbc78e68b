/*
 * Converts the text of XML attributes into typed values, and supplies the word tables that the
 * header's templates use in both directions. Reading a Worded enumeration starts from the table's
 * otherValue and replaces it when a word matches; writing looks for the value and falls back to
 * otherText. Numbers, flags and vectors go through Parsed, which throws DataError on bad text,
 * whereas an unknown word never throws. A word changed in a table therefore changes what is read
 * and what is written.
 */
#include "client/combat/action/ActionXMLValues.h"

#include <array>
#include <cmath>

#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The cast to double lets one finiteness check serve floats, integers and flags. It rejects a
// float that parses as infinity or NaN; a 32-bit integer is exact in a double and passes.
template <class T>
T Parsed(std::string_view text) {
    std::optional<T> value = Parse<T>(text);
    if (!value || !std::isfinite(static_cast<double>(*value))) throw DataError(Format("\"{0}\" cannot be read", text));
    return *value;
}

// The name is tried first, then a number, which need not match a declared enumerator. If both
// fail, the caller's value survives, so it must be initialized before the call.
template <class E>
void FromNameOrNumber(std::string_view text, E& value) {
    if (std::optional<E> named = FindEnum<E>(text)) {
        value = *named;
    } else if (std::optional<int32_t> number = Parse<int32_t>(text)) {
        value = static_cast<E>(*number);
    } else {
        Log::Warning(Format("\"{0}\" is not known, {1} stands in its place", text, value));
    }
}

}

// The argument only selects the overload, and its value is ignored. An unknown event name reads as
// CFE_MAX instead of the zero value, which keeps it apart from the listed kinds.
NodeWords<FrameEventType> WordsOf(FrameEventType) {
    using enum FrameEventType;
    return {{{"AttackNormal", CFE_AttackNormal},
             {"AttackRange", CFE_AttackRange},
             {"AttackMove", CFE_AttackMove},
             {"Effect", CFE_Effect},
             {"EffectRemove", CFE_EffectRemove},
             {"ChainEffect", CFE_ChainEffect},
             {"MeshSlotShow", CFE_MeshSlotShow},
             {"AnimatorControl", CFE_AnimatorControl},
             {"CameraShake", CFE_CameraShake},
             {"Force", CFE_Force},
             {"MaterialFX", CFE_MaterialFX},
             {"PlayerValue", CFE_PlayerValue},
             {"Sound", CFE_Sound}},
            CFE_MAX};
}

// With no fallbacks given, an unlisted word reads as the enumeration's zero value, and a value
// without a word is written as "None".
NodeWords<ActionAddSpeedRateType> WordsOf(ActionAddSpeedRateType) {
    using enum ActionAddSpeedRateType;
    return {{{"Move", AASR_MOVES}, {"Attack", AASR_ATTACK}, {"Casting", AASR_CASTING}}};
}

// Single has no entry of its own because the fallbacks carry it in both directions: "Single"
// matches no word and so reads as otherValue, and Single is written as otherText. Any unlisted
// word also reads as Single.
NodeWords<ActionConstants::eSkillScopeType> WordsOf(ActionConstants::eSkillScopeType) {
    using enum ActionConstants::eSkillScopeType;
    return {{{"Fan", Fan}, {"Circle", Circle}, {"Rectangle", Rectangle}, {"All", All}}, Single, "Single"};
}

NodeWords<ActionConstants::eSkillStartPos> WordsOf(ActionConstants::eSkillStartPos) {
    using enum ActionConstants::eSkillStartPos;
    return {{{"Target", Target}, {"Self", Self}}};
}

NodeWords<eDamageType> WordsOf(eDamageType) {
    return {{{"Front", eDamageType::Front}, {"Critical", eDamageType::Critical}}};
}

NodeWords<ReactDirectionType> WordsOf(ReactDirectionType) {
    return {{{"Front", ReactDirectionType::HitDirFront}, {"Back", ReactDirectionType::HitDirBack}}};
}

// MoveStraight works through the fallbacks: "Straight" matches no entry and reads as otherValue.
NodeWords<ActDestType> WordsOf(ActDestType) {
    using enum ActDestType;
    return {{{"MoveBack", MoveBack}, {"Front", MoveTargetFront}, {"Back", MoveTargetBack}}, MoveStraight, "Straight"};
}

NodeWords<ProjectileShakeType> WordsOf(ProjectileShakeType) {
    using enum ProjectileShakeType;
    return {{{"TypeA", ShakeType_A}, {"TypeB", ShakeType_B}, {"TypeC", ShakeType_C}, {"TypeD", ShakeType_D}}};
}

// The two fallbacks differ here: an unlisted word reads as camerashake_Random, while a value
// without an entry is written as "Shake_L".
NodeWords<eCameraShakeNoiseType> WordsOf(eCameraShakeNoiseType) {
    using enum eCameraShakeNoiseType;
    return {{{"Shake_L", camerashake_L},
             {"Shake_R", camerashake_R},
             {"Shake_F", camerashake_F},
             {"Shake_Random", camerashake_Random}},
            camerashake_Random,
            "Shake_L"};
}

NodeWords<ArrowFlyType> WordsOf(ArrowFlyType) {
    using enum ArrowFlyType;
    return {{{"Normal", FlyType_Normal}, {"Guided", FlyType_Guided}}, FlyType_Normal, "Guided"};
}

// "Single" is handled by the fallbacks, so it needs no entry.
NodeWords<ArrowFireType> WordsOf(ArrowFireType) {
    using enum ArrowFireType;
    return {{{"Shotgun", FireType_Shotgun}, {"MultiShot", FireType_MultiShot}, {"ArrayShot", FireType_ArrayShot}},
            FireType_Single,
            "Single"};
}

NodeWords<AnimatorControlType> WordsOf(AnimatorControlType) {
    return {{{"Wing", AnimatorControlType::Wing}, {"Aura", AnimatorControlType::Aura}}};
}

void FromNodeString(std::string_view text, float& value) {
    value = Parsed<float>(text);
}

void FromNodeString(std::string_view text, int32_t& value) {
    value = Parsed<int32_t>(text);
}

void FromNodeString(std::string_view text, uint32_t& value) {
    value = Parsed<uint32_t>(text);
}

void FromNodeString(std::string_view text, bool& value) {
    value = Parsed<bool>(text);
}

// Keeping the old text lets a default such as "Bip001 Spine" survive an empty attribute.
void FromNodeString(std::string_view text, std::string& value) {
    if (!text.empty()) value = text;
}

// The count is checked before anything is written, so a wrong count changes nothing. A bad number
// is found later: "1 2 x" for three values sets the first two and then throws.
void FromNodeString(std::string_view text, std::span<float* const> values) {
    std::vector<std::string_view> parts = Split(text, " ");
    if (parts.size() != values.size()) throw DataError(Format("\"{0}\" is not {1} numbers", text, values.size()));
    for (size_t i = 0; i < parts.size(); ++i) FromNodeString(parts[i], *values[i]);
}

void FromNodeString(std::string_view text, Vector3& value) {
    // The temporary array of pointers lives until the call returns, which is as long as the span
    // needs it. The order x, y, z must match the one ToNodeString writes.
    FromNodeString(text, std::array{&value.x, &value.y, &value.z});
}

void FromNodeString(std::string_view text, std::vector<int32_t>& values) {
    // Dropping empty pieces makes an empty text an empty list and lets "3  5" append 3 and 5.
    // Numbers read before a bad one stay in the list.
    for (std::string_view part : Split(text, " ", EmptyPieces::Drop)) values.push_back(Parsed<int32_t>(part));
}

// This enumeration and Ease have no WordsOf overload, so the Worded template does not accept them
// and their names come from FindEnum.
void FromNodeString(std::string_view text, MaterialFXType& value) {
    FromNameOrNumber(text, value);
}

void FromNodeString(std::string_view text, Ease& value) {
    FromNameOrNumber(text, value);
}

}
