/*
 * Checks how groups arrange their children and how elements fit their contents, mostly by building
 * small trees from text and comparing the resulting places. Reading a size or a place brings the
 * layout up to date first, so many checks need no step. Helper kinds stand in for wrapping text,
 * count layout passes or misbehave on purpose. Widths are settled before heights, because the
 * height of a wrapping text follows from its width.
 */
#include <cmath>

#include "engine/base/Strings.h"
#include "engine/ui/Fitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineLayout.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

// Like a text of 1000 units that breaks its lines anywhere. A line is 10 high.
class Words : public ElementPart, public Sized {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("length", &Words::length);
    }

    // The height depends on the current width: a length of 250 in 125 units gives 2 lines and 20,
    // in 100 units 3 lines and 30.
    float PreferredSize(Axis axis) const override {
        if (axis == Axis::Horizontal) return length;
        return 10 * std::ceil(length / Element().CurrentSize().x);
    }
    void SetLength(float to) {
        length = to;
        // The layout has to be told, or sizes that follow from the length would stay as they were.
        Layout::Instance().ContentChanged(Element());
    }

    float length = 1000;
};

class CountingRow : public RowLayout {
public:
    void ArrangeWidths() override {
        // Counted here because a pass over the group arranges its widths once.
        ++passes;
        RowLayout::ArrangeWidths();
    }

    int passes = 0;
};

// Ends, fails, or never comes to rest.
class FaultyRow : public RowLayout {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fault", &FaultyRow::fault);
    }
    // "end" destroys the object in the middle of its own pass, and "fail" throws before the last
    // line. With no fault named, the row makes itself stale again in every pass, so it never
    // settles by itself.
    void ArrangeWidths() override {
        if (fault == "end") Object().Destroy();
        if (fault == "fail") throw std::runtime_error("no layout");
        MarkStale();
    }

    std::string fault;
};

// The templates below name these kinds, so they have to be registered.
REGISTER_KIND(FaultyRow);
REGISTER_KIND(Words);
REGISTER_KIND(CountingRow);

class GroupLayoutTest : public PlayedInterface {};

TEST_F(GroupLayoutTest, ChildrenStandInRowsColumnsAndGrids) {
    // Places are x, y and size, with y counted down from the top. Inactive children take neither
    // room nor spacing, and arranged=false ones keep their own place. When stretching, 400 - 20
    // padding - 15 spacing - 75 fixed leaves 290, or 145 for each of two. Words of 100 and 200
    // beside a fixed 20 want 300 of 380, and each gets half of the spare 80: 140 and 240. With
    // just 150 to share, both shrink in proportion to 50 and 100.
    struct {
        const char* group;
        const char* children;
        const char* places;
    } cases[] = {
        {"RowLayout size=400,100 padding=10,20,30,40 spacing=5", "size=50,20; active=false; size=60,30",
         "10,40 50x20  65,40 60x30"},
        {"RowLayout size=400,100 alignment=BottomRight", "size=50,20; arranged=false size=1,2; size=60,30",
         "290,80 50x20  199.5,49 1x2  340,70 60x30"},
        {"ColumnLayout size=400,100 alignment=Center spacing=10", "size=50,20 pivot=0,1; size=60,30 pivot=1,0",
         "175,20 50x20  170,50 60x30"},
        // What stretches gets what the others leave, beyond what it wants by itself.
        {"RowLayout size=400,100 padding=10 spacing=5",
         "size=50,20; anchor=Fill; anchor=FillWidth size=0,30; size=25,20",
         "10,10 50x20  65,10 145x80  215,10 145x30  365,10 25x20"},
        {"RowLayout size=400,100", "Words length=100 anchor=FillWidth; Words length=200 anchor=FillWidth; size=20,20",
         "0,0 140x100  140,0 240x100  380,0 20x20"},
        {"RowLayout size=170,100", "Words length=100 anchor=FillWidth; Words length=200 anchor=FillWidth; size=20,20",
         "0,0 50x100  50,0 100x100  150,0 20x20"},
        {"GridLayout size=100,100 cellSize=30,20 spacing=5,10", "; ; ; ; ",
         "0,0 30x20  35,0 30x20  70,0 30x20  0,30 30x20  35,30 30x20"},
        {"GridLayout size=100,100 cellSize=30,20 columns=2 alignment=Top padding=0,0,0,8", "; ; ",
         "20,8 30x20  50,8 30x20  20,28 30x20"},
        {"GridLayout size=100,100 cellSize=30,20 rows=2", "; ; ", "0,0 30x20  0,20 30x20  30,0 30x20"},
    };
    for (auto& [group, children, places] : cases) {
        std::string text = std::string("group ") + group;
        // Each piece between semicolons becomes one child, and a blank piece still makes a plain
        // rectangle.
        for (std::string_view child : Split(children, ";")) text += "\n  - Rectangle " + std::string(child);
        EXPECT_EQ(Places(Show(text)), places) << text;
    }
}

