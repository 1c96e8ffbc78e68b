#include "client/wire/WireReader.h"

#include <algorithm>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"

namespace vanta {

namespace {

// Groups are never sent; they are known only so that they can be skipped.
constexpr int MostNestedGroups = 64;

bool IsAscii(std::string_view text) {
    uint64_t bits = 0, eight;
    for (; text.size() >= sizeof(eight); text.remove_prefix(sizeof(eight))) {
        std::memcpy(&eight, text.data(), sizeof(eight));
        bits |= eight;
    }
    for (char letter : text) bits |= static_cast<unsigned char>(letter);
    return (bits & 0x8080808080808080u) == 0;
}

}

// Fields from 16 on, which most of a table row's are, have two bytes.
uint32_t WireReader::ReadLongerHeader() {
    bool isPlain = _end - _at >= 2 && Byte(0) >= 0x80 && Byte(1) > 0 && Byte(1) < 0x80 &&
                   static_cast<WireForm>(Byte(0) & 7) != WireForm::GroupEnd;
    if (!isPlain) return ReadAnyHeader();
    uint32_t header = (Byte(0) & 0x7F) | Byte(1) << 7;
    _at += 2;
    return header;
}

[[gnu::noinline]] uint32_t WireReader::ReadAnyHeader() {
    uint64_t header = TakeLongVarint();
    if (header == 0) return 0;
    if (header < 8 || header > UINT32_MAX) throw DataError(Format("Invalid field in source data: {0}", header >> 3));
    if (static_cast<WireForm>(header & 7) != WireForm::GroupEnd) return static_cast<uint32_t>(header);
    if (static_cast<int>(header >> 3) != _group) {
        Fail("Unexpected end-group in source data; this usually means the source data is corrupt");
    }
    _end = _at;
    _group = 0;
    return 0;
}

uint64_t WireReader::TakeLongVarint() {
    const char* at = _at;
    uint64_t value = 0;
    for (int shift = 0; shift < 64; shift += 7) {
        if (at == _end) Fail("the data ends within a number");
        auto byte = static_cast<uint8_t>(*at++);
        bool isTooLong = shift == 63 && byte > 1;
        if (isTooLong) break;
        value |= static_cast<uint64_t>(byte & 0x7F) << shift;
        if (byte < 0x80) {
            _at = at;
            return value;
        }
    }
    Fail("a number is longer than 64 bits");
}

int64_t WireReader::ReadFixedInteger() {
    if (Form() == WireForm::Fixed32) return TakeFixed<int32_t>();
    Expect(WireForm::Fixed64);
    return TakeFixed<int64_t>();
}

int32_t WireReader::ReadLongInt32() {
    int64_t value;
    bool fits;
    if (Form() == WireForm::Varint) {
        const char* start = _at;
        value = static_cast<int64_t>(TakeLongVarint());
        // A negative number is sent in ten bytes, but may come in five.
        fits = _at - start > 5 ? value < 0 && value >= INT32_MIN : value <= UINT32_MAX;
    } else {
        value = ReadFixedInteger();
        fits = value == static_cast<int32_t>(value);
    }
    if (!fits) Fail("a number is longer than 32 bits");
    return static_cast<int32_t>(value);
}

WireReader::Outer WireReader::StartPacked(WireForm form) {
    Outer outer = StartMessage();
    _header = (_header & ~7u) | static_cast<uint32_t>(form);
    return outer;
}

size_t WireReader::CountAlike(size_t size) const {
    size_t count = 1;
    bool isCounted = _header < 0x80 && (Form() == WireForm::Length || Form() == WireForm::Varint);
    if (!isCounted) return count;
    for (WireReader ahead = *this;; ++count) {
        int32_t value = ahead.TakeShortVarint();
        if (value < 0) break;
        if (Form() == WireForm::Length) {
            if (value > ahead._end - ahead._at) break;
            ahead._at += value;
        }
        if (ahead._at == _end || ahead.Byte(0) != _header) break;
        ++ahead._at;
    }
    return std::min(count, _memoryLeft / size);
}

void WireReader::ExpectEnd() const {
    if (_at != _end) Fail("the data goes on behind the end of the message");
}

void WireReader::ReadText(std::string& text) {
    std::string_view bytes = ReadText();
    if (!IsAscii(bytes)) {
        text = ToValidUtf8(bytes);
    } else if (bytes.size() <= text.capacity()) {
        text.assign(bytes);
    } else {
        // To assign would allocate twice as much.
        text = std::string(bytes);
    }
}

void WireReader::SkipField() {
    SkipField(0);
}

void WireReader::SkipField(int depth) {
    switch (Form()) {
        case WireForm::Varint:
            TakeVarint();
            return;
        case WireForm::Fixed64:
            TakeBytes(8);
            return;
        case WireForm::Length:
            ReadText();
            return;
        case WireForm::Fixed32:
            TakeBytes(4);
            return;
        case WireForm::GroupStart: {
            if (depth == MostNestedGroups) Fail("groups are nested too deeply");
            Outer outer = StartMessage();
            while (NextField() != 0) SkipField(depth + 1);
            EndMessage(outer);
            return;
        }
        default:
            ThrowForm();
    }
}

void WireReader::Fail(const char* reason) {
    throw DataError(reason);
}

void WireReader::ThrowForm() const {
    throw DataError(Format("Unexpected wire-type: {0} in field {1}", static_cast<int>(Form()), Number()));
}

void WireReader::ThrowLength(uint64_t length) const {
    throw DataError(Format("Sub-message not read entirely; expected {0}, was {1}", _end - _begin,
                           static_cast<uint64_t>(_at - _begin) + length));
}

}
