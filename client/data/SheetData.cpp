/*
 * Does the work of a sheet that needs no record type at compile time, finding rows by FirstRow and
 * the record's size.
 */
#include "client/data/SheetData.h"

#include <cstdint>

#include "client/data/RecordType.h"
#include "client/wire/WireWriter.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Json.h"

namespace vanta {

std::unique_ptr<SheetData> SheetData::Create(const std::type_info& record) {
    const RecordType& type = RecordType::Of(record);
    return type.createSheet(type);
}

const std::string& SheetData::Name() const {
    return _type.name;
}

std::optional<size_t> SheetData::NumberOf(const void* row) const {
    // An address before the first row wraps to a huge index, so one comparison covers both ends.
    // With rows of 40 bytes, 80 bytes past the first gives index 2, number 3.
    size_t index = (reinterpret_cast<uintptr_t>(row) - reinterpret_cast<uintptr_t>(FirstRow())) / _type.size;
    return index < Size() ? std::optional(index + 1) : std::nullopt;
}

void SheetData::ReadJson(const Json& list) {
    for (const Json& row : list.Items()) _type.FromJson(row, AddRow());
}

void SheetData::WriteBlock(ByteWriter& file) const {
    // Written to a buffer first, because the length goes before the content.
    WireWriter list;
    WriteBinary(list);
    file.Write<int32_t>(static_cast<int32_t>(list.Bytes().size()));
    file.WriteBytes(list.Bytes());
}

Json SheetData::ToJson() const {
    Json::List list;
    for (size_t i = 0; i < Size(); ++i) {
        list.push_back(_type.ToJson(static_cast<const char*>(FirstRow()) + i * _type.size));
    }
    return list;
}

}
