#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/net/Connection.h"

namespace engine {

// Cuts the bytes that arrive on a connection into frames. Its memory follows what has arrived, never what a header
// promises.
class FrameReader {
public:
    explicit FrameReader(const Framing& framing) : _framing(framing) {}

    // Room for the bytes that come next. Frames handed out before are gone.
    std::span<char> Room();
    // So many bytes have been put into the room.
    void Add(size_t count) { _end += count; }

    // The next whole frame, empty when there is none yet. Throws when a header tells an impossible length.
    std::string_view Next();

private:
    Framing _framing;
    std::vector<char> _bytes;
    size_t _begin = 0;
    size_t _end = 0;
};

}
