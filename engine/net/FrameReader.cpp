/*
 * Cuts a byte stream into frames within one buffer, where `_begin` to `_end` marks the bytes not
 * yet handed out. Callers fill Room, commit with Add, then call Next until it is empty.
 */
#include "engine/net/FrameReader.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace engine {
namespace {

constexpr size_t FirstRoom = 64 << 10;

}

std::span<char> FrameReader::Room() {
    std::copy(_bytes.begin() + _begin, _bytes.begin() + _end, _bytes.begin());
    _end -= _begin;
    _begin = 0;
    // Grows only when unread bytes fill it, so the room is never empty: 64 KiB, then 128.
    if (_end == _bytes.size()) _bytes.resize(std::max(FirstRoom, 2 * _bytes.size()));
    return std::span(_bytes).subspan(_end);
}

std::string_view FrameReader::Next() {
    std::string_view arrived(_bytes.data() + _begin, _end - _begin);
    if (arrived.size() < _framing.headerSize) return {};
    int64_t body = _framing.bodyLength(arrived.substr(0, _framing.headerSize));
    if (body < 0 || body > static_cast<int64_t>(_framing.maxFrame - _framing.headerSize)) {
        throw std::runtime_error("a frame cannot have a body of " + std::to_string(body) + " bytes");
    }
    size_t size = _framing.headerSize + static_cast<size_t>(body);
    if (arrived.size() < size) return {};
    // The returned view stays intact, as only the next Room moves bytes.
    _begin += size;
    return arrived.substr(0, size);
}

}
