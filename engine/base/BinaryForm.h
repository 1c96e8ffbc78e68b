#pragma once

#include <cmath>
#include <concepts>
#include <cstddef>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"

// The binary form of records, in both directions from one declaration. A record lists its members,
//
//     template <class Visitor>
//     static void Members(Visitor&& member) {
//         member("position", &Box::position);
//     }
//
// or has operations of its own, if its form depends on its values: `void LoadBinary(ByteReader&)` and
// `void SaveBinary(ByteWriter&) const`. Lists have a 32-bit count before them. Reading throws DataError for what does
// not fit the bytes, and for a float that is not finite.
namespace engine {

// What a list's count may be. NegativeIsNone is for files whose writers have put -1 for a missing list.
enum class Counts { FromZero, NegativeIsNone };

namespace binary {

template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;

template <class T>
concept List = std::same_as<T, std::vector<typename T::value_type>>;

// How many bytes an entry of a list takes at least.
template <class T>
constexpr size_t LeastSize = std::same_as<T, std::string> ? 1
                             : Number<T>                  ? sizeof(T)
                                                          : 4;

template <class T>
concept OwnForm = requires(T& value, const T& same, ByteReader& reader, ByteWriter& writer) {
    value.LoadBinary(reader);
    same.SaveBinary(writer);
};

}

template <Counts Rule = Counts::FromZero>
size_t ReadCount(ByteReader& reader, size_t leastSize = 4) {
    if (Rule == Counts::FromZero || ByteReader(reader).Read<int32_t>() >= 0) return reader.ReadCount(leastSize);
    reader.Read<int32_t>();
    return 0;
}

template <Counts Rule = Counts::FromZero, class T>
void ReadBinary(ByteReader& reader, T& value);
template <class T>
void WriteBinary(ByteWriter& writer, const T& value);

// By its members, whatever operations of its own it has.
template <Counts Rule = Counts::FromZero, class T>
void ReadMembers(ByteReader& reader, T& record) {
    T::Members([&](const char*, auto member) { ReadBinary<Rule>(reader, record.*member); });
}

template <class T>
void WriteMembers(ByteWriter& writer, const T& record) {
    T::Members([&](const char*, auto member) { WriteBinary(writer, record.*member); });
}

template <Counts Rule, class T>
void ReadBinary(ByteReader& reader, T& value) {
    if constexpr (std::floating_point<T>) {
        value = reader.Read<T>();
        if (!std::isfinite(value)) {
            throw DataError("there is no number before byte " + std::to_string(reader.Position()));
        }
    } else if constexpr (binary::Number<T>) {
        value = reader.Read<T>();
    } else if constexpr (std::same_as<T, std::string>) {
        value = reader.ReadText();
    } else if constexpr (binary::List<T>) {
        value.clear();
        for (size_t left = ReadCount<Rule>(reader, binary::LeastSize<typename T::value_type>); left > 0; --left) {
            ReadBinary<Rule>(reader, value.emplace_back());
        }
    } else if constexpr (binary::OwnForm<T>) {
        value.LoadBinary(reader);
    } else if constexpr (requires { value.x, value.y; }) {
        ReadBinary(reader, value.x);
        ReadBinary(reader, value.y);
        if constexpr (requires { value.z; }) ReadBinary(reader, value.z);
        if constexpr (requires { value.w; }) ReadBinary(reader, value.w);
    } else {
        ReadMembers<Rule>(reader, value);
    }
}

template <class T>
void WriteBinary(ByteWriter& writer, const T& value) {
    if constexpr (binary::Number<T>) {
        writer.Write<T>(value);
    } else if constexpr (std::same_as<T, std::string>) {
        writer.WriteText(value);
    } else if constexpr (binary::List<T>) {
        writer.Write<int32_t>(static_cast<int32_t>(value.size()));
        for (const auto& entry : value) WriteBinary(writer, entry);
    } else if constexpr (binary::OwnForm<T>) {
        value.SaveBinary(writer);
    } else if constexpr (requires { value.x, value.y; }) {
        WriteBinary(writer, value.x);
        WriteBinary(writer, value.y);
        if constexpr (requires { value.z; }) WriteBinary(writer, value.z);
        if constexpr (requires { value.w; }) WriteBinary(writer, value.w);
    } else {
        WriteMembers(writer, value);
    }
}

}
