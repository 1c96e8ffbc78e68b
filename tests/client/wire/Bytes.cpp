/*
 * Converts between raw bytes and the spaced hexadecimal text that the wire tests compare.
 */
#include "tests/client/wire/Bytes.h"

#include <charconv>

namespace vanta {

std::string FromHex(std::string_view text) {
    std::string bytes;
    // Each step passes two digits and a separator. The last pair needs no space behind it, and a
    // single digit left over is dropped.
    for (size_t i = 0; i + 1 < text.size(); i += 3) {
        unsigned char byte = 0;
        std::from_chars(text.data() + i, text.data() + i + 2, byte, 16);
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string text;
    for (unsigned char byte : bytes) {
        if (!text.empty()) text += ' ';
        text += Digits[byte >> 4];
        text += Digits[byte & 15];
    }
    return text;
}

}
