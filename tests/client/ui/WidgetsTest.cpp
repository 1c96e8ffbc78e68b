/*
 * Checks the widgets and helpers that the windows are built from: long presses, toggles, sounds,
 * tabs, layouts, screen changes, red dots and previews. Most tests write a small template, put it
 * on the HUD canvas with Show, attach handlers that leave notes and then act as a finger. Widgets
 * that depend on time are driven by exact waits, so the seconds in the tables are part of what is
 * checked. Managers reached through Instance() are used directly.
 */
#include "client/core/sound/SoundManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UITab.h"
#include "client/ui/UIUtil.h"
#include "client/ui/UIViewGroup.h"
#include "client/ui/widgets/GridLayoutGroupStretchFitter.h"
#include "client/ui/widgets/LongPressButton.h"
#include "client/ui/widgets/LongPressToggle.h"
#include "client/ui/widgets/MoveCameraPositionByTouch.h"
#include "client/ui/widgets/RepeatPressButton.h"
#include "client/ui/widgets/RotateObjectByTouch.h"
#include "client/ui/widgets/Stick.h"
#include "client/ui/widgets/UIRenderTextureSizeChange.h"
#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/RawImage.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using WidgetsTest = UIWorld;

TEST_F(WidgetsTest, HowLongAFingerStaysDecidesWhatComesOfIt) {
    Ref<SceneObject> both =
        Show("both Rectangle\n  button Image LongPressButton\n  toggle Image LongPressToggle position=200,0");
    UIBaseFunction::SetLongPressHandlers(both->Find<LongPressButton>(), Noting("click"), Noting("long"));
    UIBaseFunction::SetLongPressHandler(both->Find<LongPressToggle>(), Noting("long"));
    UIBaseFunction::SetToggleChangeHandler(both->Find<Toggle>(), [](bool) { Note("switch"); });
    // The bar is not there at 0.2 seconds, is there at 0.5 and has gone again by 2, when the long
    // press has been told. A button let go while the bar shows does nothing, whereas a toggle
    // still switches.
    const std::tuple<const char*, double, bool, const char*> cases[] = {
        {"button", 0, false, "click"}, {"button", 0.2, false, "click"}, {"button", 0.5, true, ""},
        {"button", 2, false, "long"},  {"toggle", 0.5, true, "switch"}, {"toggle", 2, false, "long"},
    };
    for (auto [key, seconds, hasBar, result] : cases) {
        player.Press(key);
        player.Wait(seconds);
        EXPECT_EQ(IsShown("gauge"), hasBar) << key << seconds;
        player.Release();
        player.Wait(1);
        EXPECT_EQ(Happened(), result) << key << seconds;
        EXPECT_FALSE(IsShown("UIProgressBar"));
    }

    // The second end destroys the widgets, so it has to come last. In both cases the bar must go
    // with the press, and the later release must tell nothing.
    const std::function<void()> ends[] = {[&] { player.Move({0, 300}); }, [&] { both->Destroy(); }};
    for (const auto& end : ends) {
        player.Press("toggle");
        player.Wait(0.5);
        end();
        player.Wait(1);
        EXPECT_FALSE(IsShown("UIProgressBar"));
        player.Release();
        EXPECT_EQ(Happened(), "");
    }
}

TEST_F(WidgetsTest, AHeldButtonRepeatsEverFaster) {
    Ref<RepeatPressButton> button = Show("more Image RepeatPressButton")->Get<RepeatPressButton>();
    int actions = 0;
    button->onPress.Add([&] { ++actions; });
    // The rate grows: 1.55 seconds give 3 actions and 3 seconds give 11. The tolerance is an
    // integer division, so it is 0 for 1 and 3, and only the 11 may be off by one.
    for (auto [seconds, expected] : {std::pair{0.2, 1}, {0.7, 1}, {1.55, 3}, {3.0, 11}}) {
        player.Hold("more", seconds);
        EXPECT_NEAR(std::exchange(actions, 0), expected, expected / 10) << seconds;
    }
    button->SetInteractable(false);
    player.Hold("more", 1);
    EXPECT_EQ(actions, 0);
}

TEST_F(WidgetsTest, TogglesKeepTheirLooksWhenTheyAreBound) {
    Ref<SceneObject> both = Show(
        "both Rectangle\n"
        "  plain Image ToggleEx check=img_check\n    img_check\n"
        "  deep Image DeepColorToggle position=200,0\n    txt_name");
    for (const Ref<Toggle>& toggle : both->FindAll<Toggle>()) {
        // Binding a second time replaces the first handler, so "old" is not heard. The looks are
        // not part of that handler and must survive both bindings.
        for (const char* name : {"old", "new"}) {
            UIBaseFunction::SetToggleChangeHandler(toggle, [name](bool) { Note(name); });
        }
    }
    for (bool on : {true, false}) {
        Tap("plain");
        Tap("deep");
        EXPECT_EQ(Happened(), "new new");
        EXPECT_EQ(IsShown("img_check"), on);
        EXPECT_EQ(both->Find<Label>()->Factor() == Color(), on);
    }
}

