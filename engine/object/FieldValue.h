#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Field.h"

namespace engine {

// How the text of a template becomes a field's value. False leaves the value as it is.
// A type of its own joins by an overload beside its declaration.
bool ReadFieldValue(std::string_view text, bool& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, int32_t& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, float& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, std::string& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Vector2& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Vector3& value, const FieldReferences& references);
bool ReadFieldValue(std::string_view text, Ref<SceneObject>& value, const FieldReferences& references);

// The entries of a list stand between semicolons.
template <class T>
bool ReadFieldValue(std::string_view text, std::vector<T>& value, const FieldReferences& references) {
    std::vector<T> entries;
    while (!text.empty()) {
        size_t end = std::min(text.find(';'), text.size());
        entries.emplace_back();
        if (!ReadFieldValue(text.substr(0, end), entries.back(), references)) return false;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    value = std::move(entries);
    return true;
}

}
