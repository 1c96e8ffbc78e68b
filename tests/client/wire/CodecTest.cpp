/*
 * Pins the wire format with small types of its own, so that no change of a protocol record can
 * move these results. Values go through DataProtoModel both ways: written and compared as
 * hexadecimal text, read from forms that other writers may use, and refused with a given error
 * when damaged. The rest covers limits on memory, the header of a frame, finding types by key, and
 * values that are messages without being records.
 */
#include <limits>

#include "client/protocol/enums/Chat.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/Stat.h"
#include "client/wire/Codec.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

// Both members are left out when 0, so an empty Part takes no bytes and only the tag and length
// around it show that it is there.
struct Part {
    int32_t width = 0;
    int32_t height = 0;

    // The codec learns a type from this list alone: the number of the field, its name and where
    // the value is stored.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "width", &Part::width);
        member(2, "height", &Part::height);
    }
};

// One member of each kind.
struct Thing {
    int32_t number = 0;
    int64_t large = 0;
    bool flag = false;
    uint8_t small = 0;
    eMoveType smallEnum{};
    eChattingType unsignedEnum{};
    float single = 0;
    double precise = 0;
    Text text;
    std::optional<DateTime> date;
    std::optional<Part> part;
    std::vector<int32_t> numbers;
    std::vector<float> singles;
    OrderedMap<int32_t, int32_t> sparse;
    OrderedMap<eStatType, float> full;
    std::vector<std::string> texts;
    std::vector<Part> parts;
    std::vector<Text> notes;
    int32_t local = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "number", &Thing::number);
        member(2, "large", &Thing::large);
        member(3, "flag", &Thing::flag);
        member(4, "small", &Thing::small);
        member(5, "smallEnum", &Thing::smallEnum);
        member(6, "unsignedEnum", &Thing::unsignedEnum);
        member(7, "single", &Thing::single);
        member(8, "precise", &Thing::precise);
        member(9, "text", &Thing::text);
        member(10, "date", &Thing::date);
        member(11, "part", &Thing::part);
        member(12, "numbers", &Thing::numbers);
        member(13, "singles", &Thing::singles);
        member(14, "sparse", &Thing::sparse);
        member(15, "full", &Thing::full);
        member(16, "texts", &Thing::texts);
        member(17, "parts", &Thing::parts);
        member(18, "notes", &Thing::notes);
        // Number 0 marks a member that does not travel: the first case of WritesMembers sets it to
        // 5 and expects no bytes.
        member(0, "local", &Thing::local);
    }
};

// Takes far more memory than bytes, without touching it.
struct Giant {
    int32_t number = 0;
    // 16 MiB for each element, while an empty row costs two bytes in a message.
    char room[16 << 20];

    // Leaves room uninitialized on purpose. Clearing it would touch all 16 MiB.
    Giant() {}
    // Copies the number only, so a growing vector does not move the 16 MiB of each element.
    Giant(const Giant& other) : number(other.number) {}

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "number", &Giant::number);
    }
};

struct Giants {
    std::vector<Giant> list;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "list", &Giants::list);
    }
};

// Gives the types above their keys. TypesAreFoundByTheirKeys relies on Part being 500.
static const WireTypes TestTypes = {KeyedType<Part>(500), KeyedType<Thing>(501), KeyedType<Giant>(502),
                                    KeyedType<Giants>(503)};

TEST(Codec, WritesMembers) {
    struct Case {
        Thing value;
        const char* bytes;
    };
    // A plain member that is 0 is left out, and -0.0 counts as 0, but a 0 in a list stays: {0,
    // 300} becomes 60 00 60 AC 02, where 300 is 0x2C + 2 * 128. A negative int32_t is extended to
    // 64 bits and takes ten bytes. The entries of sparse drop their zeros, those of full keep
    // them. An empty text is written, a null one in a list is not.
    const Case cases[] = {
        {{.single = -0.0f, .precise = -0.0, .local = 5}, ""},
        {{.number = -1}, "08 FF FF FF FF FF FF FF FF FF 01"},
        {{.large = std::numeric_limits<int64_t>::min()}, "10 80 80 80 80 80 80 80 80 80 01"},
        {{.flag = true, .small = 255, .smallEnum = eMoveType(200)}, "18 01 20 FF 01 28 C8 01"},
        {{.unsignedEnum = eChattingType(0x7FFFFFFF)}, "30 FF FF FF FF 07"},
        {{.single = std::numeric_limits<float>::quiet_NaN()}, "3D 00 00 C0 7F"},
        {{.precise = -2.5}, "41 00 00 00 00 00 00 04 C0"},
        {{.text = ""}, "4A 00"},
        {{.text = "가"}, "4A 03 EA B0 80"},
        {{.part = Part()}, "5A 00"},
        {{.numbers = {0, 300}, .singles = {0}}, "60 00 60 AC 02 6D 00 00 00 00"},
        {{.sparse = {{0, 0}, {7, 0}, {0x80, 1}}}, "72 00 72 02 08 07 72 05 08 80 01 10 01"},
        {{.full = {{eStatType(0), 0}}}, "7A 07 08 00 15 00 00 00 00"},
        {{.texts = {"", "a"}, .parts = {{}, {1, 2}}}, "82 01 00 82 01 01 61 8A 01 00 8A 01 04 08 01 10 02"},
        {{.notes = {"a", nullptr, ""}}, "92 01 01 61 92 01 00"},
    };
    for (const Case& c : cases) ExpectBytes(c.value, c.bytes);

    // Lengths above 127 take two bytes. The text is 200 long (C8 01); with its own tag and length,
    // two bytes each, the row is 204 long (CC 01).
    std::string longMessage = Written(std::vector<Thing>{{.texts = {std::string(200, 'a')}}});
    EXPECT_TRUE(longMessage.starts_with("0A CC 01 82 01 C8 01 61")) << longMessage;
    // An unsigned enumeration is written only up to 0x7FFFFFFF. ReadAnyBytes catches this same
    // exception for such numbers.
    EXPECT_THROW(Written(Thing{.unsignedEnum = eChattingType(0x80000000)}), std::out_of_range);
}

