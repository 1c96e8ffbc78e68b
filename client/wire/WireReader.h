#pragma once

#include <cstdint>
#include <string_view>

#include "client/wire/WireWriter.h"

namespace vanta {

// Reads the fields of a message from bytes that outlive it. Whatever cannot be read throws DataError.
class WireReader {
public:
    explicit WireReader(std::string_view bytes)
        : _begin(bytes.data()), _at(bytes.data()), _end(bytes.data() + bytes.size()) {}

    // Goes on to the next field. Its number, or 0 at the end of the open message.
    int NextField() {
        _header = _at == _end ? 0 : ReadHeader();
        return Number();
    }
    int Number() const { return static_cast<int>(_header >> 3); }
    WireForm Form() const { return static_cast<WireForm>(_header & 7); }

    // The value of the current field, which must have the form of such a value. Integers may also be of fixed size.
    int64_t ReadInt64();
    int32_t ReadInt32();
    uint64_t ReadVarint();
    bool ReadBool();
    float ReadFloat();
    double ReadDouble();
    // The bytes as they came.
    std::string_view ReadText();
    void SkipField();

    // The current field holds a message: what is read between these two is in it.
    struct Outer {
        const char* end;
        int group;
    };
    Outer StartMessage();
    void EndMessage(const Outer& outer);

    // The current field holds values without headers: until EndMessage each is read as if it were a field of this form.
    Outer StartPacked(WireForm form);
    bool HasMore() const { return _at != _end; }

    // To be told of values that take more memory than bytes, so that a short message cannot exhaust it.
    void CountMemory(size_t size);

private:
    uint32_t ReadHeader();
    uint64_t TakeVarint();
    template <class T>
    T TakeFixed();
    const char* TakeBytes(size_t count);
    void SkipField(int depth);
    void Expect(WireForm form) const {
        if (Form() != form) ThrowForm();
    }
    [[noreturn]] void ThrowForm() const;

    const char* _begin;
    const char* _at;
    // Of the open message.
    const char* _end;
    uint32_t _header = 0;
    // The number of the open group, or 0 in a message that has a length and in a group whose end has come.
    int _group = 0;
    size_t _memory = 0;
};

}
