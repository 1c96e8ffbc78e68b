/*
 * Moves fingers over a small tree of scene objects and compares the calls that their handlers get,
 * in order, as one string. The handlers append to the shared Recorder::heard, and Play posts one
 * input, runs a frame and empties the string, so each answer covers a single frame. What lies at a
 * place is decided by hitTest, which some tests replace with a layout of their own. If the object
 * that is hit does not handle an event, one of its parents may.
 */
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

// Notes "press-card " and the like; a handler may do more on top.
class Recorder : public Component {
public:
    std::function<void(std::string_view, PointerEvent&)> on;
    // Shared by all recorders, so that the order among different objects can be seen.
    static inline std::string heard;

protected:
    void Note(std::string_view what, PointerEvent& event) {
        // The star marks a call made while the finger was dragging, so release*card and
        // release-card are told apart.
        heard += std::string(what) + (event.dragging ? "*" : "-") + Object().Name() + " ";
        // Comes after the note, so a handler that throws or destroys its object has still been
        // heard.
        if (on) on(what, event);
    }
};

// SelectHandler needs no method here; with it the object becomes one that a press can select.
class Button : public Recorder, public PressHandler, public ClickHandler, public SelectHandler {
public:
    void OnPress(PointerEvent& event) override { Note("press", event); }
    void OnRelease(PointerEvent& event) override { Note("release", event); }
    void OnLeave(PointerEvent& event) override { Note("leave", event); }
    void OnClick(PointerEvent& event) override { Note("click", event); }
};

class List : public Recorder, public DragHandler {
public:
    void OnBeforeDrag(PointerEvent& event) override { Note("before", event); }
    void OnDragBegin(PointerEvent& event) override { Note("begin", event); }
    void OnDrag(PointerEvent& event) override { Note("drag", event); }
    void OnDragEnd(PointerEvent& event) override { Note("end", event); }
};

// A list from x = 0 to 100 with a card from 0 to 50, on which lies a picture that handles nothing, from 0 to 20.
class PointerEventsTest : public ObjectWorld {
protected:
    using Kind = InputEvent::Kind;

    PointerEventsTest() {
        list = SceneObject::Create("list");
        card = SceneObject::Create("card", list);
        picture = SceneObject::Create("picture", card);
        list->Add<List>();
        card->Add<Button>();
        pointers.hitTest = [this](Vector2 at) -> Ref<SceneObject> {
            if (at.x < 0 || at.x > 100) return nullptr;
            // Each range ends before its upper bound, so 20 is already the card and 50 already the
            // list.
            return at.x < 20 ? picture : at.x < 50 ? card : list;
        };
        Recorder::heard.clear();
    }

    // Runs a frame with this input, and answers what was heard.
    std::string Play(Kind kind, float x, int finger = 0) {
        input.Post({.kind = kind, .finger = finger, .position = {x, 0}});
        run.Step();
        return std::exchange(Recorder::heard, "");
    }

    Input input;
    PointerEvents pointers;
    Ref<SceneObject> list, card, picture;
};

}

TEST_F(PointerEventsTest, AClickIsPressedAndReleasedOnTheSameObject) {
    // At 10 the picture handles nothing, so its parent, the card, is pressed, and the list above
    // is told that a drag may come. From 48 to 52 the finger ends on the list, so the card is left
    // before its release and gets no click. A press at 52 finds no press handler, and one at 200
    // finds no object at all.
    struct {
        float from, to;
        const char* heard;
    } cases[] = {
        {10, 10, "press-card before-list release-card click-card leave-card "},
        // Within the card, and less than a drag.
        {18, 22, "press-card before-list release-card click-card leave-card "},
        {48, 52, "press-card before-list leave-card release-card "},
        {52, 48, "before-list leave-card "},
        {200, 10, "leave-card "},
    };
    for (auto& [from, to, heard] : cases) {
        EXPECT_EQ(Play(Kind::TouchDown, from) + Play(Kind::TouchUp, to), heard) << from << " to " << to;
    }
}

