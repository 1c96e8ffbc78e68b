/*
 * Draws a window with a picture and a strip, then reads single pixels of the screen to see where
 * they have ended up. The gui counts from the top left but the screen's rows from below, and
 * ColorAt turns one into the other.
 */
#include "engine/content/Content.h"
#include "engine/graphics/Texture.h"
#include "engine/gui/Gui.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/ObjectRun.h"
#include "tests/engine/graphics/DrawnWorld.h"

namespace engine {
namespace {

class GuiPictureTest : public DrawnWorld {
protected:
    // A point that counts from the top left.
    ColorBytes ColorAt(int x, int y) { return graphics->ReadScreen().At(x, 47 - y); }

    Content content{"demo/content", "client/resources"};
    PointerEvents pointers;
    Gui gui;
    SteppedRun run;
};

TEST_F(GuiPictureTest, AWindowAndItsPicturesAreWhereTheyBelong) {
    const ColorBytes red(255, 0, 0);
    const ColorBytes green(0, 255, 0);
    const ColorBytes blue(0, 0, 255);
    auto picture = std::make_shared<Texture>(1, 2, TextureFormat::Rgba8);
    // Without blending, each half of the enlarged picture keeps one pure color.
    picture->filter = TextureFilter::Pixels;
    // From below.
    const uint8_t pixels[] = {0, 255, 0, 255, 255, 0, 0, 255};
    picture->Write({0, 0, 1, 2}, pixels);
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Blue", {10, 8, 30, 30}, Gui::WindowKind::Fixed, {.background = blue});
        Gui::MoveTo({10, 6});
        Gui::Image(picture, {8, 8});
        // Cut off at the window's edge.
        Gui::Fill({20, 20, 100, 4}, red);
    });
    run.Step();
    run.Step();
    // The picture starts at (10 + 10, 8 + 6) and is 8 high, so row 16 lies in its red upper half
    // and row 20 in its green lower one. The strip starts at (30, 28) and ends with the window at
    // x = 40: 34 is red, 50 is not.
    EXPECT_EQ(ColorAt(15, 12), blue);
    EXPECT_EQ(ColorAt(24, 16), red);
    EXPECT_EQ(ColorAt(24, 20), green);
    EXPECT_EQ(ColorAt(34, 30), red);
    EXPECT_NE(ColorAt(50, 30), red);
}

}
}