TEST(Codec, WritesDatesInTheLargestUnit) {
    struct Case {
        DateTime date;
        const char* bytes;
    };
    // Field 1 is a zigzag count from 1970 and field 2 its unit: 0 for days, 1 hours, 2 minutes, 3
    // seconds, 4 milliseconds, 5 ticks, and 15 for the two ends of the range. Noon on 2020-01-01
    // is no whole number of days, so it is sent as 438300 hours, in zigzag 876600. A count or unit
    // of 0 is left out, which makes 1970-01-01 an empty message.
    const Case cases[] = {
        {DateTime(), "52 04 08 01 10 0F"},
        {DateTime::Max(), "52 04 08 02 10 0F"},
        {DateTime(1970, 1, 1), "52 00"},
        {DateTime(1969, 12, 31), "52 02 08 01"},
        {DateTime(2020, 1, 1), "52 04 08 AC 9D 02"},
        {DateTime(2020, 1, 1, 12), "52 06 08 B8 C0 35 10 01"},
        {DateTime(1970, 1, 1, 1, 30), "52 05 08 B4 01 10 02"},
        {DateTime(2020, 1, 1, 12, 34, 56), "52 08 08 E0 C7 E4 E0 0B 10 03"},
        {DateTime(2020, 1, 1) + TimeSpan::FromMilliseconds(500), "52 09 08 E8 A7 B7 E6 EB 5B 10 04"},
        {DateTime(1970, 1, 1) + TimeSpan(1), "52 04 08 02 10 05"},
    };
    for (const Case& c : cases) {
        ExpectBytes(Thing{.date = c.date}, c.bytes);
        // ExpectBytes compares bytes only, so the date itself is compared here.
        EXPECT_EQ(DataProtoModel::Read<Thing>(FromHex(c.bytes)).date, c.date);
    }
}

TEST(Codec, ReadsWhatOthersWrite) {
    struct Case {
        const char* bytes;
        const char* asWritten;
    };
    // Each message is read and written again in the one form the writer uses. A -1 in five bytes
    // comes back in ten. For smallEnum, -1 is read as 255, though the uint8_t member refuses the
    // same bytes. A tag of 0 ends the outermost message, so the 08 08 behind it is ignored. A byte
    // that is not UTF-8 becomes U+FFFD (EF BF BD). The kind of a date is read but not written
    // again.
    const Case cases[] = {
        {"08 FF FF FF FF 0F", "08 FF FF FF FF FF FF FF FF FF 01"},
        {"0D FF FF FF FF", "08 FF FF FF FF FF FF FF FF FF 01"},
        {"11 05 00 00 00 00 00 00 00", "10 05"},
        {"28 FF FF FF FF FF FF FF FF FF 01", "28 FF 01"},
        // The last value counts, records are merged, lists grow.
        {"08 01 08 02", "08 02"},
        {"5A 02 08 01 5A 02 10 02", "5A 04 08 01 10 02"},
        {"60 01 08 05 60 02", "08 05 60 01 60 02"},
        {"72 04 08 01 10 02 72 04 08 01 10 03", "72 04 08 01 10 03"},
        // Numbers in a row.
        {"62 04 01 02 80 01 62 00", "60 01 60 02 60 80 01"},
        {"6A 08 00 00 00 00 00 00 80 3F", "6D 00 00 00 00 6D 00 00 80 3F"},
        // Unknown fields of every form, also in entries.
        {"F8 01 05 F9 01 00 00 00 00 00 00 00 00 FA 01 01 00 FD 01 00 00 00 00 08 07", "08 07"},
        {"FB 01 08 01 0B 0C 12 01 00 FC 01 08 07", "08 07"},
        {"7A 09 18 01 08 01 15 00 00 80 3F", "7A 07 08 01 15 00 00 80 3F"},
        {"F8 FF FF FF 0F 01 08 07", "08 07"},
        {"5B 08 01 5C 08 07", "08 07 5A 02 08 01"},
        {"08 07 00 08 08", "08 07"},
        {"4A 03 61 FF 62", "4A 05 61 EF BF BD 62"},
        {"51 00 00 00 00 00 00 00 00", "52 00"},
        {"52 04 18 01 20 00", "52 00"},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(Written(DataProtoModel::Read<Thing>(FromHex(c.bytes))), c.asWritten) << c.bytes;
    }
    // The same number could not be written: above 0x7FFFFFFF the writer throws.
    EXPECT_EQ(DataProtoModel::Read<eChatSubType>(FromHex("08 FF FF FF FF FF FF FF FF FF 01")),
              eChatSubType(0xFFFFFFFF));
}

