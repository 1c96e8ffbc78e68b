/*
 * Follows a log entry from its creation to its output. Entries are built from plain texts or from
 * parsed engine messages, then written as JSON and XML and parsed back, so that text is compared
 * as a reader would get it. Stack frames are checked by their places, method names and source
 * excerpts, with files that the tests write into the folder of the fixture.
 */
#include <fstream>

#include "client/tools/devkit/MEngineLogData.h"
#include "client/tools/devkit/MLogData.h"
#include "client/tools/devkit/MLogSystemInfoData.h"
#include "engine/base/Json.h"
#include "engine/base/Xml.h"
#include "tests/client/tools/devkit/KitLog.h"

namespace vanta {
namespace {

using MLogDataTest = KitLog;

// Mixes what either format could trip over: a closing tag, quotes, an ampersand, letters of
// several bytes, a backslash before an n, real line breaks, a control character and a format
// placeholder.
const std::string OddText = "\"</log>\" & <b>홍길동</b>\\n\r\n\t\x01{0}";

TEST_F(MLogDataTest, AnyTextGivesValidJSONAndXML) {
    MLogData data = MLogData::Create(MLogLevel::WARNING, LogCategory::InGame, OddText);
    // Fixed frames replace the captured ones, so the expected text does not depend on where the
    // test is called from.
    data.stackDataList = {
        std::make_shared<MLogStackData>(
            MLogStackData{.filePath = "C:\\Mail.cpp", .fullMethodName = "Send()", .line = 7}),
        std::make_shared<MLogStackData>(
            MLogStackData{.filePath = "Main.cpp", .fullMethodName = "Run<int>()", .line = 9}),
    };

    std::string line = data.ToJSONString(3);
    EXPECT_TRUE(line.starts_with(R"({ "index":"3", "level":"WARNING", "time":")")) << line;
    // The message has line breaks of its own; they must come out escaped, as one entry takes one
    // line.
    EXPECT_EQ(line.find('\n'), std::string::npos);
    Json json = Json::Parse(line);
    EXPECT_EQ(json["category"].AsText(), "InGame");
    EXPECT_EQ(json["message"].AsText(), OddText);
    // Frames after the first begin with a dash, and each one ends with a line break.
    EXPECT_EQ(json["stack"].AsText(), "C:\\Mail.cpp Line:7 - Send()\n-Main.cpp Line:9 - Run<int>()\n");

    XmlElement xml = XmlElement::Parse(data.ToXMLString(3));
    EXPECT_EQ(xml.attributes.At("level"), "WARNING");
    // XML has no way to hold the character 1, so a replacement character stands there. The rest
    // must come back unchanged.
    EXPECT_EQ(xml.text, ReplaceAll(OddText, "\x01", "\uFFFD"));
    ASSERT_EQ(xml.children.size(), 2);
    EXPECT_EQ(xml.children[1].text, "-Main.cpp Line:9 - Run<int>()");
}

// Writes an entry from a known method. Without noinline, Write might have no frame of its own. The
// line after Create keeps that call from being the last thing Write does.
struct Letter {
    [[gnu::noinline]] static MLogData Write() {
        MLogData data = MLogData::Create(MLogLevel::INFO, LogCategory::Default, "sent");
        data.message += "!";
        return data;
    }
};

TEST_F(MLogDataTest, AnEntryKnowsWhoWroteIt) {
    MLogData data = Letter::Write();
    ASSERT_GT(data.stackDataList.size(), 3);
    const MLogStackData& frame = *data.stackDataList[0];
    EXPECT_EQ(frame.shortMethodName, "Write");
    EXPECT_EQ(frame.fullMethodName, "vanta::Letter::Write()");
    EXPECT_EQ(frame.filePath, "tests/client/tools/devkit/MLogDataTest.cpp");
    // The searched text repeats the start of the first line in Write with its eight spaces of
    // indentation. Whoever edits that line must edit this one.
    EXPECT_NE(frame.sourceCode.find(Format("<color=white>{0}:         MLogData data = MLog", frame.line)),
              std::string::npos)
        << frame.sourceCode;
    // Compares the pointers, not the contents: a second entry from the same place shares the
    // frame.
    EXPECT_EQ(data.stackDataList[0], Letter::Write().stackDataList[0]);
}

TEST_F(MLogDataTest, AnExcerptEndsWithItsFile) {
    folder.Write("Code.cpp", "a\nb\nc\nd\ne\nf\n");
    auto excerpt = [&](const char* file, int line) {
        // The last argument is the number of lines shown on either side of the wanted one.
        return MLogStackData::GetSourceCode(folder.path + "/" + file, line, 1);
    };
    EXPECT_EQ(excerpt("Code.cpp", 1), "<b><size=13><color=white>1: a</color></size></b>\n2: b");
    // The line break at the end of the file does not count as a seventh line.
    EXPECT_EQ(excerpt("Code.cpp", 6), "5: e\n<b><size=13><color=white>6: f</color></size></b>");
    EXPECT_EQ(excerpt("Code.cpp", 9), "");
    EXPECT_EQ(excerpt("Code.cpp", -9), "");
    EXPECT_EQ(excerpt("Gone.cpp", 1), "");
}

TEST_F(MLogDataTest, EngineMessagesTellTheirPlaces) {
    struct {
        LogEntry entry;
        std::string message;
        std::string frames;
    } cases[] = {
        {{LogKind::Error, "Ui/Mail(2).txt(12,5): no such font: Big"}, "no such font: Big", "Ui/Mail(2).txt 12"},
        {{LogKind::Warning, "no place: (none)"}, "no place: (none)", ""},
        {{LogKind::Error, "brackets (x): none"}, "brackets (x): none", ""},
        {{LogKind::Info, "hello (1): you"}, "hello (1): you", ""},
        {{LogKind::Exception, "lost", "Mail.Send (int) (at Mail.cpp:12)\nRun (now)\nnothing\n) (at "},
         "lost",
         "Mail.cpp 12 Mail.Send| 0 Run"},
    };
    for (const auto& [entry, message, frames] : cases) {
        MLogData data = MLogData::Create(MLogLevel::INFO, LogCategory::Default, MEngineLogData::Parse(entry));
        EXPECT_EQ(data.message, message);
        // An exception sets neither of the two flags.
        EXPECT_EQ(data.isEngineError, entry.kind == LogKind::Error);
        EXPECT_EQ(data.isEngineWarn, entry.kind == LogKind::Warning);
        std::vector<std::string> found;
        for (const auto& frame : data.stackDataList) {
            std::string method = entry.kind == LogKind::Exception ? " " + frame->shortMethodName : "";
            found.push_back(Format("{0} {1}{2}", frame->filePath, frame->line, method));
        }
        EXPECT_EQ(Join(found, "|"), frames) << entry.text;
    }
}

TEST_F(MLogDataTest, TheSystemIsDescribedInTexts) {
    Json system = Json::Parse(MLogSystemInfoData::ToJSON());
    EXPECT_EQ(system["title"].AsText(), "SystemInfo");
    EXPECT_EQ(system.Members().size(), 9);
    for (const Json::Member& member : system.Members()) EXPECT_TRUE(member.value.IsText()) << member.name;
    // The size is a number inside a text; stoi throws if it does not begin with one.
    EXPECT_GT(std::stoi(system["systemMemorySize"].AsText()), 0);
}

}
}
