#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "client/data/CellText.h"
#include "engine/base/Decimal.h"
#include "engine/base/Files.h"
#include "engine/base/Maths.h"
#include "engine/base/Strings.h"

namespace vanta {

// Records as CSV under a header line of titles, as the files of the zones hold them:
//
//     name,"center(x,y,z)",areaIds
//     Gate,"(1.5,0.0,-3.0)","4,5"
//
// Lines end with CR LF. A list or a compound member (a vector, a record of simple members) is one quoted group. Spaces
// are dropped everywhere, and nothing can be escaped.
class ClassToCSV {
public:
    // The lines, as views into the text.
    static std::vector<std::string_view> ReadString(std::string_view strData) { return Split(strData, "\r\n"); }

    // One record for each line that is not empty. Unknown titles are skipped. An empty group is a list of one 0. Throws
    // DataError, which names the line.
    template <Record T>
    static std::vector<T> ReadString(std::string_view strData);
    // Nullopt if the file is not there.
    template <Record T>
    static std::optional<std::vector<T>> ReadFile(const std::string& path);

    // Nullopt if a compound member holds a list or a compound of its own.
    template <Record T>
    static std::optional<std::string> ClassFieldsToString();
    template <Record T>
    static std::string ClassToString(const T& target);
    // False, with the file unchanged, if there can be no titles.
    template <Record T>
    static bool WriteFile(const std::vector<T>& targets, const std::string& path);
    // With a bare line feed between the lines.
    template <Record T>
    static std::optional<std::string> ToBinary(const std::vector<T>& targets) {
        return JoinLines(targets, "\n");
    }

private:
    struct Title {
        std::string name;
        // Of a quoted one.
        std::optional<std::vector<std::string>> parts;
    };
    using PartNames = std::vector<std::string>;
    using ReadLine = std::function<void(const std::vector<std::string_view>& values)>;

    template <class T>
    struct Item : std::type_identity<T> {};
    template <class T>
    struct Item<std::vector<T>> : std::type_identity<T> {};
    template <class T>
    static constexpr bool IsSimple = std::is_arithmetic_v<T> || std::is_enum_v<T> || TextValue<T>;

    static std::vector<Title> ReadTitles(std::string_view line);
    static void ReadLines(const std::vector<std::string_view>& lines, size_t columnCount, const ReadLine& read);
    // "1,2" and "3,4" of "(1,2)(3,4)".
    static std::vector<std::string_view> Bracketed(std::string_view group);

