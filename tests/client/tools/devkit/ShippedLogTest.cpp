/*
 * Takes log entries through the kit as the game sets it up: settings are loaded, the loggers
 * initialised, the viewer opened, and then the texts on the screen are read. It also covers what
 * happens to entries once the assistant is destroyed and after a halt.
 */
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/MLogger.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/viewer/MViewer.h"
#include "tests/engine/gui/TouchedGui.h"

namespace vanta {
namespace {

// With the settings that the game ships with.
class ShippedLogTest : public TouchedGui {
protected:
    // The kit outlives the test.
    ~ShippedLogTest() override {
        // Otherwise the loggers in the static list would carry their writers into the next test.
        for (const auto& logger : MDebug::activeLoggerList()) logger->writerList.clear();
    }

    // Two steps give a new entry time to reach the screen.
    std::string Shown() {
        run.Step();
        run.Step();
        return Gui::ShownTexts();
    }
};

TEST_F(ShippedLogTest, EntriesReachTheAssistantAndErrorsAPopup) {
    using testing::HasSubstr;
    using testing::Not;
    MDebug::loadSetting();
    ASSERT_EQ(MDebug::state(), MDebug::State::READY);
    for (const auto& logger : MDebug::activeLoggerList()) logger->Init();
    VArevorMain::Instance().viewer().isOpen = true;

    MDebug::LogWarning(LogCategory::InGame, "The bell is cracked");
    EXPECT_THAT(Shown(), AllOf(HasSubstr("The bell is cracked"), Not(HasSubstr("Error Popup"))));
    MDebug::LogError(LogCategory::InGame, "The bell has fallen");
    // TestBody is the method that the test framework makes of this test, so the popup shows the
    // stack down to the caller.
    EXPECT_THAT(Shown(), AllOf(HasSubstr("The bell has fallen"), HasSubstr("Error Popup"), HasSubstr("TestBody()")));

    // Without the assistant, nobody brings it back.
    VArevorMain::Instance().Object().Destroy();
    run.Step();
    MDebug::Log(LogCategory::InGame, "The bell is silent");
    // Logging must not create the assistant as a side effect.
    EXPECT_FALSE(VArevorMain::IsExistInstance());

    // One that a halt has opened shows them, too.
    MDebug::Break();
    MDebug::Log(LogCategory::InGame, "The bell is mended");
    EXPECT_THAT(Shown(), HasSubstr("The bell is mended"));
}

}
}
