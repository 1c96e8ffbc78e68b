#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

// Declares an enumeration with reflection of its names:
//
//     DECLARE_ENUM(eWeatherType, int32_t, None = 0, Rain = 1, Sand = 2);
//
// Numbers are written out in decimal; a value without one follows the value before it. Names may share a number, which
// then prints as the first of them. Inside a class use DECLARE_NESTED_ENUM.
#define DECLARE_ENUM(Enum, Number, ...)           \
    enum class Enum : Number;                     \
    constexpr const char* EnumDeclaration(Enum) { \
        return #__VA_ARGS__;                      \
    }                                             \
    enum class Enum : Number { __VA_ARGS__ }

#define DECLARE_NESTED_ENUM(Enum, Number, ...)           \
    enum class Enum : Number;                            \
    friend constexpr const char* EnumDeclaration(Enum) { \
        return #__VA_ARGS__;                             \
    }                                                    \
    enum class Enum : Number { __VA_ARGS__ }

namespace engine {

template <class E>
concept DeclaredEnum = requires { EnumDeclaration(E()); };

// The names and numbers of one enumeration, parsed from its declaration.
class EnumNames {
public:
    explicit EnumNames(std::string_view declaration);

    std::string_view NameOf(int64_t number) const;
    std::optional<int64_t> Find(std::string_view name) const;
    std::optional<int64_t> FindAnyCase(std::string_view name) const;
    // Each once, ascending.
    std::vector<int64_t> Numbers() const;

private:
    struct Value {
        std::string_view name;
        int64_t number;
    };
    std::vector<Value> _byNumber;
    std::vector<Value> _byName;
};

template <DeclaredEnum E>
const EnumNames& NamesOf() {
    static const EnumNames names(EnumDeclaration(E()));
    return names;
}

// Empty for a number that has no name.
template <DeclaredEnum E>
std::string_view EnumName(E value) {
    return NamesOf<E>().NameOf(static_cast<int64_t>(value));
}

template <DeclaredEnum E>
std::optional<E> FindEnum(std::string_view name) {
    std::optional<int64_t> number = NamesOf<E>().Find(name);
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
}

// Falls back to a case-insensitive match if there is no exact one.
template <DeclaredEnum E>
std::optional<E> FindEnumAnyCase(std::string_view name) {
    std::optional<int64_t> number = NamesOf<E>().FindAnyCase(name);
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
}

// Every value that has a name, ascending by number.
template <DeclaredEnum E>
const std::vector<E>& EnumValues() {
    static const std::vector<E> values = [] {
        std::vector<E> values;
        for (int64_t number : NamesOf<E>().Numbers()) values.push_back(static_cast<E>(number));
        return values;
    }();
    return values;
}

}
