#pragma once

#include <algorithm>
#include <unordered_map>
#include <utility>
#include <vector>

namespace vanta {

// A map that is kept as two lists, for serialisers that can store only lists. Its entries have positions, in insertion
// order. A missing key or position throws std::out_of_range.
template <class Key, class Value>
class SerializableDictionary {
public:
    SerializableDictionary() = default;
    // From stored lists, up to the shorter one's length. A key that occurs twice gets its last value.
    SerializableDictionary(std::vector<Key> keys, std::vector<Value> values) {
        for (size_t i = 0; i < std::min(keys.size(), values.size()); ++i) Set(keys[i], std::move(values[i]));
    }

    const std::vector<Key>& KeysList() const { return _keys; }
    const std::vector<Value>& ValuesList() const { return _values; }
    size_t Count() const { return _values.size(); }
    const Value& GetValueAt(size_t index) const { return _values.at(index); }
    std::pair<const Key&, const Value&> GetAt(size_t index) const { return {_keys.at(index), _values[index]}; }

    bool ContainsKey(const Key& key) const { return _positions.contains(key); }
    const Value& At(const Key& key) const { return _values[_positions.at(key)]; }
    Value Get(const Key& key, Value defaultValue) const { return ContainsKey(key) ? At(key) : defaultValue; }

    // An existing key keeps its position.
    void Set(const Key& key, Value value) {
        auto [entry, isNew] = _positions.try_emplace(key, Count());
        if (isNew) {
            _keys.push_back(key);
            _values.push_back(std::move(value));
        } else {
            _values[entry->second] = std::move(value);
        }
    }

    bool Remove(const Key& key) {
        if (!ContainsKey(key)) return false;
        RemoveAt(_positions.at(key));
        return true;
    }
    void RemoveAt(size_t index) {
        _positions.erase(_keys.at(index));
        _keys.erase(_keys.begin() + index);
        _values.erase(_values.begin() + index);
        for (size_t i = index; i < Count(); ++i) _positions[_keys[i]] = i;
    }
    void Clear() { *this = {}; }

private:
    std::vector<Key> _keys;
    std::vector<Value> _values;
    std::unordered_map<Key, size_t> _positions;
};

}
