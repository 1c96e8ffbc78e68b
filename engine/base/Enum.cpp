/*
 * Parses an enumeration's declaration into pairs of name and number, and looks them up in both
 * directions. The constructor stores the same pairs twice, sorted by number and by name, and the
 * binary searches depend on these orders. Names are views into the declaration, so its text must
 * outlive the object.
 */
#include "engine/base/Enum.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/base/Parse.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace engine {

EnumNames::EnumNames(std::string_view declaration) {
    int64_t next = 0;
    for (std::string_view value : Split(declaration, ",")) {
        size_t sign = value.find('=');
        std::string_view name = Trim(value.substr(0, sign));
        // A part without a name is skipped and does not advance the number.
        if (name.empty()) continue;
        if (sign != value.npos) {
            std::optional<int64_t> number = Parse<int64_t>(value.substr(sign + 1));
            if (!number) throw std::logic_error("an enumeration value is declared as \"" + std::string(value) + "\"");
            next = *number;
        }
        // The next value continues from here: after "A = 5", a plain "B" gets 6.
        _byNumber.push_back({name, next++});
    }
    _byName = _byNumber;
    // Names are parts of one text, so of two for one number the one declared first comes first.
    std::sort(_byNumber.begin(), _byNumber.end(), [](const Value& a, const Value& b) {
        return a.number != b.number ? a.number < b.number : a.name.data() < b.name.data();
    });
    std::sort(_byName.begin(), _byName.end(), [](const Value& a, const Value& b) { return a.name < b.name; });
}

std::string_view EnumNames::NameOf(int64_t number) const {
    // Finds the first of several names for one number, which the sort made the one declared first.
    auto value = std::lower_bound(_byNumber.begin(), _byNumber.end(), number,
                                  [](const Value& value, int64_t number) { return value.number < number; });
    return value != _byNumber.end() && value->number == number ? value->name : std::string_view();
}

std::optional<int64_t> EnumNames::Find(std::string_view name) const {
    auto value = std::lower_bound(_byName.begin(), _byName.end(), name,
                                  [](const Value& value, std::string_view name) { return value.name < name; });
    return value != _byName.end() && value->name == name ? std::optional(value->number) : std::nullopt;
}

std::optional<int64_t> EnumNames::FindAnyCase(std::string_view name) const {
    if (std::optional<int64_t> exact = Find(name)) return exact;
    // The vector is ordered by exact case, so a binary search cannot serve here. If several names
    // match, the first in that order wins.
    for (const Value& value : _byName) {
        if (EqualsIgnoringCase(value.name, name)) return value.number;
    }
    return std::nullopt;
}

std::vector<int64_t> EnumNames::Numbers() const {
    std::vector<int64_t> numbers;
    for (const Value& value : _byNumber) {
        // Equal numbers are adjacent after the sort, so comparing with the last one is enough.
        if (numbers.empty() || numbers.back() != value.number) numbers.push_back(value.number);
    }
    return numbers;
}

}
