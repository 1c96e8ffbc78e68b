/*
 * Checks buttons, toggles, sliders and scroll bars by playing them with a pointer and through
 * their setters. Listeners note what the controls tell, and the helpers that read these notes
 * empty them as well, so each expectation sees just what came since the last one. The order of the
 * notes matters as much as their number: it shows in which order a control changes its state and
 * tells of it.
 */
#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr ControlState Normal = ControlState::Normal;
constexpr ControlState Highlighted = ControlState::Highlighted;
constexpr ControlState Pressed = ControlState::Pressed;
constexpr ControlState Selected = ControlState::Selected;
constexpr ControlState Disabled = ControlState::Disabled;

class ControlTest : public PlayedInterface {};

// Notes each state after the button has shown it as usual, with those shown at once kept apart
// from those that may fade.
class WatchedButton : public Button {
public:
    void ShowState(ControlState state, bool atOnce) override {
        Button::ShowState(state, atOnce);
        (atOnce ? shownAtOnce : shown).push_back(state);
    }

    std::vector<ControlState> shown;
    std::vector<ControlState> shownAtOnce;
};

REGISTER_KIND(WatchedButton);

TEST_F(ControlTest, AButtonShowsWhatThePlayerDoesWithIt) {
    Ref<WatchedButton> button = Add<WatchedButton>({0, 0, 100, 50});
    auto shown = [&] { return std::exchange(button->shown, {}); };
    int clicks = 0;
    button->Clicked.Add([&] { ++clicks; });
    EXPECT_THAT(button->shownAtOnce, ElementsAre(Normal));

    Click({50, 25});
    // The press selects the button before it shows as pressed, and letting go leaves it selected.
    EXPECT_THAT(shown(), ElementsAre(Selected, Pressed, Selected));
    Click({500, 25});
    EXPECT_THAT(shown(), ElementsAre(Normal));
    EXPECT_EQ(clicks, 1);

    // The mouse comes, presses, and lets go elsewhere.
    Move({50, 25});
    EXPECT_THAT(shown(), ElementsAre(Highlighted));
    Press({50, 25});
    Move({500, 25});
    Release({500, 25});
    // Leaving while held shows it highlighted. Let go elsewhere, it shows as selected, since the
    // press had selected it, but that is no click.
    EXPECT_THAT(shown(), ElementsAre(Pressed, Highlighted, Selected));
    EXPECT_EQ(clicks, 1);

    button->SetInteractable(false);
    EXPECT_EQ(pointers.Selected(), nullptr);
    Click({50, 25});
    EXPECT_THAT(shown(), ElementsAre(Disabled));
    EXPECT_EQ(clicks, 1);
    run.Run(1);
    // After a second the fade is over. The tint is a factor of its own and leaves the graphic's
    // colour as it was.
    EXPECT_EQ(button->Target()->Factor(), button->disabledColor);
    EXPECT_EQ(button->Target()->GetColor(), Color());
}

TEST_F(ControlTest, AButtonThatDoesSomethingElseIsNotClickedBeforeThatCanBeNoticed) {
    Ref<Button> button = Add<Button>({0, 0, 100, 50});
    Ref<Button> other = Add<Button>({200, 0, 100, 50});
    int clicks = 0;
    button->Clicked.Add([&] { ++clicks; });
    auto clicksNow = [&] {
        Click({50, 25});
        return std::exchange(clicks, 0);
    };
    EXPECT_EQ(clicksNow(), 1);
    // Keeps the change apart from the click above: a change that a click itself brings about does
    // not hold back the next click, as the last case shows.
    run.Step();
    button->ChangeMeaning();
    EXPECT_EQ(clicksNow(), 0);
    run.Run(Button::NoticeTime);
    EXPECT_EQ(clicksNow(), 1);

    Press({50, 25});
    button->ChangeMeaning();
    // The press came before the change, but the release after it, so this is no click either.
    Release({50, 25});
    EXPECT_EQ(std::exchange(clicks, 0), 0);
    // A click on another control ends the wait before NoticeTime has passed.
    Click({250, 25});
    EXPECT_EQ(clicksNow(), 1) << "the player has looked around since";
    other->Clicked.Add([&] { button->ChangeMeaning(); });
    Click({250, 25});
    EXPECT_EQ(clicksNow(), 1) << "the player has changed it";
}

