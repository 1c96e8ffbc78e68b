/*
 * Writes a text behind its length in bytes, as ByteReader::ReadText takes it.
 */
#include "engine/base/ByteWriter.h"

namespace engine {

void ByteWriter::WriteText(std::string_view text) {
    uint64_t length = text.size();
    // 300 becomes AC 02: the cast keeps the low byte, whose top bit says that more follows.
    for (; length >= 0x80; length >>= 7) Write<uint8_t>(static_cast<uint8_t>(length | 0x80));
    Write<uint8_t>(static_cast<uint8_t>(length));
    WriteBytes(text);
}

}
