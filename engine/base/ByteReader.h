#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/DataError.h"

namespace engine {

// Reads little-endian values from bytes that outlive it. Reading past the end throws DataError.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : _bytes(bytes) {}

    // A number, an enumeration or a bool (one byte, anything but 0 is true).
    template <class T>
        requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
    T Read() {
        static_assert(std::endian::native == std::endian::little);
        if constexpr (std::is_same_v<T, bool>) {
            return Read<uint8_t>() != 0;
        } else {
            T value;
            std::memcpy(&value, ReadBytes(sizeof(T)).data(), sizeof(T));
            return value;
        }
    }

    // A string prefixed with its length in bytes as a varint: 7 bits per byte, lowest first.
    std::string ReadText();

    std::string_view ReadBytes(size_t count) {
        if (count > Left()) ThrowShort(count);
        std::string_view bytes = _bytes.substr(_position, count);
        _position += count;
        return bytes;
    }

    // A 32-bit count of elements that follow and take at least `leastSize` bytes each. It is checked against the bytes
    // left, so that it is safe to reserve that many.
    size_t ReadCount(size_t leastSize);

    size_t Position() const { return _position; }
    size_t Left() const { return _bytes.size() - _position; }

private:
    [[noreturn]] void ThrowShort(size_t count) const;

    std::string_view _bytes;
    size_t _position = 0;
};

}
