#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "client/Namespace.h"

namespace vanta {

[[noreturn]] void ThrowNoRow(const std::type_info& type);

// A nullable pointer to a table row, or to data derived from rows. Dereferencing null throws std::out_of_range. What
// DataManager hands out stays valid until the process ends.
template <class T>
class Row {
public:
    Row() = default;
    Row(const T* row) : _row(row) {}

    explicit operator bool() const { return _row != nullptr; }
    const T& operator*() const {
        if (!_row) ThrowNoRow(typeid(T));
        return *_row;
    }
    const T* operator->() const { return &**this; }

    bool operator==(const Row&) const = default;

private:
    const T* _row = nullptr;
};

template <class T>
using RowList = std::vector<Row<T>>;

// Null outside of the list.
template <class T>
Row<T> RowAt(const RowList<T>& rows, int index) {
    return index >= 0 && index < std::ssize(rows) ? rows[index] : Row<T>();
}

// What a column holds; 0 or an empty text without a row.
template <class T, class Value>
const Value& CellOf(Row<T> row, Value T::* column) {
    static const Value none{};
    return row ? (*row).*column : none;
}

// The first row whose column holds the value, or null.
template <class T, class Value>
Row<T> FindRow(const RowList<T>& rows, Value T::* column, const Value& value) {
    for (Row<T> row : rows) {
        if ((*row).*column == value) return row;
    }
    return {};
}

// A weighted random pick: the first row at which the running sum of weights reaches `drawn`, or null.
template <class T>
Row<T> DrawRow(const RowList<T>& rows, int32_t T::* weight, int drawn) {
    int64_t sum = 0;
    for (Row<T> row : rows) {
        sum += (*row).*weight;
        if (sum >= drawn) return row;
    }
    return {};
}

// All rows of one sheet, in the order of its file.
template <class T>
class Sheet {
public:
    Sheet() = default;
    Sheet(std::span<T> rows) : _rows(rows) {}
    explicit Sheet(const std::vector<T>& rows) : _rows(rows) {}

    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    size_t Size() const { return _rows.size(); }

    // Null outside of the sheet.
    Row<T> At(int index) const { return index >= 0 && index < std::ssize(_rows) ? &_rows[index] : nullptr; }

    template <class Test>
    Row<T> First(Test test) const {
        for (const T& row : _rows) {
            if (test(row)) return &row;
        }
        return {};
    }

    template <class Test>
    RowList<T> Where(Test test) const {
        RowList<T> found;
        for (const T& row : _rows) {
            if (test(row)) found.push_back(&row);
        }
        return found;
    }

    // The same, for the rows whose column holds the value.
    template <class Value>
    Row<T> First(Value T::* column, const std::type_identity_t<Value>& value) const {
        return First([&](const T& row) { return row.*column == value; });
    }
    template <class Value>
    RowList<T> Where(Value T::* column, const std::type_identity_t<Value>& value) const {
        return Where([&](const T& row) { return row.*column == value; });
    }

private:
    std::span<const T> _rows;
};

}