TEST_F(PointerEventsTest, AListThatScrollsUnderAHeldCardTakesTheFinger) {
    Play(Kind::TouchDown, 10);
    EXPECT_EQ(Play(Kind::TouchMove, 15), "");
    // 5 from the press is not yet a drag, 15 is. The list then takes the finger and the card is
    // released at once, so no click can follow. The same place again, below, is no further drag.
    EXPECT_EQ(Play(Kind::TouchMove, 25), "release*card begin*list drag*list ");
    EXPECT_EQ(Play(Kind::TouchMove, 25), "");
    EXPECT_EQ(Play(Kind::TouchUp, 25), "end*list leave-card ");
}

TEST_F(PointerEventsTest, WhatDragsItselfIsStillClickedBeforeTheDragEnds) {
    // The card now handles both presses and drags. The release comes 20 away from the press, so
    // the whole drag falls into one frame, and the click is kept because what was dragged is the
    // pressed card itself.
    card->Add<List>();
    Play(Kind::TouchDown, 10);
    EXPECT_EQ(Play(Kind::TouchUp, 30), "begin*card drag*card release*card click*card end*card leave-card ");
}

TEST_F(PointerEventsTest, ASliderFollowsTheFirstStep) {
    // The call before a drag comes with the press, early enough to ask for a drag at once. A
    // single step from 60 to 61 then begins it. Later calls leave the flag as it is.
    list->Get<List>()->on = [](std::string_view what, PointerEvent& event) { event.dragsAtOnce |= what == "before"; };
    Play(Kind::TouchDown, 60);
    EXPECT_EQ(Play(Kind::TouchMove, 61), "begin*list drag*list ");
}

TEST_F(PointerEventsTest, APressThatBecameSomethingElseIsNoClick) {
    Ref<PointerEvent> held;
    card->Get<Button>()->on = [&](std::string_view what, PointerEvent& event) {
        if (what == "press") held = &event;
    };
    Play(Kind::TouchDown, 10);
    EXPECT_EQ(held, pointers.Of(0));
    held->mayClick = false;
    EXPECT_EQ(Play(Kind::TouchUp, 10), "release-card leave-card ");
    // The event ends with its finger, and the reference turns empty instead of keeping it alive.
    EXPECT_FALSE(held);
    Play(Kind::TouchDown, 10, 1);
    // Called on the list, it also takes the click from the card, which is a child of the list.
    pointers.CancelClicks(*list);
    EXPECT_EQ(Play(Kind::TouchUp, 10, 1), "release-card leave-card ");
}

TEST_F(PointerEventsTest, ASecondQuickTapClicksNothingThatTheFirstHasBroughtThere) {
    // A second tap is refused only if it comes at once, at the same place, and something else is
    // there or the clicks were canceled. A pause of 0.3 seconds or a place 60 further on makes it
    // count again.
    struct {
        const char* what;
        std::function<void()> onFirst;
        double later;
        float at;
        bool clicks;
    } cases[] = {
        {"the same again", [] {}, 0, 30, true},
        {"what lay beneath", [&] { card->SetActive(false); }, 0, 30, false},
        {"beneath, touched on purpose", [&] { card->SetActive(false); }, 0.3, 30, true},
        {"another place", [&] { card->SetActive(false); }, 0, 90, true},
        {"the same, which stands for something else", [&] { pointers.CancelClicks(*list); }, 0, 30, false},
    };
    list->Add<Button>();
    // The card covers the places below 50 while it is active; otherwise they belong to the list.
    pointers.hitTest = [this](Vector2 at) { return at.x < 50 && card->IsActive() ? card : list; };
    for (auto& [what, onFirst, later, at, clicks] : cases) {
        // The pause keeps the last tap of one case from being the first quick tap of the next.
        run.Run(1);
        card->SetActive(true);
        card->Get<Button>()->on = [&, &onFirst = onFirst](std::string_view did, PointerEvent&) {
            if (did == "click") onFirst();
        };
        Play(Kind::TouchDown, 30);
        Play(Kind::TouchUp, 30);
        run.Run(later);
        Play(Kind::TouchDown, at);
        EXPECT_EQ(Play(Kind::TouchUp, at).find("click") != std::string::npos, clicks) << what;
    }
}

