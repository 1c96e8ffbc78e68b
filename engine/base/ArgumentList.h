#pragma once

#include <any>
#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// Type-erased arguments for a receiver that knows their types. String literals and views are stored as std::string.
class ArgumentList {
public:
    ArgumentList() = default;

    template <class... Values>
        requires(sizeof...(Values) > 0 && (!std::is_same_v<std::remove_cvref_t<Values>, ArgumentList> && ...))
    explicit ArgumentList(Values&&... values) {
        _values.reserve(sizeof...(values));
        (Add(std::forward<Values>(values)), ...);
    }

    template <class Value>
    void Add(Value&& value) {
        if constexpr (std::is_convertible_v<Value, std::string_view>) {
            _values.emplace_back(std::in_place_type<std::string>, std::string_view(value));
        } else {
            _values.emplace_back(std::forward<Value>(value));
        }
    }

    size_t Size() const { return _values.size(); }

    // The value at an index if it is exactly of this type, else null.
    template <class Value>
    const Value* Get(size_t index) const {
        return index < _values.size() ? std::any_cast<Value>(&_values[index]) : nullptr;
    }

private:
    std::vector<std::any> _values;
};

}
