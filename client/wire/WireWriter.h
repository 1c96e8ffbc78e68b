#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <memory>
#include <string_view>

namespace vanta {

// How a value is encoded after its field's header.
enum class WireForm { Varint = 0, Fixed64 = 1, Length = 2, GroupStart = 3, GroupEnd = 4, Fixed32 = 5 };

// Writes the fields of a message, optionally after space for a frame header. Its buffer is reused for the next message.
class WireWriter {
public:
    explicit WireWriter(size_t headerSize = 0);
    WireWriter(const WireWriter&) = delete;

    // Header and message.
    std::string_view Bytes() const { return {_begin.get(), static_cast<size_t>(_at - _begin.get())}; }
    // The header is set last, as it holds the length.
    void SetHeader(std::string_view header) { header.copy(_begin.get(), _headerSize); }
    void Clear() { _at = _begin.get() + _headerSize; }

    // 32-bit values are sign-extended, so that a negative one takes ten bytes.
    void WriteInteger(int number, int64_t value) {
        char* at = Reserve(MostHeader + MostVarint);
        at = PutVarint(at, Header(number, WireForm::Varint));
        _at = PutVarint(at, static_cast<uint64_t>(value));
    }

    template <class Float>
    void WriteFloat(int number, Float value) {
        static_assert(std::endian::native == std::endian::little);
        char* at = Reserve(MostHeader + sizeof(Float));
        at = PutVarint(at, Header(number, sizeof(Float) == 4 ? WireForm::Fixed32 : WireForm::Fixed64));
        std::memcpy(at, &value, sizeof(Float));
        _at = at + sizeof(Float);
    }

    void WriteText(int number, std::string_view text) {
        char* at = Reserve(MostHeader + MostVarint + text.size());
        at = PutVarint(at, Header(number, WireForm::Length));
        at = PutVarint(at, text.size());
        _at = at + text.copy(at, text.size());
    }

    // Raw bytes, outside any field.
    void WriteBytes(std::string_view bytes) {
        char* at = Reserve(bytes.size());
        _at = at + bytes.copy(at, bytes.size());
    }

    // What is written between these two is the message that the field holds.
    size_t StartMessage(int number) {
        char* at = Reserve(MostHeader + 1);
        // One byte is left for the length; EndMessage makes room if that is too little.
        _at = PutVarint(at, Header(number, WireForm::Length)) + 1;
        return static_cast<size_t>(_at - _begin.get());
    }
    void EndMessage(size_t start) {
        size_t length = static_cast<size_t>(_at - _begin.get()) - start;
        if (length < 0x80) {
            _begin[start - 1] = static_cast<char>(length);
        } else {
            PutLongLength(start, length);
        }
    }

private:
    static constexpr size_t MostHeader = 5;
    static constexpr size_t MostVarint = 10;

    static constexpr uint32_t Header(int number, WireForm form) {
        return static_cast<uint32_t>(number) << 3 | static_cast<uint32_t>(form);
    }

    static char* PutVarint(char* at, uint64_t value) {
        while (value >= 0x80) {
            *at++ = static_cast<char>(value | 0x80);
            value >>= 7;
        }
        *at++ = static_cast<char>(value);
        return at;
    }

    char* Reserve(size_t count) {
        if (count > static_cast<size_t>(_end - _at)) Grow(count);
        return _at;
    }
    void Grow(size_t count);
    void PutLongLength(size_t start, size_t length);

    size_t _headerSize;
    std::unique_ptr<char[]> _begin;
    char* _at = nullptr;
    char* _end = nullptr;
};

}
