/*
 * Runs a CommandLine over typed text and checks the variables it fills, its exit code and what it
 * prints. The fixture binds its own members to the arguments, and Read turns a typed line into the
 * argument array that main would get. An empty answer means the program goes on, 0 that help was
 * shown and 2 that the input was wrong.
 */
#include <gmock/gmock.h>

#include "engine/base/CommandLine.h"
#include "engine/base/Strings.h"

using namespace engine;

namespace {

DECLARE_ENUM(Brush, uint8_t, Fine, Broad);

class CommandLineTest : public testing::Test {
protected:
    // The variables' values at this point are the defaults, which is why help can print 16x9 for
    // the size.
    CommandLineTest() {
        line.Add("FOLDER", "where they go", folder);
        line.Add("--port N", "where it listens", port);
        line.Add("--brush NAME", "Fine or Broad", brush);
        line.AddSize(width, height);
    }

    std::optional<int> Read(std::string_view typed) {
        // The first word stands for the program's path, as in main, and is not read as FOLDER.
        std::vector<std::string> words = {"build/paint"};
        for (std::string_view word : Split(typed, " ", EmptyPieces::Drop)) words.emplace_back(word);
        std::vector<const char*> arguments;
        // The pointers are taken only once all words are in place, because a growing vector moves
        // its strings and would leave earlier pointers dangling.
        for (const std::string& word : words) arguments.push_back(word.c_str());
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
        std::optional<int> exitCode = line.Read(static_cast<int>(arguments.size()), arguments.data());
        output = testing::internal::GetCapturedStdout();
        errors = testing::internal::GetCapturedStderr();
        return exitCode;
    }

    CommandLine line{"paint", "Paints pictures."};
    std::string folder;
    uint16_t port = 80;
    Brush brush = Brush::Fine;
    int width = 16;
    int height = 9;
    std::string output;
    std::string errors;
};

}

TEST_F(CommandLineTest, OptionsStandAnywhereAndTheLastOneCounts) {
    std::vector<std::string> keys;
    bool dry = false;
    line.Add("[KEY...]", "", keys);
    line.Add("--dry", "paints nothing", dry);
    // The second --brush wins over the first, and its value matches Broad in spite of the case.
    // The words left over fill FOLDER first, then the list.
    EXPECT_EQ(Read("--brush Fine out a --size 4x3 --dry b --brush broad"), std::nullopt);
    EXPECT_TRUE(dry);
    EXPECT_EQ(folder, "out");
    EXPECT_THAT(keys, testing::ElementsAre("a", "b"));
    EXPECT_EQ(brush, Brush::Broad);
    EXPECT_EQ(std::pair(width, height), std::pair(4, 3));
    EXPECT_EQ(port, 80);
    EXPECT_EQ(Read("out"), std::nullopt);
}

TEST_F(CommandLineTest, HelpIsNoFailure) {
    // Help wins even over an unknown option that stands before it, and nothing goes to the error
    // output.
    EXPECT_EQ(Read("--wrong --help"), 0);
    EXPECT_EQ(errors, "");
    EXPECT_EQ(output, R"(usage: paint FOLDER [OPTION...]
Paints pictures.
  FOLDER        where they go
  --port N      where it listens
  --brush NAME  Fine or Broad
  --size WxH    in pixels; 16x9 by default
)");
}

TEST_F(CommandLineTest, WhatIsWrongIsNamed) {
    // 65536 is one more than uint16_t holds. After --port the word --size counts as the next
    // option and not as a value, so the value is reported missing.
    const std::pair<std::string, std::string> cases[] = {
        {"", "FOLDER is missing"},
        {"out more", "unexpected argument \"more\""},
        {"out --prot 1", "unknown option --prot"},
        {"out --port", "--port needs a value"},
        {"out --port --size 4x3", "--port needs a value"},
        {"out --port 65536", "--port cannot be \"65536\""},
        {"out --brush Wet", "--brush cannot be \"Wet\""},
        {"out --size 4", "--size cannot be \"4\""},
        {"out --size 4x0", "--size cannot be \"4x0\""},
    };
    for (const auto& [typed, problem] : cases) {
        EXPECT_EQ(Read(typed), 2) << typed;
        EXPECT_THAT(errors, testing::StartsWith("paint: " + problem + "\nusage: paint"));
    }
}
