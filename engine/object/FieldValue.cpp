/*
 * Turns a template's text into field values, with one overload for each type. Those that can fail
 * assign only after the whole text has been accepted, which is how a field keeps its value on
 * false. Vectors and rectangles share ReadNumbers, and a quaternion goes through the Vector3
 * overload.
 */
#include "engine/object/FieldValue.h"

#include "engine/base/Strings.h"

namespace engine {
namespace {

// "1,2.5,3": one number for each part, or none is changed.
template <size_t Count>
bool ReadNumbers(std::string_view text, float* const (&parts)[Count]) {
    std::vector<std::string_view> numbers = Split(text, ",");
    // The count has to match exactly: for a Vector3 both "1,2" and "1,2,3,4" are refused.
    if (numbers.size() != Count) return false;
    float read[Count];
    for (size_t i = 0; i < Count; ++i) {
        std::optional<float> number = Parse<float>(numbers[i]);
        if (!number) return false;
        read[i] = *number;
    }
    // Written only now, since a bad last number must not leave the earlier parts changed.
    for (size_t i = 0; i < Count; ++i) *parts[i] = read[i];
    return true;
}

}

bool ReadFieldValue(std::string_view text, std::string& value, const FieldReferences&) {
    value = text;
    return true;
}

bool ReadFieldValue(std::string_view text, Vector2& value, const FieldReferences&) {
    return ReadNumbers(text, {&value.x, &value.y});
}

bool ReadFieldValue(std::string_view text, Vector3& value, const FieldReferences&) {
    return ReadNumbers(text, {&value.x, &value.y, &value.z});
}

bool ReadFieldValue(std::string_view text, Vector4& value, const FieldReferences&) {
    return ReadNumbers(text, {&value.x, &value.y, &value.z, &value.w});
}

bool ReadFieldValue(std::string_view text, Quaternion& value, const FieldReferences& references) {
    Vector3 angles;
    if (!ReadFieldValue(text, angles, references)) return false;
    value = Quaternion::Euler(angles);
    return true;
}

bool ReadFieldValue(std::string_view text, Rect& value, const FieldReferences&) {
    return ReadNumbers(text, {&value.x, &value.y, &value.width, &value.height});
}

bool ReadFieldValue(std::string_view text, Edges& value, const FieldReferences&) {
    // Tried first, so "8" gives 8 on all four sides; text that is not a single number needs
    // exactly four.
    if (std::optional<float> all = Parse<float>(text)) {
        value = {*all, *all, *all, *all};
        return true;
    }
    return ReadNumbers(text, {&value.left, &value.bottom, &value.right, &value.top});
}

bool ReadFieldValue(std::string_view text, Color& value, const FieldReferences&) {
    std::optional<Color> read = Color::Parse(text);
    if (read) value = *read;
    return read.has_value();
}

bool ReadFieldValue(std::string_view text, Ref<SceneObject>& value, const FieldReferences& references) {
    Ref<SceneObject> found = references.Find(text);
    // A null result counts as a failure, so the field keeps its old reference and a text cannot
    // clear it.
    if (!found) return false;
    value = found;
    return true;
}

}