TEST_F(PointerEventsTest, HandlersThatAreOffOrFailStopNobodyElse) {
    // A disabled button is passed over, and the press goes up to the list's own. That one throws
    // at every call and still gets the next one.
    card->Get<Button>()->SetEnabled(false);
    list->Add<Button>()->on = [](std::string_view, PointerEvent&) { throw std::runtime_error("broken button"); };
    EXPECT_EQ(Play(Kind::TouchDown, 10), "press-list before-list ");
    EXPECT_EQ(Play(Kind::TouchUp, 10), "release-list click-list leave-list ");
}

TEST_F(PointerEventsTest, AHandlerMayDestroyWhatIsUnderTheFinger) {
    for (std::string_view moment : {"release", "press"}) {
        Ref<SceneObject> popup = SceneObject::Create("popup", list);
        popup->Add<Button>()->on = [&](std::string_view what, PointerEvent&) {
            if (what != moment) return;
            popup->Destroy();
            throw std::runtime_error("and fail");
        };
        // Keeps its own reference, which turns empty once the popup is destroyed, and from then on
        // nothing is hit.
        pointers.hitTest = [=](Vector2) { return popup ? popup : Ref<SceneObject>(); };
        Play(Kind::TouchDown, 10);
        // Destroyed at the press, the popup hears no release. Destroyed at the release, it has
        // heard that but gets neither the click nor the leave.
        EXPECT_EQ(Play(Kind::TouchUp, 10), moment == "press" ? "" : "release-popup ");
    }
}

TEST_F(PointerEventsTest, EachFingerDragsByItself) {
    Ref<SceneObject> stick = SceneObject::Create("stick");
    stick->Add<List>();
    // The stick has no parent and lies beside the list, so two drags run at the same time.
    // Canceling finger 0 ends its own drag and leaves that of finger 1 alone.
    pointers.hitTest = [this, stick](Vector2 at) { return at.x < 50 ? stick : list; };
    Play(Kind::TouchDown, 10, 0);
    Play(Kind::TouchDown, 60, 1);
    EXPECT_EQ(Play(Kind::TouchMove, 40, 0), "begin*stick drag*stick ");
    EXPECT_EQ(Play(Kind::TouchMove, 90, 1), "begin*list drag*list ");
    EXPECT_EQ(Play(Kind::TouchCancel, 0, 0), "end*stick ");
    EXPECT_EQ(Play(Kind::TouchUp, 90, 1), "end*list ");
}

TEST_F(PointerEventsTest, APressSelectsTheNearestSelectableOrNothing) {
    Play(Kind::TouchDown, 10);
    // The finger hits the picture, which cannot be selected, so its parent is.
    EXPECT_EQ(pointers.Selected(), card);
    EXPECT_TRUE(pointers.IsOverInterface());
    Play(Kind::TouchUp, 10);
    run.Step();
    // After the release the finger no longer counts as over the interface, but the selection
    // stays.
    EXPECT_EQ(pointers.Selected(), card);
    EXPECT_FALSE(pointers.IsOverInterface());

    Play(Kind::TouchDown, 200);
    EXPECT_EQ(pointers.Selected(), nullptr);
    EXPECT_FALSE(pointers.IsOverInterface());

    pointers.Select(card);
    // The card goes inactive together with its parent, and the next step drops it from the
    // selection.
    list->SetActive(false);
    run.Step();
    EXPECT_EQ(pointers.Selected(), nullptr);
}
