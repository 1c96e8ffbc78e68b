#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

// A value that changes on the way from 0 to 1: linearly between its keys, and not at all outside of them.
template <class T>
class Gradient {
public:
    struct Key {
        float place = 0;
        T value{};

        bool operator==(const Key&) const = default;
    };

    Gradient() = default;
    Gradient(T value) : _keys{{0, value}} {}
    // In the order of their places.
    explicit Gradient(std::vector<Key> keys) : _keys(std::move(keys)) {}

    T At(float place) const {
        auto next = std::find_if(_keys.begin(), _keys.end(), [&](const Key& key) { return key.place > place; });
        if (next == _keys.begin()) return _keys.empty() ? T() : next->value;
        const Key& last = *(next - 1);
        if (next == _keys.end()) return last.value;
        return Lerp(last.value, next->value, (place - last.place) / (next->place - last.place));
    }

    bool Empty() const { return _keys.empty(); }
    bool operator==(const Gradient&) const = default;

private:
    std::vector<Key> _keys;
};

}
