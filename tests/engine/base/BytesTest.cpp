/*
 * Checks the binary format both ways: ByteWriter's output is compared byte for byte, then
 * ByteReader takes the same values back in the order they were written, since the bytes carry no
 * types. Cut or damaged input has to throw DataError.
 */
#include <gtest/gtest.h>

#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"

using namespace engine;
using namespace std::string_literals;

TEST(Bytes, LittleEndianWithTextsBehindTheirLength) {
    ByteWriter writer;
    writer.Write<int32_t>(-2);
    writer.Write<uint16_t>(0x1234);
    writer.Write<float>(1.5f);
    writer.Write<bool>(true);
    writer.WriteText("ab");
    // 1.5f is 0x3FC00000, hence 00 00 C0 3F. "ab" stands apart because a and b are hex digits and
    // \x02ab would be read as one escape.
    EXPECT_EQ(writer.Bytes(), "\xFE\xFF\xFF\xFF\x34\x12\0\0\xC0\x3F\x01\x02"s + "ab");
    writer.WriteText(std::string(300, 'x'));
    // The first 14 bytes are those above. 300 is 2 * 128 + 44, so its length is 44 | 0x80 = AC,
    // then 02.
    EXPECT_EQ(writer.Bytes().substr(14, 3), "\xAC\x02x");

    ByteReader reader(writer.Bytes());
    EXPECT_EQ(reader.Read<int32_t>(), -2);
    EXPECT_EQ(reader.Read<uint16_t>(), 0x1234);
    EXPECT_EQ(reader.Read<float>(), 1.5f);
    EXPECT_EQ(reader.Read<bool>(), true);
    EXPECT_EQ(reader.ReadText(), "ab");
    EXPECT_EQ(reader.ReadText(), std::string(300, 'x'));
    EXPECT_EQ(reader.Left(), 0u);
    EXPECT_THROW(reader.Read<uint8_t>(), DataError);
}

TEST(Bytes, DamagedDataThrows) {
    EXPECT_THROW(ByteReader("\1\0\0"s).Read<int32_t>(), DataError);
    EXPECT_THROW(ByteReader("\5abc").ReadText(), DataError);
    EXPECT_THROW(ByteReader("\x80").ReadText(), DataError);
    EXPECT_THROW(ByteReader("\xFF\xFF\xFF\xFF\xFF\1").ReadText(), DataError);

    // Eight bytes follow the count: 2 items of at least 4 bytes fit exactly, 3 would need 12.
    struct {
        int32_t count;
        size_t leastSize;
        bool fits;
    } cases[] = {{2, 4, true}, {3, 4, false}, {-1, 4, false}, {INT32_MAX, 1, false}, {0, 4, true}};
    for (auto& [count, leastSize, fits] : cases) {
        ByteWriter writer;
        writer.Write<int32_t>(count);
        writer.WriteBytes("12345678");
        ByteReader reader(writer.Bytes());
        if (fits) {
            EXPECT_EQ(reader.ReadCount(leastSize), size_t(count));
        } else {
            EXPECT_THROW(reader.ReadCount(leastSize), DataError) << count;
        }
    }
}
