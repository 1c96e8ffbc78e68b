#include "client/tools/devkit/inspector/MEditWindow.h"
#include "client/tools/devkit/inspector/MInstanceMemberRefEditItem.h"
#include "client/tools/devkit/inspector/MInstanceWindow.h"
#include "client/tools/devkit/inspector/MStaticWatchWindow.h"
#include "tests/client/tools/devkit/Watched.h"
#include "tests/engine/gui/TouchedGui.h"

namespace vanta {
namespace {

using testing::HasSubstr;
using testing::Not;

class InspectorTest : public TouchedGui {
protected:
    // Replaces what stands in the editor.
    void Enter(std::string_view text) {
        Tap("Edit Value");
        run.Step();
        Strike(Key::End);
        for (int i = 0; i < 10; ++i) Strike(Key::Backspace);
        Type(text);
    }
    std::string Shown() {
        run.Step();
        return Gui::ShownTexts();
    }

    Ref<SceneObject> object = SceneObject::Create("Coach");
    Ref<Coach> coach = object->Add<Coach>();
};

TEST_F(InspectorTest, ValuesAreEditedOnlyWithSuchValues) {
    MInstanceWindow::ShowWindow({.instance = coach, .alias = "mine"});
    struct {
        std::string_view member;
        std::string_view wrong;
        std::string_view right;
        std::function<bool()> isSet;
    } cases[] = {
        {"seats", "12a", "12", [&] { return coach->seats == 12; }},
        {"isFull", "yes", "True", [&] { return coach->isFull; }},
        {"gear", "Second", "Reverse", [&] { return coach->gear == eGear::Reverse; }},
        {"speed", "", "90", [&] { return coach->log == "90 "; }},
        {"line", "", "South", [&] { return coach->line == "South"; }},
    };
    for (auto& [member, wrong, right, isSet] : cases) {
        Tap(member);
        if (!wrong.empty()) {
            Enter(wrong);
            Tap("Change");
            EXPECT_FALSE(isSet()) << member;
        }
        Enter(right);
        Tap("Change");
        EXPECT_TRUE(isSet()) << member;
        EXPECT_THAT(Shown(), Not(HasSubstr("Edit Window"))) << member;
    }
}

TEST_F(InspectorTest, WhatCannotBeChangedIsOnlyRead) {
    MInstanceWindow::ShowWindow({.instance = coach, .alias = "mine"});
    for (auto member : {"passengers", "[0]", "token"}) Tap(member);
    Enter("0000");
    Tap("Change");
    EXPECT_THAT(Shown(), HasSubstr("Edit Window"));
    EXPECT_EQ(coach->passengers[0].token, "1234");
}

TEST_F(InspectorTest, ADestroyedObjectLeavesANotice) {
    MInstanceWindow::ShowWindow({.instance = coach, .alias = "mine"});
    Tap("passengers");
    EXPECT_THAT(Shown(), HasSubstr("Count : 2"));
    Tap("[1]");
    Tap("age");
    EXPECT_THAT(Shown(), HasSubstr("Edit Window"));
    object->Destroy();
    EXPECT_THAT(Shown(), HasSubstr(std::string(MInstanceItem::DestroyedNotice)));
    EXPECT_THAT(Shown(), HasSubstr("Missing Object"));
    EXPECT_THAT(Shown(), Not(HasSubstr("Count")));
}

TEST_F(InspectorTest, TogglesHideMembers) {
    MInstanceWindow::ShowWindow({.instance = coach, .alias = "mine"});
    EXPECT_THAT(Shown(), Not(HasSubstr("fuel")));
    Tap("Declared only");
    EXPECT_THAT(Shown(), HasSubstr("fuel"));
    Tap("Public");
    EXPECT_THAT(Shown(), Not(HasSubstr("fuel")));
    EXPECT_THAT(Shown(), HasSubstr("speed"));
}

TEST_F(InspectorTest, AValueBehindFunctionsIsEditedUntilTheyFail) {
    float wind = 1.5f;
    bool isGone = false;
    auto get = [&] { return isGone ? throw std::runtime_error("gone") : wind; };
    auto set = [&](const float& value) { wind = value; };
    MEditWindow::ShowWindow(std::make_unique<MInstanceMemberRefEditItem<float>>(get, set, "wind"));
    Enter("0.25");
    Tap("Change");
    EXPECT_EQ(wind, 0.25f);

    MEditWindow::ShowWindow(std::make_unique<MInstanceMemberRefEditItem<float>>(get, set, "wind"));
    EXPECT_THAT(Shown(), HasSubstr("0.25"));
    isGone = true;
    EXPECT_THAT(Shown(), HasSubstr("Missing Object"));
}

TEST_F(InspectorTest, TheFinderLeadsToTheOnlyObjectOfAClass) {
    MStaticWatchWindow::Show();
    Tap("StaticWatch name");
    Type("COAC");
    EXPECT_THAT(Shown(), HasSubstr("search result : 1"));
    Tap("<b><color=orange>Coac</color></b>h");
    Tap("Instance");
    EXPECT_THAT(Shown(), HasSubstr("seats"));
    object->Add<Coach>();
    EXPECT_THAT(Shown(), HasSubstr("No members"));
}

}
}
