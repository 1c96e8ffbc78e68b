#pragma once

#include <vector>

#include "engine/object/Ref.h"

namespace engine {

// Maps the objects and components of an original tree to their copies. All are added before the first look-up.
class Copies {
public:
    void Add(const Tracked& original, Tracked& copy) { _pairs.push_back({&original, &copy}); }

    // A reference into the copied tree is remapped to the copy; any other stays.
    template <class T>
    Ref<T> Of(const Ref<T>& original) const {
        Tracked* copy = original ? Find(original.Get()) : nullptr;
        return copy ? Ref<T>(static_cast<T*>(copy)) : original;
    }
    template <class T>
    std::vector<T> Of(const std::vector<T>& originals) const {
        std::vector<T> copies;
        copies.reserve(originals.size());
        for (const T& original : originals) copies.push_back(Of(original));
        return copies;
    }
    template <class T>
    const T& Of(const T& value) const {
        return value;
    }

private:
    struct Pair {
        const Tracked* original;
        Tracked* copy;
    };

    Tracked* Find(const Tracked* original) const;

    // Sorted by original at the first look-up.
    mutable std::vector<Pair> _pairs;
    mutable bool _isSorted = false;
};

}
