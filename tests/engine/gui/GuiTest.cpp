/*
 * Drives the gui with posted input and checks what its widgets answer. The tests hand Gui::Draw a
 * function that runs again in each frame until its Subscription leaves; widgets answer through
 * their return value or through the variable that they are given. The helpers of TouchedGui step
 * the run after what they post, so whatever a drawing function has written can be read right after
 * them. Windows are placed from the top left but fingers from below, hence the sums with the
 * screen's height.
 */
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/graphics/Texture.h"
#include "engine/text/Markup.h"
#include "tests/engine/gui/TouchedGui.h"

namespace engine {
namespace {

class GuiTest : public TouchedGui {};

TEST_F(GuiTest, WidgetsReactToTheFingerAndHideWhatIsBehind) {
    std::string log;
    bool isOn = false;
    int choice = 0;
    const std::vector<std::string> entries{"Rain", "안개"};
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Weather", {100, 100, 300, 200});
        if (Gui::Button("Calm")) log += "calm ";
        if (Gui::Toggle("Night", isOn)) log += isOn ? "night " : "day ";
        if (Gui::Choice("Kind", choice, entries)) log += entries[choice] + " ";
        // Holds until the end of the scope, so Storm is shown and can be found by its text, but
        // does not answer.
        Gui::Enabled enabled(false);
        if (Gui::Button("Storm")) log += "storm ";
    });
    // Night goes on and off again, and Storm adds nothing to the log. The tap on Kind only opens
    // the entries, one of which is then tapped by its own text.
    for (auto text : {"Calm", "Night", "Night", "Storm", "Kind"}) Tap(text);
    Tap("안개");
    EXPECT_EQ(log, "calm night day 안개 ");

    Do(Kind::TouchDown, *Gui::Find("Calm"));
    EXPECT_TRUE(pointers.IsOverInterface());
    Do(Kind::TouchUp, *Gui::Find("Calm"));
    Do(Kind::TouchDown, {10, 10});
    EXPECT_FALSE(pointers.IsOverInterface());
    Do(Kind::TouchUp, {10, 10});

    drawing.Leave();
    run.Step();
    EXPECT_EQ(Gui::ShownTexts(), "");
    // A point where the window was, 10 from its left edge and 30 below its top. Since nothing is
    // drawn there any more, nothing is hit.
    Do(Kind::TouchDown, {110, device.screen.Size().y - 130});
    EXPECT_FALSE(pointers.IsOverInterface());
}

TEST_F(GuiTest, WhoTypesIntoItIsHeardByNobodyElse) {
    std::string name = "wind";
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Weather", {100, 100, 300, 200});
        Gui::TextField("Name", name);
    });
    // No field has been tapped yet, so this text must not turn up in the name.
    Type("lost");
    Tap("Name");
    run.Step();
    EXPECT_TRUE(device.typingPlace);
    // Puts the cursor behind the last letter, so that what is typed is added at the end. Backspace
    // then takes away a whole Korean letter, which is three bytes in UTF-8.
    Strike(Key::End);
    Type("바람");
    Strike(Key::Backspace);
    EXPECT_EQ(name, "wind바");
    // The key stays down from here on. While the field is typed into, the game hears nothing of
    // it; once a tap elsewhere has ended the typing, the same held key gives a direction of (0,
    // 1).
    input.Post({.kind = Kind::KeyDown, .key = Key::W});
    run.Step();
    EXPECT_FALSE(input.WentDown(Key::W));
    EXPECT_EQ(input.Direction(), Vector2());
    Do(Kind::TouchDown, {10, 10});
    Do(Kind::TouchUp, {10, 10});
    run.Step();
    EXPECT_FALSE(device.typingPlace);
    run.Step();
    EXPECT_EQ(input.Direction(), Vector2(0, 1));
}

TEST_F(GuiTest, AListScrollsByTheFingerAndByItsOwner) {
    Vector2 position;
    float windowTop = 0;
    Subscription drawing = Gui::Draw([&] {
        // A loose window can be dragged itself, so the test also checks that its top stays at 0
        // while the list inside it scrolls.
        Gui::Window window("List", {0, 0, 200, 220}, Gui::WindowKind::Loose);
        windowTop = window.Area().y;
        Gui::Scroll scroll("rows", {180, 200}, position);
        Gui::Space({1000, 1000});
    });
    run.Step();
    run.Step();
    float top = device.screen.Size().y;
    auto drag = [&](Vector2 from, Vector2 way) {
        Do(Kind::TouchDown, from);
        Do(Kind::TouchMove, from + way / 2);
        Do(Kind::TouchMove, from + way);
        Do(Kind::TouchUp, from + way);
    };
    // The second one begins near the right edge.
    drag({150, top - 150}, {-100, 0});
    drag({150, top - 150}, {0, 50});
    // The content follows the finger: 100 to the left uncovers what lies 100 further right, and 50
    // upwards what lies 50 further down.
    EXPECT_NEAR(position.x, 100, 1);
    EXPECT_NEAR(position.y, 50, 1);
    EXPECT_EQ(windowTop, 0);
    position.y = 1'000'000;
    run.Step();
    run.Step();
    // The owner asked for far too much and is brought back to the end: 1000 of content less 200 of
    // view is 800, with some room for what else the list may take up.
    EXPECT_NEAR(position.y, 800, 20);
}

