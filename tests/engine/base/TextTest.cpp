/*
 * Checks a text that can be absent as well as empty, and that passes for the standard string types
 * in calls, copies and comparisons.
 */
#include <string>
#include <string_view>

#include <gtest/gtest.h>

#include "engine/base/Text.h"

using namespace engine;

TEST(Text, AbsentReadsAsEmptyButEqualsNone) {
    Text text;
    EXPECT_TRUE(text == nullptr && text.Empty());
    EXPECT_EQ(std::string(text), "");
    // Absence converts to "" yet does not equal it, so a comparison with "" cannot tell whether a
    // text is absent.
    EXPECT_FALSE(text == "");
    EXPECT_FALSE(text == Text(""));
    text = "";
    EXPECT_TRUE(text == "" && text != nullptr);
    text = nullptr;
    EXPECT_EQ(text, Text());
    text.Edit().assign(40, 'a');
    EXPECT_EQ(text, std::string(40, 'a'));
}

TEST(Text, StandsInForAString) {
    auto length = [](const std::string& text) { return text.size(); };
    auto first = [](std::string_view text) { return text.front(); };
    Text text = std::string("name");
    std::string copy = text;
    copy = text;
    copy += text;
    EXPECT_EQ(copy, "namename");
    EXPECT_EQ(length(text), 4u);
    EXPECT_EQ(first(text), 'n');
    EXPECT_TRUE("name" == text && text == std::string("name") && text == std::string_view("name") && text != "Name");
}
