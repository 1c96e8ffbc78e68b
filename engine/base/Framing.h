#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

namespace engine {

// How a stream of bytes falls into frames: each begins with a header of fixed size that tells how much follows.
struct Framing {
    size_t headerSize = 0;
    // Bytes of the frame behind this header. A negative number, or more than `maxFrame` allows, ends the connection.
    int64_t (*bodyLength)(std::string_view header) = nullptr;
    // Header included.
    size_t maxFrame = 4 << 20;
};

}
