#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/net/Connection.h"

namespace engine {

// Splits the bytes that arrive on a connection into frames. Its buffer grows with the bytes received, never with the
// length that a header claims.
class FrameReader {
public:
    explicit FrameReader(const Framing& framing) : _framing(framing) {}

    // Buffer space for the next bytes. Invalidates the frames returned earlier.
    std::span<char> Room();
    // Commits `count` bytes that were written into Room().
    void Add(size_t count) { _end += count; }

    // The next whole frame, empty when there is none yet. Throws when a header gives an impossible length.
    std::string_view Next();

private:
    Framing _framing;
    std::vector<char> _bytes;
    size_t _begin = 0;
    size_t _end = 0;
};

}
