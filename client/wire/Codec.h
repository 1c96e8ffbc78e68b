#pragma once

#include <any>
#include <initializer_list>
#include <stdexcept>

#include "client/Namespace.h"
#include "client/protocol/Packet.h"
#include "client/wire/WireReader.h"
#include "client/wire/WireWriter.h"
#include "engine/base/DataError.h"
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"
#include "engine/base/Text.h"
#include "engine/base/Unicode.h"

// Serialises records by their lists of members; a member with the number 0 is skipped. Only sources that register types
// include it, so that each type's code is compiled once:
//
//     static const WireTypes MailTypes = {KeyedType<CS_MailList>(185), KeyedType<SC_MailList>(186)};
namespace vanta {

struct CS_OrrinLogin;

// One type that can be the root of a message.
struct WireType {
    int key;
    const std::type_info& type;
    void (*write)(WireWriter& writer, const void* value);
    void (*read)(WireReader& reader, void* value);
    std::any (*create)();
    // The value that is held, or null if it is of another type.
    void* (*find)(std::any& value);
    // Null if the type is no packet.
    const PacketInfo* packet;
};

template <class T>
constexpr WireType KeyedType(int key);

// Registers types with DataProtoModel, before `main`.
class WireTypes {
public:
    WireTypes(std::initializer_list<WireType> types);
};

// Implementation details follow.

void WriteDateTime(WireWriter& writer, int number, DateTime value);
DateTime ReadDateTime(WireReader& reader);

template <class T>
constexpr bool IsList = false;
template <class T>
constexpr bool IsList<std::vector<T>> = true;
template <class T>
constexpr bool IsMap = false;
template <class Key, class Value>
constexpr bool IsMap<OrderedMap<Key, Value>> = true;

// How a map's entries are encoded. Full ones write key and value even where they are 0, and a repeated key is an error;
// in sparse ones 0 is left out and a repeated key replaces.
enum class Entries { Sparse, Full };

// Of a map that is a member. Maps anywhere else have full entries.
template <class Map>
constexpr Entries EntriesOf = Entries::Full;
template <class Key, class Value>
constexpr Entries EntriesOf<OrderedMap<Key, Value>> =
    std::is_enum_v<Key> || IsList<Value> || IsMap<Value> ? Entries::Full : Entries::Sparse;

// Writes a value, also one that is 0. Nothing is written for an absent one.
template <class T>
void WriteValue(WireWriter& writer, int number, const T& value) {
    if constexpr (Record<T>) {
        size_t start = writer.StartMessage(number);
        WriteMembers(writer, value);
        writer.EndMessage(start);
    } else if constexpr (IsList<T>) {
        for (const auto& item : value) WriteValue(writer, number, item);
    } else if constexpr (IsMap<T>) {
        WriteMap<Entries::Full>(writer, number, value);
    } else if constexpr (OptionalValue<T>) {
        if (value) WriteValue(writer, number, *value);
    } else if constexpr (std::is_same_v<T, Text>) {
        if (value != nullptr) writer.WriteText(number, value);
    } else if constexpr (TextValue<T>) {
        writer.WriteText(number, value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        WriteDateTime(writer, number, value);
    } else if constexpr (std::is_floating_point_v<T>) {
        writer.WriteFloat(number, value);
    } else {
        if constexpr (std::is_same_v<StoredAs<T>, uint32_t>) {
            if (static_cast<uint32_t>(value) > INT32_MAX) throw std::out_of_range("a number does not fit 31 bits");
        }
        writer.WriteInteger(number, static_cast<int64_t>(value));
    }
}

// Writes a value unless it is a number that is 0.
template <class T>
void WriteMember(WireWriter& writer, int number, const T& value) {
    if constexpr (IsMap<T>) {
        WriteMap<EntriesOf<T>>(writer, number, value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        if (value != T()) WriteValue(writer, number, value);
    } else {
        WriteValue(writer, number, value);
    }
}

template <Entries Form, class Map>
void WriteMap(WireWriter& writer, int number, const Map& map) {
    for (const auto& [key, value] : map) {
        size_t start = writer.StartMessage(number);
        WriteEntry<Form>(writer, key, value);
        writer.EndMessage(start);
    }
}

template <Entries Form, class Key, class Value>
void WriteEntry(WireWriter& writer, const Key& key, const Value& value) {
    if constexpr (Form == Entries::Full) {
        WriteValue(writer, 1, key);
        WriteValue(writer, 2, value);
    } else {
        WriteMember(writer, 1, key);
        WriteMember(writer, 2, value);
    }
}

template <class T>
void WriteMembers(WireWriter& writer, const T& record) {
    auto write = [&](int number, const char*, auto member) {
        if (number != 0) WriteMember(writer, number, record.*member);
    };
    // Without inlining the list becomes a function call, and takes 50% longer.
    [[clang::always_inline]] T::Members(write);
}

// Reads the value of the current field. A record keeps the members that the field does not contain; lists and maps are
// appended to.
template <class T>
void ReadValue(WireReader& reader, T& value) {
    if constexpr (Record<T>) {
        WireReader::Outer outer = reader.StartMessage();
        ReadMembers(reader, value);
        reader.EndMessage(outer);
    } else if constexpr (IsList<T>) {
        ReadItems(reader, value);
    } else if constexpr (IsMap<T>) {
        ReadMap<Entries::Full>(reader, value);
    } else if constexpr (OptionalValue<T>) {
        ReadValue(reader, value ? *value : value.emplace());
    } else if constexpr (std::is_same_v<T, Text>) {
        reader.ReadText(value.Edit());
    } else if constexpr (TextValue<T>) {
        reader.ReadText(value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        value = ReadDateTime(reader);
    } else if constexpr (std::is_same_v<T, bool>) {
        value = reader.ReadBool();
    } else if constexpr (std::is_same_v<T, float>) {
        value = reader.ReadFloat();
    } else if constexpr (std::is_same_v<T, double>) {
        value = reader.ReadDouble();
    } else {
        value = ReadInteger<T>(reader);
    }
}

template <class T>
T ReadInteger(WireReader& reader) {
    if constexpr (sizeof(T) == 8) return static_cast<T>(reader.ReadInt64());
    int32_t number = reader.ReadInt32();
    if constexpr (sizeof(T) == 1) {
        // An enumeration keeps the lowest bits of a negative number.
        if (number > 255 || (number < 0 && !std::is_enum_v<T>)) throw DataError("a number is longer than 8 bits");
    }
    return static_cast<T>(number);
}

// The wire form of a number.
template <class T>
constexpr WireForm FormOf = std::is_same_v<T, float>    ? WireForm::Fixed32
                            : std::is_same_v<T, double> ? WireForm::Fixed64
                                                        : WireForm::Varint;

// Reads the current field as one more item, or as packed numbers.
template <class Item>
void ReadItems(WireReader& reader, std::vector<Item>& items) {
    if constexpr (std::is_arithmetic_v<Item> || std::is_enum_v<Item>) {
        if (reader.Form() == WireForm::Length) {
            WireReader::Outer outer = reader.StartPacked(FormOf<Item>);
            while (reader.HasMore()) ReadValue(reader, items.emplace_back());
            reader.EndMessage(outer);
            return;
        }
    }
    ReadValue(reader, reader.AddTo(items));
}

// Reads the current field as one more entry.
template <Entries Form, class Key, class Value>
void ReadMap(WireReader& reader, OrderedMap<Key, Value>& map) {
    constexpr size_t Size = sizeof(Key) + sizeof(Value);
    if (map.Empty()) map.Reserve(reader.CountAlike(Size));
    reader.CountMemory(Size);
    Key key{};
    Value value{};
    WireReader::Outer outer = reader.StartMessage();
    ReadEntry(reader, key, value);
    reader.EndMessage(outer);
    if constexpr (Form == Entries::Sparse) {
        map.Set(key, std::move(value));
    } else if (!map.TryAdd(key, std::move(value))) {
        throw DataError("a map names a key twice");
    }
}

template <class Key, class Value>
void ReadEntry(WireReader& reader, Key& key, Value& value) {
    while (int number = reader.NextField()) {
        if (number == 1) {
            ReadValue(reader, key);
        } else if (number == 2) {
            ReadValue(reader, value);
        } else {
            reader.SkipField();
        }
    }
}

template <class T>
void ReadMembers(WireReader& reader, T& record) {
    int number = reader.NextField();
    while (number != 0) {
        // Members are listed in the order in which fields are sent, so one pass reads them all.
        bool isKnown = false;
        auto read = [&](int memberNumber, const char*, auto member) {
            while (number == memberNumber && number != 0) {
                ReadMember(reader, record.*member);
                number = reader.NextField();
                isKnown = true;
            }
        };
        [[clang::always_inline]] T::Members(read);
        if (isKnown) continue;
        reader.SkipField();
        number = reader.NextField();
    }
}

template <class T>
void ReadMember(WireReader& reader, T& value) {
    if constexpr (IsMap<T>) {
        ReadMap<EntriesOf<T>>(reader, value);
    } else {
        ReadValue(reader, value);
    }
}

// A message as a whole: a record's members, an entry's key and value, or anything else as field 1.
template <class T>
void WriteRoot(WireWriter& writer, const T& value) {
    if constexpr (Record<T>) {
        WriteMembers(writer, value);
    } else if constexpr (PairValue<T>) {
        WriteEntry<Entries::Full>(writer, value.first, value.second);
    } else {
        WriteValue(writer, 1, value);
    }
}

template <class T>
void ReadRoot(WireReader& reader, T& value) {
    if constexpr (Record<T>) {
        ReadMembers(reader, value);
    } else if constexpr (PairValue<T>) {
        ReadEntry(reader, value.first, value.second);
    } else {
        while (int number = reader.NextField()) {
            if (number == 1) {
                ReadValue(reader, value);
            } else {
                reader.SkipField();
            }
        }
    }
}

// The platform is encoded by which empty field is present.
void WriteRoot(WireWriter& writer, const CS_OrrinLogin& login);
void ReadRoot(WireReader& reader, CS_OrrinLogin& login);

template <class T>
constexpr const PacketInfo* PacketInfoOf() {
    if constexpr (Packet<T>) return &T::Info;
    return nullptr;
}

template <class T>
constexpr WireType KeyedType(int key) {
    return {
        key,
        typeid(T),
        [](WireWriter& writer, const void* value) { WriteRoot(writer, *static_cast<const T*>(value)); },
        [](WireReader& reader, void* value) { ReadRoot(reader, *static_cast<T*>(value)); },
        [] { return std::any(T()); },
        [](std::any& value) -> void* { return std::any_cast<T>(&value); },
        PacketInfoOf<T>(),
    };
}

}