TEST(Codec, RefusesDamagedMessages) {
    struct Case {
        // A string rather than a literal, as the last case is put together from a million group
        // starts. They have to hit a limit on depth before the recursion uses up the stack.
        std::string bytes;
        const char* error;
    };
    // Numbers are refused by their form as well as their value: 08 81 80 80 80 80 00 means 1, but
    // has a sixth byte. In 5A 03 08 01 the part should end at position 5, while the data end at 4.
    // A zero tag, which ends the outermost message, is an error inside a part.
    const Case cases[] = {
        {FromHex("01"), "Invalid field in source data: 0"},
        {FromHex("0C"), "Unexpected end-group in source data; this usually means the source data is corrupt"},
        {FromHex("FB 01 0C"), "Unexpected end-group in source data; this usually means the source data is corrupt"},
        {FromHex("FB 01 08 01"), "Sub-message not read correctly"},
        {FromHex("5A 04 08 01 00 08"), "Sub-message not read correctly"},
        {FromHex("5A 03 08 01"), "Sub-message not read entirely; expected 4, was 5"},
        {FromHex("5A FF FF FF FF FF FF FF FF FF 01"), "Sub-message not read entirely"},
        {FromHex("0A 01 00"), "Unexpected wire-type: 2"},
        {FromHex("48 01"), "Unexpected wire-type: 0"},
        {FromHex("0F"), "Unexpected wire-type: 7"},
        {FromHex("18 02"), "Unexpected boolean value"},
        {FromHex("08"), "within a number"},
        {FromHex("08 80"), "within a number"},
        {FromHex("3D 00 00 00"), "within a value"},
        {FromHex("4A 02 61"), "within a value"},
        {FromHex("FA 01 FF FF FF FF FF FF FF FF FF 01"), "within a value"},
        {FromHex("08 80 80 80 80 10"), "longer than 32 bits"},
        {FromHex("08 81 80 80 80 80 00"), "longer than 32 bits"},
        {FromHex("09 00 00 00 00 01 00 00 00"), "longer than 32 bits"},
        {FromHex("10 FF FF FF FF FF FF FF FF FF 02"), "longer than 64 bits"},
        {FromHex("20 80 02"), "longer than 8 bits"},
        {FromHex("20 FF FF FF FF FF FF FF FF FF 01"), "longer than 8 bits"},
        {FromHex("28 80 02"), "longer than 8 bits"},
        {FromHex("7A 02 08 01 7A 02 08 01"), "twice"},
        {FromHex("52 02 18 03"), "Invalid date/time kind: 3"},
        {FromHex("52 02 10 06"), "Unknown timescale: 6"},
        {FromHex("52 04 08 04 10 0F"), "Unknown min/max value: 2"},
        {FromHex("52 0A 08 FE FF FF FF FF FF FF FF 7F"), "out of range"},
        {FromHex("52 05 08 A9 E5 AF 02"), "out of range"},
        {FromHex("50 01"), "Unexpected wire-type: 0"},
        {FromHex("FB 01") + std::string(1'000'000, '\x0B'), "nested too deeply"},
    };
    for (const Case& c : cases) {
        // Stays empty if nothing is thrown, and then no expected text is found in it. Exceptions
        // other than DataError leave the test.
        std::string error;
        try {
            DataProtoModel::Read<Thing>(c.bytes);
        } catch (const DataError& e) {
            error = e.what();
        }
        EXPECT_TRUE(error.find(c.error) != std::string::npos) << c.error << " <> " << error;
    }
}

