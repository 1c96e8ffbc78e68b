/*
 * Reads small CSV texts row by row through CsvReader and compares the fields, then checks that
 * broken quotes throw an error naming the line.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Csv.h"
#include "engine/base/DataError.h"

using namespace engine;
using testing::HasSubstr;

namespace {

using Rows = std::vector<std::vector<std::string>>;

// Next fills the same vector again for each row, so a copy is kept.
Rows ReadAll(CsvReader csv) {
    Rows rows;
    for (std::vector<std::string> row; csv.Next(row);) rows.push_back(row);
    return rows;
}

}

TEST(Csv, ReadsRowsOfFields) {
    // The byte order mark and empty lines vanish, while line breaks inside quotes stay as they
    // are. A quote counts as plain text once a field has begun without one.
    struct {
        const char* text;
        Rows rows;
    } cases[] = {
        {"", {}},
        {"\xEF\xBB\xBFKEY,Korean\r\na,가\r\n", {{"KEY", "Korean"}, {"a", "가"}}},
        {"a,,\n\n\r\n,b", {{"a", "", ""}, {"", "b"}}},
        {R"("a,b","say ""it""","",""""
c)",
         {{"a,b", "say \"it\"", "", "\""}, {"c"}}},
        {"\"two\r\nlines\",x\n", {{"two\r\nlines", "x"}}},
        {"in\"side, kept ", {{"in\"side", " kept "}}},
    };
    for (auto& [text, rows] : cases) EXPECT_EQ(ReadAll(CsvReader(text)), rows) << text;
}

TEST(Csv, BrokenQuotesEndTheReadingWithTheirLine) {
    for (const char* broken : {"a\n\"b\nc\"\n\"d\n\n", "a\n\"b\nc\"\n\"d\"e"}) {
        CsvReader csv(broken);
        std::vector<std::string> row;
        EXPECT_TRUE(csv.Next(row));
        EXPECT_TRUE(csv.Next(row));
        EXPECT_EQ(row[0], "b\nc");
        try {
            csv.Next(row);
            ADD_FAILURE() << broken;
        } catch (const DataError& error) {
            EXPECT_THAT(error.what(), HasSubstr("line 4"));
        }
    }
}