TEST_F(GuiTest, AListStaysWhereItIsUnderAWindowThatIsDragged) {
    Vector2 position;
    Subscription drawing = Gui::Draw([&] {
        {
            // The inner block closes the list and its window before the next one opens, so that
            // Note is a window of its own and not a part of the list.
            Gui::Window window("List", {0, 0, 400, 420}, Gui::WindowKind::Fixed);
            Gui::Scroll scroll("rows", {380, 400}, position);
            Gui::Space({100, 1000});
        }
        Gui::Window window("Note", {50, 50, 100, 100}, Gui::WindowKind::Loose);
    });
    run.Step();
    run.Step();
    // The middle of the way, since 1000 less 400 leaves 600 to scroll. A wrong scroll would show
    // in either direction.
    position.y = 300;
    float top = device.screen.Size().y;
    // This point, 100 from the left and from the top, lies over the list and also within Note,
    // which reaches from 50 to 150. Note is drawn later and lies on top, so the finger is meant
    // for it.
    Do(Kind::TouchDown, {100, top - 100});
    Do(Kind::TouchMove, {100, top - 130});
    Do(Kind::TouchMove, {100, top - 160});
    Do(Kind::TouchUp, {100, top - 160});
    EXPECT_EQ(position, Vector2(0, 300));
}

TEST_F(GuiTest, AScaleMagnifiesAllButTheScreen) {
    Subscription drawing = Gui::Draw([&] {
        Gui::Scale scale(2);
        Gui::Window window("Large", {10, 20, 100, 100}, Gui::WindowKind::Fixed);
        Gui::MoveTo({30, 40});
        Gui::Label("x", {}, {20, 20});
    });
    run.Step();
    run.Step();
    // Find answers with the middle of the label, hence the last 10, half of its 20. Window, offset
    // and label are all doubled, which gives 100 across and 140 from the top, but the height of
    // the screen is not.
    EXPECT_EQ(Gui::Find("x"), Vector2(2 * (10 + 30 + 10), device.screen.Size().y - 2 * (20 + 40 + 10)));
}

TEST_F(GuiTest, TextIsWrappedEvenWhereNoLetterFits) {
    float height = 0;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Narrow", {0, 0, 200, 220});
        Gui::MoveTo({0, 20});
        // No letter fits into a width of 1, so each line has to take one all the same.
        Gui::Label("바람 <b>wind</b>", {.fontSize = 10, .padding = 0, .wraps = true}, {1, 0});
        // Position is where the next widget would go. Less the 20 at which the label began, it
        // tells how much height the label took.
        height = Gui::Position().y - 20;
    });
    run.Step();
    run.Step();
    // A line for each letter, and a space below.
    EXPECT_EQ(height, 6 * 10 + 3);
}

TEST_F(GuiTest, TagsThatAreShownTakeNoMoreRoomThanTheirLetters) {
    Vector2 escaped;
    Vector2 plain;
    Subscription drawing = Gui::Draw([&] {
        escaped = Gui::Measure(EscapeMarkup("<x>"));
        plain = Gui::Measure("<x>");
    });
    run.Run(0.1);
    // Two widths of zero would also be equal, so there has to be a width at all.
    EXPECT_GT(plain.x, 0);
    EXPECT_EQ(escaped.x, plain.x);
}

TEST_F(GuiTest, AToolThatFailsOrLeavesHarmsNoOther) {
    Subscription leaving;
    // The subscription is declared first so that the function can end it from within. The call
    // that is under way still runs to its end, which shows last once, and the next frame has
    // neither text.
    leaving = Gui::Draw([&] {
        Gui::Window window("Leaving", {0, 0, 100, 100});
        Gui::Row row;
        Gui::Label("bye");
        leaving.Leave();
        Gui::Label("last");
    });
    Subscription failing = Gui::Draw([&] {
        // The exception below unwinds the scale, the window, the disabled state and the row. If
        // one of them stayed behind, Sound would be drawn too large, or would not answer, or would
        // have its widgets side by side.
        Gui::Scale scale(3);
        Gui::Window window("Failing", {0, 0, 100, 100});
        Gui::Enabled enabled(false);
        Gui::Row row;
        Gui::Label("half");
        throw std::runtime_error("broken");
    });
    int presses = 0;
    Subscription sound = Gui::Draw([&] {
        Gui::Window window("Sound", {400, 0, 100, 100});
        presses += Gui::Button("Press");
        Gui::Label("below");
    });
    run.Step();
    // The texts come in the order of drawing. What a function has shown before it throws stays,
    // hence half.
    EXPECT_EQ(Gui::ShownTexts(), "bye\nlast\nhalf\nPress\nbelow\n");
    Tap("Press");
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(Gui::ShownTexts(), "half\nPress\nbelow\n");
    // Rows of the screen count from below, so the smaller y is the lower one: below really stands
    // under the button and not beside it.
    EXPECT_LT(Gui::Find("below")->y, Gui::Find("Press")->y);
}

