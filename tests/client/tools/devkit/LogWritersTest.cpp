#include <csignal>
#include <mutex>

#include <sys/resource.h>

#include "client/tools/devkit/writers/MLogFileWriter.h"
#include "client/tools/devkit/writers/MLogSpreadsheetWriter.h"
#include "demo/server/WebServer.h"
#include "engine/base/Json.h"
#include "engine/base/Xml.h"
#include "engine/net/TcpNetwork.h"
#include "tests/client/tools/devkit/KitLog.h"

namespace vanta {
namespace {

class LogWritersTest : public KitLog {
protected:
    static MLogData Entry(const std::string& message) { return {.message = message}; }
};

TEST_F(LogWritersTest, AFileIsACompleteDocumentAfterEachEntry) {
    MLogFileWriter writer;
    writer.logPath = "$PROJECT_NAME/log";
    std::string path = folder.path + "/saved/Vanta/log.json";
    writer.Init();
    EXPECT_EQ(Files::ReadText(path), "{\"root\":[\n]}");
    std::string entries;
    for (int index : {1, 2, 3}) {
        writer.Write(Entry("\"a\""));
        entries += (index > 1 ? ",\n" : "\n") + Entry("\"a\"").ToJSONString(index);
        EXPECT_EQ(Files::ReadText(path), "{\"root\":[" + entries + "\n]}");
    }
    EXPECT_EQ(Json::Parse(*Files::ReadText(path))["root"].Items().size(), 3);

    // The next one goes on with it.
    MLogFileWriter next;
    next.logPath = writer.logPath;
    next.Init();
    next.Write(Entry("b"));
    EXPECT_EQ(Files::ReadText(path), "{\"root\":[" + entries + ",\n" + Entry("b").ToJSONString(1) + "\n]}");

    writer.logFileType = LogFileType::XML;
    writer.Init();
    writer.Write(Entry("<a>"));
    writer.Write(Entry("b"));
    std::string xml = *Files::ReadText(folder.path + "/saved/Vanta/log.xml");
    EXPECT_EQ(xml, "<root>\n" + Entry("<a>").ToXMLString(4) + "\n" + Entry("b").ToXMLString(5) + "\n</root>");
    EXPECT_EQ(XmlElement::Parse(xml).children.size(), 2);
}

TEST_F(LogWritersTest, AFileThatIsNoLogIsLeftAlone) {
    folder.Write("saved/notes.json", "{\"notes\": []}");
    MLogFileWriter writer;
    writer.logPath = "notes";
    EXPECT_THROW(writer.Init(), std::runtime_error);
    EXPECT_THROW(writer.Write(Entry("a")), std::runtime_error);
    EXPECT_EQ(Files::ReadText(folder.path + "/saved/notes.json"), "{\"notes\": []}");
}

TEST_F(LogWritersTest, AFullDiskCostsNoMoreThanTheEntry) {
    MLogFileWriter writer;
    writer.logPath = "log";
    writer.Init();
    writer.Write(Entry("a"));
    const std::string path = folder.path + "/saved/log.json";
    const std::string before = *Files::ReadText(path);

    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    rlimit full{.rlim_cur = before.size() + 10, .rlim_max = usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_THROW(writer.Write(Entry("b")), std::runtime_error);
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(Files::ReadText(path), before);
    writer.Write(Entry("c"));
    EXPECT_EQ(Json::Parse(*Files::ReadText(path))["root"].Items().size(), 2);
}

// Stands in for the web script, and keeps what it is asked.
struct Script {
    std::string Answer(const std::string& path, const std::string& form) {
        std::lock_guard guard(lock);
        bool isPost = !form.empty();
        asked.push_back(isPost ? path + " " + form : path);
        if (isPost && busy-- > 0) return demo::Page("503 Service Unavailable", "sheet 1 is busy");
        if (!isPost && refusals-- > 0) return demo::Page("200 OK", refusal);
        return demo::Page("200 OK", isPost ? "" : R"({"status": 200, "id": "sheet 1"})");
    }
    std::vector<std::string> TakeAsked() {
        std::lock_guard guard(lock);
        return std::exchange(asked, {});
    }

    std::mutex lock;
    std::vector<std::string> asked;
    std::string refusal = R"({"status": 500})";
    int refusals = 0;
    int busy = 0;
    TcpNetwork network;
    demo::WebServer server{network, 0,
                           [this](const std::string& path, const std::string& form) { return Answer(path, form); }};
};

TEST_F(LogWritersTest, ASpreadsheetGetsTheSystemFirstAndThenEachEntry) {
    Script script;
    script.refusals = 1;
    MLogSpreadsheetWriter writer;
    writer.logPath = "a&b=c/$PROJECT_NAME";
    writer.scriptURL = script.server.Address("/log");
    writer.Init();
    writer.Write(Entry("a & b"));
    writer.Write(Entry("c"));
    EXPECT_EQ(writer.state(), LogWriterState::INITIALIZING);
    run.Run(1);
    EXPECT_EQ(writer.state(), LogWriterState::READY);
    std::vector<std::string> asked = script.TakeAsked();
    ASSERT_EQ(asked.size(), 5);
    EXPECT_EQ(asked[0], "/log?path=a%26b%3Dc%2FVanta");
    EXPECT_EQ(asked[1], asked[0]);
    EXPECT_TRUE(asked[2].starts_with("/log id=sheet%201&logData=%7B%20%22title")) << asked[2];
    EXPECT_TRUE(asked[2].ends_with("&type=ADDITION"));
    EXPECT_EQ(asked[3],
              "/log id=sheet%201&logData=" + HttpRequest::Escape(Entry("a & b").ToJSONString(1)) + "&type=LOG");
}

TEST_F(LogWritersTest, ABusySheetIsAskedAgain) {
    Script script;
    script.busy = 3;
    MLogSpreadsheetWriter writer;
    writer.scriptURL = script.server.Address("/log");
    writer.Write(Entry("a"));
    run.Run(1);
    // For the sheet, and for the system and the entry with three repetitions.
    EXPECT_EQ(script.TakeAsked().size(), 6);
}

TEST_F(LogWritersTest, WithoutAnAddressOrASheetNothingIsSent) {
    Script script;
    script.refusals = 100;
    MLogSpreadsheetWriter writer;
    writer.Init();
    writer.Write(Entry("a"));
    EXPECT_EQ(writer.state(), LogWriterState::NONE);
    writer.scriptURL = script.server.Address("/log");
    writer.Write(Entry("b"));
    run.Run(2);
    EXPECT_EQ(writer.state(), LogWriterState::ERROR);
    EXPECT_EQ(script.TakeAsked().size(), 5);
    // The address may hold a key.
    EXPECT_EQ(Logged().find("127.0.0.1"), std::string::npos);

    // A page that is no such script is left alone.
    script.refusal = "<html/>";
    MLogSpreadsheetWriter lost;
    lost.scriptURL = writer.scriptURL;
    lost.Write(Entry("c"));
    run.Run(1);
    EXPECT_EQ(lost.state(), LogWriterState::ERROR);
    EXPECT_EQ(script.TakeAsked().size(), 1);
}

}
}
