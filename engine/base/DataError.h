#pragma once

#include <stdexcept>

namespace engine {

// Thrown when external data is truncated, corrupt or out of range.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}
