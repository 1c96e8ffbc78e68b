#pragma once

#include <cstddef>
#include <span>
#include <typeinfo>
#include <vector>

#include "client/Namespace.h"

namespace vanta {

[[noreturn]] void ThrowNoRow(const std::type_info& type);

// A row of a table, or something that was made of rows; or none. Using none throws std::out_of_range. What DataManager
// hands out stays valid until the process ends.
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

// None outside of the list.
template <class T>
Row<T> RowAt(const RowList<T>& rows, int index) {
    return index >= 0 && index < std::ssize(rows) ? rows[index] : Row<T>();
}

// The first row whose column holds the value, or none.
template <class T, class Value>
Row<T> FindRow(const RowList<T>& rows, Value T::* column, const Value& value) {
    for (Row<T> row : rows) {
        if ((*row).*column == value) return row;
    }
    return {};
}

// All rows of one sheet, in the order of its file.
template <class T>
class Sheet {
public:
    Sheet() = default;
    Sheet(std::span<T> rows) : _rows(rows) {}

    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    size_t Size() const { return _rows.size(); }

    // None outside of the sheet.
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

private:
    std::span<const T> _rows;
};

}
