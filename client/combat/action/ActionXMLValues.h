#pragma once

#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Action.h"
#include "client/protocol/enums/Camera.h"
#include "client/protocol/enums/Ease.h"
#include "client/protocol/enums/Model.h"
#include "engine/base/Decimal.h"
#include "engine/base/Format.h"
#include "engine/base/Maths.h"

// How single values are written in the attributes of a script's XML form.
namespace vanta {

// The words for an enumeration, and the fallbacks for any other word and any other value.
template <class E>
struct NodeWords {
    struct Word {
        std::string_view text;
        E value;
    };
    std::vector<Word> words;
    E otherValue{};
    std::string_view otherText = "None";
};

NodeWords<FrameEventType> WordsOf(FrameEventType);
NodeWords<ActionAddSpeedRateType> WordsOf(ActionAddSpeedRateType);
NodeWords<ActionConstants::eSkillScopeType> WordsOf(ActionConstants::eSkillScopeType);
NodeWords<ActionConstants::eSkillStartPos> WordsOf(ActionConstants::eSkillStartPos);
NodeWords<eDamageType> WordsOf(eDamageType);
NodeWords<ReactDirectionType> WordsOf(ReactDirectionType);
NodeWords<ActDestType> WordsOf(ActDestType);
NodeWords<ProjectileShakeType> WordsOf(ProjectileShakeType);
NodeWords<eCameraShakeNoiseType> WordsOf(eCameraShakeNoiseType);
NodeWords<ArrowFlyType> WordsOf(ArrowFlyType);
NodeWords<ArrowFireType> WordsOf(ArrowFireType);
NodeWords<AnimatorControlType> WordsOf(AnimatorControlType);

template <class E>
concept Worded = requires(E value) { WordsOf(value); };

// They throw DataError when the text is not a valid value. An empty text leaves a string as it is; a list is appended
// to.
void FromNodeString(std::string_view text, float& value);
void FromNodeString(std::string_view text, int32_t& value);
void FromNodeString(std::string_view text, uint32_t& value);
void FromNodeString(std::string_view text, bool& value);
void FromNodeString(std::string_view text, std::string& value);
void FromNodeString(std::string_view text, std::span<float* const> values);
void FromNodeString(std::string_view text, Vector3& value);
void FromNodeString(std::string_view text, std::vector<int32_t>& values);
// By name or number. Anything else is logged, and leaves the value as it is.
void FromNodeString(std::string_view text, MaterialFXType& value);
void FromNodeString(std::string_view text, Ease& value);

template <Worded E>
void FromNodeString(std::string_view text, E& value) {
    NodeWords<E> words = WordsOf(value);
    value = words.otherValue;
    for (const auto& word : words.words) {
        if (word.text == text) value = word.value;
    }
}

template <class T>
std::string ToNodeString(const T& value) {
    if constexpr (Worded<T>) {
        NodeWords<T> words = WordsOf(value);
        for (const auto& word : words.words) {
            if (word.value == value) return std::string(word.text);
        }
        return std::string(words.otherText);
    } else if constexpr (std::same_as<T, Vector3>) {
        return Format("{0} {1} {2}", ToNodeString(value.x), ToNodeString(value.y), ToNodeString(value.z));
    } else if constexpr (std::same_as<T, float>) {
        // Format may print a neighbour of the number, which is shorter but reads back as another.
        return value == 0 ? "0" : FixedDigits(value);
    } else {
        return Format("{0}", value);
    }
}

}
