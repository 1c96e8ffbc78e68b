/*
 * Turns a record into text by going through its members: PropertiesToString asks IsSecret about
 * each name and has MemberText write the value unless it is secret. PropertiesToLog sends the
 * result to the log.
 */
#pragma once

#include <string>
#include <string_view>

#include "client/core/Debug.h"
#include "engine/base/Members.h"
#include "engine/base/Strings.h"

// Dumps the members of a packet or record for a developer to read, without their secrets. A release build produces
// nothing.
namespace vanta::TroskUtil {

// The members that would let someone else sign in.
Secrets SecretMembers();
bool IsSecret(std::string_view member);

template <class T>
std::string MemberText(const T& value) {
    // The type picks the branch at compile time. Numbers 3 and 5 in a list give "[ 3, 5 ]". Nested
    // records and other lists are not opened but shown as a fixed text, so no secrets inside them
    // come out.
    if constexpr (std::is_same_v<T, Text>) {
        return value == nullptr ? "null" : value.Value();
    } else if constexpr (std::is_same_v<T, std::vector<int32_t>> || std::is_same_v<T, std::vector<Text>>) {
        std::vector<std::string> items;
        for (const auto& item : value) items.push_back(MemberText(item));
        return "[ " + Join(items, ", ") + " ]";
    } else if constexpr (OptionalValue<T>) {
        return value ? MemberText(*value) : "null";
    } else if constexpr (Record<T> || ListValue<T>) {
        return "ClassType(display pass)";
    } else {
        return Format("{0}", value);
    }
}

template <Record T>
std::string PropertiesToString(const T& data, bool newLine = false, std::string_view newlinePrefix = {}) {
    std::string text;
    // Without logging this block is left out and the text stays empty.
    if constexpr (Debug::IsLogging) {
        T::Members([&](int, std::string_view name, auto member) {
            // A member `level` of 3 gives "level : '3' ".
            text += Format("{0}{1} : '{2}' ", newlinePrefix, name, IsSecret(name) ? "***" : MemberText(data.*member));
            if (newLine) text += '\n';
        });
    }
    return text;
}

template <Record T>
void PropertiesToLog(std::string_view prefixMsg, const T& data) {
    Debug::Log("{0} {1}", prefixMsg, PropertiesToString(data));
}

}
