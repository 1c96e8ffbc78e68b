#pragma once

#include <string>
#include <string_view>

namespace vanta {

// The bytes of a message prefixed with the two-byte key of its type.
std::string WithKey(int key, std::string_view message);

// The fuzzing check: any bytes either decode or throw DataError, and what was decoded survives a round trip. Throws
// std::logic_error otherwise.
void ReadAnyBytes(std::string_view bytes);

}