TEST_F(WidgetsTest, ClicksAndSwitchingOnAreHeard) {
    SoundManager::Instance().RegistListener();
    Ref<SceneObject> row = Show("row RowLayout\n  btn_loud\n  btn_quiet\n  tgl_box");
    UIBaseFunction::SetButtonClickHandler(row->Child("btn_loud")->Get<Button>(), [] {}, eUISoundType::custom, 100052);
    UIBaseFunction::SetButtonClickHandler(row->Child("btn_quiet")->Get<Button>(), [] {}, eUISoundType::none);
    UIBaseFunction::SetToggleChangeHandler(row->Find<Toggle>(), [](bool) {});
    auto plays = [] { return std::ranges::any_of(Scenes::FindAllLive<SoundSource>(), &SoundSource::IsPlaying); };
    // The box is tapped twice: switching it on makes a sound, switching it off does not.
    for (auto [key, isHeard] :
         {std::pair{"btn_loud", true}, {"btn_quiet", false}, {"tgl_box", true}, {"tgl_box", false}}) {
        player.Tap(key);
        EXPECT_EQ(run.RunUntil(plays, 0.2), isHeard) << key;
        // Lets the sound run out, or it would be taken for one of the next key.
        run.Run(1);
    }
    UIBaseFunction::SilentToggles outer;
    {
        UIBaseFunction::SilentToggles inner;
    }
    // The inner guard has ended, but the outer one still holds, so switching on stays silent here.
    row->Find<Toggle>()->SetOn(true);
    EXPECT_FALSE(run.RunUntil(plays, 0.2));
}

// Serves both as the target of a tab and as a view of a group, so the same marks appear for both:
// plus for chosen, minus for left, and a tilde for a refresh.
struct Page : UIView, IUITabTarget {
    std::string name;
    Ref<Button> button;

    Ref<Button> TabButton() override { return button; }
    void OnSelect(UITab&, bool isSelected) override { Note((isSelected ? "+" : "-") + name); }
    void OnActive() override { Note("+" + name); }
    void OnDeactive() override { Note("-" + name); }
    void OnRefresh(bool) override { Note("~" + name); }
};

TEST_F(WidgetsTest, TabsAndViewsTellWhoIsChosen) {
    Ref<SceneObject> row = Show("row RowLayout\n  btn_a\n  btn_b");
    auto group = UIView::Create<UIViewGroup>();
    UITab tab;
    tab.SetSelectedCallback([](UITab&, int index) { Note(std::to_string(index)); });
    for (const std::string name : {"a", "b"}) {
        auto page = UIView::Create<Page>({}, false);
        page->name = name;
        page->button = row->Child("btn_" + name)->Get<Button>();
        group->AddView(page);
        tab.AddTarget(Ref<Page>(page.get()));
    }
    // Three taps: a, b and b again. With Select the second tap on b changes nothing, with Toggle
    // it clears the choice and reports -1, and with Multiple a stays chosen and b goes without a
    // number.
    const std::pair<UITab::Mode, const char*> cases[] = {{UITab::Mode::Select, "+a 0 -a +b 1"},
                                                         {UITab::Mode::Toggle, "+a 0 -a +b 1 -b -1"},
                                                         {UITab::Mode::Multiple, "+a 0 +b 1 -b"}};
    for (auto [mode, told] : cases) {
        tab.SetMode(mode);
        // Throws away what changing the mode may have told.
        Happened();
        for (const char* key : {"btn_a", "btn_b", "btn_b"}) Tap(key);
        EXPECT_EQ(Happened(), told);
    }
    EXPECT_TRUE(tab.IsSelected(tab.FindTarget(0)) && tab.IsSelected(tab.FindButton(0)));
    EXPECT_FALSE(tab.IsSelected(tab.FindTarget(1)) || tab.IsSelected(tab.FindButton(1)));
    tab.Select(1);
    // Removing the first target moves b from index 1 to 0. The choice has to stay with b and not
    // with the number.
    tab.RemoveTarget(tab.FindTarget(0));
    EXPECT_EQ(tab.GetSelectedTarget<Page>()->name, "b");

    Happened();
    group->Select(0);
    group->Select(1);
    group->Refresh();
    // An inactive group leaves its view, and the refresh that follows tells nothing. Coming back
    // enters b again, and selecting 5, which does not exist, leaves b with no view in its place.
    group->SetActive(false);
    group->Refresh();
    group->SetActive(true);
    group->Select(5);
    EXPECT_EQ(Happened(), "+a -a +b ~b -b +b -b");
}

