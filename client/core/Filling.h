#pragma once

#include <utility>

namespace vanta {

// Puts a value into a place for as long as it lives; then the place has its former value again. A feature keeps one
// beside its code from before `main` on, a test for its own length.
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
