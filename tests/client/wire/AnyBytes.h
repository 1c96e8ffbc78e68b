#pragma once

#include <string>
#include <string_view>

namespace vanta {

// The bytes of a message behind the key of its type, which takes two.
std::string WithKey(int key, std::string_view message);

// Any bytes can be read or give a DataError, and what was read stays the same when it is written and read again. Throws
// std::logic_error if that is not so.
void ReadAnyBytes(std::string_view bytes);

}
