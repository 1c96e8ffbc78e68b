/*
 * Lays out windows on screens of several shapes and measures where their elements end up. Most
 * tests show a prefab or a few lines of layout, let the interface settle, and then compare
 * rectangles on the screen or touch elements by their keys. The y of a rectangle is its lower edge
 * and grows upwards. Windows are destroyed between the rounds of a loop, as later rounds look for
 * the same keys.
 */
#include "client/ui/popups/UIKeyPadPopup.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "tests/client/ui/UIWorld.h"

using namespace vanta;

namespace {

class FramesTest : public UIWorld {
protected:
    // Allows one unit on each side, so rounding in the layout does not count as sticking out.
    static bool Encloses(const Rect& outer, const Rect& inner) {
        return inner.x >= outer.x - 1 && inner.x + inner.width <= outer.x + outer.width + 1 && inner.y >= outer.y - 1 &&
               inner.y + inner.height <= outer.y + outer.height + 1;
    }
};

}

TEST_F(FramesTest, ControlsAndTextsStayInTheSafeAreaAndBackdropsCoverTheScreen) {
    struct Case {
        const char* address;
        bool coversScreen;
    };
    // The first screen is wide and loses 260 on the left and 120 on the right, as 260 + 2140 is
    // 2400 of 2520. The second is narrow and loses 40 below and 40 above.
    for (Screen screen : {Screen{.width = 2520, .height = 1080, .safeArea = {260, 40, 2140, 1040}},
                          Screen{.width = 1440, .height = 1080, .safeArea = {0, 40, 1440, 1000}}}) {
        device.screen = screen;
        for (auto [address, coversScreen] : {Case{"UI/Shop/UIKeyPadPopup.prefab", false},
                                             {"UI/Login/UIServerList.prefab", true},
                                             {"Sample/Bag.prefab", true},
                                             {"Sample/SidePanels.prefab", false},
                                             {"UI/Common/UITopStateBar.prefab", false}}) {
            Ref<SceneObject> window = Show(Format("- use={0}", address));
            Settle();
            Rect whole{0, 0, screen.Size().x, screen.Size().y};
            bool isCovered = false;
            for (const Ref<Graphic>& graphic : window->FindAll<Graphic>()) {
                SceneObject& element = graphic->Object();
                // A graphic that covers the whole screen is a backdrop and may leave the safe
                // area. It is remembered for the check after the loop.
                if (Encloses(OnScreen(element), whole)) {
                    isCovered = true;
                } else if (element.IsActive() && (element.Get<Control>() || element.Get<Label>())) {
                    // Pictures that are neither control nor text may reach beyond the edge.
                    EXPECT_TRUE(Encloses(screen.safeArea, OnScreen(element))) << address << ": " << element.Name();
                }
            }
            // Holds in both directions: a window without a backdrop must not get one unnoticed.
            EXPECT_EQ(isCovered, coversScreen) << address;
            window->Destroy();
        }
    }
}

TEST_F(FramesTest, APopupGrowsWithItsTextAndStaysInTheMiddleOfTheSafeArea) {
    // Off centre on purpose: the middle is at 200 + 1720 / 2 = 1060, not at that of the screen.
    device.screen.safeArea = {200, 0, 1720, 1080};
    Show(R"(
- use=UI/Popup.frame title=UI_Help_Title titleKey=lblTitle closeKey=btnClose windowKey=obj_bg
  txt_body style=message style=lines text=One
  @buttons
    btnOK use=UI/Button.frame caption=UI_Btn_Confirm labelKey=lblOK
)");
    Settle();
    EXPECT_EQ(TextOf("lblTitle"), "Help");
    EXPECT_EQ(TextOf("lblOK"), "Confirm");
    float low = OnScreen("obj_bg").height;

    SceneObject::FindActive("txt_body")->Get<Label>()->SetText("One\nTwo\nThree\nFour");
    // Measured without settling first, so asking for a place must already take the new text into
    // account.
    Rect window = OnScreen("obj_bg");
    EXPECT_GT(window.height, low + 80);
    EXPECT_FLOAT_EQ(window.x + window.width / 2, 1060);
    for (const char* key : {"btnClose", "txt_body", "btnOK"}) EXPECT_TRUE(Encloses(window, OnScreen(key))) << key;
    // The text stands above the button and must not grow over it.
    EXPECT_GT(OnScreen("txt_body").y, OnScreen("btnOK").y + OnScreen("btnOK").height);
}

