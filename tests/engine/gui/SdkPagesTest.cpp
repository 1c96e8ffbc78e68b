/*
 * Shows a page of the sdk through the gui and strikes the back key twice. The first stroke closes
 * the page and is kept from the game; the second finds no page and reaches the game.
 */
#include "engine/gui/SdkPages.h"
#include "engine/object/FrameLoop.h"
#include "tests/engine/gui/TouchedGui.h"

namespace engine {
namespace {

class SdkPagesTest : public TouchedGui {};

TEST_F(SdkPagesTest, TheBackKeyClosesThePageAndNothingBehindIt) {
    int closed = 0, heard = 0;
    ScriptedSdk sdk;
    SdkPages pages(sdk);
    Subscription game = FrameLoop::At(Phase::Timers).Subscribe([&] { heard += input.WentDown(Key::Escape); });
    sdk.showPage("Help", [&] { ++closed; });
    run.Step();
    EXPECT_TRUE(Gui::Find("Help"));
    Strike(Key::Escape);
    EXPECT_TRUE(closed == 1 && heard == 0 && !Gui::Find("Help"));
    Strike(Key::Escape);
    EXPECT_TRUE(closed == 1 && heard == 1);
}

}
}
