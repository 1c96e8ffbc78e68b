/*
 * Keeps a registry of record types and uses their member lists to convert rows to and from JSON. A
 * row is untyped memory here: a column is found by adding its offset to the row's address, so the
 * row must really be of the described type.
 */
#include "client/data/RecordType.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>

#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/TypeName.h"

namespace vanta {
namespace {

// Filled before `main`, and only read from then on.
std::unordered_map<std::type_index, RecordType>& Types() {
    // Made on first use, since Add is called during static initialization, and never deleted, so
    // references from Of stay valid.
    static auto& types = *new std::unordered_map<std::type_index, RecordType>;
    return types;
}

}

const RecordType& RecordType::Of(const std::type_info& record) {
    auto found = Types().find(record);
    if (found == Types().end()) throw std::logic_error("no table is made of " + TypeName(record));
    return found->second;
}

std::vector<const RecordType*> RecordType::All() {
    std::vector<const RecordType*> all;
    for (const auto& [record, type] : Types()) all.push_back(&type);
    // The map has no fixed order; sorting makes the list repeatable.
    std::ranges::sort(all, {}, &RecordType::name);
    return all;
}

void RecordType::Add(const std::type_info& record, RecordType type) {
    // A second Add for the same record changes nothing, as emplace keeps the first.
    Types().emplace(record, std::move(type));
}

void RecordType::FromJson(const Json& object, void* row) const {
    if (!object.IsObject()) throw DataError("the row is no object");
    // Goes through the members, not the object's keys, so unknown keys are ignored.
    for (const Member& member : members) {
        const Json* value = object.FindAnyCase(member.name);
        if (!value || value->IsNull()) continue;
        try {
            member.cell->fromJson(*value, static_cast<char*>(row) + member.offset);
        } catch (const DataError& error) {
            throw DataError(Format("{0}: {1}", member.name, error.what()));
        }
    }
}

Json RecordType::ToJson(const void* row) const {
    Json::Object object;
    for (const Member& member : members) {
        object.push_back(
            {std::string(member.name), member.cell->toJson(static_cast<const char*>(row) + member.offset)});
    }
    return object;
}

}
