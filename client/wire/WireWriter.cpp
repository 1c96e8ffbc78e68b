/*
 * Holds the slower work of the writer, replacing a full buffer and widening the single length byte
 * that StartMessage leaves.
 */
#include "client/wire/WireWriter.h"

#include <algorithm>

namespace vanta {

WireWriter::WireWriter(size_t headerSize) : _headerSize(headerSize) {
    Grow(headerSize);
    Clear();
}

void WireWriter::Grow(size_t count) {
    size_t used = Bytes().size();
    size_t room = std::max(2 * (used + count), size_t(256));
    auto grown = std::make_unique_for_overwrite<char[]>(room);
    Bytes().copy(grown.get(), used);
    _begin = std::move(grown);
    _at = _begin.get() + used;
    _end = _begin.get() + room;
}

// A length of 300 takes two varint bytes, so the body moves up by one.
void WireWriter::PutLongLength(size_t start, size_t length) {
    char bytes[MostVarint];
    auto size = static_cast<size_t>(PutVarint(bytes, length) - bytes);
    Reserve(size - 1);
    // Taken after Reserve, which may have replaced the buffer.
    char* body = _begin.get() + start;
    std::memmove(body + size - 1, body, length);
    std::memcpy(body - 1, bytes, size);
    _at += size - 1;
}

}
