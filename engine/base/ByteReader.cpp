/*
 * Decodes length-prefixed texts and checks counts, and throws DataError with the byte position for
 * data that does not fit.
 */
#include "engine/base/ByteReader.h"

namespace engine {

std::string ByteReader::ReadText() {
    uint64_t length = 0;
    for (int shift = 0;; shift += 7) {
        // Reached after five bytes that all announce another one. As an example of a good length,
        // the bytes AC 02 give 0x2C + (2 << 7) = 300.
        if (shift == 35) throw DataError("the length of a text has no end, at byte " + std::to_string(_position));
        uint8_t part = Read<uint8_t>();
        length |= uint64_t(part & 0x7F) << shift;
        if (part < 0x80) break;
    }
    return std::string(ReadBytes(length));
}

size_t ByteReader::ReadCount(size_t leastSize) {
    int32_t count = Read<int32_t>();
    // Multiplied in 64 bits, so that a large count doesn't wrap around and pass.
    if (count >= 0 && uint64_t(count) * leastSize <= Left()) return count;
    throw DataError("a count of " + std::to_string(count) + " does not fit the " + std::to_string(Left()) +
                    " bytes left, at byte " + std::to_string(_position));
}

void ByteReader::ThrowShort(size_t count) const {
    throw DataError("the data ends at byte " + std::to_string(_bytes.size()) + ", " + std::to_string(count) +
                    " bytes were expected at byte " + std::to_string(_position));
}

}
