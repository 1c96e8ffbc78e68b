#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string ToBase64(std::string_view bytes);
// Throws DataError unless the text is padded Base64.
std::string FromBase64(std::string_view text);

// Two lower-case digits per byte.
std::string ToHex(std::string_view bytes);

// Percent-encodes a path for a URL.
std::string ToUrlPath(std::string_view path);

// 16 bytes.
std::string Md5(std::string_view bytes);

// One block with PKCS #1 v1.5 padding, under a public key that is written
// "<RSAKeyValue><Modulus>BASE64</Modulus><Exponent>BASE64</Exponent></RSAKeyValue>". Throws DataError for any other key
// format, and for input that is too long for the key.
std::string RsaEncrypt(std::string_view bytes, std::string_view xmlKey);

}
