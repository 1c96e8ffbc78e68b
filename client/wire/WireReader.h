#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <vector>

#include "client/wire/WireWriter.h"

namespace vanta {

// Reads the fields of a message from bytes that outlive it. Malformed input throws DataError.
class WireReader {
public:
    explicit WireReader(std::string_view bytes)
        : _begin(bytes.data()), _at(bytes.data()), _end(bytes.data() + bytes.size()) {}

    // Advances to the next field. Returns its number, or 0 at the end of the open message.
    int NextField() {
        if (_at == _end) {
            _header = 0;
        } else if (IsShortHeader(Byte(0))) {
            _header = Byte(0);
            ++_at;
        } else {
            _header = ReadLongerHeader();
        }
        return Number();
    }
    int Number() const { return static_cast<int>(_header >> 3); }
    WireForm Form() const { return static_cast<WireForm>(_header & 7); }

    // The value of the current field, which must have the form of such a value. Integers may also be of fixed size.
    int64_t ReadInt64() { return Form() == WireForm::Varint ? static_cast<int64_t>(TakeVarint()) : ReadFixedInteger(); }
    int32_t ReadInt32() {
        int32_t value = Form() == WireForm::Varint ? TakeShortVarint() : -1;
        return value >= 0 ? value : ReadLongInt32();
    }
    uint64_t ReadVarint() {
        Expect(WireForm::Varint);
        return TakeVarint();
    }
    bool ReadBool() {
        uint64_t value = ReadVarint();
        if (value > 1) Fail("Unexpected boolean value");
        return value == 1;
    }
    float ReadFloat() {
        Expect(WireForm::Fixed32);
        return TakeFixed<float>();
    }
    double ReadDouble() {
        Expect(WireForm::Fixed64);
        return TakeFixed<double>();
    }
    // The bytes as received.
    std::string_view ReadText() {
        Expect(WireForm::Length);
        uint64_t length = TakeVarint();
        return {TakeBytes(length), length};
    }
    // The same with invalid UTF-8 repaired.
    void ReadText(std::string& text);
    void SkipField();
    // Throws if bytes remain after the end of the message.
    void ExpectEnd() const;

    // The current field holds a message: what is read between these two is in it.
    struct Outer {
        const char* end;
        int group;
    };
    Outer StartMessage() {
        Outer outer{_end, _group};
        if (Form() == WireForm::Length) {
            uint64_t length = TakeVarint();
            if (length > static_cast<size_t>(_end - _at)) ThrowLength(length);
            _end = _at + length;
            _group = 0;
        } else {
            Expect(WireForm::GroupStart);
            _group = Number();
        }
        return outer;
    }
    void EndMessage(const Outer& outer) {
        if (_at != _end || _group != 0) Fail("Sub-message not read correctly");
        _end = outer.end;
        _group = outer.group;
    }

    // The current field holds packed values, without headers: until EndMessage each is read as if it were a field of
    // this form.
    Outer StartPacked(WireForm form);
    bool HasMore() const { return _at != _end; }

    // Adds an item, to be read from the current field. Space is reserved at once for those that follow.
    template <class T>
    T& AddTo(std::vector<T>& items) {
        if (items.empty()) items.reserve(CountAlike(sizeof(T)));
        CountMemory(sizeof(T));
        return items.emplace_back();
    }
    // Call for values that take more memory than their encoding, so that a short message cannot exhaust the memory.
    void CountMemory(size_t size) {
        if (size > _memoryLeft) Fail("the values take too much memory");
        _memoryLeft -= size;
    }
    // How many values of this size to reserve: one for each consecutive field with the current header, as far as they
    // are short.
    size_t CountAlike(size_t size) const;

private:
    // In one byte, and not the end of a group.
    static constexpr bool IsShortHeader(uint8_t byte) {
        return byte >= 8 && byte < 0x80 && static_cast<WireForm>(byte & 7) != WireForm::GroupEnd;
    }
    uint32_t ReadLongerHeader();
    uint32_t ReadAnyHeader();

    uint8_t Byte(size_t position) const { return static_cast<uint8_t>(_at[position]); }

    // A varint of up to three bytes, as most are. Consumes nothing and returns -1 if it is longer or near the end.
    int32_t TakeShortVarint() {
        if (_at == _end) return -1;
        int32_t first = Byte(0);
        if (first < 0x80) {
            _at += 1;
            return first;
        }
        if (_end - _at < 3) return -1;
        int32_t second = Byte(1), third = Byte(2);
        if (second < 0x80) {
            _at += 2;
            return (first & 0x7F) | second << 7;
        }
        if (third < 0x80) {
            _at += 3;
            return (first & 0x7F) | (second & 0x7F) << 7 | third << 14;
        }
        return -1;
    }
    uint64_t TakeVarint() { return _at != _end && Byte(0) < 0x80 ? static_cast<uint64_t>(*_at++) : TakeLongVarint(); }
    uint64_t TakeLongVarint();
    int32_t ReadLongInt32();
    int64_t ReadFixedInteger();

    template <class T>
    T TakeFixed() {
        T value;
        std::memcpy(&value, TakeBytes(sizeof(T)), sizeof(T));
        return value;
    }
    const char* TakeBytes(size_t count) {
        if (count > static_cast<size_t>(_end - _at)) Fail("the data ends within a value");
        const char* bytes = _at;
        _at += count;
        return bytes;
    }

    void SkipField(int depth);

    void Expect(WireForm form) const {
        if (Form() != form) ThrowForm();
    }
    [[noreturn]] static void Fail(const char* reason);
    [[noreturn]] void ThrowForm() const;
    [[noreturn]] void ThrowLength(uint64_t length) const;

    const char* _begin;
    const char* _at;
    // Of the open message.
    const char* _end;
    uint32_t _header = 0;
    // The number of the open group, or 0 in a message that has a length and in a group whose end was reached.
    int _group = 0;
    // More than any message or table needs.
    size_t _memoryLeft = 256 << 20;
};

}
