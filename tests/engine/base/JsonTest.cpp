/*
 * Checks that Json keeps member order and number forms from parsing to writing, that typed reads
 * fall back to a default, and that damaged text raises DataError with its place. Reading goes
 * through Parse, lookups and the As methods, while building goes through Set and Add, and both
 * ends meet in ToText.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/DataError.h"
#include "engine/base/Json.h"

using namespace engine;
using testing::HasSubstr;

TEST(Json, ReadsAndWritesInOrder) {
    // The text must come back byte for byte, so 3.0 may not shrink to 3, and the largest 64-bit
    // integer may not pass through a double.
    const char* text =
        R"({"z":1,"a":[true,null,-5,0.07,1e+20,3.0,9223372036854775807],"text":"한 \"글\"\n\u0001","":{},"none":[]})";
    Json value = Json::Parse(text);
    EXPECT_EQ(value.ToText(), text);
    EXPECT_EQ(Json::Parse(value.ToText(JsonLayout::Indented)), value);
    EXPECT_EQ(Json::Parse(R"({"a":[1,{"b":2}],"c":[]})").ToText(JsonLayout::Indented), R"({
    "a": [
        1,
        {
            "b": 2
        }
    ],
    "c": []
})");
}

TEST(Json, AnswersTheDefaultForWhatIsNotThere) {
    const Json value = Json::Parse(R"({"port":7000,"big":5000000000,"whole":3.0,"part":3.5,"name":"a","on":true})");
    EXPECT_EQ(value["port"].AsInt(1), 7000);
    // A missing member answers a value that can itself be searched, so a chain of names needs no
    // checks between.
    EXPECT_EQ(value["none"]["deeper"].AsInt(1), 1);
    // Five billion does not fit 32 bits, so the default comes back rather than a cut number.
    // Likewise 3.0 reads as 3 but 3.5 gives the default.
    EXPECT_EQ(value["big"].AsInt(1), 1);
    EXPECT_EQ(value["big"].AsInt64(), 5000000000);
    EXPECT_EQ(value["whole"].AsInt(), 3);
    EXPECT_EQ(value["part"].AsInt(1), 1);
    EXPECT_EQ(value["part"].AsFloat(), 3.5f);
    EXPECT_EQ(value["port"].AsDouble(), 7000);
    EXPECT_EQ(value["name"].AsText(), "a");
    EXPECT_EQ(value["port"].AsText("b"), "b");
    EXPECT_EQ(value["on"].AsBool(), true);
    EXPECT_EQ(value["name"].AsBool(true), true);
    EXPECT_TRUE(value["name"].Items().empty());
}

TEST(Json, FindsNamesWhateverTheirCaseAfterTheExactOne) {
    const Json row = Json::Parse(R"({"ID":1,"Id":2})");
    EXPECT_EQ(row.Find("id"), nullptr);
    // Without an exact match the first in order wins, so ID comes before Id.
    EXPECT_EQ(row.FindAnyCase("id")->AsInt(), 1);
    EXPECT_EQ(row.FindAnyCase("Id")->AsInt(), 2);
    EXPECT_EQ(row.FindAnyCase("i"), nullptr);
}

TEST(Json, IsBuiltByHand) {
    Json request;
    request.Set("id", 7);
    request.Set("share", 0.1f);
    // Setting a name again replaces its value but keeps its place at the front.
    request.Set("id", "eight");
    // The literal is split because the b would otherwise be read as a further hex digit of the
    // escape.
    request.Set("broken", std::string("a\xFF") + "b");
    Json list;
    list.Add(true);
    list.Add(Json::Object{{"x", 1u}});
    request.Set("list", list);
    EXPECT_EQ(request.ToText(), R"({"id":"eight","share":0.1,"broken":"a�b","list":[true,{"x":1}]})");
}

TEST(Json, DamageIsReportedWithItsPlace) {
    struct {
        std::string text;
        const char* reason;
    } cases[] = {
        {"{\n  \"a\": 1,\n  \"b\" 2}", "line 3, column 7"},
        {"", "line 1, column 1"},
        {"[1,", "line 1, column 4"},
        {"[1] 2", "line 1, column 5"},
        {"\"a\xFF\"", "line 1, column 3"},
        {"1e999", "number overflow"},
        {std::string(100000, '['), "too deeply"},
    };
    for (auto& [text, reason] : cases) {
        try {
            Json::Parse(text);
            // Reached only if Parse accepts the text. The text is cut since one case is 100000
            // brackets long.
            ADD_FAILURE() << text.substr(0, 20);
        } catch (const DataError& error) {
            EXPECT_THAT(error.what(), HasSubstr(reason));
        }
    }
}
