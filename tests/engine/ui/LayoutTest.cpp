/*
 * Checks where rectangles end up below a canvas that fits the screen. Each test builds a small
 * tree with Add, changes a size, a parent or the screen, and compares corners and sizes. Those of
 * rectangles can be read at once after a change, while the canvas takes up a new screen, and
 * OnResized is told, only when a frame is run.
 */
#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenCanvas.h"

namespace engine {
namespace {

using testing::ElementsAre;

class LayoutTest : public testing::Test {
protected:
    Ref<Rectangle> Add(Ref<Rectangle> parent, Anchor anchor, Vector2 position, Vector2 size) {
        Ref<Rectangle> added = SceneObject::Create("element", &parent->Object())->Add<Rectangle>();
        added->SetAnchor(anchor);
        added->SetAnchoredPosition(position);
        added->SetSizeDelta(size);
        return added;
    }

    Device device;
    Interface interface;
    SteppedRun run;
    // Comes last, as members are made in the order of their declaration: the device, the interface
    // and the run are there before the canvas.
    Ref<Rectangle> root = &SceneObject::Create("root")->Add<ScreenCanvas>()->Element();
};

TEST_F(LayoutTest, AnchorsTieARectangleToItsParent) {
    Ref<Rectangle> panel = Add(root, Anchor::Center, {}, {400, 200});
    Ref<Rectangle> corner = Add(panel, Anchor::TopRight, {-10, -20}, {50, 30});
    Ref<Rectangle> filling = Add(panel, Anchor::Fill, {}, {-20, -40});

    // The panel is centred on 960, 540, so its upper right corner is at 1160, 640. The offset and
    // the size lead from there to 1100, 590: index 0 is the lower left corner, index 2 the upper
    // right.
    EXPECT_EQ(corner->Corners()[0], (Vector3{960 + 200 - 10 - 50, 540 + 100 - 20 - 30, 0}));
    // Between anchors that span the parent, the size delta is added to the parent's size: 400 - 20
    // and 200 - 40.
    EXPECT_EQ(filling->Size(), (Vector2{380, 160}));

    panel->SetSize(Axis::Horizontal, 600);
    EXPECT_EQ(corner->Corners()[2], (Vector3{960 + 300 - 10, 540 + 100 - 20, 0}));
    EXPECT_EQ(filling->Size(), (Vector2{580, 160}));

    // A place in the parent means the pivot's, wherever the anchors are.
    corner->Object().SetLocalPosition({0, 0, 0});
    EXPECT_EQ(corner->Corners()[2], (Vector3{960, 540, 0}));
    // The pivot, here the upper right corner, now lies at the panel's centre, which is 300 and 100
    // short of the anchor in the panel's own corner.
    EXPECT_EQ(corner->AnchoredPosition(), (Vector2{-300, -100}));
}

TEST_F(LayoutTest, TheCanvasCoversTheScreenInPixels) {
    Ref<Rectangle> corner = Add(root, Anchor::TopRight, {}, {192, 108});
    device.screen = {.width = 960, .height = 640};
    run.Step();
    // The canvas stays 1920 units wide and its height follows the screen's shape: 640 * 1920 / 960
    // = 1280. A unit is then half a pixel, so 192 x 108 units cover 96 x 54 pixels.
    EXPECT_EQ(root->Size(), (Vector2{1920, 1280}));
    EXPECT_EQ(corner->Corners()[2], (Vector3{960, 640, 0}));
    EXPECT_EQ(corner->Corners()[0], (Vector3{864, 586, 0}));
    EXPECT_TRUE(corner->Contains({900, 600}));
    EXPECT_FALSE(corner->Contains({860, 600}));
}

TEST_F(LayoutTest, TheCanvasTellsOfEveryChangeOfTheScreen) {
    int resized = 0;
    Subscription subscription = root->OnResized([&] { ++resized; });
    run.Step();
    EXPECT_EQ(resized, 0);
    // It is as many units wide as before.
    device.screen = {.width = 960, .height = 540};
    run.Step();
    run.Step();
    EXPECT_EQ(resized, 1);
}

TEST_F(LayoutTest, AWindowWithACanvasOfItsOwnKeepsItsSizeWhereverItIsMade) {
    Ref<Rectangle> window = &SceneObject::Create("window")->Add<Canvas>()->Element();
    window->SetSizeDelta({300, 200});
    run.Step();
    // A frame has passed while the window had no parent, so its size must outlast both that frame
    // and this move.
    window->Object().SetParent(&root->Object(), Placing::KeepLocal);
    EXPECT_EQ(window->Size(), (Vector2{300, 200}));
}

TEST_F(LayoutTest, MovingBelowAnotherParentKeepsThePlaceOnTheScreen) {
    Ref<Rectangle> left = Add(root, Anchor::BottomLeft, {100, 100}, {200, 200});
    Ref<Rectangle> card = Add(left, Anchor::TopLeft, {}, {20, 20});
    Vector3 corner = card->Corners()[0];
    Ref<Rectangle> right = Add(root, Anchor::TopRight, {}, {500, 300});
    card->Object().SetParent(&right->Object());
    EXPECT_EQ(card->Corners()[0], corner);
    // The offset that was measured from the right panel is now applied below the left one, so the
    // card moves.
    card->Object().SetParent(&left->Object(), Placing::KeepLocal);
    EXPECT_NE(card->Corners()[0], corner);
}

TEST_F(LayoutTest, ResizedComesOnceInAFrame) {
    Ref<Rectangle> panel = Add(root, Anchor::Center, {}, {400, 200});
    Ref<Rectangle> filling = Add(panel, Anchor::Fill, {}, {});
    std::vector<float> widths;
    Subscription resized = filling->OnResized([&] { widths.push_back(filling->Width()); });
    panel->SetSize(Axis::Horizontal, 500);
    // The size is up to date at once, but the event waits for the frame. The width of 500 is
    // therefore never told, and the later move, which changes no size, tells nothing.
    EXPECT_EQ(filling->Width(), 500);
    panel->SetSize(Axis::Horizontal, 600);
    EXPECT_THAT(widths, ElementsAre());
    run.Step();
    panel->SetAnchoredPosition({5, 5});
    run.Step();
    EXPECT_THAT(widths, ElementsAre(600));
}

}
}
