#include "client/platform/options/Options.h"

#include "client/core/util/DevicePrefs.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// How the preferences keep each kind.
template <class T>
constexpr auto Access = nullptr;
template <>
constexpr auto Access<int32_t> = std::pair(&DevicePrefs::GetInt, &DevicePrefs::SetInt);
template <>
constexpr auto Access<float> = std::pair(&DevicePrefs::GetFloat, &DevicePrefs::SetFloat);
template <>
constexpr auto Access<bool> = std::pair(&DevicePrefs::GetBool, &DevicePrefs::SetBool);
template <>
constexpr auto Access<std::string> = std::pair(&DevicePrefs::GetString, &DevicePrefs::SetString);
template <>
constexpr auto Access<Vector2> = std::pair(&DevicePrefs::GetVector2, &DevicePrefs::SetVector2);
template <>
constexpr auto Access<Vector3> = std::pair(&DevicePrefs::GetVector3, &DevicePrefs::SetVector3);

}

void Options::Init() {
    DefaultValues();
    for (Field& field : _fields) field.defaultValue = field.currentValue = field.get();
}

void Options::LoadData(std::string preString) {
    _preString = std::move(preString);
    for (Field& field : _fields) {
        std::string key = GetValueName(*_preString, field.name);
        auto read = [&]<class T>(const T& otherwise) { return Value(Access<T>.first(key, otherwise)); };
        field.currentValue = std::visit(read, field.defaultValue);
        if (field.isInRange && !field.isInRange(field.currentValue)) field.currentValue = field.defaultValue;
        field.set(field.currentValue);
    }
}

void Options::Apply() {
    if (!_preString) return;
    for (Field& field : _fields) {
        if (field.get() == field.currentValue) continue;
        field.currentValue = field.get();
        auto write = [&]<class T>(const T& value) { Access<T>.second(GetValueName(*_preString, field.name), value); };
        std::visit(write, field.currentValue);
    }
}

void Options::Cancel() {
    for (Field& field : _fields) field.set(field.currentValue);
}

void Options::SetDefault() {
    for (Field& field : _fields) field.set(field.defaultValue);
    Apply();
}

std::string Options::GetValueName(std::string_view preStr, std::string_view field) const {
    return Format("{0}_{1}_{2}", preStr, _name, field);
}

}