class ToggleTest : public PlayedInterface {
protected:
    ToggleTest() {
        for (int i = 0; i < 3; ++i) {
            toggles.push_back(Add<Toggle>({i * 100.0f, 0, 100, 50}));
            toggles.back()->SetGroup(group);
            toggles.back()->Changed.Add([this, i](bool on) {
                // Noted before the hook runs, so the note is there even if the hook destroys a
                // toggle.
                heard += std::to_string(i) + (on ? "+ " : "- ");
                if (onChanged) onChanged(i, on);
            });
            toggles.back()->SwitchedOn.Add([this, i] { switchedOn += std::to_string(i); });
        }
    }

    std::string Heard() { return std::exchange(heard, ""); }
    void Tap(int toggle) { Click({toggle * 100.0f + 50, 25}); }

    Ref<ToggleGroup> group = root->Add<ToggleGroup>();
    std::vector<Ref<Toggle>> toggles;
    std::string heard;
    std::string switchedOn;
    std::function<void(int toggle, bool on)> onChanged;
};

TEST_F(ToggleTest, OneOfAGroupIsOn) {
    // When a toggle tells that it is off, the group must already name the new one; otherwise
    // "early" gets into the notes.
    onChanged = [this](int, bool on) { heard += on || group->On() == toggles[1] ? "" : "early "; };
    Tap(0);
    EXPECT_EQ(Heard(), "0+ ");
    Tap(1);
    EXPECT_EQ(Heard(), "0- 1+ ");
    onChanged = nullptr;

    // The one that is on stays so, and says it again.
    Tap(1);
    // The group refuses this, as one must stay on, and the toggle tells again that it is on.
    // SwitchedOn hears neither this nor the tap, since nothing was switched.
    toggles[1]->SetOn(false);
    EXPECT_EQ(Heard(), "1+ 1+ ");
    EXPECT_EQ(switchedOn, "01");
    toggles[1]->SetOnSilently(false);
    EXPECT_TRUE(toggles[1]->IsOn());
    toggles[1]->SetOn(true);
    EXPECT_EQ(Heard(), "");

    group->mayAllBeOff = true;
    Tap(1);
    EXPECT_EQ(Heard(), "1- ");
    EXPECT_EQ(group->On(), nullptr);

    toggles[2]->SetInteractable(false);
    Tap(2);
    EXPECT_EQ(Heard(), "");
    // What cannot be tapped can still be switched by the program.
    toggles[2]->SetOn(true);
    EXPECT_EQ(Heard(), "2+ ");
    // Silence covers the whole change: the toggle that goes off for this one tells nothing either.
    toggles[0]->SetOnSilently(true);
    EXPECT_FALSE(toggles[2]->IsOn());
    EXPECT_EQ(Heard(), "");

    group->mayAllBeOff = false;
    // Goes through although the group does not let a tap or SetOn leave all of them off.
    group->SwitchAllOff();
    EXPECT_EQ(Heard(), "0- ");
}

TEST_F(ToggleTest, TogglesComeAndGo) {
    toggles[0]->SetOn(true);
    toggles[0]->SetGroup(nullptr);
    toggles[1]->SetOn(true);
    EXPECT_EQ(Heard(), "0+ 1+ ");
    // The toggle comes back while it is on, and the newcomer wins. It is also put at the end of
    // the list.
    toggles[0]->SetGroup(group);
    EXPECT_EQ(Heard(), "1- ");
    EXPECT_THAT(group->Toggles(), ElementsAre(toggles[1], toggles[2], toggles[0]));

    // A listener may end the toggle that is being switched on.
    onChanged = [this](int toggle, bool) {
        // Toggle 0 goes off because 2 is being switched on, and its listener destroys 2 before
        // that one has told anything. So there is no "2+" below.
        if (toggle == 0) toggles[2]->Object().Destroy();
    };
    toggles[2]->SetOn(true);
    EXPECT_EQ(Heard(), "0- ");
    EXPECT_THAT(group->Toggles(), ElementsAre(toggles[1], toggles[0]));
    group->Object().Destroy();
}

