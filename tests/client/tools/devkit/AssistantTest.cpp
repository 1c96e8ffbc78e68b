#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "client/tools/devkit/MClipingVerticalScrollView.h"
#include "client/tools/devkit/MCommandItem.h"
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/viewer/MLogPopup.h"
#include "client/tools/devkit/viewer/MViewer.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Preferences.h"
#include "tests/engine/gui/TouchedGui.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

MLogData MakeEntry(MLogLevel level, LogCategory category, std::string message) {
    MLogData entry;
    entry.level = level;
    entry.category = category;
    entry.message = std::move(message);
    return entry;
}

class Kettle : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Boil", &Kettle::Boil);
        member("Pour", &Kettle::Pour);
        member("Burst", &Kettle::Burst);
    }

    void Boil() { log += "boils "; }
    void Pour(std::string_view cups) { log += Format("pours {0} ", cups); }
    void Burst() { throw std::runtime_error("too much steam"); }

    std::string log;
};
REGISTER_KIND(Kettle);

class AssistantTest : public TouchedGui {
protected:
    ~AssistantTest() override { MDebug::commandItemList().clear(); }

    MViewer& Viewer() { return VArevorMain::Instance().viewer(); }
    void Open() {
        Viewer().isOpen = true;
        run.Step();
    }
    // Those of the messages that are shown, from the top.
    std::vector<std::string> ShownMessages() {
        run.Step();
        run.Step();
        const std::string texts = Gui::ShownTexts();
        std::vector<std::string> shown;
        for (std::string_view line : Split(texts, "\n")) {
            if (line.ends_with("storm")) shown.emplace_back(line);
        }
        return shown;
    }

    Preferences preferences;
};

TEST_F(AssistantTest, ItsBadgeOpensByTwoTouchesAndGoesWhereItIsDragged) {
    VArevorMain& assistant = VArevorMain::Instance();
    Viewer();
    run.Run(3);
    EXPECT_THAT(Gui::ShownTexts(), HasSubstr("33.3 ms\n(30 fps)"));
    Vector2 badge{20, device.screen.Size().y - 20};
    Vector2 away = badge + Vector2{300, -200};
    Do(Kind::TouchDown, badge);
    Do(Kind::TouchMove, away);
    Do(Kind::TouchUp, away);
    run.Run(1);
    for (Vector2 place : {badge, away}) {
        EXPECT_FALSE(Viewer().isOpen);
        for (int i = 0; i < 2; ++i) {
            Do(Kind::TouchDown, place);
            Do(Kind::TouchUp, place);
        }
    }
    EXPECT_TRUE(Viewer().isOpen);
    Tap("<b>||</b>");
    EXPECT_EQ(Clock::TimeScale(), 0);
    Tap("X");
    EXPECT_FALSE(Viewer().isOpen);

    Ref<SceneObject> second = SceneObject::Create("Second assistant");
    second->Add<VArevorMain>();
    EXPECT_FALSE(second);
    assistant.Object().Destroy();
    EXPECT_FALSE(VArevorMain::IsExistInstance());
    EXPECT_EQ(Clock::TimeScale(), 1);
    run.Step();
    EXPECT_EQ(Gui::ShownTexts(), "");
}

TEST_F(AssistantTest, ItsLogIsFilteredByLevelCategoryAndText) {
    Viewer().addLogData(MakeEntry(MLogLevel::INFO, LogCategory::Default, "a storm"));
    Viewer().addLogData(MakeEntry(MLogLevel::WARNING, LogCategory::Debug, "an ERRONEOUS storm"));
    Open();
    EXPECT_THAT(ShownMessages(), ElementsAre("a storm", "an ERRONEOUS storm"));
    // It arrives while the list is shown.
    Viewer().addLogData(MakeEntry(MLogLevel::ERROR, LogCategory::InGame, "an error in the storm"));
    EXPECT_THAT(ShownMessages(), ElementsAre("a storm", "an ERRONEOUS storm", "an error in the storm"));

    Tap("Filter text");
    run.Step();
    Type("err");
    EXPECT_THAT(ShownMessages(), ElementsAre("an ERRONEOUS storm", "an error in the storm"));
    Tap("ignoreCase");
    EXPECT_THAT(ShownMessages(), ElementsAre("an error in the storm"));
    Tap("ignoreCase");
    Tap("Warn");
    EXPECT_THAT(ShownMessages(), ElementsAre("an error in the storm"));
    EXPECT_EQ(preferences.GetInt("MLog isShowWarning"), 1);
    Tap("Warn");
    EXPECT_EQ(preferences.GetInt("MLog isShowWarning", 7), 0);
    Tap("Category list");
    Tap("Debug");
    EXPECT_THAT(ShownMessages(), ElementsAre("an ERRONEOUS storm"));

    MLogData inCode = MakeEntry(MLogLevel::ERROR, LogCategory::Debug, "an error in the code of a storm");
    inCode.isEngineError = true;
    Viewer().addLogData(inCode);
    Viewer().gui().logGUI().Clear();
    EXPECT_THAT(ShownMessages(), ElementsAre("an error in the code of a storm"));
    Viewer().gui().logGUI().RemoveEngineComplierLog();
    EXPECT_THAT(ShownMessages(), ElementsAre());
}

