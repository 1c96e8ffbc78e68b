#include <regex>
#include <stdexcept>

#include "client/tools/devkit/MAssert.h"
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/MLogLevelExtention.h"
#include "client/tools/devkit/MLogSettingData.h"
#include "client/tools/devkit/MLogger.h"
#include "client/tools/devkit/MUtilNumber.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/writers/MLogGUIWriter.h"
#include "client/tools/devkit/writers/MLogPopupWriter.h"
#include "tests/client/tools/devkit/KitLog.h"

namespace vanta {
namespace {

using MDebugTest = KitLog;

void LogOfEachKind() {
    MDebug::Log("a");
    MDebug::Log(LogCategory::Debug, "b");
    MDebug::Log(LogCategory::InGame, 3);
    MDebug::LogWarning(LogCategory::InGame, "d");
    MDebug::LogError(LogCategory::InGame, "e");
    MDebug::LogException(LogCategory::InGame, std::runtime_error("f"));
}

TEST_F(MDebugTest, OnlyTheEngineHearsOfItWithoutSettings) {
    MDebug::loadSetting();
    EXPECT_EQ(MDebug::state(), MDebug::State::FIRST);
    LogOfEachKind();
    EXPECT_EQ(Logged(), "a");
    std::string broken[] = {
        "",
        "<MLogSettingData>",
        "<Other/>",
        "<MLogSettingData><loggerList><MLogger><isActive>maybe</isActive></MLogger></loggerList></MLogSettingData>",
        "<MLogSettingData><loggerList>" + Logger(Writer("MLogPigeonWriter")) + "</loggerList></MLogSettingData>",
    };
    for (const std::string& document : broken) {
        SCOPED_TRACE(document);
        folder.Write("resources/Setting.xml", document);
        Logged();
        MDebug::loadSetting();
        EXPECT_EQ(MDebug::state(), MDebug::State::LOAD_ERROR);
        EXPECT_TRUE(Logged().starts_with("LogSettingData load error : "));
        LogOfEachKind();
        EXPECT_EQ(Logged(), "a");
    }
}

TEST_F(MDebugTest, LoggersTakeTheirLevelsAndCategories) {
    struct {
        std::string fields;
        std::string written;
    } cases[] = {
        {"", "a|[VArevor] a|[VArevor] 3|[VArevor] d|[VArevor] e|[VArevor] f"},
        {"<isWarnningEnable>false</isWarnningEnable>", "a|[VArevor] a|[VArevor] 3|[VArevor] e|[VArevor] f"},
        {"<isInfoEnable>false</isInfoEnable><isErrorEnable>false</isErrorEnable>", "a|[VArevor] d"},
        {"<loggerType>EDIT_ONLY</loggerType>", "a"},
        {"<isActive>false</isActive>", "a"},
    };
    for (const auto& [fields, written] : cases) {
        Load(fields + Writer("MLogConsoleWriter"));
        // A second time changes nothing.
        MDebug::loadSetting();
        Logged();
        LogOfEachKind();
        EXPECT_EQ(Logged(), written) << fields;
    }
}

TEST_F(MDebugTest, AWriterThatFailsIsLoggedOnceAndKeepsNothingFromTheOthers) {
    // Its folder is a file.
    folder.Write("saved/logs", "");
    LoadLoggers(Logger(Writer("MLogFileWriter", "<logPath>logs/today</logPath>")) +
                Logger(Writer("MLogConsoleWriter")));
    EXPECT_NE(Logged().find("cannot write"), std::string::npos);
    MDebug::Log(LogCategory::InGame, "a");
    MDebug::Log(LogCategory::InGame, "b");
    EXPECT_EQ(Logged(), "[VArevor] a|[VArevor] b");
    // Whoever opens the assistant anew learns why the file is missing.
    MDebug::activeLoggerList()[0]->Init();
    EXPECT_NE(Logged().find("cannot write"), std::string::npos);
}

TEST_F(MDebugTest, APlayersComputerWritesAFileNamedAfterTheTime) {
    Folders::Set({.writable = folder.path + "/saved", .shipped = "client/resources"});
    Load(Writer("MLogFileWriter"));
    MDebug::Log(LogCategory::InGame, "a");
    EXPECT_EQ(Logged(), "");
    std::vector<std::string> files = Files::List(folder.path + "/saved");
    ASSERT_EQ(files.size(), 1);
    EXPECT_TRUE(std::regex_match(files[0], std::regex(R"(\d{4}_\d\d_\d\d \d\d_\d\d_\d\d\.json)"))) << files[0];
}

TEST_F(MDebugTest, TheGameShipsWithAViewerAndAnErrorPopup) {
    MLogSettingData setting = MLogSettingData::Parse(Files::ReadText("client/resources/Setting.xml").value());
    std::erase_if(setting.loggerList, [](const auto& logger) { return !logger->isActive; });
    ASSERT_EQ(setting.loggerList.size(), 2);
    EXPECT_TRUE(dynamic_cast<MLogGUIWriter*>(setting.loggerList[0]->writerList.at(0).get()));
    EXPECT_TRUE(dynamic_cast<MLogPopupWriter*>(setting.loggerList[1]->writerList.at(0).get()));

    // Its categories look like those without settings.
    MDebug::SetDefault();
    for (const LogCategoryItem& item : MDebug::logCategory().categoryItemList) {
        EXPECT_EQ(setting.logCategory.GetCategoryColor(item.name).ToText(),
                  MDebug::logCategory().GetCategoryColor(item.name).ToText());
    }
}

struct Gate {
    static bool Check(const void* key) { return MAssert::AssertNotNull(key, "no key", true); }
};

TEST_F(MDebugTest, AFailedAssertionNamesItsCallerAndMayHaltTheGame) {
    EXPECT_TRUE(Gate::Check(this));
    EXPECT_EQ(Logged(), "");
    EXPECT_FALSE(Gate::Check(nullptr));
    std::string text = Logged();
    EXPECT_TRUE(text.starts_with("[vanta::Gate] Check() : no key\nFile -> tests/client/tools/devkit/MDebugTest.cpp ("))
        << text;
    EXPECT_EQ(Clock::TimeScale(), 0);
    // It lets the game go on.
    ASSERT_TRUE(VArevorMain::IsExistInstance());
    VArevorMain::Instance().Object().Destroy();
    run.Step();
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_THROW(MDebug::Assert(false), std::runtime_error);
}

TEST_F(MDebugTest, NumbersThatAreExactlyEpsilonApartDiffer) {
    EXPECT_TRUE(MUtilNumber::FloatsEqual(1, 1.25f, 0.5f));
    EXPECT_FALSE(MUtilNumber::FloatsEqual(1, 1.5f, 0.5f));
}

TEST_F(MDebugTest, LevelsAreBitFlags) {
    EXPECT_EQ(MLogLevelExtention::getAllLevelCode(), 7);
    EXPECT_TRUE(MLogLevelExtention::Contains(MLogLevel::WARNING, 3));
    EXPECT_FALSE(MLogLevelExtention::Contains(MLogLevel::ERROR, 3));
}

}
}
