#pragma once

#include <cstdint>
#include <string_view>

namespace vanta::TroskUtil {

// The number that stands for a name: of a window, a text, an action, a bone. The servers and stored files know it too,
// so it must stay as it is, although it is not quite CRC-32. Any thread may ask.
int32_t GetCrcHashCode(std::string_view target);

}
