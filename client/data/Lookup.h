#pragma once

#include <vector>

#include "client/data/Row.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A map whose look-up never fails: a missing key gives a null Row, an empty list, an empty map or 0.
//     Row<CharacterExp> row = _levels[groupId][level];
template <class Key, class Value>
class Lookup : public OrderedMap<Key, Value> {
public:
    const Value& operator[](const Key& key) const {
        static const Value none{};
        const Value* value = this->Find(key);
        return value ? *value : none;
    }

    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& [key, value] : *this) keys.push_back(key);
        return keys;
    }

    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& [key, value] : *this) values.push_back(value);
        return values;
    }

    // Pointers to the values, not copies.
    RowList<Value> Rows() const {
        RowList<Value> rows;
        for (const auto& [key, value] : *this) rows.push_back(&value);
        return rows;
    }
};

template <class Key, class T>
using RowMap = Lookup<Key, Row<T>>;

template <class Key, class T>
using RowGroups = Lookup<Key, RowList<T>>;

}
