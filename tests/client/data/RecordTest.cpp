/*
 * Sends a made-up row of each registered record type through JSON and the binary form and back,
 * then pins exact bytes, cell conversions and the lookup of columns by name for chosen types.
 * FullRow builds its row from the type's own member list with values from ValueFor, so a new
 * member is covered without a change here. A round trip cannot notice a number that changed for
 * writing and reading alike; the fixed hex strings can, for the members they contain.
 */
#include "client/data/Columns.h"
#include "client/data/records/Effect.h"
#include "client/data/records/Event.h"
#include "client/data/records/Item.h"
#include "client/data/records/Pet.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Schedule.h"
#include "client/data/records/Spawn.h"
#include "client/data/records/Tools.h"
#include "client/data/records/Zone.h"
#include "client/wire/DataProtoModel.h"
#include "engine/base/Encoding.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

template <class T>
std::string HexOf(const T& row) {
    WireWriter writer;
    DataProtoModel::Write(row, writer);
    return ToHex(writer.Bytes());
}

template <class T>
T FromJson(std::string_view text) {
    T row;
    RecordType::Of(typeid(T)).FromJson(Json::Parse(text), &row);
    return row;
}

// Another one for each number.
Json ValueFor(const std::type_info& type, int number) {
    if (type == typeid(bool)) return number % 3 != 0;
    if (type == typeid(int32_t)) return number % 2 ? -number : 1000 * number;
    // So near the limit of 64 bits that a detour through double would change the number.
    if (type == typeid(int64_t)) return INT64_MAX - number;
    if (type == typeid(float)) return 0.1f * static_cast<float>(number);
    // LL keeps the product in 64 bits; as an int it would overflow from member 18 on.
    if (type == typeid(DateTime)) return Format("{0:o}", DateTime(2021, 3, 1) + TimeSpan(number * 123456789LL));
    // Korean letters and quotation marks put encoding and escaping to the test, while members 4, 8
    // and 12 get an empty text.
    return number % 4 == 0 ? "" : Format("칸 \"{0}\"", number);
}

Json FullRow(const RecordType& type) {
    Json row;
    for (const auto& [number, name, offset, cell] : type.members) {
        // A member numbered 0 gets null, so the row read back from the bytes must show null there
        // too.
        Json value = number == 0 ? Json() : ValueFor(cell->type, number);
        row.Set(name, cell->isList ? Json(Json::List{value, ValueFor(cell->type, number + 1)}) : value);
    }
    return row;
}

}

TEST(Record, EveryOneComesBackThroughBothForms) {
    ASSERT_EQ(RecordType::All().size(), 174);
    for (const RecordType* type : RecordType::All()) {
        SCOPED_TRACE(type->name);
        auto written = type->createSheet(*type), read = type->createSheet(*type);
        // The empty object adds a row of mere defaults, and the detour through text tests the
        // parser as well.
        written->ReadJson(Json::Parse(Json(Json::List{FullRow(*type), Json::Object()}).ToText()));
        WireWriter writer;
        written->WriteBinary(writer);
        read->ReadBinary(writer.Bytes());
        Json rows = read->ToJson();
        EXPECT_EQ(rows.Items().at(0).ToText(), FullRow(*type).ToText());
        // This also compares the second row, which FullRow does not describe.
        EXPECT_EQ(rows.ToText(), written->ToJson().ToText());
    }
}

