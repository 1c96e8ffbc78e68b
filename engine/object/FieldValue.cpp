#include "engine/object/FieldValue.h"

#include <charconv>

namespace engine {
namespace {

template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
    Number read{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    value = read;
    return true;
}

// "1,2.5,3"
template <size_t Count>
bool ReadNumbers(std::string_view text, float (&values)[Count]) {
    for (size_t i = 0; i < Count; ++i) {
        size_t end = i + 1 < Count ? text.find(',') : text.size();
        if (end == std::string_view::npos || !ReadNumber(text.substr(0, end), values[i])) return false;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return true;
}

}

bool ReadFieldValue(std::string_view text, bool& value, const FieldReferences&) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}

bool ReadFieldValue(std::string_view text, int32_t& value, const FieldReferences&) {
    return ReadNumber(text, value);
}
bool ReadFieldValue(std::string_view text, float& value, const FieldReferences&) {
    return ReadNumber(text, value);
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

bool ReadFieldValue(std::string_view text, std::string& value, const FieldReferences&) {
    value = text;
    return true;
}

bool ReadFieldValue(std::string_view text, Ref<SceneObject>& value, const FieldReferences& references) {
    Ref<SceneObject> found = references.Find(text);
    if (!found) return false;
    value = found;
    return true;
}

}
