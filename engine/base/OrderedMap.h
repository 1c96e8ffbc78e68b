#pragma once

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Pool.h"

namespace engine {

// A map that iterates in insertion order; a replaced value keeps its place. Look-ups never insert. Values keep their
// address until their key is removed. During iteration entries may be removed, the current one too, but none added.
template <class Key, class Value, class Hash = std::hash<Key>>
class OrderedMap {
    static constexpr bool TextKeys = std::is_same_v<Key, std::string>;
    using Entry = std::pair<const Key, Value>;

public:
    // String keys are looked up without constructing a std::string.
    using LookupKey = std::conditional_t<TextKeys, std::string_view, const Key&>;

    template <class T>
    class Walk {
    public:
        using value_type = Entry;
        using difference_type = ptrdiff_t;

        Walk() = default;
        Walk(Entry* const* at, Entry* const* end) : _at(at), _end(end) { SkipRemoved(); }

        T& operator*() const { return **_at; }
        T* operator->() const { return *_at; }
        Walk& operator++() {
            ++_at;
            SkipRemoved();
            return *this;
        }
        Walk operator++(int) {
            Walk before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Walk& other) const { return _at == other._at; }

    private:
        void SkipRemoved() {
            while (_at != _end && !*_at) ++_at;
        }

        Entry* const* _at = nullptr;
        Entry* const* _end = nullptr;
    };

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<Key, Value>> entries) {
        for (auto& [key, value] : entries) Add(key, value);
    }
    OrderedMap(const OrderedMap& other) : OrderedMap() {
        Reserve(other._count);
        for (auto& [key, value] : other) Append(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        Swap(other);
        return *this;
    }
    ~OrderedMap() { Destroy(_entries, _pool); }

    // Reserves room for `count` more entries.
    void Reserve(size_t count) {
        if (count == 0) return;
        _entries.reserve(_entries.size() + count);
        _pool.Grow(count);
        if (_count + count > Few) BuildIndex(_count + count);
    }

    size_t Size() const { return _count; }
    bool Empty() const { return _count == 0; }
    bool Has(LookupKey key) const { return Find(key) != nullptr; }

    // The value of a key, or null.
    Value* Find(LookupKey key) {
        size_t position = PositionOf(key);
        return position == None ? nullptr : &_entries[position]->second;
    }
    const Value* Find(LookupKey key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    // The value of a key that must be there; throws std::out_of_range if it is not.
    Value& At(LookupKey key) {
        if (Value* value = Find(key)) return *value;
        throw std::out_of_range("no entry for the key" + Describe(key));
    }
    const Value& At(LookupKey key) const { return const_cast<OrderedMap*>(this)->At(key); }

    // Adds a new key; throws std::invalid_argument if it is there already.
    Value& Add(Key key, Value value) {
        if (Has(key)) throw std::invalid_argument("there is an entry already for the key" + Describe(key));
        return Append(std::move(key), std::move(value));
    }

    // Adds a new key, or does nothing and returns false.
    bool TryAdd(Key key, Value value) {
        if (Has(key)) return false;
        Append(std::move(key), std::move(value));
        return true;
    }

    // Replaces the value of a key, or adds it.
    Value& Set(Key key, Value value) {
        Value* present = Find(key);
        if (!present) return Append(std::move(key), std::move(value));
        *present = std::move(value);
        return *present;
    }

    // The value of a key, which is default-constructed if it is not there.
    Value& GetOrAdd(LookupKey key) {
        Value* present = Find(key);
        return present ? *present : Append(Key(key), Value());
    }

    bool Remove(LookupKey key) {
        size_t position = PositionOf(key);
        if (position == None) return false;
        if (!_index.empty()) RemoveFromIndex(position);
        --_count;
        // The value is destroyed last: its destructor may access this map then, or even destroy it.
        [[maybe_unused]] Value removed = std::move(_entries[position]->second);
        _pool.Destroy(std::exchange(_entries[position], nullptr));
        return true;
    }

    void Clear() {
        std::vector<Entry*> removed(_entries.size());
        std::swap_ranges(_entries.begin(), _entries.end(), removed.begin());
        Pool<Entry> pool;
        pool.Swap(_pool);
        _index.clear();
        _count = 0;
        Destroy(removed, pool);
    }

    void Swap(OrderedMap& other) noexcept {
        _entries.swap(other._entries);
        _pool.Swap(other._pool);
        _index.swap(other._index);
        std::swap(_count, other._count);
    }

    Walk<Entry> begin() { return {_entries.data(), _entries.data() + _entries.size()}; }
    Walk<Entry> end() { return {_entries.data() + _entries.size(), _entries.data() + _entries.size()}; }
    Walk<const Entry> begin() const { return {_entries.data(), _entries.data() + _entries.size()}; }
    Walk<const Entry> end() const { return {_entries.data() + _entries.size(), _entries.data() + _entries.size()}; }

    // The same entries in the same order.
    bool operator==(const OrderedMap& other) const {
        if (_count != other._count) return false;
        for (auto mine = begin(), theirs = other.begin(); mine != end(); ++mine, ++theirs) {
            if (*mine != *theirs) return false;
        }
        return true;
    }

private:
    // A slot of the index, which uses open addressing with linear probing.
    struct Place {
        uint32_t hash = 0;
        uint32_t position = Free;
    };
    static constexpr uint32_t Free = UINT32_MAX;
    static constexpr size_t None = SIZE_MAX;
    // Up to this many entries are searched linearly, without an index.
    static constexpr size_t Few = std::is_arithmetic_v<Key> || std::is_enum_v<Key> ? 16 : 8;

    uint32_t HashOf(LookupKey key) const {
        uint64_t hash;
        if constexpr (TextKeys) {
            hash = std::hash<std::string_view>()(key);
        } else {
            hash = Hash()(key);
        }
        // Numbers hash to themselves; this spreads them. The factor depends on the index's address, so that nobody can
        // send keys that all collide (hash flooding).
        uint64_t factor = reinterpret_cast<uintptr_t>(_index.data()) * 0x9E3779B97F4A7C15u;
        factor = (factor ^ factor >> 32) | 1;
        return static_cast<uint32_t>(hash * factor >> 32);
    }

    // Where the search for a key begins: the highest bits, as only they depend on the whole key.
    size_t HomeOf(uint32_t hash) const { return hash >> std::countl_zero(static_cast<uint32_t>(_index.size() - 1)); }

    static std::string Describe(LookupKey key) {
        if constexpr (TextKeys) {
            return " \"" + std::string(key) + "\"";
        } else if constexpr (std::is_enum_v<Key>) {
            return " " + std::to_string(static_cast<std::underlying_type_t<Key>>(key));
        } else if constexpr (std::is_arithmetic_v<Key>) {
            return " " + std::to_string(key);
        } else {
            return {};
        }
    }

    size_t PositionOf(LookupKey key) const {
        if (_index.empty()) {
            for (size_t i = 0; i < _entries.size(); ++i) {
                if (_entries[i] && _entries[i]->first == key) return i;
            }
            return None;
        }
        uint32_t hash = HashOf(key);
        size_t mask = _index.size() - 1;
        for (size_t at = HomeOf(hash); _index[at].position != Free; at = (at + 1) & mask) {
            const Place& place = _index[at];
            if (place.hash == hash && _entries[place.position]->first == key) return place.position;
        }
        return None;
    }

    Value& Append(Key key, Value value) {
        if (_entries.size() > 2 * _count + Few) CloseGaps();
        // A map that has shrunk keeps its index, which must not fill up.
        bool isIndexed = _count >= Few || !_index.empty();
        if (isIndexed && 3 * (_count + 1) > 2 * _index.size()) BuildIndex(_count);
        if (_pool.IsFull()) _pool.Grow(std::max(_count, size_t(1)));
        _entries.push_back(nullptr);
        _entries.back() = _pool.Create(std::move(key), std::move(value));
        ++_count;
        if (!_index.empty()) AddToIndex(_entries.size() - 1);
        return _entries.back()->second;
    }

    static void Destroy(std::vector<Entry*>& entries, Pool<Entry>& pool) {
        for (Entry*& entry : entries) {
            if (entry) pool.Destroy(std::exchange(entry, nullptr));
        }
    }

    void CloseGaps() {
        std::erase(_entries, nullptr);
        if (!_index.empty()) BuildIndex(_count);
    }

    void BuildIndex(size_t count) {
        _index.assign(std::bit_ceil(2 * (count + 1)), Place());
        for (size_t i = 0; i < _entries.size(); ++i) {
            if (_entries[i]) AddToIndex(i);
        }
    }

    void AddToIndex(size_t position) {
        uint32_t hash = HashOf(_entries[position]->first);
        size_t mask = _index.size() - 1;
        size_t at = HomeOf(hash);
        while (_index[at].position != Free) at = (at + 1) & mask;
        _index[at] = {hash, static_cast<uint32_t>(position)};
    }

    void RemoveFromIndex(size_t position) {
        size_t mask = _index.size() - 1;
        size_t hole = HomeOf(HashOf(_entries[position]->first));
        while (_index[hole].position != position) hole = (hole + 1) & mask;
        // Backward-shift deletion: entries that probed past the hole move back, so that a search never stops short of
        // them.
        for (size_t at = (hole + 1) & mask; _index[at].position != Free; at = (at + 1) & mask) {
            size_t home = HomeOf(_index[at].hash);
            if (((at - home) & mask) < ((at - hole) & mask)) continue;
            _index[hole] = _index[at];
            hole = at;
        }
        _index[hole] = Place();
    }

    // Null where one was removed.
    std::vector<Entry*> _entries;
    Pool<Entry> _pool;
    std::vector<Place> _index;
    size_t _count = 0;
};

}
