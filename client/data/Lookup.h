#pragma once

#include "client/data/Row.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A map that answers every key: one that it lacks has no row, an empty list, an empty map or 0.
//     Row<CharacterExp> row = _levels[groupId][level];
template <class Key, class Value>
class Lookup : public OrderedMap<Key, Value> {
public:
    const Value& operator[](const Key& key) const {
        static const Value none{};
        const Value* value = this->Find(key);
        return value ? *value : none;
    }
};

template <class Key, class T>
using RowMap = Lookup<Key, Row<T>>;

template <class Key, class T>
using RowGroups = Lookup<Key, RowList<T>>;

}
