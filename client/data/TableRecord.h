#pragma once

#include <initializer_list>

#include "client/data/CellText.h"
#include "client/data/RecordType.h"
#include "client/wire/Codec.h"
#include "client/wire/DataProtoModel.h"
#include "engine/base/Json.h"
#include "engine/base/TypeName.h"

// Generates the code for a table's JSON and binary forms from a record's list of members. Only sources that register
// records include it, so that each record's code is compiled once:
//
//     static const RecordTypes MailRecords = {TableRecord<MailData>(597)};
namespace vanta {

struct KeyedRecord {
    WireType wire;
    RecordType type;
};

template <Record T>
KeyedRecord TableRecord(int key);

// Registers records with RecordType and DataProtoModel, before `main`.
class RecordTypes {
public:
    RecordTypes(std::initializer_list<KeyedRecord> records);
};

// Implementation details follow.

// A value as its cell would show it, so that 5, 5.0 and "5" are the same. Throws DataError for a list or an object.
std::string CellTextOf(const Json& value);
// Throws DataError if it is not a list.
const Json::List& ItemsOf(const Json& list);

template <class T>
void CellFromJson(const Json& json, T& cell) {
    if constexpr (IsList<T>) {
        for (const Json& item : ItemsOf(json)) CellFromJson(item, cell.emplace_back());
    } else if (!json.IsNull()) {
        std::string text = CellTextOf(json);
        if (std::is_same_v<T, bool> && (text == "0" || text == "1")) text = text == "1" ? "true" : "false";
        cell = ParseCell<T>(text);
    }
}

template <class T>
Json CellToJson(const T& cell) {
    if constexpr (IsList<T>) {
        Json::List items;
        for (const auto& item : cell) items.push_back(CellToJson(item));
        return items;
    } else if constexpr (std::is_same_v<T, Text>) {
        return cell == nullptr ? Json() : Json(cell.Value());
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return Format("{0:o}", cell);
    } else {
        return static_cast<StoredAs<T>>(cell);
    }
}

template <class T>
constexpr const std::type_info& ItemTypeOf = typeid(StoredAs<T>);
template <class T>
constexpr const std::type_info& ItemTypeOf<std::vector<T>> = ItemTypeOf<T>;

template <class T>
constexpr CellType CellTypeOf = {
    ItemTypeOf<T>,
    IsList<T>,
    [](const Json& json, void* cell) { CellFromJson(json, *static_cast<T*>(cell)); },
    [](const void* cell) { return CellToJson(*static_cast<const T*>(cell)); },
};

template <Record T>
class CodedSheet : public SheetDataOf<T> {
public:
    explicit CodedSheet(const RecordType& type) : SheetDataOf<T>(type) {}

    size_t Size() const override { return this->rows.size(); }
    void ReadBinary(std::string_view list) override { DataProtoModel::Read(this->rows, list); }
    void WriteBinary(WireWriter& writer) const override { DataProtoModel::Write(this->rows, writer); }

private:
    void* AddRow() override { return &this->rows.emplace_back(); }
    const void* FirstRow() const override { return this->rows.data(); }
};

template <Record T>
KeyedRecord TableRecord(int key) {
    RecordType type{ShortTypeName(typeid(T)), sizeof(T)};
    type.createSheet = [](const RecordType& type) -> std::unique_ptr<SheetData> {
        return std::make_unique<CodedSheet<T>>(type);
    };
    const T row;
    T::Members([&]<class Value>(int number, const char* name, Value T::* member) {
        size_t offset = reinterpret_cast<const char*>(&(row.*member)) - reinterpret_cast<const char*>(&row);
        type.members.push_back({number, name, offset, &CellTypeOf<Value>});
    });
    return {KeyedType<T>(key), std::move(type)};
}

}
