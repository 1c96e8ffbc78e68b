#pragma once

#include <string>
#include <string_view>

#include <gtest/gtest.h>

#include "client/wire/DataProtoModel.h"

namespace vanta {

// Bytes are written as "08 01 FF".
std::string FromHex(std::string_view text);
std::string ToHex(std::string_view bytes);

template <class T>
std::string Written(const T& value) {
    WireWriter writer;
    DataProtoModel::Write(value, writer);
    return ToHex(writer.Bytes());
}

// Expects that a value is written as these bytes, and that they are read as a value that is written the same.
template <class T>
void ExpectBytes(const T& value, std::string_view bytes) {
    EXPECT_EQ(Written(value), bytes);
    EXPECT_EQ(Written(DataProtoModel::Read<T>(FromHex(bytes))), bytes);
}

}