TEST(Record, HasTheBytesThatServersAndToolsShare) {
    EXPECT_EQ(HexOf(ItemData{}), "");
    // 12 is member 2 with a length, here 0: a text set to empty is written, an unset one is not.
    // a501 is member 20 as four bytes, 0.5 with the lowest byte first, and d802 is member 43.
    EXPECT_EQ(HexOf(ItemData{.ItemName = "", .ItemWeight = 0.5f, .Remove = true}), "1200a5010000003fd80201");
    EXPECT_EQ(HexOf(ItemSetData{.ItemSetOptionStat03 = 5}), "d00105");
    // Lists repeat the tag before each value and keep their zeros: 7800 and 7807 are both member
    // 15.
    EXPECT_EQ(HexOf(PetData{.PetSkill = {0, 7}, .PetSkillProp = {1.5f}}), "7800780785010000c03f");
    EXPECT_EQ(HexOf(PetRewardListData{.PetId50Rate = 3}), "a80603");
    EXPECT_EQ(HexOf(EventHubPageInfo{}), "2a040801100f");
    EXPECT_EQ(HexOf(CommonEffectData{.index = 1, .description = "note", .filename = "f"}), "08011a0166");
    EXPECT_EQ(HexOf(CheatboxUIData{.command = {"a", nullptr, "b"}}), HexOf(CheatboxUIData{.command = {"a", "b"}}));
    // A negative int32 is widened to 64 bits first and so takes ten bytes after its tag 60.
    EXPECT_EQ(HexOf(ZoneSettingData{.DisableOnLight = -1, .EventApply = true}), "60ffffffffffffffffff01d80101");
    EXPECT_EQ(HexOf(AreaSettingData{.MainBGM = {0, 5}}), "38003805");
    EXPECT_EQ(HexOf(WaveMonster{.NextWaveType = eNextWaveType{7}, .Monster10Count = 2}), "2007d00102");
    // Neither the inherited id nor the zero leaves any bytes.
    EXPECT_EQ(HexOf(TestChild{{.id = 9}, 0, 7}), "1007");
    EXPECT_EQ(DataProtoModel::GetKeyImpl(typeid(ItemData)), 577);
}

TEST(Record, JsonTakesWhatASpreadsheetMakesOfItsCells) {
    // Id stays 7 although id follows with 8, yet servertype finds ServerType. A number that names
    // no day, like 99, is kept as it is.
    auto row = FromJson<ServerScheduleData>(R"({"Id": 7.0, "id": 8, "servertype": "game", "ServerEventTaskId": "12",
        "Enable": "TRUE", "ServerStartSchedule": 1, "StartDayOfWeek": ["Monday", 7, 99],
        "RandomTime": null, "Note": []})");
    EXPECT_TRUE(IsSame(row, {.Id = 7,
                             .ServerType = eServerType::Game,
                             .ServerEventTaskId = 12,
                             .ServerStartSchedule = true,
                             .Enable = true,
                             .StartDayOfWeek = {eDayOfWeek::Monday, eDayOfWeek::Saturday, eDayOfWeek{99}}}))
        << ToLogText(row);
    EXPECT_EQ(FromJson<ItemData>(R"({"ItemName": 12})").ItemName, "12");
    EXPECT_EQ(FromJson<EventHubPageInfo>(R"({"EventStartDate": "2021-03-01 12:30"})").EventStartDate,
              DateTime(2021, 3, 1, 12, 30));

    // 2147483648 is one more than an int32 holds; it is refused, not wrapped.
    for (auto [text, reason] : {std::pair{R"({"Id": 1.5})", "Id: \"1.5\" is no value"},
                                {R"({"Id": 2147483648})", "Id: \"2147483648\" is no value"},
                                {R"({"Id": [1]})", "Id: there are several values"},
                                {R"({"ServerType": "Moon"})", "ServerType: \"Moon\" is no value"},
                                {R"({"StartDayOfWeek": 1})", "StartDayOfWeek: 1 is no list"},
                                {"[]", "the row is no object"}}) {
        EXPECT_THAT(FailureOf([&] { FromJson<ServerScheduleData>(text); }), HasSubstr(reason));
    }
}

TEST(Record, ColumnsAreFoundByName) {
    RewardGroup row{.RewardListId01 = 5, .RewardListId20 = 1LL << 40, .RewardListId20Rate = 3};
    auto lists = NumberedColumns<int64_t, RewardGroup>("RewardListId{0:D2}");
    ASSERT_EQ(lists.size(), 20);
    EXPECT_EQ(lists.front()(row), 5);
    EXPECT_EQ(lists.back()(row), 1LL << 40);
    // A column of another type throws instead of being left out. The inner parentheses keep the
    // macro from splitting its argument at the comma.
    EXPECT_THROW((NumberedColumns<int32_t, RewardGroup>("RewardListId{0:D2}")), std::logic_error);
    EXPECT_EQ(GetMember<int32_t>(row, "RewardListId20Rate"), 3);
}

}
