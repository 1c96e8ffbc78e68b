/*
 * Checks what the interface draws and what it answers to touch. The first tests draw real frames,
 * read the screen back and compare colours at chosen points, while the later ones run on a
 * counting device and compare draw calls, uploads and triangles. A helper places elements by their
 * lower left corner within a parent, so nested positions add up. Changes reach the screen or the
 * counts with the next step of the run, which is why a step comes before a reading, whereas hit
 * tests and text measures also answer right after a change.
 */
#include <memory>
#include <vector>

#include <gmock/gmock.h>

#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/input/PointerEvents.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectMask.h"
#include "tests/engine/content/ContentWorld.h"
#include "tests/engine/ui/DrawnInterface.h"

namespace engine {
namespace {

using testing::ElementsAre;

// The components are all 0 or 1, so colours read back from the screen can be compared for
// equality.
constexpr Color Red{1, 0, 0, 1};
constexpr Color Green{0, 1, 0, 1};
constexpr Color Blue{0, 0, 1, 1};
// Expected wherever no element covers the screen.
constexpr Color Black{0, 0, 0, 1};

// An element with its lower left corner and its size in interface units.
template <class T>
Ref<T> Add(Ref<Component> parent, const Rect& place) {
    // The rectangle is placed before T is added, so T begins with its final place. Within a parent
    // at (100, 100), a place of (100, -100) lands at (200, 0).
    Ref<Rectangle> added = SceneObject::Create("element", &parent->Object())->Add<Rectangle>();
    added->SetAnchor(Anchor::BottomLeft);
    added->SetAnchoredPosition({place.x, place.y});
    added->SetSizeDelta({place.width, place.height});
    return added->Object().Add<T>();
}

// The sprite takes in the whole picture. The Pixels filter keeps neighbouring colours from
// blending, so points close to an edge still give a pure colour.
Asset<Sprite> MakeSprite(const Picture& picture, Edges border = {}) {
    Rect area{0, 0, static_cast<float>(picture.Width()), static_cast<float>(picture.Height())};
    auto texture = std::make_shared<Texture>(picture);
    texture->filter = TextureFilter::Pixels;
    return std::make_shared<Sprite>(texture, area, Vector2{0.5f, 0.5f}, border);
}

using PictureTest = DrawnInterface;

// A text that was hidden and then scaled up from zero must end with as many lit pixels as before,
// so nothing made for the small sizes may remain.
TEST_F(PictureTest, ATextGrowsFromNothing) {
    auto label = Add<Label>(canvas, {0, 0, 1000, 1000});
    label->SetText("MMMM");
    // Draws one frame and counts the pixels whose red exceeds 0.1, which ignores the faintest
    // edges of letters.
    auto lit = [this] {
        run.Step();
        Picture picture = graphics->ReadScreen();
        int count = 0;
        for (int x = 0; x < picture.Width(); ++x) {
            for (int y = 0; y < picture.Height(); ++y) count += picture.At(x, y).r > 0.1f;
        }
        return count;
    };
    int usual = lit();
    EXPECT_GT(usual, 0);
    label->Object().SetActive(false);
    // Called for its frame alone: the hidden state has to be drawn once before the label returns.
    lit();
    label->Object().SetActive(true);
    // Zero comes first because a text without any size is the hard case to recover from.
    for (float scale : {0.0f, 0.5f, 1.0f}) {
        label->Object().SetLocalScale({scale, scale, 1});
        lit();
    }
    EXPECT_EQ(lit(), usual);
}

TEST_F(PictureTest, TheTreeIsTheOrderOfDrawing) {
    auto back = Add<Image>(canvas, {0, 0, 400, 100});
    auto inner = Add<Canvas>(canvas, {100, 0, 300, 100});
    auto middle = Add<Image>(inner, {0, 0, 300, 100});
    auto front = Add<Image>(canvas, {200, 0, 200, 100});
    back->SetColor(Red);
    middle->SetColor(Green);
    front->SetColor(Blue);
    std::vector<Vector2> points{{50, 50}, {150, 50}, {250, 50}, {450, 50}};
    // The points lie at x = 50 on back alone, at 150 on back and middle (inner spans 100 to 400),
    // at 250 on all three, and at 450 on none.
    EXPECT_THAT(Seen(points), ElementsAre(Red, Green, Blue, Black));
    front->Object().SetFirst();
    // As the first child, front is drawn beneath back and inner, so at x = 250 the green of middle
    // wins.
    EXPECT_THAT(Seen(points), ElementsAre(Red, Green, Green, Black));
    inner->SetEnabled(false);
    // Disabling a canvas takes the images in it off the screen too. Back still hides front, which
    // has been first since the reordering.
    EXPECT_THAT(Seen(points), ElementsAre(Red, Red, Red, Black));
    back->SetEnabled(false);
    EXPECT_THAT(Seen(points), ElementsAre(Black, Black, Blue, Black));
}

TEST_F(PictureTest, MasksWithinMasksShowWhatTheyHaveInCommon) {
    auto outer = Add<RectMask>(canvas, {100, 100, 200, 200});
    auto inner = Add<RectMask>(outer, {100, -100, 200, 400});
    auto canvasWithin = Add<Canvas>(inner, {0, 0, 100, 100});
    auto image = Add<Image>(canvasWithin, {-500, -500, 1500, 1500});
    image->SetColor(Red);
    // Outer spans 100 to 300 both ways, and inner spans 200 to 400 across and 0 to 400 up. They
    // share x 200 to 300 and y 100 to 300, which holds only the second point. The canvas between
    // mask and image must not lift the clipping.
    std::vector<Vector2> points{{150, 150}, {250, 150}, {350, 150}, {250, 50}, {250, 350}};
    EXPECT_THAT(Seen(points), ElementsAre(Black, Red, Black, Black, Black));
    // Also where it is turned.
    image->Object().SetLocalRotation(Quaternion::Euler({0, 0, 30}));
    EXPECT_THAT(Seen(points), ElementsAre(Black, Red, Black, Black, Black));
    // Inner moves along with its parent and now starts at x = 300, so the common part becomes x
    // 300 to 400.
    outer->Element().SetAnchoredPosition({200, 100});
    EXPECT_THAT(Seen(points), ElementsAre(Black, Black, Red, Black, Black));
}

TEST_F(PictureTest, GroupsFadeAllThatIsInThem) {
    auto outer = Add<FadeGroup>(canvas, {0, 0, 100, 100});
    auto inner = Add<FadeGroup>(outer, {0, 0, 100, 100});
    auto image = Add<Image>(inner, {0, 0, 100, 100});
    image->SetColor({1, 1, 1, 0.8f});
    outer->SetAlpha(0.5f);
    inner->SetAlpha(0.5f);
    // The alphas multiply: 0.8 * 0.5 * 0.5 = 0.2 of white over black.
    EXPECT_NEAR(Seen({50, 50}).r, 0.2f, 0.01f);
    outer->SetAlpha(0);
    EXPECT_EQ(Seen({50, 50}), Black);
    // An alpha of zero hides the image but leaves it open to touch. Clearing touchable on the
    // group is what closes it, for everything inside.
    EXPECT_EQ(interface.HitTest({5, 5}), Ref<SceneObject>(&image->Object()));
    outer->touchable = false;
    EXPECT_EQ(interface.HitTest({5, 5}), nullptr);
}

TEST_F(PictureTest, ATextureThatCoversIsCroppedInsteadOfStretched) {
    Picture picture(3, 3, Red);
    picture.At(1, 1) = Green;
    auto texture = std::make_shared<Texture>(picture);
    texture->filter = TextureFilter::Pixels;
    auto image = Add<RawImage>(canvas, {0, 0, 300, 100});
    image->SetTexture(texture);
    // Stretched, the three rows are about 33 units high each, so y = 10 falls in the red bottom
    // row.
    EXPECT_EQ(Seen({150, 10}), Red);
    image->SetCovers(true);
    // Covering keeps the texels square. At 300 units wide each is 100 across, and the 100 units of
    // height leave just the middle row: green in the middle, red at x = 50.
    EXPECT_THAT(Seen({{150, 10}, {150, 90}, {50, 50}}), ElementsAre(Green, Green, Red));
    image->Element().SetSizeDelta({100, 300});
    // In a tall element the middle column remains instead, with its red bottom texel at y = 50.
    EXPECT_THAT(Seen({{10, 150}, {90, 150}, {50, 50}}), ElementsAre(Green, Green, Red));
}

TEST_F(PictureTest, AnImageGrowsWithItsFill) {
    auto image = Add<Image>(canvas, {0, 0, 200, 200});
    image->SetColor(Red);
    image->SetFill(0.25f);
    // A quarter of 200 units is 50, so the straight directions change colour 50 units from the
    // side they start at. The two turning ones start at the top centre and fill one upper quarter,
    // which ends at y = 100.
    struct {
        FillDirection direction;
        Vector2 seen;
        Vector2 hidden;
    } cases[] = {
        {FillDirection::Right, {40, 100}, {60, 100}},      {FillDirection::Left, {160, 100}, {140, 100}},
        {FillDirection::Up, {100, 40}, {100, 60}},         {FillDirection::Down, {100, 160}, {100, 140}},
        {FillDirection::Clockwise, {190, 110}, {190, 90}}, {FillDirection::CounterClockwise, {5, 110}, {5, 90}}};
    for (auto& [direction, seen, hidden] : cases) {
        image->SetFillDirection(direction);
        EXPECT_THAT(Seen({seen, hidden}), ElementsAre(Red, Black)) << EnumName(direction);
    }
}

TEST_F(PictureTest, BordersKeepTheirSize) {
    Picture picture(40, 40, Green);
    for (int i = 0; i < 40; ++i) {
        // Reddens the ten left columns and the ten top rows; row 39 is the top.
        for (int edge = 0; edge < 10; ++edge) picture.At(edge, i) = picture.At(i, 39 - edge) = Red;
    }
    auto image = Add<Image>(canvas, {0, 0, 800, 200});
    image->SetSprite(MakeSprite(picture, {.left = 10, .top = 10}));
    // The borders stay 10 units thick although the image is stretched to 800 x 200: red ends at x
    // = 10 on the left and begins at y = 190 at the top. The right and bottom have no border and
    // stay green.
    EXPECT_THAT(Seen({{5, 5}, {15, 5}, {795, 5}, {400, 185}, {400, 195}}), ElementsAre(Red, Green, Green, Green, Red));
    // Just the borders count as the wanted width: 10 on the left and 0 on the right.
    EXPECT_EQ(image->PreferredSize(Axis::Horizontal), 10);
    image->SetTiled(true);
    // Tiled, the whole picture repeats every 40 units with its red columns, so x = 45 matches x =
    // 5 and x = 55 matches x = 15.
    EXPECT_THAT(Seen({{5, 5}, {15, 5}, {45, 5}, {55, 5}}), ElementsAre(Red, Green, Red, Green));
}

// Nothing is drawn; what would be is counted.
class InterfaceTest : public testing::Test {
protected:
    // Members are made in the order they are declared, so the root canvas is created when the
    // devices, the interface and the run already exist.
    Device device;
    Input input;
    PointerEvents pointers;
    CountingDevice graphics;
    Interface interface;
    SteppedRun run;
    Ref<ScreenCanvas> canvas = SceneObject::Create("root")->Add<ScreenCanvas>();
};

TEST_F(InterfaceTest, ElementsShareDrawCallsAndAStillScreenCostsNothing) {
    std::vector<Asset<Sprite>> sprites;
    for (int i = 0; i < 6; ++i) sprites.push_back(MakeSprite(Picture(4, 4)));
    std::vector<Ref<Image>> images;
    for (int i = 0; i < 300; ++i) {
        images.push_back(Add<Image>(canvas, {i * 5.0f, 0, 5, 5}));
        // Some are of a plain colour.
        if (i % 7 < 6) images.back()->SetSprite(sprites[i % 7]);
    }
    Add<Label>(canvas, {0, 500, 500, 100})->SetText("6 x 7");
    // Takes one step and returns the uploads of that frame, so every call advances the run.
    auto uploads = [&] {
        run.Step();
        return graphics.Counts().uploads;
    };
    EXPECT_GT(uploads(), 0);
    // Six textures, plain colour and letters all fit into a single draw call.
    EXPECT_EQ(graphics.Counts().drawCalls, 1);
    // 300 images of two triangles each, plus two for each of the three visible letters in "6 x 7".
    EXPECT_GE(graphics.Counts().triangles, 600 + 2 * 3);
    EXPECT_EQ(uploads(), 0);
    EXPECT_EQ(graphics.Counts().drawCalls, 1);

    images[0]->Element().SetAnchoredPosition({7, 7});
    EXPECT_EQ(uploads(), 1);
    EXPECT_EQ(uploads(), 1) << "what has come to rest is drawn sharp";
    EXPECT_EQ(uploads(), 0);
    // The fade has length 1: the frame after 0.5 still uploads, and the frame after 1.5 finds it
    // finished and uploads nothing.
    images[0]->FadeTo(Red, 1);
    run.Run(0.5);
    EXPECT_EQ(uploads(), 1);
    run.Run(1);
    EXPECT_EQ(uploads(), 0);
}

TEST_F(InterfaceTest, AMaterialDrawsItsElementAlone) {
    auto material = std::make_shared<Material>("Interface/Standard");
    auto texture = std::make_shared<Texture>(Picture(4, 4));
    // The third image alone has its own material. It splits the five into three draws: two images
    // before it, itself, and two after it.
    for (int i = 0; i < 5; ++i) Add<Image>(canvas, {0, 0, 100, 100})->SetMaterial(i == 2 ? material : nullptr);
    run.Step();
    // Its values may change at any time.
    material->SetTexture("_MainTex", texture);
    run.Step();
    // An assertion that ends the test, because the lines below index into the list.
    ASSERT_EQ(graphics.AllDrawn().size(), 3u);
    EXPECT_EQ(graphics.AllDrawn()[1].values.GetTexture("_MainTex"), texture);
    // The texture set on the material must not leak into the draw that follows it.
    EXPECT_EQ(graphics.AllDrawn()[2].values.GetTexture("_MainTex"), nullptr);
}

TEST_F(InterfaceTest, AFingerFindsTheTopmostElementThatTakesIt) {
    auto hit = [&](Vector2 point) { return interface.HitTest(point); };
    auto objectOf = [](Ref<Component> component) { return Ref<SceneObject>(&component->Object()); };
    auto back = Add<Graphic>(canvas, {0, 0, 400, 400});
    auto mask = Add<RectMask>(canvas, {100, 100, 100, 100});
    // The image reaches from x = 100 to 300, but the mask ends at 200. A touch at (250, 150)
    // therefore passes it and finds back.
    auto masked = Add<Image>(Add<Canvas>(mask, {0, 0, 100, 100}), {0, 0, 200, 100});
    auto front = Add<Image>(canvas, {0, 0, 50, 50});
    // Fully transparent, yet still expected to take the touch at (150, 150).
    masked->SetColor({1, 1, 1, 0});

    EXPECT_EQ(hit({10, 10}), objectOf(front));
    EXPECT_EQ(hit({60, 10}), objectOf(back));
    EXPECT_EQ(hit({150, 150}), objectOf(masked));
    EXPECT_EQ(hit({250, 150}), objectOf(back));
    EXPECT_EQ(hit({500, 10}), nullptr);

    front->touchable = false;
    EXPECT_EQ(hit({10, 10}), objectOf(back));
    masked->SetEnabled(false);
    EXPECT_EQ(hit({150, 150}), objectOf(back));
    back->Element().SetAnchoredPosition({100, 0});
    EXPECT_EQ(hit({10, 10}), nullptr);
    EXPECT_EQ(hit({450, 10}), objectOf(back));
    front->Object().Destroy();
    back->Object().SetActive(false);
    EXPECT_EQ(hit({450, 10}), nullptr);

    // What only holds others together need not be an element itself.
    Ref<SceneObject> holder = SceneObject::Create("holder", &canvas->Object());
    auto held = SceneObject::Create("element", holder)->Add<Graphic>();
    EXPECT_EQ(hit({960, 540}), objectOf(held));
}

TEST_F(InterfaceTest, ACanvasGoesWithItsCamera) {
    Add<Image>(canvas, {0, 0, 100, 100});
    Ref<SceneObject> camera = SceneObject::Create("camera");
    canvas->camera = camera->Add<Component>();
    run.Step();
    // While a camera is set, the canvas is drawn and can be touched as long as the camera's object
    // is active.
    EXPECT_EQ(graphics.Counts().drawCalls, 1);
    camera->SetActive(false);
    run.Step();
    EXPECT_EQ(graphics.Counts().drawCalls, 0);
    EXPECT_EQ(interface.HitTest({10, 10}), nullptr);
    // A destroyed camera counts as none, so the canvas is drawn again, unlike with an inactive
    // one.
    camera->Destroy();
    run.Step();
    EXPECT_EQ(graphics.Counts().drawCalls, 1);
}

TEST_F(InterfaceTest, AHiddenCanvasKeepsNoPictures) {
    // Runs once for a nested canvas and once for the root, since both have to let go of their
    // textures.
    for (Ref<Canvas> window : {Add<Canvas>(canvas, {0, 0, 100, 100}), Ref<Canvas>(canvas)}) {
        auto image = Add<RawImage>(window, {0, 0, 100, 100});
        image->SetTexture(std::make_shared<Texture>(Picture(4, 4)));
        std::weak_ptr<Texture> texture = image->GetTexture();
        run.Step();
        window->Object().SetActive(false);
        // Cleared after the window is hidden, so the canvas cannot rely on redrawing to drop the
        // old texture. The weak pointer expires only when no owner is left.
        image->SetTexture(nullptr);
        run.Step();
        EXPECT_TRUE(texture.expired());
        window->Object().SetActive(true);
        run.Step();
        EXPECT_GT(graphics.Counts().drawCalls, 0);
    }
}

TEST_F(InterfaceTest, AFadeIsAFactorOfItsOwn) {
    auto image = Add<Image>(canvas, {0, 0, 100, 100});
    image->SetColor(Red);
    image->FadeTo({1, 1, 1, 0}, 2);
    run.Run(1);
    // Half of a fade of length 2 has passed, so alpha is midway between 1 and 0.
    EXPECT_NEAR(image->Factor().a, 0.5f, 0.02f);
    // From where it is by now.
    image->FadeTo({1, 1, 1, 1}, 1);
    EXPECT_NEAR(image->Factor().a, 0.5f, 0.02f);
    run.Run(1.1);
    EXPECT_EQ(image->Factor().a, 1);
    // A duration of zero takes effect at once, without a step. The image's own colour stays red
    // throughout.
    image->FadeTo(Blue, 0);
    EXPECT_EQ(image->Factor(), Blue);
    EXPECT_EQ(image->GetColor(), Red);
}

// Without any font, each letter of size 10 is a box that takes 6 units, and each line takes 12.
TEST_F(InterfaceTest, ATextIsMeasuredAtOnce) {
    auto label = Add<Label>(canvas, {0, 0, 48, 100});
    label->SetFontSize(10);
    label->SetText("one two three");
    // Thirteen characters of 6 units make 78, whatever the width of the box. At 48 units "one two"
    // (42) fits and "three" wraps, giving two lines of 12; at 100 everything fits in one.
    EXPECT_FLOAT_EQ(label->PreferredWidth(), 78);
    EXPECT_FLOAT_EQ(label->PreferredHeight(), 24);
    label->Element().SetSize(Axis::Horizontal, 100);
    EXPECT_FLOAT_EQ(label->PreferredHeight(), 12);
    label->SetText("one");
    EXPECT_FLOAT_EQ(label->PreferredWidth(), 18);
    EXPECT_EQ(label->Placed().Lines().size(), 1u);
}

class DrawnTemplateTest : public ContentWorld {
protected:
    Device device;
    CountingDevice graphics;
    Interface interface;
};

TEST_F(DrawnTemplateTest, TemplatesSayWhatElementsShow) {
    Write("content/UI/Letters.prefab", R"(
        img_back Image sprite=Art/Missing.png FadeGroup alpha=0.9
          img_cooldown Image color=#00000080 fill=0.7 fillDirection=Clockwise touchable=false
          txt_title Label text="<b>Letters</b>" fontSize=30 alignment=Center Outline distance=2,2
    )");
    Ref<SceneObject> root = &SceneObject::Create("root")->Add<ScreenCanvas>()->Object();
    Ref<SceneObject> back = content.Instantiate("UI/Letters.prefab", root).Wait();
    ASSERT_TRUE(back);
    // The sprite's file is not written here, yet the template is still instantiated and its image
    // has a sprite.
    EXPECT_TRUE(back->Get<Image>()->GetSprite());
    EXPECT_EQ(back->Get<FadeGroup>()->Alpha(), 0.9f);
    EXPECT_EQ(back->Child(0)->Get<Image>()->GetFillDirection(), FillDirection::Clockwise);
    EXPECT_EQ(back->Child(1)->Get<Label>()->GetAlignment(), Alignment::Center);
    run.Step();
    // Two images, and seven letters with four more of each behind them.
    int sweep = 2 * 4;
    // That is 2 for the back, 8 for the swept image and 70 for the letters with their outline, 80
    // together. The bold tags add no letters.
    EXPECT_EQ(graphics.Counts().triangles, 2 + sweep + 2 * 7 * 5);
}

}
}
