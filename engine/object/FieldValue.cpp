#include "engine/object/FieldValue.h"

#include "engine/base/Strings.h"

namespace engine {
namespace {

template <size_t Count>
bool ReadNumbers(std::string_view text, float (&values)[Count]) {
    std::vector<std::string_view> parts = Split(text, ",");
    if (parts.size() != Count) return false;
    for (size_t i = 0; i < Count; ++i) {
        std::optional<float> read = Parse<float>(parts[i]);
        if (!read) return false;
        values[i] = *read;
    }
    return true;
}

}

bool ReadFieldValue(std::string_view text, std::string& value, const FieldReferences&) {
    value = text;
    return true;
}

bool ReadFieldValue(std::string_view text, Vector2& value, const FieldReferences&) {
    float read[2];
    if (!ReadNumbers(text, read)) return false;
    value = {read[0], read[1]};
    return true;
}

bool ReadFieldValue(std::string_view text, Vector3& value, const FieldReferences&) {
    float read[3];
    if (!ReadNumbers(text, read)) return false;
    value = {read[0], read[1], read[2]};
    return true;
}

bool ReadFieldValue(std::string_view text, Vector4& value, const FieldReferences&) {
    float read[4];
    if (!ReadNumbers(text, read)) return false;
    value = {read[0], read[1], read[2], read[3]};
    return true;
}

bool ReadFieldValue(std::string_view text, Quaternion& value, const FieldReferences& references) {
    Vector3 angles;
    if (!ReadFieldValue(text, angles, references)) return false;
    value = Quaternion::Euler(angles);
    return true;
}

bool ReadFieldValue(std::string_view text, Rect& value, const FieldReferences&) {
    float read[4];
    if (!ReadNumbers(text, read)) return false;
    value = {read[0], read[1], read[2], read[3]};
    return true;
}

bool ReadFieldValue(std::string_view text, Color& value, const FieldReferences&) {
    std::optional<Color> read = Color::Parse(text);
    if (read) value = *read;
    return read.has_value();
}

bool ReadFieldValue(std::string_view text, Ref<SceneObject>& value, const FieldReferences& references) {
    Ref<SceneObject> found = references.Find(text);
    if (!found) return false;
    value = found;
    return true;
}

}
