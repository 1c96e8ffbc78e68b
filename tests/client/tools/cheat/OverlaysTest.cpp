// What developers see right on the screen.

#include <stdexcept>

#include "client/player/input/PickObject.h"
#include "client/tools/cheat/DebugDisplayer.h"
#include "client/tools/cheat/DebugPickObject.h"
#include "client/tools/cheat/GUILocker.h"
#include "engine/world/WorldDrawing.h"
#include "tests/client/player/PlayWorld.h"
#include "tests/engine/gui/TouchedGui.h"

namespace vanta {
namespace {

class DebugPickObjectTest : public PlayWorld {};

TEST_F(DebugPickObjectTest, ShowsWhereCharactersCanBeTouchedWhileItIsOn) {
    DebugPickObject& display = DebugPickObject::Instance();
    // Picking while the display is off must not collect any areas.
    PickObject::PickScreenPosZcc({});
    EXPECT_TRUE(display.RectList().empty());

    Ref<ZoneCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{1, 0, 1});
    display.SetDebugMode(true);
    // Switching on twice must count as once. Otherwise the sizes would be drawn twice, which the
    // search for a second match below would find.
    display.SetDebugMode(true);
    Me().Wait(0.1);
    // Half a unit above the ground, so that the point lies on the body and not at its feet.
    Vector2 middle = Newcomer::OnScreen(wolf->Object().Position() + Vector3{0, 0.5f, 0}).point;
    auto rect = std::ranges::find_if(display.RectList(), [&](const Rect& each) { return each.Contains(middle); });
    ASSERT_NE(rect, display.RectList().end());
    // The sizes are shown without decimals, so the expected text is rounded the same way.
    std::string sizes = Format("{0:f0} : {1:f0}", rect->width, rect->height);
    std::optional<Vector2> shown = Gui::Find(sizes);
    ASSERT_TRUE(shown) << Gui::ShownTexts();
    EXPECT_NEAR(shown->y, rect->y + rect->height / 2, 1);
    EXPECT_FALSE(Gui::Find(sizes, 1));
    // The character can still be touched.
    Me().Tap({middle.x, middle.y});
    EXPECT_EQ(Controller().currentPickingZC(), wolf);

    display.SetDebugMode(false);
    // After switching off, a further pick has to leave the list empty.
    PickObject::PickScreenPosZcc({});
    EXPECT_TRUE(display.RectList().empty());
    Me().Wait(0.1);
    EXPECT_EQ(Gui::ShownTexts(), "");
}

class DebugDisplayerTest : public TouchedGui {
protected:
    // How far below the top of the screen the middle of a line is.
    float DepthOf(std::string_view line) {
        std::optional<Vector2> place = Gui::Find(line);
        // Places count from the lower edge, hence the subtraction. A line that is not shown gives
        // -1, which no line on the screen can have.
        return place ? device.screen.Size().y - place->y : -1;
    }

    // It knows the cameras.
    WorldDrawing world;
};

TEST_F(DebugDisplayerTest, WritesItsLinesBelowEachOther) {
    Ref<DebugDisplayer> displayer = SceneObject::Create("lines")->Add<DebugDisplayer>();
    displayer->SetDebugTexts({"one", "two", "three"});
    run.Step();
    // Lines are 22 high, so they begin at 32, 54 and 76, and the middle is 11 further down.
    EXPECT_EQ(DepthOf("one"), 32 + 11);
    EXPECT_EQ(DepthOf("three"), 76 + 11);

    // The flag drops the three lines from before, so "four" becomes the first line.
    displayer->AddDebugTextLine("four", true);
    displayer->SetPos(0, 100);
    displayer->SetLineHeightWidth(30, 200);
    run.Step();
    EXPECT_EQ(Gui::ShownTexts(), "four\n");
    // The middle is at half of the width of 200. Its depth is the position 100, one line height of
    // 30 and half a line: 145.
    EXPECT_EQ(Gui::Find("four"), Vector2(100, device.screen.Size().y - 145));
}

TEST_F(DebugDisplayerTest, FollowsItsObjectOnTheScreen) {
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    Ref<DebugDisplayer> displayer = SceneObject::Create("lines")->Add<DebugDisplayer>();
    displayer->SetFollowActorPostion(true);
    displayer->SetPos(0, 0);
    displayer->AddDebugTextLine("here");
    Vector3 place{1, 2, 10};
    displayer->Object().SetPosition(place);
    run.Step();
    // With the position at zero, what remains below the object's point is one line height of 22
    // and half a line: 33.
    EXPECT_NEAR(DepthOf("here"), device.screen.Size().y - camera->WorldToScreen(place).y + 33, 1);
    // Now the object is behind the camera, where a projected point would be meaningless, so
    // nothing is drawn.
    displayer->Object().SetPosition({1, 2, -10});
    run.Step();
    EXPECT_EQ(Gui::ShownTexts(), "");
}

class GUILockerTest : public TouchedGui {};

TEST_F(GUILockerTest, LockedWidgetsLeaveTheOthersAsTheyWere) {
    std::string states;
    // Compares what the locker passes with the real state, so that a mismatch appears as "wrong"
    // in the sequence.
    auto note = [&](bool enabled) { states += enabled == Gui::IsEnabled() ? (enabled ? "on " : "off ") : "wrong "; };
    GUILocker::Lock(false, [&](bool enabled) {
        note(enabled);
        GUILocker::Lock(true, note);
        note(false);
    });
    // The lock has to be undone when the drawing inside throws, or all later widgets would stay
    // disabled. The last "on" proves it.
    EXPECT_THROW(GUILocker::Lock(false, [](bool) { throw std::runtime_error("a tool"); }), std::runtime_error);
    note(true);
    EXPECT_EQ(states, "off on off on ");
}

}
}
