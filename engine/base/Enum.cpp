#include "engine/base/Enum.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>

#include <strings.h>

namespace engine {
namespace {

int CompareIgnoringCase(std::string_view a, std::string_view b) {
    int order = strncasecmp(a.data(), b.data(), std::min(a.size(), b.size()));
    return order != 0 ? order : static_cast<int>(a.size()) - static_cast<int>(b.size());
}

std::string_view Trim(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

int64_t ReadNumber(std::string_view text) {
    bool hexadecimal = text.starts_with("0x");
    if (hexadecimal) text.remove_prefix(2);
    int64_t number = 0;
    const char* end = text.data() + text.size();
    auto [read, failure] = std::from_chars(text.data(), end, number, hexadecimal ? 16 : 10);
    if (failure == std::errc() && read == end) return number;
    throw std::logic_error("an enumeration is declared with the number \"" + std::string(text) + "\"");
}

}

EnumNames::EnumNames(std::string_view declaration) {
    int64_t next = 0;
    while (!declaration.empty()) {
        std::string_view value = declaration.substr(0, declaration.find(','));
        declaration.remove_prefix(std::min(value.size() + 1, declaration.size()));
        size_t sign = value.find('=');
        if (sign != value.npos) next = ReadNumber(Trim(value.substr(sign + 1)));
        std::string_view name = Trim(value.substr(0, sign));
        if (!name.empty()) _byNumber.push_back({name, next++});
    }
    _byName = _byNumber;
    // Names are parts of one text, so that of two equals the one declared first comes first.
    std::sort(_byNumber.begin(), _byNumber.end(), [](const Value& a, const Value& b) {
        return a.number != b.number ? a.number < b.number : a.name.data() < b.name.data();
    });
    std::sort(_byName.begin(), _byName.end(), [](const Value& a, const Value& b) {
        int order = CompareIgnoringCase(a.name, b.name);
        return order != 0 ? order < 0 : a.name.data() < b.name.data();
    });
}

std::string_view EnumNames::NameOf(int64_t number) const {
    auto value = std::lower_bound(_byNumber.begin(), _byNumber.end(), number,
                                  [](const Value& value, int64_t number) { return value.number < number; });
    return value != _byNumber.end() && value->number == number ? value->name : std::string_view();
}

std::optional<int64_t> EnumNames::Find(std::string_view name) const {
    for (const Value& value : IgnoringCase(name)) {
        if (value.name == name) return value.number;
    }
    return std::nullopt;
}

std::optional<int64_t> EnumNames::FindAnyCase(std::string_view name) const {
    if (std::optional<int64_t> exact = Find(name)) return exact;
    std::span<const Value> values = IgnoringCase(name);
    return values.empty() ? std::nullopt : std::optional(values.front().number);
}

std::vector<int64_t> EnumNames::Numbers() const {
    std::vector<int64_t> numbers;
    for (const Value& value : _byNumber) {
        if (numbers.empty() || numbers.back() != value.number) numbers.push_back(value.number);
    }
    return numbers;
}

std::span<const EnumNames::Value> EnumNames::IgnoringCase(std::string_view name) const {
    auto [first, last] =
        std::equal_range(_byName.begin(), _byName.end(), Value{name, 0},
                         [](const Value& a, const Value& b) { return CompareIgnoringCase(a.name, b.name) < 0; });
    return {first, last};
}

}
