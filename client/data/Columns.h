#pragma once

#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Members.h"

// Columns are found by name once, and then read in every row as fast as any member:
//
//     auto actions = NumberedColumns<int32_t, AiPatternData>("Action{0:D2}");
//     for (const AiPatternData& row : rows) {
//         for (const auto& action : actions) Use(action(row));
//     }
//
// For one value of one row there is GetMember.
namespace vanta {

template <class Value, class T>
struct Column {
    std::string_view name;
    Value T::* member;

    const Value& operator()(const T& row) const { return row.*member; }
};

// All that hold this type, in the order of the record.
template <class Value, Record T>
const std::vector<Column<Value, T>>& ColumnsOf() {
    static const auto columns = [] {
        std::vector<Column<Value, T>> found;
        T::Members([&](int, const char* name, auto member) {
            if constexpr (std::is_same_v<decltype(member), Value T::*>) found.push_back({name, member});
        });
        return found;
    }();
    return columns;
}

// Null if no column of this type has the name.
template <class Value, Record T>
const Column<Value, T>* FindColumn(std::string_view name) {
    for (const auto& column : ColumnsOf<Value, T>()) {
        if (column.name == name) return &column;
    }
    return nullptr;
}

// The columns named by formatting the pattern with 1, 2, 3 and so on. There must be a first one.
template <class Value, Record T>
std::vector<Column<Value, T>> NumberedColumns(std::string_view pattern) {
    std::vector<Column<Value, T>> columns;
    while (auto* column = FindColumn<Value, T>(Format(pattern, columns.size() + 1))) columns.push_back(*column);
    if (columns.empty()) throw std::logic_error(Format("no column is named like {0}", pattern));
    return columns;
}

// A list in numbered columns ends at its first 0. How long it is, and what it holds.
template <class Value, class T>
size_t UsedSlots(const std::vector<Column<Value, T>>& columns, const T& row) {
    size_t count = 0;
    while (count < columns.size() && columns[count](row) != 0) ++count;
    return count;
}

template <class Value, class T>
std::vector<Value> UsedValues(const std::vector<Column<Value, T>>& columns, const T& row) {
    std::vector<Value> values(UsedSlots(columns, row));
    for (size_t i = 0; i < values.size(); ++i) values[i] = columns[i](row);
    return values;
}

}