TEST_F(WidgetsTest, ATextRunsOnlyIfItIsTooLong) {
    auto marquee = Show(
                       "mask RectMask UITextInfiniteAutoScrollHelper size=100,40 ScrollSpeed=500 ScrollCount=2\n  "
                       "txt_name style=text")
                       ->Get<UITextInfiniteAutoScrollHelper>();
    marquee->SetText("Ann");
    marquee->Play();
    EXPECT_FALSE(marquee->IsPlaying());
    marquee->SetText("A name that is far too long");
    marquee->Play();
    // Waits for 1.9 of the two runs, so the text is still far to the left of its mask. Half a
    // second later both runs are over.
    run.Run(0.3 + 1.9 * marquee->TextWidth() / 300);
    EXPECT_LT(marquee->Object().Find<Label>()->Element().AnchoredPosition().x, -100);
    run.Run(0.5);
    EXPECT_FALSE(marquee->IsPlaying());
}

TEST_F(WidgetsTest, RowsAndGridsTakeTheirSizes) {
    Ref<SceneObject> flow = Show(
        "flow HorizontalLayoutGroupForLimiter size=300,200\n  a RectSizeLimiter size=120,40\n  b RectSizeLimiter "
        "size=120,50\n  c RectSizeLimiter size=120,40");
    Ref<GridLayout> grid = Show(
                               "around Rectangle size=400,400\n  grid GridLayout GridLayoutGroupStretchFitter "
                               "anchor=Fill columns=4 spacing=10,10")
                               ->Find<GridLayout>();
    Settle();
    // Two boxes of 120 fit into 300, a third would need 360, so c starts a new row. It lies 50
    // lower because the tallest box of the first row, b, sets the height.
    EXPECT_EQ(flow->Child("c")->Get<Rectangle>()->Corners()[1] - flow->Get<Rectangle>()->Corners()[1],
              Vector3(0, -50, 0));
    EXPECT_EQ(grid->CellSize(), Vector2(95, 100));
    grid->SetCellSize({10, 100});
    grid->Object().Get<GridLayoutGroupStretchFitter>()->Resize();
    EXPECT_EQ(grid->CellSize(), Vector2(95, 100));
    UIExtension::Resize(grid, 9);
    // Nine cells in four columns need three rows: 3 times 100 and two gaps of 10.
    EXPECT_EQ(grid->Element().Height(), 320);

    Ref<LineLayout> column =
        Show("column ColumnLayout spacing=10 padding=5\n  Menu(0) Image size=10,40")->Get<LineLayout>();
    UIExtension::Resize(column, 3);
    // Three entries of 40, two gaps of 10 and the padding of 5 above and below make 150.
    EXPECT_EQ(column->Element().Height(), 150);
    UIUtil::Duplicate(column->Object().Find<Image>(), 3, [](Image& image, int) { Note(image.Object().Name()); });
    // The callback runs for the copies first and for the original last.
    EXPECT_EQ(Happened(), "Menu(1) Menu(2) Menu(0)");
    UIExtension::ResizeDynamic(column);
    // Counts the children that are really there and leaves out the padding: 120 and two gaps of
    // 10.
    EXPECT_EQ(column->Element().Height(), 140);
}

TEST_F(WidgetsTest, TheInterfaceFollowsTheScreen) {
    Ref<SceneObject> safe = Show("safe SafeAreaUI anchor=Fill\n  back SafeAreaUI IsBG=true");
    device.screen = {1200, 540, ScreenOrientation::LandscapeRight, {40, 0, 1160, 540}};
    run.Run(1.1);
    EXPECT_NEAR(safe->Get<Rectangle>()->Corners()[0].x, 40, 0.01);
    std::array<Vector3, 4> back = safe->Child("back")->Get<Rectangle>()->Corners();
    // The sum is near zero only if both corners fit, so the background covers the full screen
    // although its parent starts at 40.
    EXPECT_LT(back[0].Length() + Distance(back[2], {1200, 540, 0}), 0.01f);
    EXPECT_EQ(UI().GetUIPositionByScreenPoint({480, 270, 5}), Vector3(960, 540, 5));

    // The world is drawn smaller, into a picture.
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->target = std::make_shared<RenderTexture>(600, 270);
    // The camera draws into a picture that the UI does not know yet, so there is no position to
    // give. After SetRenderTexture the same point lands in the middle of the canvas, whatever the
    // size of the picture.
    EXPECT_EQ(UI().GetUIPositionByWorldPosition({0, 0, 5}), Vector3());
    UIManager::SetRenderTexture(camera->target, camera);
    EXPECT_EQ(UI().GetUIPositionByWorldPosition({0, 0, 5}), Vector3(1200, 540, 5));
    EXPECT_EQ(UI().mainCameraScreenSize(), Vector2(600, 270));
    UI().SetCameraRender(camera);
    EXPECT_FALSE(IsShown("gamescreen"));

    auto map = Show("map RawImage UIRenderTextureSizeChange anchor=FillTop size=0,300 _renderImage=map")
                   ->Get<UIRenderTextureSizeChange>();
    map->renderCamera = camera;
    map->renderImage->SetTexture(camera->target);
    map->Resize();
    Settle();
    EXPECT_EQ(camera->Size(), Vector2(2400, 300));
    // Resizing may give the camera another target, and the image has to show the one that the
    // camera draws into now.
    EXPECT_EQ(map->renderImage->GetTexture(), camera->target);
}

