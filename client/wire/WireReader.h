#pragma once

#include <cstdint>
#include <string_view>

#include "client/wire/WireWriter.h"

namespace vanta {

// Reads the fields of a message from bytes that outlive it. Whatever cannot be read throws DataError.
class WireReader {
public:
    explicit WireReader(std::string_view bytes) : _at(bytes.data()), _end(_at + bytes.size()) {}

    // Goes on to the next field. Its number, or 0 at the end of the open message.
    int NextField() {
        _header = _at == _end ? 0 : ReadHeader();
        return Number();
    }
    int Number() const { return static_cast<int>(_header >> 3); }
    WireForm Form() const { return static_cast<WireForm>(_header & 7); }

    // The value of the current field, which must have this form.
    uint64_t ReadVarint() {
        Expect(WireForm::Varint);
        return TakeVarint();
    }
    int32_t ReadInt32();
    bool ReadBool();
    float ReadFloat();
    double ReadDouble();
    std::string_view ReadText();

    // The current field holds a message (or several values in a row): what is read between these two is in it.
    struct Outer {
        const char* end;
        int group;
    };
    Outer StartMessage();
    void EndMessage(const Outer& outer);
    bool HasMore() const { return _at != _end; }
    uint64_t TakeVarint();
    int32_t TakeInt32();

    void SkipField();

private:
    uint32_t ReadHeader();
    void Expect(WireForm form) const {
        if (Form() != form) ThrowForm();
    }
    [[noreturn]] void ThrowForm() const;
    const char* TakeBytes(size_t count);

    const char* _at;
    // Of the open message.
    const char* _end;
    uint32_t _header = 0;
    // The number of the open group, or 0 in a message that has a length.
    int _group = 0;
};

}
