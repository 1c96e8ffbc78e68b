#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// Writes little-endian values in the format that ByteReader reads.
class ByteWriter {
public:
    // The type is part of the format, so it is always named: Write<int32_t>(count).
    template <class T>
        requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
    void Write(std::type_identity_t<T> value) {
        static_assert(std::endian::native == std::endian::little);
        _bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
    }

    void WriteText(std::string_view text);
    void WriteBytes(std::string_view bytes) { _bytes += bytes; }

    const std::string& Bytes() const { return _bytes; }
    std::string Take() { return std::exchange(_bytes, {}); }

private:
    std::string _bytes;
};

}
