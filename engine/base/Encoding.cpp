/*
 * Converts bytes to and from text forms, and computes MD5 digests and RSA blocks with OpenSSL.
 * Binary results travel in std::string, which is given its full size before OpenSSL writes into
 * it. RsaEncrypt finds the two numbers of the key by their tags, decodes them with FromBase64 and
 * builds an OpenSSL key from them for a single encryption.
 */
#include "engine/base/Encoding.h"

#include <memory>
#include <stdexcept>

#include <openssl/bn.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>

#include "engine/base/DataError.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

// The deleter is a function pointer given at construction, since each OpenSSL type has its own
// free function. It also runs when an exception leaves the scope.
template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

Owned<BIGNUM> NumberOfKey(std::string_view xmlKey, const std::string& name) {
    size_t open = xmlKey.find("<" + name + ">");
    // If the opening tag is missing, the search starts at npos and finds nothing, so the one check
    // below covers both tags.
    size_t close = xmlKey.find("</" + name + ">", open);
    if (close == xmlKey.npos) throw DataError("The key has no " + name);
    // The 2 stands for the angle brackets around the name.
    size_t start = open + name.size() + 2;
    std::string bytes = FromBase64(Trim(xmlKey.substr(start, close - start)));
    return {BN_bin2bn(Bytes(bytes), static_cast<int>(bytes.size()), nullptr), BN_free};
}

Owned<EVP_PKEY> PublicKey(std::string_view xmlKey) {
    Owned<BIGNUM> modulus = NumberOfKey(xmlKey, "Modulus");
    Owned<BIGNUM> exponent = NumberOfKey(xmlKey, "Exponent");
    Owned<OSSL_PARAM_BLD> builder(OSSL_PARAM_BLD_new(), OSSL_PARAM_BLD_free);
    // The builder keeps pointers to the numbers, which therefore have to live until
    // OSSL_PARAM_BLD_to_param has run.
    OSSL_PARAM_BLD_push_BN(builder.get(), "n", modulus.get());
    OSSL_PARAM_BLD_push_BN(builder.get(), "e", exponent.get());
    Owned<OSSL_PARAM> numbers(OSSL_PARAM_BLD_to_param(builder.get()), OSSL_PARAM_free);
    Owned<EVP_PKEY_CTX> context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr), EVP_PKEY_CTX_free);
    EVP_PKEY* key = nullptr;
    if (EVP_PKEY_fromdata_init(context.get()) != 1 ||
        EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, numbers.get()) != 1) {
        throw DataError("Not an RSA key");
    }
    return {key, EVP_PKEY_free};
}

}

std::string ToBase64(std::string_view bytes) {
    // Every three bytes begun take four characters: 5 bytes give 8. EVP_EncodeBlock also writes a
    // closing zero, which falls on the string's own terminator.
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
    // The decoder turns padding into zero bytes: "QQ==" yields three bytes, of which one is real.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    constexpr std::string_view Digits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    // The byte must be unsigned, or one above 127 could shift to a negative index.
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
            // Works byte by byte, so a character of several UTF-8 bytes becomes several escapes:
            // "é" turns into "%c3%a9". Slashes are kept as separators.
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

std::string RsaEncrypt(std::string_view bytes, std::string_view xmlKey) {
    Owned<EVP_PKEY> key = PublicKey(xmlKey);
    Owned<EVP_PKEY_CTX> context(EVP_PKEY_CTX_new(key.get(), nullptr), EVP_PKEY_CTX_free);
    // The block is as long as the modulus. PKCS #1 v1.5 padding takes at least 11 bytes of it, so
    // a 2048-bit key gives 256 bytes and accepts up to 245.
    auto size = static_cast<size_t>(EVP_PKEY_get_size(key.get()));
    std::string block(size, '\0');
    if (EVP_PKEY_encrypt_init(context.get()) != 1 ||
        EVP_PKEY_encrypt(context.get(), Bytes(block), &size, Bytes(bytes), bytes.size()) != 1) {
        throw DataError("The key cannot encrypt " + std::to_string(bytes.size()) + " bytes");
    }
    return block;
}

}