    template <class T, class Visit>
    static void VisitMembers(Visit visit);
    template <class T>
    static void ReadValue(T& value, std::string_view text, const PartNames& parts);
    template <class T>
    static void ReadCompound(T& value, std::string_view text, const PartNames& parts);
    template <class T>
    static std::string ValueText(const T& value);
    template <class T>
    static std::optional<std::string> JoinLines(const std::vector<T>& targets, std::string_view lineEnd);
};

template <Record T>
std::vector<T> ClassToCSV::ReadString(std::string_view strData) {
    std::string text = ReplaceAll(strData, " ", "");
    std::vector<std::string_view> lines = ReadString(text);
    std::vector<Title> titles = ReadTitles(lines.at(0));

    // The first title of a compound type names the parts for all columns of that type.
    std::map<std::type_index, PartNames> partsByType;
    std::vector<std::function<void(T&, std::string_view)>> columns(titles.size());
    for (size_t i = 0; i < titles.size(); ++i) {
        VisitMembers<T>([&]<class Class, class Value>(std::string_view name, Value Class::* member) {
            if (name != titles[i].name) return;
            PartNames& parts = partsByType[typeid(typename Item<Value>::type)];
            if (parts.empty() && titles[i].parts) parts = *titles[i].parts;
            columns[i] = [member, &parts](T& record, std::string_view value) {
                ReadValue(record.*member, value, parts);
            };
        });
        if (!columns[i] && titles[i].parts) throw DataError(Format("line 1: there is no member {0}", titles[i].name));
    }

    std::vector<T> records;
    ReadLines(lines, columns.size(), [&](const std::vector<std::string_view>& values) {
        T& record = records.emplace_back();
        for (size_t i = 0; i < columns.size(); ++i) {
            if (columns[i]) columns[i](record, values[i]);
        }
    });
    return records;
}

template <Record T>
std::optional<std::vector<T>> ClassToCSV::ReadFile(const std::string& path) {
    std::optional<std::string> text = Files::Exists(path) ? Files::ReadText(path) : std::nullopt;
    return text ? std::optional(ReadString<T>(*text)) : std::nullopt;
}

template <Record T>
std::optional<std::string> ClassToCSV::ClassFieldsToString() {
    std::vector<std::string> titles;
    bool isFlat = true;
    VisitMembers<T>([&]<class Class, class Value>(std::string_view name, Value Class::*) {
        using Compound = typename Item<Value>::type;
        std::vector<std::string_view> parts;
        VisitMembers<Compound>([&]<class Owner, class Part>(std::string_view partName, Part Owner::*) {
            parts.push_back(partName);
            isFlat = isFlat && IsSimple<Part>;
        });
        isFlat = isFlat && (IsSimple<Compound> || !parts.empty());
        titles.push_back(IsSimple<Compound> ? std::string(name) : Format("\"{0}({1})\"", name, Join(parts, ",")));
    });
    return isFlat ? std::optional(Join(titles, ",")) : std::nullopt;
}

template <Record T>
std::string ClassToCSV::ClassToString(const T& target) {
    std::vector<std::string> values;
    VisitMembers<T>([&]<class Class, class Value>(std::string_view, Value Class::* member) {
        std::string text = ValueText(target.*member);
        // Without quotes an empty text would be lost at the end of the line, and beside a group.
        values.push_back(IsSimple<Value> && !text.empty() ? text : '"' + text + '"');
    });
    return Join(values, ",");
}

template <Record T>
bool ClassToCSV::WriteFile(const std::vector<T>& targets, const std::string& path) {
    std::optional<std::string> text = JoinLines(targets, "\r\n");
    return text && Files::Replace(path, *text + "\r\n");
}

template <class T, class Visit>
void ClassToCSV::VisitMembers(Visit visit) {
    if constexpr (std::is_same_v<T, Vector3>) {
        visit("x", &T::x);
        visit("y", &T::y);
        visit("z", &T::z);
    } else if constexpr (Record<T>) {
        T::Members([&](int, const char* name, auto member) { visit(name, member); });
    }
}

template <class T>
void ClassToCSV::ReadValue(T& value, std::string_view text, const PartNames& parts) {
    if constexpr (IsSimple<T>) {
        value = ParseCell<T>(text);
    } else if constexpr (!ListValue<T>) {
        std::vector<std::string_view> groups = Bracketed(text);
        ReadCompound(value, groups.empty() ? throw DataError("a compound value is missing") : groups[0], parts);
    } else if constexpr (IsSimple<typename T::value_type>) {
        std::vector<std::string_view> pieces = Split(text, ",");
        value = T(pieces.size());
        if (pieces.back().empty()) pieces.pop_back();
        for (size_t i = 0; i < pieces.size(); ++i) value[i] = ParseCell<typename T::value_type>(pieces[i]);
    } else {
        value.clear();
        for (std::string_view group : Bracketed(text)) ReadCompound(value.emplace_back(), group, parts);
    }
}

template <class T>
void ClassToCSV::ReadCompound(T& value, std::string_view text, const PartNames& parts) {
    if (parts.empty()) throw DataError("the title of a compound value names no parts");
    std::vector<std::string_view> pieces = Split(text, ",");
    size_t next = 0;
    value = T();
    for (const std::string& part : parts) {
        bool isKnown = false;
        VisitMembers<T>([&]<class Class, class Value>(std::string_view name, Value Class::* member) {
            if (name != part) return;
            isKnown = true;
            if constexpr (IsSimple<Value>) {
                if (next == pieces.size()) throw DataError(Format("({0}) has no {1}", text, part));
                value.*member = ParseCell<Value>(pieces[next++]);
            }
        });
        if (!isKnown) throw DataError(Format("there is no part {0}", part));
    }
}

template <class T>
std::string ClassToCSV::ValueText(const T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        return FixedDigits(value);
    } else if constexpr (IsSimple<T>) {
        return Format("{0}", value);
    } else if constexpr (ListValue<T>) {
        std::vector<std::string> items;
        for (const auto& item : value) items.push_back(ValueText(item));
        return Join(items, IsSimple<typename T::value_type> ? "," : "");
    } else {
        std::vector<std::string> parts;
        VisitMembers<T>([&]<class Class, class Value>(std::string_view, Value Class::* member) {
            if constexpr (IsSimple<Value>) {
                std::string& text = parts.emplace_back(ValueText(value.*member));
                if (std::is_same_v<Value, float> && text.find('.') == text.npos) text += ".0";
            }
        });
        return '(' + Join(parts, ",") + ')';
    }
}

template <class T>
std::optional<std::string> ClassToCSV::JoinLines(const std::vector<T>& targets, std::string_view lineEnd) {
    std::optional<std::string> text = ClassFieldsToString<T>();
    if (!text) return std::nullopt;
    for (const T& target : targets) text->append(lineEnd).append(ClassToString(target));
    return text;
}

}
