/*
 * Applies reflection to records known only by address: a member table supplies offsets and kinds,
 * and the functions stored in each kind compare, print or expose the value found there. Those
 * functions call back into this code for members that are records themselves, so nesting needs no
 * special case.
 */
#include "engine/base/Members.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Lists.h"
#include "engine/base/TypeName.h"

namespace engine {
namespace {

const void* At(const void* record, const MemberInfo& member) {
    return static_cast<const char*>(record) + member.offset;
}

}

void AddMember(MemberTable& members, const char* name, const MemberInfo& member) {
    members.Add(name, member);
}

const MemberInfo* FindMember(const MemberTable& members, std::string_view name, const std::type_info& type) {
    const MemberInfo* member = members.Find(name);
    // Null passes through for an unknown name. Enumerations compare by underlying type, so one
    // stored as int32_t can be accessed as int32_t.
    if (!member || member->kind->type == type) return member;
    throw std::invalid_argument("the member " + std::string(name) + " is " + TypeName(member->kind->type) + ", not " +
                                TypeName(type));
}

bool AreMembersSame(const MemberTable& members, const void* a, const void* b) {
    return std::all_of(members.begin(), members.end(), [&](auto& entry) {
        return entry.second.kind->isSame(At(a, entry.second), At(b, entry.second));
    });
}

void PrintMembers(std::string& text, const MemberTable& members, const void* record, Secrets secrets) {
    text += '{';
    for (auto& [name, member] : members) {
        PrintSeparator(text);
        text.append(name).append(": ");
        // The name alone decides, so a secret list or record is masked whole.
        if (Contains(secrets, name)) {
            text += "***";
        } else {
            member.kind->print(text, At(record, member), secrets);
        }
    }
    text += '}';
}

void VisitMembers(const MemberTable& members, void* record, const PartVisitor& visitor) {
    for (auto& [name, member] : members) visitor(name, {static_cast<char*>(record) + member.offset, member.kind});
}

void PrintSeparator(std::string& text) {
    // The last character tells whether an entry precedes: "{" stays as it is, "{Id: 7" gains a
    // comma.
    if (!text.ends_with('{') && !text.ends_with('[')) text += ", ";
}

void PrintQuoted(std::string& text, std::string_view value) {
    text.append(1, '"').append(value).append(1, '"');
}

void PrintNone(std::string& text) {
    text += "none";
}

}
