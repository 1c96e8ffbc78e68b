#pragma once

#include <vector>

#include "engine/object/Ref.h"

namespace engine {

// Which object or component of a copied tree stands for which of the original. All are added before the first is asked
// for.
class Copies {
public:
    void Add(const Tracked& original, Tracked& copy) { _pairs.push_back({&original, &copy}); }

    // A reference into the copied tree comes to point into the copy; any other stays.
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

    // In order of the originals once one has been asked for.
    mutable std::vector<Pair> _pairs;
    mutable bool _isSorted = false;
};

}
