#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "client/Namespace.h"

namespace engine {
class ByteWriter;
class Json;
}

namespace vanta {

class WireWriter;
struct RecordType;

// Owns the rows of one sheet, and converts them to and from a table's JSON and binary forms.
class SheetData {
public:
    // Without rows. The record must be one of the tables.
    static std::unique_ptr<SheetData> Create(const std::type_info& record);
    virtual ~SheetData() = default;

    const RecordType& Type() const { return _type; }
    // That of its record.
    const std::string& Name() const;
    virtual size_t Size() const = 0;
    // Counted from 1; nullopt if it is not a row of this sheet.
    std::optional<size_t> NumberOf(const void* row) const;

    // Both add rows. Invalid input throws DataError, and the row at fault is then the last one.
    virtual void ReadBinary(std::string_view list) = 0;
    void ReadJson(const Json& list);

    virtual void WriteBinary(WireWriter& writer) const = 0;
    // As a file holds it: prefixed with its length.
    void WriteBlock(ByteWriter& file) const;
    Json ToJson() const;

protected:
    explicit SheetData(const RecordType& type) : _type(type) {}

private:
    virtual void* AddRow() = 0;
    virtual const void* FirstRow() const = 0;

    const RecordType& _type;
};

template <class T>
class SheetDataOf : public SheetData {
public:
    std::vector<T> rows;

protected:
    using SheetData::SheetData;
};

}