TEST_F(FramesTest, ALongTextScrollsAndLeavesAPopupsTitleAndButtonsOnTheScreen) {
    device.screen.safeArea = {0, 54, 1920, 1026};
    std::string text;
    // Sixty lines are far more than the screen has room for.
    for (int i = 0; i < 60; ++i) text += "A line of a long notice.\n";
    for (auto [address, title, body, button] :
         {std::tuple{"UI/Popup/UISimplePopup.prefab", "txt_title", "txt_body", "btn_yes"},
          {"UI/Popup/UICurrencyPopup.prefab", "txt_title", "txt_body", "btn_yes"},
          {"UI/PK/UIHelpPopup.prefab", "text_title", "text_contents", "btn_yes"},
          {"UI/Login/UILoginPopup.txt", "txt_title", "txt_body", "btn_ok"}}) {
        SCOPED_TRACE(address);
        Ref<SceneObject> popup = Show(Format("- use={0}", address));
        Settle();
        FindElement(*popup, body)->Get<Label>()->SetText(text);
        Settle();
        // A function, because the body moves with each scroll and each new text.
        auto top = [&] { return OnScreen(body).y + OnScreen(body).height; };
        for (const char* key : {title, button}) ASSERT_TRUE(Encloses(device.screen.safeArea, OnScreen(key))) << key;
        // Being inside the safe area is not enough: the long text could lie over the button and
        // catch the touch.
        Ref<SceneObject> touched = interface.HitTest(Player::Place(button).point);
        ASSERT_TRUE(touched);
        EXPECT_EQ(touched->FindAbove<Button>(), FindElement(*popup, button)->Get<Button>());
        // The first line is on the screen, so reading starts at the top.
        EXPECT_LT(top(), 1080);
        EXPECT_TRUE(IsShown("sb_popup"));

        // Six drags of 400 are enough to reach the end of the text.
        for (int i = 0; i < 6; ++i) player.Drag({960, 500}, {0, 400});
        run.Run(1);
        // The last line can be brought above the button, so nothing stays hidden behind it.
        EXPECT_GT(OnScreen(body).y, OnScreen(button).y + OnScreen(button).height);

        // The next text is read from its beginning.
        FindElement(*popup, body)->Get<Label>()->SetText(text + text);
        EXPECT_LT(top(), 1080);
        // The bar must also go away again, not just appear.
        FindElement(*popup, body)->Get<Label>()->SetText("A short notice.");
        Settle();
        EXPECT_FALSE(IsShown("sb_popup"));
        popup->Destroy();
    }
}

TEST_F(FramesTest, APopupWhoseContentsFitHasNoScrollBarAndKeepsAFingerThatSlips) {
    UIKeyPadPopup::ShowPad({.maxNumber = 9, .fn = [](int) {}});
    Settle();
    EXPECT_FALSE(IsShown("sb_popup"));
    // The finger slides 32 upwards between press and release. As there is nothing to scroll, it
    // still counts as a tap on the 5.
    player.Drag("btn_num5", {0, 32});
    EXPECT_EQ(TextOf("lbl_result"), "5");
}

