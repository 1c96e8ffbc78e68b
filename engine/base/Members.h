#pragma once

#include <cstddef>
#include <cstring>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Parse.h"
#include "engine/base/Text.h"

// A record is a plain struct that lists its members once, with their numbers and names:
//
//     template <class Visitor>
//     static constexpr void Members(Visitor&& member) {
//         member(1, "Id", &ItemPacket::Id);
//         member(2, "Count", &ItemPacket::Count);
//     }
//
// One that derives from another record starts with `Base::Members(member);`. The functions below use that list for
// reflection; a record is copied by assignment and cleared by `record = {}`. Only sources that use them include this
// header.
namespace engine {

class Tracked;

struct AnyMember {
    template <class Member>
    constexpr void operator()(int, const char*, Member) const {}
};

template <class T>
concept Record = requires { T::Members(AnyMember()); };

// Names of members that the log must not show.
using Secrets = std::span<const std::string_view>;

struct ValueKind;

// A value whose type is only known at run time.
struct AnyValue {
    void* value = nullptr;
    const ValueKind* kind = nullptr;
};

// The parts of a value: the members of a record by their names, the entries of a list by their indices, those of a map
// by their keys.
using PartVisitor = std::function<void(std::string_view name, AnyValue part)>;

enum class ValueShape { Single, Record, List, Map };

// Type-erased operations on a value of one type, given by its address.
struct ValueKind {
    // An enumeration counts as its underlying type.
    const std::type_info& type;
    const std::type_info& declaredType;
    ValueShape shape;
    bool (*isSame)(const void* a, const void* b);
    void (*print)(std::string& text, const void* value, Secrets secrets);
    void (*visit)(void* value, const PartVisitor& visitor);
    // For texts, int32_t, float, bool and enumerations, which come by their names; null for all others. False when the
    // text is no such value, which is unchanged then.
    bool (*read)(void* value, std::string_view text);
    // The object of the world that it refers to; null for none.
    Tracked* (*target)(const void* value);
};

struct MemberInfo {
    int number;
    size_t offset;
    const ValueKind* kind;
};

// By name, in the order of the list.
using MemberTable = OrderedMap<std::string_view, MemberInfo>;

template <Record T>
const MemberTable& MembersOf();

// The value of the member of this name, or nullopt. Throws std::invalid_argument if the member is of another type.
//     int id = GetMember<int>(row, "ItemId01").value_or(0);
template <class Value, Record T>
std::optional<Value> GetMember(const T& record, std::string_view name);

// False if the record has no member of this name. Throws like GetMember.
template <class Value, Record T>
bool SetMember(T& record, std::string_view name, const Value& value);

// Whether two values are equal; records are compared member by member.
template <class T>
bool IsSame(const T& a, const T& b);

// A record for the log: {Id: 7, Name: "Sun", Items: [{Id: 1}, {Id: 2}]}. Secrets, at any depth, are printed as ***.
template <Record T>
std::string ToLogText(const T& record, Secrets secrets = {});

// Texts are taken as they are, numbers and bools as by Parse, enumerations by their names. False if the text is no such
// value, which is unchanged then.
template <class T>
bool ReadValue(T& value, std::string_view text);

// Implementation details follow.

// Refers to an object of the world, which is no part of it.
template <class T>
concept ReferringValue = requires(const T& value) { value.Target(); };
// An optional or pointer-like type.
template <class T>
concept OptionalValue = !std::is_arithmetic_v<T> && !ReferringValue<T> && requires(const T& value) {
    static_cast<bool>(value);
    *value;
};
template <class T>
concept PairValue = requires(const T& value) {
    value.first;
    value.second;
};
template <class T>
concept TextValue = std::is_convertible_v<const T&, std::string_view>;
template <class T>
concept ListValue = !TextValue<T> && requires(const T& value) {
    value.begin();
    value.end();
};

bool AreMembersSame(const MemberTable& members, const void* a, const void* b);
void PrintMembers(std::string& text, const MemberTable& members, const void* record, Secrets secrets);
void PrintQuoted(std::string& text, std::string_view value);
void PrintNone(std::string& text);
void PrintSeparator(std::string& text);
void AddMember(MemberTable& members, const char* name, const MemberInfo& member);
const MemberInfo* FindMember(const MemberTable& members, std::string_view name, const std::type_info& type);

template <class T>
bool IsSame(const T& a, const T& b) {
    if constexpr (Record<T>) {
        return AreMembersSame(MembersOf<T>(), &a, &b);
    } else if constexpr (ListValue<T>) {
        auto i = a.begin(), j = b.begin();
        while (i != a.end() && j != b.end()) {
            if (!IsSame(*i, *j)) return false;
            ++i, ++j;
        }
        return i == a.end() && j == b.end();
    } else if constexpr (PairValue<T>) {
        return IsSame(a.first, b.first) && IsSame(a.second, b.second);
    } else if constexpr (OptionalValue<T>) {
        return a && b ? IsSame(*a, *b) : !a && !b;
    } else if constexpr (requires { a == b; }) {
        return a == b;
    } else {
        return &a == &b;
    }
}

template <class T>
void PrintValue(std::string& text, const T& value, Secrets secrets) {
    if constexpr (Record<T>) {
        PrintMembers(text, MembersOf<T>(), &value, secrets);
    } else if constexpr (std::is_same_v<T, Text>) {
        value == nullptr ? PrintNone(text) : PrintQuoted(text, value);
    } else if constexpr (TextValue<T>) {
        PrintQuoted(text, value);
    } else if constexpr (ListValue<T>) {
        text += '[';
        for (const auto& item : value) {
            PrintSeparator(text);
            PrintValue(text, item, secrets);
        }
        text += ']';
    } else if constexpr (requires { value.AppendTo(text); }) {
        value.AppendTo(text);
    } else if constexpr (PairValue<T>) {
        PrintValue(text, value.first, secrets);
        text += ": ";
        PrintValue(text, value.second, secrets);
    } else if constexpr (OptionalValue<T>) {
        value ? PrintValue(text, *value, secrets) : PrintNone(text);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        FormatValue(value).AppendTo(text, {});
    } else if constexpr (requires { std::string_view(value.name); }) {
        text += value.name;
    } else {
        text += '?';
    }
}

template <class T>
using StoredAs = typename std::conditional_t<std::is_enum_v<T>, std::underlying_type<T>, std::type_identity<T>>::type;

template <class T>
consteval ValueShape ShapeOf() {
    if constexpr (Record<T>) {
        return ValueShape::Record;
    } else if constexpr (ListValue<T>) {
        return PairValue<std::remove_cvref_t<decltype(*std::declval<const T&>().begin())>> ? ValueShape::Map
                                                                                           : ValueShape::List;
    } else if constexpr (OptionalValue<T>) {
        return ShapeOf<std::remove_cvref_t<decltype(*std::declval<const T&>())>>();
    } else {
        return ValueShape::Single;
    }
}

void VisitMembers(const MemberTable& members, void* record, const PartVisitor& visitor);

template <class T>
void VisitParts(T& value, const PartVisitor& visitor);

template <class T>
concept TypedValue = std::is_same_v<T, std::string> || std::is_same_v<T, Text> || std::is_same_v<T, int32_t> ||
                     std::is_same_v<T, float> || std::is_same_v<T, bool> || DeclaredEnum<T>;

template <class T>
bool ReadValue(T& value, std::string_view text) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        std::optional<T> read;
        if constexpr (std::is_enum_v<T>) {
            read = FindEnum<T>(text);
        } else {
            read = Parse<T>(text);
        }
        if (read) value = *read;
        return read.has_value();
    } else {
        value = std::string(text);
        return true;
    }
}

