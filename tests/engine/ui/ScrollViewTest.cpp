#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// An opening of 400 x 300 in the middle of the screen, before a list 1000 high.
class ScrollViewTest : public PlayedInterface {
protected:
    ScrollViewTest() {
        view->Moved.Add([this](Vector2 position) { heard.push_back(position.y); });
        run.Step();
    }

    // How far the list has been moved up.
    float Moved() const { return list->AnchoredPosition().y; }
    void Turn(Vector2 turn) {
        Move({960, 540});
        input.Post({.kind = Kind::Wheel, .turn = turn});
        run.Step();
    }
    // Drags upwards from the middle, so far in each frame.
    void Drag(std::initializer_list<float> steps) {
        Press(finger = {960, 540});
        for (float step : steps) Move(finger += {0, step});
    }
    void Fling() {
        Drag({30, 30, 30});
        Release(finger);
    }

    Ref<SceneObject> window = Show(R"(
window ScrollView size=400,300
  list anchor=FillTop size=0,1000
)");
    Ref<ScrollView> view = window->Get<ScrollView>();
    Ref<Rectangle> list = window->Child("list")->Get<Rectangle>();
    Vector2 finger;
    std::vector<float> heard;
};

TEST_F(ScrollViewTest, CodeMovesTheContent) {
    EXPECT_EQ(view->Position(), (Vector2{0, 1}));
    view->SetPosition(Axis::Vertical, 0.25f);
    EXPECT_EQ(Moved(), 525);
    EXPECT_THAT(heard, ElementsAre(0.25f));
    view->SetPosition({0.5f, 0.25f});
    view->SetPosition({NAN, 2});
    view->vertical = false;
    view->SetPosition({0, 0});
    EXPECT_EQ(Moved(), 700);
    EXPECT_THAT(heard, ElementsAre(0.25f, 1, 0));

    // What shrinks below the opening rests by its pivot.
    view->vertical = true;
    list->SetSize(Axis::Vertical, 200);
    run.Run(2);
    EXPECT_EQ(Moved(), 0);
    EXPECT_EQ(view->Position(), (Vector2{0, 1}));
}

TEST_F(ScrollViewTest, TheContentFollowsTheFinger) {
    Drag({20, 30, -10});
    // From where the press became a drag.
    EXPECT_EQ(Moved(), 20);
    // The list itself moves on by a line, and the drag goes on from there.
    list->SetAnchoredPosition({0, 100});
    Move(finger += {50, 5});
    EXPECT_EQ(list->AnchoredPosition(), (Vector2{0, 105}));

    // Beyond its end it gives way, and comes back.
    Move(finger += {0, -205});
    EXPECT_LT(Moved(), -20);
    EXPECT_GT(Moved(), -100);
    Move(finger += {0, 100});
    EXPECT_NEAR(Moved(), 0, 0.01f);
    Move(finger += {0, -60});
    Release(finger);
    EXPECT_LT(Moved(), 0);
    run.Run(1);
    EXPECT_EQ(Moved(), 0);
    EXPECT_EQ(view->Position().y, 1);

    view->movement = ScrollMovement::Clamped;
    Drag({-20, -100});
    EXPECT_EQ(Moved(), 0);
    view->movement = ScrollMovement::Endless;
    Move(finger += {0, -50});
    EXPECT_EQ(Moved(), -150);
}

TEST_F(ScrollViewTest, AListOfButtonsIsClickedOrDragged) {
    window = Show(R"(
scroll_cards size=400,300
  cards ColumnLayout Fitter anchor=FillTop
    btn_first size=400,200
    btn_second size=400,200
)");
    list = window->Child("cards")->Get<Rectangle>();
    run.Step();
    int clicks = 0;
    list->Object().Child("btn_second")->Get<Button>()->Clicked.Add([&] { ++clicks; });
    // Where only the second one is seen of the two, and where it is hidden.
    Click({960, 450});
    Click({960, 380});
    EXPECT_EQ(clicks, 1);
    Press({960, 450});
    Move({960, 470});
    Move({960, 500});
    EXPECT_EQ(Moved(), 30);
    Release({960, 500});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AFlungListSlowsDownAlikeAtAnyFrameRate) {
    Fling();
    Vector2 velocity = view->Velocity();
    EXPECT_NEAR(velocity.y, 900, 200);
    std::vector<float> ends;
    for (int frames : {1, 4, 60}) {
        view->SetPosition(Axis::Vertical, 1);
        view->SetVelocity(velocity);
        for (int i = 0; i < frames; ++i) run.Step(0.4 / frames);
        ends.push_back(Moved());
    }
    EXPECT_GT(ends[0], 200);
    EXPECT_NEAR(ends[0], ends[1], 0.1f);
    EXPECT_NEAR(ends[0], ends[2], 0.1f);

    // Over its end and back, however the frames fall.
    for (int frames : {20, 200}) {
        view->SetPosition(Axis::Vertical, 0.1f);
        view->SetVelocity({0, 2000});
        float highest = 0;
        for (int i = 0; i < frames; ++i) {
            run.Step(1.0 / frames);
            highest = std::max(highest, Moved());
        }
        EXPECT_NEAR(highest, 732, 5);
        EXPECT_EQ(Moved(), 700);
        EXPECT_EQ(view->Velocity(), Vector2());
    }

    // A touch stops it, and so does a finger that rests before it lets go.
    view->SetPosition(Axis::Vertical, 1);
    Fling();
    Press(finger);
    float stopped = Moved();
    run.Run(1);
    EXPECT_EQ(Moved(), stopped);
    Move(finger += {0, 50});
    run.Run(1);
    Release(finger);
    run.Run(1);
    EXPECT_NEAR(Moved(), stopped, 1);
}

TEST_F(ScrollViewTest, AStillViewTellsNothing) {
    run.Run(1);
    EXPECT_THAT(heard, IsEmpty());
    Fling();
    run.Run(10);
    size_t count = heard.size();
    run.Run(1);
    EXPECT_EQ(heard.size(), count);
}

TEST_F(ScrollViewTest, TheWheelAndScrollBarsMoveIt) {
    Turn({0, -1});
    EXPECT_EQ(Moved(), 80);
    Turn({0, 3});
    EXPECT_EQ(Moved(), 0);

    Ref<ScrollBar> bar = Add<ScrollBar>({0, 0, 10, 100});
    view->SetVerticalBar(bar);
    run.Step();
    EXPECT_EQ(bar->Value(), 1);
    EXPECT_EQ(bar->HandleSize(), 0.3f);
    bar->SetValue(0.5f);
    EXPECT_EQ(Moved(), 350);
    view->SetPosition(Axis::Vertical, 0);
    EXPECT_EQ(bar->Value(), 0);
}

TEST_F(ScrollViewTest, ACopyIsScrolledAsFar) {
    Ref<SceneObject> panel = Show(R"(
panel Graphic anchor=Fill
  view ScrollView anchor=Fill verticalBar=bar
    list anchor=FillTop size=0,2080
  bar ScrollBar
)");
    panel->Child("view")->Get<ScrollView>()->SetPosition(Axis::Vertical, 0.5f);
    Ref<SceneObject> copy = SceneObject::Copy(panel, root);
    EXPECT_EQ(copy->Child("view")->Child("list")->Get<Rectangle>()->AnchoredPosition().y, 500);
}

}
}