// A list as the outermost message is stricter than a record: a zero tag behind its rows is an
// error here, while for Thing it ends the message. Unknown fields between rows are still skipped.
TEST(Codec, RowsAreReadToTheirEnd) {
    for (const char* bytes : {"0A 03 08 01", "0A 03 00 08 01", "0A 02 08 01 00 08", "08 01"}) {
        EXPECT_THROW(DataProtoModel::Read<std::vector<Part>>(FromHex(bytes)), DataError) << bytes;
    }
    ExpectBytes(std::vector<Part>{{1, 0}, {}}, "0A 02 08 01 0A 00");
    EXPECT_EQ(DataProtoModel::Read<std::vector<Part>>(FromHex("12 01 00 0A 00")).size(), 1u);
}

TEST(Codec, FewBytesDoNotTakeAllMemory) {
    std::string bytes(1000, '\0');
    // Makes 500 rows of 0A 00. Read as Giants they would take about 8 GB.
    for (size_t i = 0; i < bytes.size(); i += 2) bytes[i] = '\x0A';
    EXPECT_THROW(DataProtoModel::Read<Giants>(bytes), DataError);
    EXPECT_THROW(DataProtoModel::Read<std::vector<Giant>>(bytes), DataError);
    // Each of these rows alone could be read.
    std::string row = "\x0A\x14" + bytes.substr(0, 20);
    // Each row holds ten Giants, 160 MiB. The limit has to count over the whole message, not anew
    // for each list.
    EXPECT_THROW(DataProtoModel::Read<std::vector<Giants>>(row + row), DataError);
}

TEST(Codec, MessagesStandBehindTheHeaderOfTheirFrame) {
    // Keeps three bytes free at the front, so the header can be set once the body is written,
    // without moving it.
    WireWriter frame(3);
    for (const std::string& text : {std::string(1000, 'a'), std::string("b")}) {
        // Starts the next message in the same writer. The long text comes first, so that anything
        // left of it would show behind the short one.
        frame.Clear();
        DataProtoModel::Write(Thing{.text = text}, frame);
        frame.SetHeader("<->");
        EXPECT_EQ(frame.Bytes().substr(0, 4), "<->\x4A");
        EXPECT_EQ(DataProtoModel::Read<Thing>(frame.Bytes().substr(3)).text, text);
    }
    frame.Clear();
    EXPECT_EQ(frame.Bytes().size(), 3u);
}

TEST(Codec, TypesAreFoundByTheirKeys) {
    auto write = [](int key, const std::any& value) {
        WireWriter writer;
        DataProtoModel::Serialize(key, value, writer);
        return ToHex(writer.Bytes());
    };
    EXPECT_EQ(write(500, Part{7}), "08 07");
    // The value must hold exactly the type of the key. Another type or an empty value throws and
    // is not converted.
    EXPECT_THROW(write(500, Thing()), std::bad_any_cast);
    EXPECT_THROW(write(500, {}), std::bad_any_cast);

    // What the bytes do not name is kept.
    auto part = std::any_cast<Part>(DataProtoModel::Deserialize(500, Part{7, 8}, FromHex("10 09")));
    EXPECT_EQ(part.width, 7);
    EXPECT_EQ(part.height, 9);
    EXPECT_THROW(DataProtoModel::Deserialize(500, Thing(), ""), std::bad_any_cast);

    // Keys without a type are no error, be they negative or far too large: nothing is written, and
    // an empty value is read.
    for (int key : {-1, 0, 23, 907, 100'000}) {
        EXPECT_EQ(write(key, Part{7}), "");
        EXPECT_FALSE(DataProtoModel::Deserialize(key, {}, "").has_value());
    }
    EXPECT_EQ(DataProtoModel::GetKeyImpl(typeid(std::string)), -1);
    // A list has no key, even when its rows have one.
    EXPECT_EQ(DataProtoModel::GetKeyImpl(typeid(std::vector<Part>)), -1);
}

// A value that is no record is wrapped as field 1, and here 0 is written. The map {{0, 0}} keeps
// both its zeros too, while as the member sparse it writes an empty entry.
TEST(Codec, NumbersAndEntriesCanBeMessages) {
    ExpectBytes(eMoveType(0), "08 00");
    ExpectBytes(eStatType(-1), "08 FF FF FF FF FF FF FF FF FF 01");
    ExpectBytes(std::pair<int32_t, int32_t>(0, 5), "08 00 10 05");
    ExpectBytes(OrderedMap<int32_t, int32_t>{{0, 0}}, "0A 04 08 00 10 00");
    ExpectBytes(std::pair<int32_t, OrderedMap<int32_t, int32_t>>(1, {{2, 3}}), "08 01 12 04 08 02 10 03");
}

}
}