template <class T>
consteval auto ReaderOf() -> bool (*)(void*, std::string_view) {
    if constexpr (TypedValue<T>) {
        return [](void* value, std::string_view text) { return ReadValue(*static_cast<T*>(value), text); };
    } else {
        return nullptr;
    }
}

template <class T>
constexpr ValueKind KindOf = {
    typeid(StoredAs<T>),
    typeid(T),
    ShapeOf<T>(),
    [](const void* a, const void* b) { return IsSame(*static_cast<const T*>(a), *static_cast<const T*>(b)); },
    [](std::string& text, const void* value, Secrets secrets) {
        PrintValue(text, *static_cast<const T*>(value), secrets);
    },
    [](void* value, const PartVisitor& visitor) { VisitParts(*static_cast<T*>(value), visitor); },
    ReaderOf<T>(),
    [](const void* value) -> Tracked* {
        if constexpr (ReferringValue<T>) {
            return static_cast<const T*>(value)->Target();
        } else {
            return nullptr;
        }
    },
};

template <class T>
void VisitParts(T& value, const PartVisitor& visitor) {
    if constexpr (Record<T>) {
        VisitMembers(MembersOf<T>(), &value, visitor);
    } else if constexpr (ListValue<T>) {
        int index = 0;
        for (auto& entry : value) {
            using Entry = std::remove_cvref_t<decltype(entry)>;
            std::string name;
            if constexpr (PairValue<Entry>) {
                PrintValue(name, entry.first, {});
                using Value = std::remove_cvref_t<decltype(entry.second)>;
                visitor(name, {const_cast<Value*>(&entry.second), &KindOf<Value>});
            } else {
                PrintValue(name, index++, {});
                visitor(name, {const_cast<Entry*>(&entry), &KindOf<Entry>});
            }
        }
    } else if constexpr (OptionalValue<T>) {
        if (value) VisitParts(const_cast<std::remove_cvref_t<decltype(*value)>&>(*value), visitor);
    }
}

template <Record T>
const MemberTable& MembersOf() {
    static const MemberTable& members = *[] {
        auto members = new MemberTable;
        // Only offsets are taken from it: no record is constructed for them.
        alignas(T) static const char space[sizeof(T)] = {};
        T::Members([&]<class Class, class Value>(int number, const char* name, Value Class::* member) {
            auto place = reinterpret_cast<const char*>(&(reinterpret_cast<const T*>(space)->*member));
            AddMember(*members, name, {number, static_cast<size_t>(place - space), &KindOf<Value>});
        });
        return members;
    }();
    return members;
}

template <class Value, Record T>
std::optional<Value> GetMember(const T& record, std::string_view name) {
    const MemberInfo* member = FindMember(MembersOf<T>(), name, KindOf<Value>.type);
    if (!member) return std::nullopt;
    auto place = reinterpret_cast<const char*>(&record) + member->offset;
    if constexpr (std::is_trivially_copyable_v<Value>) {
        Value value;
        std::memcpy(&value, place, sizeof(Value));
        return value;
    } else {
        return *reinterpret_cast<const Value*>(place);
    }
}

template <class Value, Record T>
bool SetMember(T& record, std::string_view name, const Value& value) {
    const MemberInfo* member = FindMember(MembersOf<T>(), name, KindOf<Value>.type);
    if (!member) return false;
    auto place = reinterpret_cast<char*>(&record) + member->offset;
    if constexpr (std::is_trivially_copyable_v<Value>) {
        std::memcpy(place, &value, sizeof(Value));
    } else {
        *reinterpret_cast<Value*>(place) = value;
    }
    return true;
}

template <Record T>
std::string ToLogText(const T& record, Secrets secrets) {
    std::string text;
    PrintMembers(text, MembersOf<T>(), &record, secrets);
    return text;
}

}
