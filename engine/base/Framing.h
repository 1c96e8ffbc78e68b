#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

namespace engine {

// How a byte stream is split into frames: each begins with a header of fixed size that says how much follows.
struct Framing {
    size_t headerSize = 0;
    // The length of the body after this header. A negative number, or more than `maxFrame` allows, closes the
    // connection.
    int64_t (*bodyLength)(std::string_view header) = nullptr;
    // Header included.
    size_t maxFrame = 4 << 20;
};

}