TEST_F(GroupLayoutTest, ElementsFitTheirContents) {
    Ref<SceneObject> window = Show(R"(
window ColumnLayout Fitter padding=10 spacing=5
  row RowLayout Fitter spacing=2
    a size=40,20
    b Words Fitter length=60
  text Words Fitter length=250 anchor=FillWidth
  fixed Words Fitter length=250 size=125,0 width=false
  limited Words Fitter length=250 mostWidth=125
)");
    EXPECT_EQ(Places(window), "10,10 102x20  10,35 250x10  10,50 125x20  10,75 125x20");
    // The widest child, 250, plus padding of 20 gives 270. The heights 20 + 10 + 20 + 20, three
    // gaps of 5 and the padding give 105.
    EXPECT_EQ(window->Get<Rectangle>()->Size(), (Vector2{270, 105}));
    EXPECT_EQ(Places(window->Child("row")), "0,0 40x20  42,0 60x10");

    // A read finds what follows from a change a line earlier.
    window->Child("row")->Child("b")->Get<Words>()->SetLength(400);
    // The change climbs two levels: the row becomes 40 + 2 + 400 = 442, and the padding adds 20.
    EXPECT_EQ(window->Get<Rectangle>()->Width(), 462);
    window->Get<Fitter>()->SetFitsWidth(false);
    window->Get<Rectangle>()->SetSize(Axis::Horizontal, 120);
    // A fixed width of 120 leaves 100 inside, so the text wraps to three lines. The row fits its
    // own contents and sticks out at 442.
    EXPECT_EQ(Places(window), "10,10 442x20  10,35 100x30  10,70 125x20  10,95 125x20");
    EXPECT_EQ(window->Get<Rectangle>()->Height(), 125);
    window->Child("text")->Destroy();
    // The text takes its height of 30 and one gap of 5 with it.
    EXPECT_EQ(window->Get<Rectangle>()->Height(), 90);
}

TEST_F(GroupLayoutTest, ATextTakesItsRoomOnceItIsEnabled) {
    Ref<SceneObject> text = Show("text Label text=ab fontSize=10 wrap=false enabled=false Fitter size=0,12");
    run.Step();
    EXPECT_EQ(text->Get<Rectangle>()->Size().x, 0);
    text->Get<Label>()->SetEnabled(true);
    // Two letters of 6 units each. Enabling alone must trigger the new fit, as no step follows.
    EXPECT_EQ(text->Get<Rectangle>()->Size().x, 12);
}

TEST_F(GroupLayoutTest, AFaultyLayoutHarmsNoOther) {
    Ref<SceneObject> window = Show(R"(
window ColumnLayout Fitter
  ending FaultyRow fault=end size=10,10
  failing FaultyRow fault=fail size=10,10
  restless FaultyRow size=10,10
  text Words Fitter length=50
)");
    // The destroyed row is gone, and the three that remain are 10 high each.
    EXPECT_EQ(window->Get<Rectangle>()->Height(), 30);
    EXPECT_EQ(window->Child("ending"), nullptr);
    window->Child("text")->Get<Words>()->SetLength(70);
    EXPECT_EQ(window->Get<Rectangle>()->Width(), 70);
    // It has no place any more.
    window->Child("failing")->Get<FaultyRow>()->MarkStale();
    // The row is stale when its rectangle goes, so the layout has to pass over a waiting entry
    // without a place and still update the others.
    SceneObject::Destroy(window->Child("failing")->Get<Rectangle>());
    window->Child("text")->Get<Words>()->SetLength(90);
    EXPECT_EQ(window->Get<Rectangle>()->Width(), 90);
}

TEST_F(GroupLayoutTest, AStillScreenLaysNothingOut) {
    Ref<SceneObject> outer = Show(R"(
outer CountingRow Fitter
  inner CountingRow Fitter
    a Words Fitter length=100
    b size=30,30
  c size=30,30
)");
    run.Step();
    Ref<CountingRow> row = outer->Get<CountingRow>();
    EXPECT_EQ(row->passes, 1);
    run.Step();
    // Moving an element changes no size, so no pass may follow.
    outer->Get<Rectangle>()->SetAnchoredPosition({7, 7});
    run.Step();
    EXPECT_EQ(row->passes, 1);
    outer->Child("inner")->Child("a")->Get<Words>()->SetLength(50);
    run.Step();
    EXPECT_EQ(Places(outer), "0,0 80x30  80,0 30x30");
    // One more pass for each of the two rows, although the change began two levels down: inner
    // shrinks to 50 + 30 = 80, and outer follows once.
    EXPECT_EQ(row->passes, 2);
    EXPECT_EQ(outer->Child("inner")->Get<CountingRow>()->passes, 2);
}

}
}
