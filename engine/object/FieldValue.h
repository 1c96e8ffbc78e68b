#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Gradient.h"
#include "engine/base/Maths.h"
#include "engine/base/Parse.h"
#include "engine/object/Field.h"

namespace engine {

// Parses a field's value from a template's text. On false the value is unchanged. To support another type, add an
// overload beside its declaration.
bool ReadFieldValue(std::string_view text, std::string& value, const FieldReferences& references);
// "1,2.5,3"
bool ReadFieldValue(std::string_view text, Vector2& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Vector3& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Vector4& value, const FieldReferences& references);
// Pitch, yaw and roll in degrees.
bool ReadFieldValue(std::string_view text, Quaternion& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Rect& value, const FieldReferences& references);
// One number for all sides, or left, bottom, right and top.
bool ReadFieldValue(std::string_view text, Edges& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Color& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Ref<SceneObject>& value, const FieldReferences& references);

// Numbers, bools, and enumerations by their names.
template <class T>
    requires(std::is_arithmetic_v<T> || DeclaredEnum<T>)
bool ReadFieldValue(std::string_view text, T& value, const FieldReferences&) {
    return ReadValue(value, text);
}

// The entries of a list are separated by semicolons.
template <class T>
bool ReadFieldValue(std::string_view text, std::vector<T>& value, const FieldReferences& references) {
    std::vector<T> entries;
    bool complete = true;
    while (!text.empty()) {
        size_t end = std::min(text.find(';'), text.size());
        // An entry may refer to an asset that is still loading; all entries are read, so that their assets load in
        // parallel.
        complete &= ReadFieldValue(text.substr(0, end), entries.emplace_back(), references);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    if (complete) value = std::move(entries);
    return complete;
}

// One value, or several with their places: "0=#FFFFFF;0.7=#FFB066;1=#FFB06600".
template <class T>
bool ReadFieldValue(std::string_view text, Gradient<T>& value, const FieldReferences& references) {
    T single{};
    if (ReadFieldValue(text, single, references)) {
        value = single;
        return true;
    }
    std::vector<typename Gradient<T>::Key> keys;
    while (!text.empty()) {
        std::string_view key = text.substr(0, text.find(';'));
        text.remove_prefix(std::min(key.size() + 1, text.size()));
        size_t sign = key.find('=');
        std::optional<float> place = Parse<float>(key.substr(0, sign));
        if (sign == key.npos || !place || (!keys.empty() && !(*place > keys.back().place))) return false;
        keys.push_back({*place, {}});
        if (!ReadFieldValue(key.substr(sign + 1), keys.back().value, references)) return false;
    }
    if (keys.empty()) return false;
    value = Gradient<T>(std::move(keys));
    return true;
}

// The same for values that refer to nothing.
template <class T>
bool ReadFieldValue(std::string_view text, T& value) {
    struct NoReferences : FieldReferences {
        Ref<SceneObject> Find(std::string_view) const override { return {}; }
    };
    return ReadFieldValue(text, value, NoReferences());
}

}
