/*
 * Turns pages by code, finger, wheel and handed-on drags. The page number changes as soon as a
 * turn is decided, while the pages themselves glide there over the following frames, so the tests
 * let a second pass before they compare what is shown. Only JumpTo shows its page at once.
 */
#include "engine/object/Handlers.h"
#include "engine/ui/PageSnap.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

using testing::ElementsAre;

// Four pages, each 400 x 300 as the opening in the middle of the screen.
class PageSnapTest : public PlayedInterface {
protected:
    PageSnapTest() {
        snap->Changed.Add([this](int page) { heard.push_back(page); });
        run.Step();
    }

    // In pages, with fractions on the way: the row moves left by 400 for each page, so -600 is
    // 1.5.
    float Shown() const { return -pages->AnchoredPosition().x / 400; }
    // Drags a finger to the left within so many frames.
    void Swipe(float distance, int frames) {
        Press({960, 540});
        for (int i = 1; i <= frames; ++i) Move({960 - distance * i / frames, 540});
        Release({960 - distance, 540});
    }

    Ref<SceneObject> window = Show(R"(
window PageSnap size=400,300
  pages RowLayout Fitter anchor=Left
    - size=400,300
    - size=400,300
    - size=400,300
    - size=400,300
)");
    Ref<PageSnap> snap = window->Get<PageSnap>();
    Ref<Rectangle> pages = window->Child("pages")->Get<Rectangle>();
    std::vector<int> heard;
};

TEST_F(PageSnapTest, CodeTurnsThePages) {
    EXPECT_EQ(snap->PageCount(), 4);
    snap->JumpTo(2);
    EXPECT_EQ(Shown(), 2);
    snap->NextPage();
    EXPECT_EQ(snap->Page(), 3);
    EXPECT_EQ(Shown(), 2);
    run.Run(1);
    EXPECT_EQ(Shown(), 3);
    // Turning wraps around at both ends, from 3 to 0 and back to 3. TurnTo does not wrap: 7 leaves
    // it at 3, so nothing more is heard.
    snap->NextPage();
    snap->PreviousPage();
    snap->TurnTo(7);
    EXPECT_THAT(heard, ElementsAre(2, 3, 0, 3));

    // The limit leaves the pages where they are.
    snap->pageLimit = 2;
    snap->TurnTo(3);
    run.Run(1);
    // With two pages allowed the last is number 1, and the next turn wraps from there to 0.
    EXPECT_EQ(Shown(), 1);
    snap->NextPage();
    EXPECT_EQ(snap->Page(), 0);
}

TEST_F(PageSnapTest, AReleaseGoesToTheNearestPageAndASwipeToTheNextOne) {
    // The cases go on from one another. 100 in 3 frames is a swipe and turns to page 1 though it
    // is less than half of 400; 150 in 30 frames is slow and falls back; 260 is over half and goes
    // on to 2. At the last page a swipe does not wrap.
    struct {
        float distance;
        int frames;
        int page;
    } cases[] = {{100, 3, 1}, {150, 30, 1}, {260, 30, 2}, {-100, 3, 1}, {900, 5, 3}, {100, 3, 3}, {5, 2, 3}};
    for (auto& [distance, frames, page] : cases) {
        Swipe(distance, frames);
        EXPECT_EQ(snap->Page(), page) << distance;
        run.Run(1);
        EXPECT_NEAR(Shown(), page, 0.0001f) << distance;
    }
    Move({960, 540});
    input.Post({.kind = Kind::Wheel, .turn = {0, 1}});
    run.Run(1);
    EXPECT_EQ(Shown(), 2);
}

TEST_F(PageSnapTest, ThePageStaysWhenAllOfThemChangeTheirSize) {
    snap->JumpTo(2);
    window->Get<Rectangle>()->SetSize(Axis::Horizontal, 200);
    for (const Ref<SceneObject>& page : pages->Object().Children())
        page->Get<Rectangle>()->SetSize(Axis::Horizontal, 200);
    run.Step();
    // Two pages of the new width, 2 * 200. Shown() would be wrong here, as it divides by 400.
    EXPECT_EQ(pages->AnchoredPosition().x, -400);
    EXPECT_EQ(snap->Page(), 2);
}

TEST_F(PageSnapTest, ACardHandsItsDragsOn) {
    PointerEvent finger;
    auto drag = [&](void (DragHandler::*call)(PointerEvent&), float x) {
        finger.position = {x, 540};
        TellHandlers(window, call, finger);
        run.Step();
    };
    drag(&DragHandler::OnDragBegin, 960);
    drag(&DragHandler::OnDrag, 700);
    // The calls go straight to the handlers, so the whole way from 960 to 700 counts: 260 / 400.
    EXPECT_EQ(Shown(), 0.65f);
    drag(&DragHandler::OnDragEnd, 700);
    run.Run(1);
    EXPECT_EQ(Shown(), 1);
}

}
}
