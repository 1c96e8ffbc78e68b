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

// One block with PKCS #1 v1.5 padding, under a public key that is written
// "<RSAKeyValue><Modulus>BASE64</Modulus><Exponent>BASE64</Exponent></RSAKeyValue>". Throws DataError for another text,
// and for bytes that are too many for the key.
std::string RsaEncrypt(std::string_view bytes, std::string_view xmlKey);

}
