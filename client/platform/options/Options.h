#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/base/Members.h"

// Declares a setting within a group, with its least and greatest value if it has a range. Its name is part of the key
// under which it is stored, so it cannot change.
#define OPTION(Type, name, ...) Type name = Declare<Type>(#name, &name, __VA_ARGS__)

namespace vanta {

// A group of the player's settings, each mirrored in the device's preferences under PREFIX_GROUP_NAME. They are read
// and changed as plain members; Apply stores them.
//
//     struct MiniMapOptions : Options {
//         MiniMapOptions() : Options("MiniMapOptions", OptionSaveType::eAccount) {}
//         OPTION(float, alpha, 1);
//     };
class Options {
public:
    enum class OptionSaveType { eDevice, eAccount, eCharacter };

    Options(const Options&) = delete;
    Options& operator=(const Options&) = delete;
    virtual ~Options() = default;

    OptionSaveType SaveType() const { return _saveType; }

    // Makes the current values the defaults. Once, before the first load.
    void Init();
    // What is not stored under this prefix, or is out of its range there, gets its default.
    void LoadData(std::string preString);
    // Writes what has changed since it was loaded or written. Does nothing before the first load.
    void Apply();
    // Reverts those changes.
    void Cancel();
    void SetDefault();

    std::string GetValueName(std::string_view preStr, std::string_view field) const;
    // Identifies a setting, whatever its prefix.
    int32_t GetHashCode(std::string_view field) const;

    // A setting as bytes: numbers and vectors in little-endian order, a bool in one byte, a string in UTF-8. They are
    // empty if there is no such setting.
    std::string GetBytes(std::string_view field) const;
    // False if there is no such setting, or the bytes are no value that it can have.
    bool SetValue(std::string_view field, std::string_view bytes);

protected:
    Options(std::string_view name, OptionSaveType saveType) : _name(name), _saveType(saveType) {}

    // Sets the defaults that come from tables and texts.
    virtual void DefaultValues() {}

    template <class T>
    T Declare(std::string_view name, T* setting, T initial) {
        Value value = static_cast<StoredAs<T>>(initial);
        _fields.push_back({name, [setting] { return Value(static_cast<StoredAs<T>>(*setting)); },
                           [setting](const Value& to) { *setting = static_cast<T>(std::get<StoredAs<T>>(to)); }, value,
                           value, nullptr});
        return initial;
    }
    template <class T>
    T Declare(std::string_view name, T* setting, T initial, T least, T most) {
        Declare(name, setting, initial);
        _fields.back().isInRange = [least, most](const Value& value) {
            T stored = static_cast<T>(std::get<StoredAs<T>>(value));
            return least <= stored && stored <= most;
        };
        return initial;
    }

private:
    using Value = std::variant<int32_t, float, bool, std::string, Vector2, Vector3>;

    struct Field {
        std::string_view name;
        std::function<Value()> get;
        std::function<void(const Value&)> set;
        Value defaultValue;
        // As it was last loaded or written.
        Value currentValue;
        // Empty for those without a range.
        std::function<bool(const Value&)> isInRange;
    };

    const Field* Find(std::string_view name) const;

    std::string_view _name;
    OptionSaveType _saveType;
    std::optional<std::string> _preString;
    std::vector<Field> _fields;
};

}
