/*
 * Plays a drop-down through clicks, keys and code, and checks where its list opens, what is chosen
 * and who is told. The fixture builds the elements from a text template, then records every
 * reported choice and every click that reaches the button behind. Tests compare a text that
 * describes the open list, and take the recorded choices out as they check them.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

// A window on a canvas of its own, with a drop-down in its corner and a button that fills the rest.
class DropdownTest : public PlayedInterface {
protected:
    // The member initializers below have already built the canvas and found both controls when
    // this body runs.
    DropdownTest() {
        dropdown->SetEntries({"Near", "<color=#FF0000>Zone</color>", "Party"});
        dropdown->Changed.Add([this](int index) { heard.push_back(index); });
        behind->Clicked.Add([this] { ++clicksBehind; });
    }

    // Empties the record as it returns it, so each check sees just the choices since the last one.
    std::vector<int> Heard() { return std::exchange(heard, {}); }
    // The list's lower left corner and size, and its labels; the chosen one is marked.
    std::string Shown() {
        if (!dropdown->IsOpen()) return "";
        // An open list hangs under a child of the canvas named "dropdown", outside the corner's
        // mask, which is 50 units high and would cut it off.
        Ref<SceneObject> list = canvas->Child("dropdown")->Child("list");
        std::array<Vector3, 4> corners = list->Get<Rectangle>()->Corners();
        Vector3 size = corners[2] - corners[0];
        std::string shown = Format("{0},{1} {2}x{3}:", corners[0].x, corners[0].y, size.x, size.y);
        for (const Ref<Toggle>& entry : list->FindAll<Toggle>()) {
            shown += (entry->IsOn() ? " *" : " ") + entry->Object().Find<Label>()->Text();
        }
        return shown;
    }

    // The inactive entry is the pattern for the real ones. At 40 units each, three entries make
    // the fitted list 120 high, while width=false keeps it 200 wide.
    Ref<SceneObject> canvas = Show(R"(canvas Canvas anchor=Fill
  window Rectangle anchor=Fill
    behind Graphic Button anchor=Fill
    corner RectMask anchor=BottomLeft position=100,0 size=200,50
      dropdown Graphic Dropdown anchor=Fill caption=caption list=list
        caption Label
        list Graphic ColumnLayout Fitter width=false active=false
          entry Graphic Toggle anchor=FillWidth size=0,40 active=false
            - Label touchable=false)");
    // Must stay below canvas, from which it is initialized.
    Ref<Dropdown> dropdown = canvas->Find<Dropdown>();
    Ref<Button> behind = canvas->Child("window")->Child("behind")->Get<Button>();
    std::vector<int> heard;
    int clicksBehind = 0;
};

TEST_F(DropdownTest, ThePlayerChooses) {
    EXPECT_EQ(dropdown->caption->Text(), "Near");
    Click({150, 25});
    // There is no room below it.
    EXPECT_EQ(Shown(), "100,50 200x120: *Near <color=#FF0000>Zone</color> Party");
    // Entries run downwards from the top, so the last of them, Party, covers y 50 to 90.
    Click({150, 60});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(dropdown->caption->Text(), "Party");
    EXPECT_THAT(Heard(), testing::ElementsAre(2));

    // What is chosen already closes the list, and changes nothing.
    Click({150, 25});
    Click({150, 60});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_THAT(Heard(), testing::IsEmpty());

    // Moves the corner that holds the control up to y = 500. Now there is room beneath, and the
    // list spans 380 to 500.
    dropdown->Element().Object().Parent()->Get<Rectangle>()->SetAnchoredPosition({100, 500});
    Click({150, 525});
    EXPECT_EQ(Shown(), "100,380 200x120: Near <color=#FF0000>Zone</color> *Party");

    // A long list covers the control rather than leave the screen.
    dropdown->SetEntries(std::vector<std::string>(14, "Zone"));
    Click({150, 525});
    // Fourteen entries need 560 units, more than the 500 beneath the control, so the list starts
    // at 0 and overlaps it.
    EXPECT_THAT(Shown(), testing::StartsWith("100,0 200x560: Zone"));
    EXPECT_EQ(clicksBehind, 0);
}

TEST_F(DropdownTest, CodeChooses) {
    dropdown->SetValueSilently(1);
    EXPECT_EQ(dropdown->caption->Text(), "<color=#FF0000>Zone</color>");
    dropdown->SetValue(1);
    EXPECT_THAT(Heard(), testing::IsEmpty());
    dropdown->SetValue(99);
    dropdown->SetValue(-1);
    // Setting the current value reports nothing. Values out of range are clamped and reported as
    // such: 99 becomes 2 and -1 becomes 0.
    EXPECT_THAT(Heard(), testing::ElementsAre(2, 0));

    dropdown->SetValueSilently(2);
    dropdown->SetEntries({"Near", "Zone"});
    // With two entries left, the chosen index 2 falls back to the last one, 1.
    EXPECT_EQ(dropdown->Value(), 1);
    dropdown->SetEntries({});
    EXPECT_EQ(dropdown->caption->Text(), "");
    dropdown->Open();
    EXPECT_FALSE(dropdown->IsOpen());
}

TEST_F(DropdownTest, TheListClosesWithoutAChoice) {
    dropdown->Open();
    Click({600, 600});
    EXPECT_FALSE(dropdown->IsOpen());
    // The click that closes the list is used up; the next one reaches the button.
    EXPECT_EQ(clicksBehind, 0);
    Click({600, 600});
    EXPECT_EQ(clicksBehind, 1);

    dropdown->Open();
    input.Post({.kind = Kind::KeyDown, .key = Key::Escape});
    run.Step();
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_FALSE(input.WentDown(Key::Escape)) << "the window behind would close too";

    dropdown->Open();
    canvas->Child("window")->SetActive(false);
    EXPECT_FALSE(dropdown->IsOpen());
    // Only the window is left, so closing has also removed the child that held the list.
    EXPECT_EQ(canvas->ChildCount(), 1u);
    EXPECT_THAT(Heard(), testing::IsEmpty());
}

}
}
