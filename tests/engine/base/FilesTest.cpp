/*
 * Works on real files in a test folder and checks that Files reads back what it wrote, lists names
 * in order, and reports failures by its return value and a log entry instead of throwing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "tests/TestFolder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The folder has a Korean name, so every path here also tests names outside ASCII.
class FilesTest : public testing::Test {
protected:
    FilesTest() { Files::CreateFolder(_folder); }

    // Has to stand before _folder, which is built from its path: members are initialised in the
    // order of their declaration.
    const TestFolder _testFolder;
    const std::string _folder = _testFolder.path + "/한글";
};

}

TEST_F(FilesTest, HoldWhatWasWritten) {
    std::string file = _folder + "/b.txt";
    EXPECT_FALSE(Files::Exists(file));
    EXPECT_TRUE(Files::Write(file, "\xEF\xBB\xBFone"));
    EXPECT_TRUE(Files::Append(file, " two"));
    // Read gives the bytes as they are, while ReadText drops the byte order mark.
    EXPECT_EQ(Files::Read(file), "\xEF\xBB\xBFone two");
    EXPECT_EQ(Files::ReadText(file), "one two");
    EXPECT_TRUE(Files::Replace(file, "three"));
    EXPECT_EQ(Files::Read(file), "three");

    Files::Write(_folder + "/a.txt", "");
    Files::CreateFolder(_folder + "/inner/most");
    Files::Write(_folder + "/inner/most/c.txt", "");
    // List leaves out folders and what they hold; ListAll goes down into them and gives paths
    // relative to the start.
    EXPECT_THAT(Files::List(_folder), ElementsAre("a.txt", "b.txt"));
    EXPECT_THAT(Files::ListAll(_folder), ElementsAre("a.txt", "b.txt", "inner/most/c.txt"));
    EXPECT_TRUE(Files::Delete(file));
    EXPECT_THAT(Files::List(_folder), ElementsAre("a.txt"));
}

TEST_F(FilesTest, FailuresAnswerAndNameTheFile) {
    std::string logged;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged = entry.text; });
    std::string missing = _folder + "/none/file";
    auto expectLogged = [&] {
        EXPECT_THAT(logged, HasSubstr(missing));
        // Cleared so that the next check cannot pass on an old message.
        logged.clear();
    };
    EXPECT_EQ(Files::Read(missing), std::nullopt);
    expectLogged();
    EXPECT_FALSE(Files::Write(missing, "x"));
    expectLogged();
    EXPECT_FALSE(Files::Replace(missing, "x"));
    expectLogged();
    EXPECT_FALSE(Files::Delete(missing));
    expectLogged();
    EXPECT_TRUE(Files::List(missing).empty());
    expectLogged();
    EXPECT_EQ(Files::Read(_folder), std::nullopt);
}

TEST_F(FilesTest, AReplacementThatFailsLeavesTheOldBytes) {
    std::string file = _folder + "/kept";
    Files::Write(file, "old");
    // A folder with something in it occupies the name kept.new, which makes Replace fail before
    // the old file is touched.
    Files::CreateFolder(file + ".new/in the way");
    EXPECT_FALSE(Files::Replace(file, "new"));
    EXPECT_EQ(Files::Read(file), "old");
}
