#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "client/data/SheetData.h"

namespace vanta {

// What a column holds.
struct CellType {
    // For a list, the type of its items. An enumeration counts as its underlying type.
    const std::type_info& type;
    bool isList;
    void (*fromJson)(const Json& json, void* cell);
    Json (*toJson)(const void* cell);
};

// Reflection data of a table record, for generic code. TableRecord builds it from the record's list of members.
struct RecordType {
    struct Member {
        // 0 for one that the binary form lacks.
        int number;
        std::string_view name;
        size_t offset;
        const CellType* cell;
    };

    std::string name;
    size_t size;
    std::vector<Member> members;
    std::unique_ptr<SheetData> (*createSheet)(const RecordType& type);

    // Throws std::logic_error for a type that is not a table record.
    static const RecordType& Of(const std::type_info& record);
    // By name.
    static std::vector<const RecordType*> All();
    // Called before `main`.
    static void Add(const std::type_info& record, RecordType type);

    // Members that the object lacks, or that are null, stay as they are. Throws DataError, which names the column.
    void FromJson(const Json& object, void* row) const;
    Json ToJson(const void* row) const;
};

}