TEST_F(ToggleTest, ACardThatWaitsToBeUsedAgainHasNoPartInItsGroup) {
    toggles[0]->SetOn(true);
    // An inactive toggle leaves the group but stays on by itself. That is why it switches off the
    // other one when it returns.
    toggles[0]->Object().SetActive(false);
    EXPECT_EQ(group->On(), nullptr);
    toggles[1]->SetOn(true);
    EXPECT_EQ(Heard(), "0+ 1+ ");
    EXPECT_THAT(group->Toggles(), ElementsAre(toggles[1], toggles[2]));
    toggles[0]->Object().SetActive(true);
    EXPECT_EQ(Heard(), "1- ");

    // A hidden window can be prepared.
    root->SetActive(false);
    toggles[2]->SetOn(true);
    EXPECT_EQ(Heard(), "0- 2+ ");
    root->SetActive(true);
    EXPECT_EQ(Heard(), "");
}

TEST_F(ToggleTest, ACopiedGroupIsOneOfItsOwn) {
    Ref<SceneObject> panel = &Add<ToggleGroup>({0, 100, 300, 50})->Object();
    // The toggles move below the group's object, so that a copy of the panel takes them along and
    // can point them to the copied group.
    for (const Ref<Toggle>& toggle : toggles) {
        toggle->Object().SetParent(panel);
        toggle->SetGroup(panel->Get<ToggleGroup>());
    }
    toggles[1]->SetOn(true);
    Heard();
    Ref<ToggleGroup> copied = SceneObject::Copy(panel, root)->Get<ToggleGroup>();
    ASSERT_EQ(copied->Toggles().size(), 3);
    EXPECT_EQ(copied->On(), copied->Toggles()[1]);
    copied->Toggles()[0]->SetOn(true);
    EXPECT_FALSE(copied->Toggles()[1]->IsOn());
    EXPECT_TRUE(toggles[1]->IsOn());
    // Listeners are not copied, so switching the copies leaves no notes, and the originals were
    // not touched.
    EXPECT_EQ(Heard(), "");
}

TEST_F(ToggleTest, ACopyInAHiddenWindowTellsNothing) {
    toggles[1]->SetOn(true);
    root->SetActive(false);
    Heard();
    onChanged = [this](int, bool) { toggles[2]->Object().Destroy(); };
    // A copy of the toggle that is on could make two of them in one group. Once the window shows,
    // the original has kept its place and the copy is off, with nothing told.
    Ref<Toggle> copy = SceneObject::Copy(&toggles[1]->Object(), root)->Get<Toggle>();
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(toggles[1]->IsOn());
    root->SetActive(true);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(group->On(), toggles[1]);
    EXPECT_FALSE(copy->IsOn());
}

TEST_F(ToggleTest, TheCheckIsSeenWhileItIsOn) {
    Ref<Toggle> toggle = toggles[0];
    toggle->check = Add<Graphic>({0, 0, 10, 10}, &toggle->Object());
    toggle->SetOn(true);
    run.Run(1);
    EXPECT_EQ(toggle->check->Factor().a, 1);
    toggles[1]->SetOn(true);
    // Gives the fade time to end. The check is hidden by its factor, while its own colour stays
    // opaque.
    run.Run(1);
    EXPECT_EQ(toggle->check->Factor().a, 0);
    EXPECT_EQ(toggle->check->GetColor().a, 1);
}

class SliderTest : public PlayedInterface {
protected:
    template <class T>
    Ref<T> AddSliding(Rect area) {
        Ref<T> control = Add<T>(area);
        control->handle = Add<Rectangle>({0, 0, 20, 20}, &control->Object());
        control->Changed.Add([this](float value) { values.push_back(value); });
        return control;
    }
    std::vector<float> Values() { return std::exchange(values, {}); }

