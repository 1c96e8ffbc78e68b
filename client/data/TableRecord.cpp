/*
 * Registers table records by wire type and normalises JSON values for the cell readers, which
 * parse text alone.
 */
#include "client/data/TableRecord.h"

namespace vanta {

RecordTypes::RecordTypes(std::initializer_list<KeyedRecord> records) {
    for (const KeyedRecord& record : records) {
        WireTypes known = {record.wire};
        RecordType::Add(record.wire.type, record.type);
    }
}

std::string CellTextOf(const Json& value) {
    if (value.IsList() || value.IsObject()) throw DataError("there are several values where one belongs");
    if (value.IsText()) return value.AsText();
    // The fallbacks 0 and 1 differ, so both calls agree only if the value converts; 2.5 keeps its
    // JSON text.
    bool isWhole = value.AsInt64(0) == value.AsInt64(1);
    return isWhole ? std::to_string(value.AsInt64()) : value.ToText();
}

const Json::List& ItemsOf(const Json& list) {
    if (!list.IsList()) throw DataError(Format("{0} is no list", list.ToText()));
    return list.Items();
}

}
