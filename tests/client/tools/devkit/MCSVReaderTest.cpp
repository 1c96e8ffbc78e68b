#include <stdexcept>

#include <gtest/gtest.h>

#include "client/tools/devkit/MCSVReader.h"

namespace vanta {
namespace {

using Rows = std::vector<std::vector<std::string>>;

TEST(MCSVReaderTest, ReadsRowsAndQuotedFields) {
    struct {
        std::string text;
        Rows rows;
    } cases[] = {
        {"a,b\r\nc,d", {{"a", "b"}, {"c", "d"}}},
        {"a,b\r\n", {{"a", "b"}}},
        {"a,,b", {{"a", "", "b"}}},
        {"\"a,\r\nb\",c", {{"a,\r\nb", "c"}}},
        {"a,\"b\"\"c\"", {{"a", "b\"c"}}},
        {"a,\"b\"\r\nc", {{"a", "b"}, {"c"}}},
        {"a,b\nc,d", {{"a", "b\nc", "d"}}},
        {"a,\"b", {{"a", "b"}}},
        {"a\rb", {{"a"}, {"b"}}},
    };
    for (const auto& [text, rows] : cases) EXPECT_EQ(MCSVReader::Parse(text).resultData, rows) << text;
    EXPECT_THROW(MCSVReader::Parse(""), std::invalid_argument);
}

}
}