TEST_F(AssistantTest, ATouchOpensAnEntryAndADragDoesNot) {
    for (int i = 0; i < 100; ++i) {
        Viewer().addLogData(MakeEntry(MLogLevel::INFO, LogCategory::Default, Format("{0}. storm", i)));
    }
    Open();
    // The newest are in sight.
    EXPECT_EQ(ShownMessages().back(), "99. storm");
    Vector2 row = *Gui::Find("95. storm");
    Do(Kind::TouchDown, row);
    Do(Kind::TouchMove, row + Vector2{0, -60});
    Do(Kind::TouchMove, row + Vector2{0, -120});
    Do(Kind::TouchUp, row + Vector2{0, -120});
    std::string lowest = ShownMessages().back();
    EXPECT_NE(lowest, "99. storm");
    Tap("95. storm");
    EXPECT_THAT(ShownMessages(), ElementsAre("95. storm"));
    Tap("copy");
    EXPECT_EQ(device.readClipboard(), "95. storm");
    Tap("< Back");
    EXPECT_EQ(ShownMessages().back(), lowest);
    Viewer().addLogData(MakeEntry(MLogLevel::INFO, LogCategory::Default, "the last storm"));
    EXPECT_EQ(ShownMessages().back(), "the last storm");
}

TEST_F(AssistantTest, OnlyTheRowsInSightAreDrawn) {
    for (int i = 0; i < 100'000; ++i) {
        Viewer().addLogData(MakeEntry(MLogLevel::INFO, LogCategory::Default, Format("{0}. storm", i)));
    }
    Open();
    std::vector<std::string> shown = ShownMessages();
    EXPECT_EQ(shown.back(), "99999. storm");
    EXPECT_LT(shown.size(), 40u);
}

TEST_F(AssistantTest, CommandsAreCalledByTheirNames) {
    Ref<Kettle> kettle = SceneObject::Create("Kettle")->Add<Kettle>();
    for (auto name : {"Boil", "Pour", "Burst", "Freeze"}) MDebug::AddCommand(name, kettle);
    Open();
    Tap("COMMAND");
    Tap("Invoke");
    Tap("param");
    run.Step();
    Type("5");
    Tap("Invoke", 1);
    EXPECT_EQ(kettle->log, "boils pours 5 ");

    std::string faults;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { faults += entry.text; });
    Tap("Invoke", 2);
    EXPECT_THAT(faults, HasSubstr("too much steam"));
    EXPECT_TRUE(Gui::Find("Not Found"));
    EXPECT_FALSE(Gui::Find("Not Found", 1));
    kettle->Object().Destroy();
    run.Step();
    run.Step();
    EXPECT_TRUE(Gui::Find("Not Found", 3));
    EXPECT_FALSE(Gui::Find("Invoke"));
}

TEST_F(AssistantTest, AnErrorIsShownOverEverythingUntilItIsClosed) {
    MLogPopup::Show(MakeEntry(MLogLevel::ERROR, LogCategory::Default, "the first storm"));
    MLogPopup::Show(MakeEntry(MLogLevel::ERROR, LogCategory::Default, "the second storm"));
    EXPECT_THAT(ShownMessages(), ElementsAre("the first storm"));
    Do(Kind::TouchDown, {5, 5});
    EXPECT_TRUE(pointers.IsOverInterface());
    Do(Kind::TouchUp, {5, 5});
    Tap("X");
    run.Step();
    EXPECT_THAT(ShownMessages(), ElementsAre());
}

TEST_F(AssistantTest, ARowThatFailsEndsTheList) {
    MClipingVerticalScrollView list(20);
    for (auto name : {"sun storm", "snow storm", "sand storm"}) {
        list.itemList.push_back([name](Rect) {
            Gui::Label(name);
            if (std::string_view(name) == "snow storm") throw std::runtime_error("melted");
        });
    }
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("List", {0, 0, 200, 200});
        list.Draw();
    });
    EXPECT_THAT(ShownMessages(), ElementsAre("sun storm", "snow storm"));
}

}
}
