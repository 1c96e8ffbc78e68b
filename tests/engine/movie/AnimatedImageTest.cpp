/*
 * Plays a two-picture animation on a raw image and checks the texture's pixels as time passes.
 * Files load in the background, so a test first runs until the picture is shown or the load has
 * had time to fail; bad files must leave nothing shown and one message.
 */
#include "engine/base/Encoding.h"
#include "engine/graphics/Texture.h"
#include "engine/movie/AnimatedImage.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/RawImage.h"
#include "tests/engine/content/ContentWorld.h"

namespace engine {
namespace {

// Two pixels by two: the upper ones are half-transparent red for half a second, then blue for another; the lower ones
// are clear.
const std::string RedAndBlue = FromBase64(
    "iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAYAAABytg0kAAAACGFjVEwAAAACAAAAAPONk3AAAAAaZmNUTAAAAAAAAAACAAAAAgAA"
    "AAAAAAAAAAEAAgAA5keNuAAAABFJREFUeJxj+M/A0ADCDDAAACn0Av+bvE7RAAAAGmZjVEwAAAABAAAAAgAAAAIAAAAAAAAAAAAB"
    "AAIAAH00Z2wAAAAUZmRBVAAAAAJ4nGNgYPj/H4KhAAAx4AP9BfNG5gAAAABJRU5ErkJggg==");

class AnimatedImageTest : public ContentWorld {
protected:
    AnimatedImageTest() {
        Write("content/blink.bytes", RedAndBlue);
        Write("content/half.bytes", RedAndBlue.substr(0, RedAndBlue.size() / 2));
        screen->Add<RawImage>();
        player = screen->Add<AnimatedImage>();
    }

    // Rows count from the bottom, so 1 is the upper row, which changes, and 0 the clear one.
    Color Seen(int y) const { return screen->Get<RawImage>()->GetTexture()->Pixel(0, y); }

    Ref<SceneObject> screen = SceneObject::Create("screen");
    Ref<AnimatedImage> player;
};

TEST_F(AnimatedImageTest, LoopsWithItsTransparencyWhileItIsSeen) {
    player->Play("blink.bytes");
    EXPECT_FALSE(player->IsShown());
    ASSERT_TRUE(run.RunUntil([&] { return player->IsShown(); }));
    const Color red = ColorBytes(255, 0, 0, 128), blue{0, 0, 1, 1};
    EXPECT_EQ(Seen(1), red);
    EXPECT_EQ(Seen(0).a, 0);
    for (Color next : {blue, red, blue, red}) {
        run.Run(0.5);
        EXPECT_EQ(Seen(1), next);
    }

    screen->SetActive(false);
    run.Run(0.7);
    EXPECT_EQ(Seen(1), red);
    screen->SetActive(true);
    run.Run(0.2);
    // The picture stood still while hidden, but its time went on: 0.7 + 0.2 = 0.9 s falls into the
    // blue half.
    EXPECT_EQ(Seen(1), blue);
    EXPECT_TRUE(logged.empty());
}

TEST_F(AnimatedImageTest, ShowsNothingOfADamagedFile) {
    for (const char* address : {"half.bytes", "none.bytes"}) {
        player->Play("blink.bytes");
        run.Run(0.3);
        EXPECT_TRUE(player->IsShown());
        player->Play(address);
        run.Run(3);
        EXPECT_FALSE(player->IsShown());
        // Showing the screen again must not bring a second message.
        screen->SetActive(false);
        screen->SetActive(true);
        run.Run(1);
        // Empties the log as well, so the next address is counted from zero.
        EXPECT_EQ(std::exchange(logged, {}).size(), 1u) << address;
    }
}

}
}
