#pragma once

#include <string_view>

#include "client/data/Columns.h"
#include "client/data/Lookup.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// Of the columns whose name is a class group's with the suffix, such as KnightModelId: those that are not 0.
template <Record T>
Lookup<eClassGroup, int32_t> ValuesByClassGroup(const T& row, std::string_view suffix) {
    Lookup<eClassGroup, int32_t> values;
    for (const auto& column : ColumnsOf<int32_t, T>()) {
        if (column(row) == 0 || !column.name.ends_with(suffix)) continue;
        std::string_view groupName = column.name.substr(0, column.name.size() - suffix.size());
        if (auto group = FindEnum<eClassGroup>(groupName)) values.Add(*group, column(row));
    }
    return values;
}

}