TEST_F(GuiTest, TheKeyboardIsWantedOnlyWhileSomebodyTypes) {
    std::string name;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Weather", {100, 100, 300, 200});
        Gui::TextField("Name", name);
    });
    run.Step();
    EXPECT_FALSE(device.typingPlace);
    // Goes round twice, because a field that was left must be ready to be typed into again.
    for (int i = 0; i < 2; ++i) {
        Tap("Name");
        run.Step();
        EXPECT_TRUE(device.typingPlace);
        Do(Kind::TouchDown, {10, 10});
        Do(Kind::TouchUp, {10, 10});
        run.Step();
        EXPECT_FALSE(device.typingPlace);
    }
}

TEST_F(GuiTest, WhatIsShownOutlivesARun) {
    int presses = 0;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Time", {0, 0, 200, 220});
        presses += Gui::Button("Step");
    });
    Tap("Step");
    // Ends the run and starts another in the same place, while the gui and the input live on. The
    // fixture destroys its run at the end, so there must be a living one here again.
    std::destroy_at(&run);
    std::construct_at(&run);
    run.Step();
    Do(Kind::TouchDown, *Gui::Find("Step"));
    EXPECT_TRUE(pointers.IsOverInterface());
    Do(Kind::TouchUp, *Gui::Find("Step"));
    EXPECT_EQ(presses, 2);
}

TEST_F(GuiTest, NothingIsLeftOfWhatIsNoLongerDrawn) {
    auto texture = std::make_shared<Texture>(2, 2, TextureFormat::Rgba8);
    run.Step();
    EXPECT_EQ(graphics.AllDrawn().size(), 0u);
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Picture", {0, 0, 100, 100});
        Gui::Image(texture, {50, 50});
    });
    run.Step();
    run.Step();
    EXPECT_GT(graphics.AllDrawn().size(), 1u);
    drawing.Leave();
    run.Step();
    EXPECT_EQ(graphics.AllDrawn().size(), 0u);
    // Only the test's own pointer is left, so neither the gui nor the drawing holds on to the
    // texture.
    EXPECT_EQ(texture.use_count(), 1);
}

TEST_F(GuiTest, AnIconThatIsAskedForInEachFrameIsLoadedOnce) {
    std::weak_ptr<Texture> icon;
    int loads = 0;
    Subscription drawing = Gui::Draw([&] {
        // Counts the frames that begin with nobody holding the icon: 1 in the first, since nothing
        // is loaded yet, and 1 more whenever it was dropped in between. The local pointer ends
        // with each call, so something else must keep the texture until the next frame.
        loads += icon.expired();
        Asset<Texture> loaded = content.LoadNow<Texture>("VArevor/pen");
        icon = loaded;
        Gui::Window window("Icon", {0, 0, 100, 100});
        Gui::Image(loaded, {16, 16});
    });
    for (int i = 0; i < 3; ++i) run.Step();
    EXPECT_EQ(loads, 1);
}

TEST_F(GuiTest, AWindowCanStillBeDraggedOnASmallerScreen) {
    Rect area;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Far", {600, 400, 100, 100});
        area = window.Area();
    });
    run.Step();
    EXPECT_EQ(area, Rect(600, 400, 100, 100));
    device.screen.width = 300;
    device.screen.height = 200;
    run.Step();
    run.Step();
    // More than 10 of the window must be left on the screen in both directions, so that a finger
    // can still take hold of it.
    EXPECT_LT(area.x, 300 - 10);
    EXPECT_LT(area.y, 200 - 10);
}

TEST_F(GuiTest, AFingerPressesItWhileAnotherSteersTheGame) {
    int presses = 0;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Time", {0, 0, 200, 220});
        presses += Gui::Button("Step");
    });
    run.Step();
    run.Step();
    // The first finger comes down beside the window and stays there while the second one presses
    // the button.
    Do(Kind::TouchDown, {10, 10});
    run.Step();
    for (Kind kind : {Kind::TouchDown, Kind::TouchUp}) {
        input.Post({.kind = kind, .finger = 1, .position = *Gui::Find("Step")});
        run.Step();
    }
    EXPECT_EQ(presses, 1);
    // What it lets go of there was not pressed.
    Do(Kind::TouchMove, *Gui::Find("Step"));
    Do(Kind::TouchUp, *Gui::Find("Step"));
    EXPECT_EQ(presses, 1);
    // Nor is what the system takes the finger from.
    Do(Kind::TouchDown, *Gui::Find("Step"));
    Do(Kind::TouchCancel, *Gui::Find("Step"));
    EXPECT_EQ(presses, 1);
}

TEST_F(GuiTest, ItGoesOnWhileTheGameStandsStill) {
    int presses = 0;
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Time", {0, 0, 200, 220});
        presses += Gui::Button("Step");
    });
    Clock::SetTimeScale(0);
    double before = Clock::GameTime();
    // Steps still come while the time scale is 0, and the button answers them, but game time does
    // not move.
    Tap("Step");
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(Clock::GameTime(), before);
    Clock::SetTimeScale(1);
    run.Step();
    EXPECT_GT(Clock::GameTime(), before);
}

}
}
