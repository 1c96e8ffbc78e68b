#pragma once

#include <stdexcept>

namespace engine {

// Thrown by whoever reads data from outside and finds it cut short, damaged or out of range.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}
