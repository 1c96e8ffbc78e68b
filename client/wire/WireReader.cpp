#include "client/wire/WireReader.h"

#include <cstring>
#include <string>
#include <vector>

#include "engine/base/DataError.h"
#include "engine/base/Format.h"

namespace vanta {

using namespace engine;

uint32_t WireReader::ReadHeader() {
    int32_t header = TakeInt32();
    int number = header >> 3;
    if (header == 0) return 0;
    if (number <= 0) throw DataError("Invalid field in source data: " + std::to_string(number));
    _header = static_cast<uint32_t>(header);
    if (Form() != WireForm::GroupEnd) return _header;
    if (number != _group) {
        throw DataError("Unexpected end-group in source data; this usually means the source data is corrupt");
    }
    _end = _at;
    return 0;
}

uint64_t WireReader::TakeVarint() {
    uint64_t value = 0;
    for (int shift = 0; shift < 70; shift += 7) {
        if (_at == _end) throw DataError("the data ends within a number");
        auto byte = static_cast<uint8_t>(*_at++);
        value |= static_cast<uint64_t>(byte & 0x7F) << shift;
        if (byte < 0x80) return value;
    }
    throw DataError("a number is longer than 64 bits");
}

int32_t WireReader::TakeInt32() {
    auto value = static_cast<int64_t>(TakeVarint());
    if (value >> 32 != 0 && value != static_cast<int32_t>(value)) throw DataError("a number is longer than 32 bits");
    return static_cast<int32_t>(value);
}

int32_t WireReader::ReadInt32() {
    Expect(WireForm::Varint);
    return TakeInt32();
}

bool WireReader::ReadBool() {
    uint64_t value = ReadVarint();
    if (value > 1) throw DataError("Unexpected boolean value");
    return value == 1;
}

float WireReader::ReadFloat() {
    Expect(WireForm::Fixed32);
    float value;
    std::memcpy(&value, TakeBytes(sizeof(value)), sizeof(value));
    return value;
}

double WireReader::ReadDouble() {
    Expect(WireForm::Fixed64);
    double value;
    std::memcpy(&value, TakeBytes(sizeof(value)), sizeof(value));
    return value;
}

std::string_view WireReader::ReadText() {
    Expect(WireForm::Length);
    uint64_t length = TakeVarint();
    return {TakeBytes(length), length};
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
        throw DataError(Format("Sub-message not read entirely; expected {0}, was {1}", _end - _at, length));
    }
    _end = _at + length;
    _group = 0;
    return outer;
}

void WireReader::EndMessage(const Outer& outer) {
    if (_at != _end) throw DataError("Sub-message not read correctly");
    _end = outer.end;
    _group = outer.group;
}

void WireReader::SkipField() {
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
            Outer outer = StartMessage();
            while (NextField() != 0) SkipField();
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

const char* WireReader::TakeBytes(size_t count) {
    if (count > static_cast<size_t>(_end - _at)) throw DataError("the data ends within a value");
    const char* bytes = _at;
    _at += count;
    return bytes;
}

}
