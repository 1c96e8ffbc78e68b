/*
 * Hashes a name one UTF-16 unit at a time, with a table computed at compile time.
 */
#include "client/core/util/StringHash.h"

#include <array>

#include "engine/base/Unicode.h"

namespace vanta::TroskUtil {
namespace {

constexpr auto Crc32Table = [] {
    std::array<uint32_t, 256> table;
    for (uint32_t n = 0; n < table.size(); ++n) {
        uint32_t entry = n;
        for (int shift = 0; shift < 8; ++shift) entry = entry >> 1 ^ (entry & 1 ? 0xEDB88320 : 0);
        table[n] = entry;
    }
    return table;
}();

constexpr uint32_t TopBit = 0x80000000;

}

int32_t GetCrcHashCode(std::string_view target) {
    uint32_t crc = 0xFFFFFFFF;
    // The remainder is by 255, not 256: unit 255 counts as 0 and 256 as 1. Existing hashes depend
    // on this.
    for (char16_t unit : engine::Utf16View(target)) crc = Crc32Table[(crc & 0xFF) ^ (unit % 255)] ^ crc >> 8;
    return static_cast<int32_t>(crc & TopBit ? ~crc : crc ^ TopBit);
}

}
