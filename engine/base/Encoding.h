#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string ToBase64(std::string_view bytes);
// Throws DataError for what is not Base64 with its padding.
std::string FromBase64(std::string_view text);

// Two small digits a byte.
std::string ToHex(std::string_view bytes);

// A path as it stands in a web address.
std::string ToUrlPath(std::string_view path);

// 16 bytes.
std::string Md5(std::string_view bytes);

}
