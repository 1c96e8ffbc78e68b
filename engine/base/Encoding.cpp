#include "engine/base/Encoding.h"

#include <stdexcept>

#include <openssl/evp.h>

#include "engine/base/DataError.h"

namespace engine {
namespace {

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
    return text;
}

std::string FromBase64(std::string_view text) {
    constexpr std::string_view Signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    // The decoder itself would let padding and blanks pass where they do not belong.
    bool isClean = text.find_first_not_of(Signs) >= text.size() - padding;
    if (text.size() % 4 != 0 || !isClean) throw DataError("Not a Base64 text");
    std::string bytes(text.size() / 4 * 3, '\0');
    EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    constexpr std::string_view Digits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (unsigned char byte : bytes) {
        text += Digits[byte >> 4];
        text += Digits[byte & 15];
    }
    return text;
}

std::string ToUrlPath(std::string_view path) {
    constexpr std::string_view Signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~/";
    std::string text;
    for (size_t i = 0; i < path.size(); ++i) {
        if (Signs.find(path[i]) != std::string_view::npos) {
            text += path[i];
        } else {
            text += '%' + ToHex(path.substr(i, 1));
        }
    }
    return text;
}

std::string Md5(std::string_view bytes) {
    std::string digest(16, '\0');
    if (EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, EVP_md5(), nullptr) != 1) {
        throw std::runtime_error("MD5 is not available");
    }
    return digest;
}

}
