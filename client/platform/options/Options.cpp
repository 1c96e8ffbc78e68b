/*
 * Loads, saves and transfers settings through a list of fields, each with a live value behind get
 * and set, a default, and currentValue, the one last loaded or saved. Init has to come first to
 * fix the defaults; LoadData then supplies the key prefix without which Apply writes nothing.
 * Changes stay in the live value until Apply saves them or Cancel takes them back. GetBytes and
 * SetValue carry a single field as bytes.
 */
#include "client/platform/options/Options.h"

#include "client/core/util/DevicePrefs.h"
#include "client/core/util/StringHash.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// How the preferences keep each kind.
template <class T>
constexpr auto Access = nullptr;
// A kind without a specialization gets the nullptr above, and LoadData and Apply then fail to
// compile.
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

template <class T>
void WriteSetting(ByteWriter& bytes, const T& value) {
    bytes.Write<T>(value);
}
void WriteSetting(ByteWriter& bytes, const std::string& value) {
    bytes.WriteBytes(value);
}
void WriteSetting(ByteWriter& bytes, const Vector2& value) {
    for (float part : {value.x, value.y}) bytes.Write<float>(part);
}
void WriteSetting(ByteWriter& bytes, const Vector3& value) {
    for (float part : {value.x, value.y, value.z}) bytes.Write<float>(part);
}

template <class T>
void ReadSetting(ByteReader& bytes, T& value) {
    value = bytes.Read<T>();
}
void ReadSetting(ByteReader& bytes, std::string& value) {
    // A string takes all bytes that are left, so the bytes can hold nothing but this one setting.
    value = bytes.ReadBytes(bytes.Left());
}
void ReadSetting(ByteReader& bytes, Vector2& value) {
    for (float* part : {&value.x, &value.y}) *part = bytes.Read<float>();
}
void ReadSetting(ByteReader& bytes, Vector3& value) {
    for (float* part : {&value.x, &value.y, &value.z}) *part = bytes.Read<float>();
}

}

void Options::Init() {
    // Must precede the loop, which takes whatever the fields hold now as their defaults.
    DefaultValues();
    for (Field& field : _fields) field.defaultValue = field.currentValue = field.get();
}

void Options::LoadData(std::string preString) {
    _preString = std::move(preString);
    for (Field& field : _fields) {
        // With the prefix "A" the key of a bookmark is "A_TradeOptions_BookMark".
        std::string key = GetValueName(*_preString, field.name);
        auto read = [&]<class T>(const T& otherwise) { return Value(Access<T>.first(key, otherwise)); };
        // The type held by the default selects the getter, and its value is passed along as the
        // fallback.
        field.currentValue = std::visit(read, field.defaultValue);
        // A saved value out of range is replaced by the default, not clamped: an alpha of 1.5 does
        // not become 1.
        if (field.isInRange && !field.isInRange(field.currentValue)) field.currentValue = field.defaultValue;
        field.set(field.currentValue);
    }
}

void Options::Apply() {
    if (!_preString) return;
    for (Field& field : _fields) {
        // Only fields that differ from the last loaded or saved value are written.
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
    // Before LoadData this saves nothing, and the defaults are set in memory only.
    Apply();
}

std::string Options::GetValueName(std::string_view preStr, std::string_view field) const {
    return Format("{0}_{1}_{2}", preStr, _name, field);
}

// The prefix is left out, so a setting has the same hash whichever prefix was loaded.
int32_t Options::GetHashCode(std::string_view field) const {
    return TroskUtil::GetCrcHashCode(Format("{0}_{1}", _name, field));
}

std::string Options::GetBytes(std::string_view field) const {
    ByteWriter bytes;
    // An unknown field gives no bytes.
    if (const Field* found = Find(field)) {
        std::visit([&](const auto& value) { WriteSetting(bytes, value); }, found->get());
    }
    return bytes.Take();
}

bool Options::SetValue(std::string_view field, std::string_view bytes) {
    const Field* found = Find(field);
    if (!found) return false;
    // The copy provides the type to read. Reading into it leaves the setting untouched if the
    // bytes are too short or the value is refused.
    Value value = found->get();
    ByteReader reader(bytes);
    try {
        std::visit([&](auto& part) { ReadSetting(reader, part); }, value);
    } catch (const DataError&) {
        return false;
    }
    // Left-over bytes mean another type or format: five bytes for a four-byte number are refused.
    if (reader.Left() > 0 || (found->isInRange && !found->isInRange(value))) return false;
    // Only the live value changes; saving it takes a call of Apply.
    found->set(value);
    return true;
}

const Options::Field* Options::Find(std::string_view name) const {
    return FindBy(_fields, name, &Field::name);
}

}
