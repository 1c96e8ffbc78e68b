#pragma once

#include <utility>

namespace vanta {

// A scoped override: sets a variable for as long as it lives, then restores the previous value. A feature keeps a
// static one beside its code, a test a local one.
template <class T>
class Filling {
public:
    Filling(T& place, T value) : _place(place), _former(std::exchange(place, std::move(value))) {}
    ~Filling() { _place = std::move(_former); }
    Filling(const Filling&) = delete;
    Filling& operator=(const Filling&) = delete;

private:
    T& _place;
    T _former;
};

}
