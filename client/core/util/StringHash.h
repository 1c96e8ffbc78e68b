#pragma once

#include <cstdint>
#include <string_view>

namespace vanta::TroskUtil {

// The hash of a name: of a window, a text, an action, a bone. The servers and stored files use it too, so it must stay
// as it is, although it is not quite CRC-32. Thread-safe.
int32_t GetCrcHashCode(std::string_view target);

}
