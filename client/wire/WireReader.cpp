#include "client/wire/WireReader.h"

#include <cstring>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"

namespace vanta {

namespace {

// More than any message or table needs.
constexpr size_t MostMemory = 256 << 20;
// Groups are never sent; they are known only so that they can be skipped.
constexpr int MostNestedGroups = 64;

}

uint32_t WireReader::ReadHeader() {
    uint64_t header = TakeVarint();
    if (header == 0) return 0;
    if (header < 8 || header > UINT32_MAX) throw DataError(Format("Invalid field in source data: {0}", header >> 3));
    if (static_cast<WireForm>(header & 7) != WireForm::GroupEnd) return static_cast<uint32_t>(header);
    if (static_cast<int>(header >> 3) != _group) {
        throw DataError("Unexpected end-group in source data; this usually means the source data is corrupt");
    }
    _end = _at;
    _group = 0;
    return 0;
}

uint64_t WireReader::TakeVarint() {
    uint64_t value = 0;
    for (int shift = 0; shift < 64; shift += 7) {
        if (_at == _end) throw DataError("the data ends within a number");
        auto byte = static_cast<uint8_t>(*_at++);
        bool isTooLong = shift == 63 && byte > 1;
        if (isTooLong) break;
        value |= static_cast<uint64_t>(byte & 0x7F) << shift;
        if (byte < 0x80) return value;
    }
    throw DataError("a number is longer than 64 bits");
}

template <class T>
T WireReader::TakeFixed() {
    T value;
    std::memcpy(&value, TakeBytes(sizeof(T)), sizeof(T));
    return value;
}

uint64_t WireReader::ReadVarint() {
    Expect(WireForm::Varint);
    return TakeVarint();
}

int64_t WireReader::ReadInt64() {
    if (Form() == WireForm::Fixed32) return TakeFixed<int32_t>();
    if (Form() == WireForm::Fixed64) return TakeFixed<int64_t>();
    return static_cast<int64_t>(ReadVarint());
}

int32_t WireReader::ReadInt32() {
    int64_t value;
    bool fits;
    if (Form() == WireForm::Varint) {
        const char* start = _at;
        value = static_cast<int64_t>(TakeVarint());
        // A negative number is sent in ten bytes, but may come in five.
        fits = _at - start > 5 ? value < 0 && value >= INT32_MIN : value <= UINT32_MAX;
    } else {
        value = ReadInt64();
        fits = value == static_cast<int32_t>(value);
    }
    if (!fits) throw DataError("a number is longer than 32 bits");
    return static_cast<int32_t>(value);
}

bool WireReader::ReadBool() {
    uint64_t value = ReadVarint();
    if (value > 1) throw DataError("Unexpected boolean value");
    return value == 1;
}

float WireReader::ReadFloat() {
    Expect(WireForm::Fixed32);
    return TakeFixed<float>();
}

double WireReader::ReadDouble() {
    Expect(WireForm::Fixed64);
    return TakeFixed<double>();
}

std::string_view WireReader::ReadText() {
    Expect(WireForm::Length);
    uint64_t length = TakeVarint();
    return {TakeBytes(length), length};
}

const char* WireReader::TakeBytes(size_t count) {
    if (count > static_cast<size_t>(_end - _at)) throw DataError("the data ends within a value");
    const char* bytes = _at;
    _at += count;
    return bytes;
}

WireReader::Outer WireReader::StartMessage() {
    Outer outer{_end, _group};
    if (Form() == WireForm::GroupStart) {
        _group = Number();
        return outer;
    }
    Expect(WireForm::Length);
    uint64_t length = TakeVarint();
    if (length > static_cast<uint64_t>(_end - _at)) {
        throw DataError(Format("Sub-message not read entirely; expected {0}, was {1}", _end - _begin,
                               static_cast<uint64_t>(_at - _begin) + length));
    }
    _end = _at + length;
    _group = 0;
    return outer;
}

void WireReader::EndMessage(const Outer& outer) {
    bool isGroupOpen = _group != 0;
    if (_at != _end || isGroupOpen) throw DataError("Sub-message not read correctly");
    _end = outer.end;
    _group = outer.group;
}

WireReader::Outer WireReader::StartPacked(WireForm form) {
    Outer outer = StartMessage();
    _header = (_header & ~7u) | static_cast<uint32_t>(form);
    return outer;
}

void WireReader::CountMemory(size_t size) {
    _memory += size;
    if (_memory > MostMemory) throw DataError("the values take too much memory");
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
            if (depth == MostNestedGroups) throw DataError("groups are nested too deeply");
            Outer outer = StartMessage();
            while (NextField() != 0) SkipField(depth + 1);
            EndMessage(outer);
            return;
        }
        default:
            ThrowForm();
    }
}

void WireReader::ThrowForm() const {
    throw DataError(Format("Unexpected wire-type: {0} in field {1}", static_cast<int>(Form()), Number()));
}

}