TEST_F(FramesTest, TheKeyPadStandsBesideAPopupOrAPanel) {
    using enum eUIPositionType;
    device.screen.safeArea = {120, 0, 1800, 1080};
    // The middle of the popup is at 1020, that of the panel at 1220. The pad is 520 wide.
    const char* popup = "- use=UI/Popup.frame width=600 windowKey=obj_beside";
    const char* panel = "- use=UI/SidePanel.frame width=600 offset=400 panelKey=obj_beside";
    // The third value is the expected middle of the pad. Left of the popup it is 1020 - 300 for
    // half the popup, - 40 for a gap, - 260 for half the pad, which gives 420. Center lies 40 to
    // the right of the window's own middle.
    for (auto [window, position, middle] : {std::tuple{popup, Left, 420},
                                            {popup, Center, 1060},
                                            {popup, Right, 1620},
                                            {panel, Left, 620},
                                            {panel, Center, 1260},
                                            {panel, Right, 1820}}) {
        Ref<SceneObject> shown = Show(window);
        Settle();
        UIKeyPadPopup::ShowPad({.maxNumber = 9,
                                .fn = [](int) {},
                                .eCustomPosType = position,
                                .dependentRect = FindElement(*shown, "obj_beside")->Get<Rectangle>()});
        Settle();
        // OnScreen gives the left edge; half the width of the pad leads to its middle.
        EXPECT_NEAR(OnScreen("rect_Root").x + 260, middle, 0.1) << window;
        UI().CloseUI<UIKeyPadPopup>();
        shown->Destroy();
        Settle();
    }
}

TEST_F(FramesTest, TheKeyPadHasNoVeilUntilOneIsAskedFor) {
    // Opened without ShowPad, so none of its settings have been given.
    UI().ShowUI<UIKeyPadPopup>();
    Settle();
    EXPECT_FALSE(IsShown("img_block"));
    // The pad is still open from before, and the veil must appear on it all the same.
    UIKeyPadPopup::ShowPad({.maxNumber = 9, .fn = [](int) {}, .isBackBlock = true});
    Settle();
    EXPECT_TRUE(IsShown("img_block"));
}

TEST_F(FramesTest, ALockedTabDimsItsCaption) {
    Ref<Toggle> tab = Show("tab_a use=UI/Tab.frame text=All labelKey=txt_a")->Get<Toggle>();
    // Locked first, then usable, so the dimming is also seen to be taken back.
    for (bool usable : {false, true}) {
        tab->SetInteractable(usable);
        Settle();
        EXPECT_EQ(FindElement(tab->Object(), "txt_a")->Get<Label>()->Factor(), usable ? Color() : tab->disabledColor);
    }
}

TEST_F(FramesTest, TheControlsAnswerToFingers) {
    Ref<SceneObject> panels = Show("- use=Sample/SidePanels.prefab");
    Settle();
    auto toggle = [&](const char* key) { return FindElement(*panels, key)->Get<Toggle>(); };
    // The two tabs exclude each other: switching one on switches the other off.
    Tap("tab_rare");
    EXPECT_TRUE(toggle("tab_rare")->IsOn());
    EXPECT_FALSE(toggle("tab_all")->IsOn());
    // In the middle of its line, far from the box.
    Tap("tgl_weekly");
    EXPECT_TRUE(toggle("tgl_weekly")->IsOn());
    // The tap gives the field the focus that typing needs.
    Tap("inp_search");
    player.Type("Ann");
    EXPECT_EQ(TextOf("txt_input"), "Ann");

    // A finger that misses the small cross still closes.
    int closed = 0;
    FindElement(*panels, "btnClose")->Get<Button>()->Clicked.Add([&] { ++closed; });
    Rect cross = OnScreen("btnClose");
    // The place is 15 to the left of the picture and 15 below it, so outside in both directions.
    Tap({cross.x - 15, cross.y - 15});
    EXPECT_EQ(closed, 1);
}

TEST_F(FramesTest, AButtonShowsItsTextAsItStandsAndShrinksALongOne) {
    Show(R"(
- Rectangle
  btn_a use=UI/Button.frame text="Go to the store at once" labelKey=txt_a
)");
    Ref<Label> label = SceneObject::FindActive("txt_a")->Get<Label>();
    // Given with text, the words are taken as they are; a caption, as in the popup test above, is
    // a key to be translated.
    EXPECT_EQ(label->Text(), "Go to the store at once");
    EXPECT_GT(label->PreferredWidth(), OnScreen("btn_a").width);
    // The text would like to be wider than the button, but the line that is really placed fits
    // into it.
    EXPECT_LE(label->Placed().Lines().at(0).width, OnScreen("btn_a").width);
}