struct NotingMenu : QuietHUD {
    void RefreshRedDot(eRedDotFlag flag) override { Note(Format("{0}", flag)); }
};

TEST_F(WidgetsTest, RedDotsLastUntilTheirLastKeyGoes) {
    using enum eRedDotFlag;
    GameHUD::Replaced<NotingMenu> menu;
    RedDotManager& dots = RedDotManager::Instance();
    dots.AddSkill(1);
    dots.AddItemSkill(2);
    // Skill 1 goes, but item skill 2 feeds the same dot, which therefore stays until that key is
    // removed as well.
    dots.ClearDirtySkill();
    EXPECT_TRUE(dots.IsDirty(Skill));
    dots.RemoveItemSkill(2);
    dots.AddAchievement(eAchievementCategory::PopUpStore, 1);
    dots.SetEventsWithRewards({1});
    dots.AddItem(7, eItemCategory::Weapon);
    dots.RemoveItem(7);
    EXPECT_FALSE(dots.HasAnyOne());
    // Events and item categories are kept apart from the flags: the category stays marked after
    // its item has gone, though HasAnyOne is false.
    EXPECT_TRUE(dots.IsDirtyEventPopupAnyone() && dots.IsDirtyItemCategory().size() == 1);

    // Adding the same quest twice counts as one key, so a single removal is enough.
    for (int i = 0; i < 2; ++i) dots.AddRewardQuest(3);
    dots.AddRewardQuestStat(4);
    dots.RemoveRewardQuest(3);
    EXPECT_EQ(dots.flag(), Quest);
    dots.RemoveRewardQuestStat(4);
    EXPECT_FALSE(dots.IsDirty(Quest));
    EXPECT_EQ(Happened(), "Skill EventPopup Quest Quest Quest");

    dots.AddPet(9);
    LeaveGame::Run();
    EXPECT_FALSE(dots.HasAnyOne() || dots.IsDirtyPet(0) || dots.IsDirtyEventPopupAnyone());
}

TEST_F(WidgetsTest, PreviewsFollowAFingerOnTheirPanel) {
    Ref<SceneObject> panels = Show(R"(panels Rectangle
  turn Image RotateObjectByTouch
  slide Image MoveCameraPositionByTouch position=200,0 LimitX=-1,0.1
  knob Image Stick)");
    Ref<SceneObject> shown = SceneObject::Create("shown");
    panels->Find<RotateObjectByTouch>()->SetTarget(shown);
    panels->Find<MoveCameraPositionByTouch>()->SetTarget(shown);

    // The knob lies over the turning panel, as neither has a position of its own, and would catch
    // the drag.
    panels->Child("knob")->SetActive(false);
    player.Drag("turn", {-40, 30});
    EXPECT_NEAR(shown->LocalRotation().EulerAngles().y, 10, 0.01);
    player.Drag("slide", {200, 200});
    // The drag would go further, but LimitX ends at 0.1. The other direction has no such limit
    // here and reaches 0.5.
    EXPECT_NEAR(shown->LocalPosition().x, 0.1, 0.001);
    EXPECT_NEAR(shown->LocalPosition().z, 0.5, 0.001);

    panels->Child("knob")->SetActive(true);
    player.Press("knob");
    player.Move({60, -300});
    // The knob is held at 100 downwards while its 60 sideways stays as it is, so the pull is not
    // scaled down as a whole. Letting go brings it back to the middle.
    EXPECT_EQ(panels->Child("knob")->LocalPosition(), (Vector3{60, -100, 0}));
    player.Release();
    EXPECT_EQ(panels->Child("knob")->LocalPosition(), Vector3());
}

}
}