    std::vector<float> values;
};

TEST_F(SliderTest, TheHandleFollowsTheFinger) {
    Ref<Slider> slider = AddSliding<Slider>({100, 0, 200, 20});
    slider->fill = Add<Rectangle>({0, 0, 0, 0}, &slider->Object());
    slider->SetMaximum(10);
    slider->SetValue(5);
    EXPECT_THAT(Values(), ElementsAre(5));
    EXPECT_EQ(slider->handle->Corners()[0].x, 200);
    EXPECT_EQ(slider->fill->Corners()[3].x, 200);

    // Held beside its middle, it does not jump.
    Press({205, 10});
    EXPECT_THAT(Values(), IsEmpty());
    // Twenty units of the 200 are a tenth of the way, so 5 becomes 6; the height of the finger
    // does not count. The next move goes past the end and stops at 10.
    Move({225, 500});
    Move({900, 10});
    Release({900, 10});
    EXPECT_THAT(Values(), ElementsAre(6, 10));
    // A press beside it brings it there.
    Click({120, 10});
    EXPECT_THAT(Values(), ElementsAre(1));

    slider->direction = SlideDirection::Left;
    Click({120, 10});
    // The same place now counts from the right: 1 - 20 / 200 = 0.9 of the way.
    EXPECT_THAT(Values(), ElementsAre(9));
    EXPECT_FLOAT_EQ(slider->handle->AnchorMin().x, 0.1f);
    slider->SetInteractable(false);
    Click({200, 10});
    EXPECT_THAT(Values(), IsEmpty());
}

TEST_F(SliderTest, TheValueStaysWithinItsLimits) {
    Ref<Slider> slider = AddSliding<Slider>({0, 0, 200, 20});
    slider->SetMaximum(10);
    slider->SetValue(20);
    slider->SetValue(11);
    slider->SetValueSilently(-3);
    slider->SetMinimum(2);
    slider->SetWholeNumbers(true);
    slider->SetValue(3.4f);
    slider->SetValue(2.9f);
    slider->SetValue(std::nanf(""));
    slider->SetMinimum(5);
    slider->SetMinimum(2);
    // 20 is cut to 10, and 11 changes nothing after that. The silent -3 becomes 0, which the new
    // minimum lifts to 2. 3.4 is rounded to 3 and 2.9 gives 3 again, no number at all falls back
    // to the minimum, 2, and the next minimum makes it 5. Lowering that again moves nothing.
    EXPECT_THAT(Values(), ElementsAre(10, 2, 3, 2, 5));

    // A template may name the value before its limits.
    slider->Object().SetActive(false);
    slider->SetValue(50);
    slider->SetMaximum(100);
    // While the object is inactive, 50 is not cut to the old maximum of 10.
    EXPECT_EQ(slider->Value(), 50);
}

TEST_F(SliderTest, TheHandleOfAScrollBarCoversAShareOfItsWay) {
    Ref<ScrollBar> bar = AddSliding<ScrollBar>({0, 0, 20, 200});
    bar->direction = SlideDirection::Up;
    bar->handle->SetAnchor(Anchor::Fill);
    bar->SetHandleSize(0.5f);
    bar->SetValue(2);
    EXPECT_EQ(bar->handle->Corners()[0].y, 100);
    EXPECT_EQ(bar->handle->Corners()[1].y, 200);
    Press({10, 190});
    Move({10, 140});
    Release({10, 140});
    // The value 2 was cut to 1. The handle covers 100 of the 200 units, so just 100 are left to
    // move in, and a drag by 50 is half of the way.
    EXPECT_THAT(Values(), ElementsAre(1, 0.5f));
    // Cut to 1, the handle fills the bar. With no way left a click changes nothing.
    bar->SetHandleSize(1.7f);
    EXPECT_EQ(bar->handle->Height(), 200);
    Click({10, 10});
    EXPECT_THAT(Values(), IsEmpty());
}

}
}
