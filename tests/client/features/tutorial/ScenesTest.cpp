// Guides in general: one scene after another, and the hole in the backdrop that stays where its control is.

#include <functional>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/features/tutorial/TutorialHole.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

// A guide of three scenes whose steps the tests drive by hand. The using lines make members of
// SceneSequenceUI callable from the tests.
class LessonGuide : public TutorialUIBase {
public:
    using SceneSequenceUI::GoPrevScene;
    using SceneSequenceUI::HasFollowTarget;
    using SceneSequenceUI::TryAttachTo;

    // What the game does at once when it is touched.
    std::function<void()> answer;

protected:
    // Numbers here count the scenes by their order in the prefab, not by their names. Step 2 is
    // therefore scene_3, and leaving it makes the guide wait for ResumScene. Touches in step 1 are
    // passed on to the control beneath.
    void Init() override {
        TutorialUIBase::Init();
        _interactiveTouchSceneNumbers = {1};
        SetHideObject(4);
        WaitStep(2);
    }
    void OnShow() override {
        TutorialUIBase::OnShow();
        // The panel need not exist yet. The attachment is only reserved, and the target appears
        // once a panel with this button does.
        ReserveTrySetAttachTo(GetTargetUIEventKey(1), "Test/Panel.prefab", "btn_learn");
    }
    bool ProcessInteractiveTouch(std::string_view key, TutoEventType type) override {
        // The answer runs before the base class handles the same touch. It may resume or even
        // close the guide, so the base class has to cope with both. An empty std::function must
        // not be called, as that throws.
        if (answer) answer();
        return TutorialUIBase::ProcessInteractiveTouch(key, type);
    }
};

class LessonPanel : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }
};

// Both paths have to match the prefabs written below, and the panel's also the one named in
// OnShow.
REGISTER_KIND(LessonGuide, "Test/Guide.prefab");
REGISTER_KIND(LessonPanel, "Test/Panel.prefab");

class ScenesTest : public UIWorld {
protected:
    // Both prefabs are written before the guide is created from the first. The scenes stand as 1,
    // 3, 2 on purpose, which tells the order in the prefab from the order of the numbers.
    ScenesTest() {
        // The second scene waits for the game.
        Write("Test/Guide.prefab", R"(LessonGuide LessonGuide anchor=Fill
  _lockShadowBG Backdrop anchor=Fill color=#000000B3
  _lockCleanBG ButtonCollider anchor=Fill active=false
  scene_1 Rectangle anchor=Fill
    target_scene1 Rectangle TutorialFollowTarget
      scene1_touch ButtonCollider Button anchor=Fill
  scene_3 Rectangle anchor=Fill
    next_3 ButtonCollider Button
  scene_2 Rectangle anchor=Fill
    target_scene2 Rectangle TutorialFollowTarget adjustImageSize=false useRectangleImage=false size=50,50
      pull DragTutorialComponent ButtonCollider anchor=Fill
  btn_skip anchor=TopRight
)");
        // The button and obj_Tutorial differ in place and size, so a hole around one cannot pass
        // for a hole around the other.
        Write("Test/Panel.prefab", R"(LessonPanel LessonPanel size=400,400
  btn_learn anchor=TopRight size=120,60
  obj_Tutorial anchor=Bottom size=300,200
)");
        guide = UI().CreateUI<LessonGuide>();
        Settle();
    }

    // The keys of what is shown of the guide.
    std::vector<std::string> Shown() {
        std::vector<std::string> shown;
        for (const char* key : {"scene_1", "scene_2", "scene_3", "target_scene1", "_lockShadowBG", "_lockCleanBG"}) {
            // A guide that has closed shows nothing. The result follows the order of this list,
            // which is why the expectations name the scene first and the backdrop after it.
            if (guide && guide->Element(key)->IsActive()) shown.emplace_back(key);
        }
        return shown;
    }

    // The hole is kept in the backdrop's own coordinates. Both corners are taken to world space,
    // so the size follows the scale of the canvas and can be compared with OnScreen.
    Rect Hole() {
        auto backdrop = guide->Element<Backdrop>("_lockShadowBG");
        const Rect& hole = backdrop->Hole();
        const Matrix& world = backdrop->Object().World();
        Vector3 low = world.Point({hole.x, hole.y, 0});
        Vector3 high = world.Point({hole.x + hole.width, hole.y + hole.height, 0});
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    Ref<LessonGuide> guide;
};

// Allows a tenth of a unit on each value, since positions that went through several transforms
// rarely agree exactly.
MATCHER_P(IsAt, place, "") {
    return std::abs(arg.x - place.x) < 0.1f && std::abs(arg.y - place.y) < 0.1f &&
           std::abs(arg.width - place.width) < 0.1f && std::abs(arg.height - place.height) < 0.1f;
}

TEST_F(ScenesTest, ScenesFollowTheirOrderAndWaitForTheGame) {
    EXPECT_THAT(Shown(), ElementsAre("scene_1", "_lockShadowBG")) << "there is nothing to point at yet";
    UI().CreateUI<LessonPanel>();
    Settle();
    EXPECT_THAT(Shown(), ElementsAre("scene_1", "target_scene1", "_lockShadowBG"));
    Tap("scene1_touch");
    EXPECT_THAT(Shown(), ElementsAre("scene_3", "_lockShadowBG"));
    // Resuming is without effect while the guide is not waiting. Scene 3 still has to be touched,
    // and the wait after it still happens.
    guide->ResumScene();
    Tap("next_3");
    // During the wait no scene is shown and the dark backdrop gives way to the clear one.
    EXPECT_THAT(Shown(), ElementsAre("_lockCleanBG"));
    guide->ResumScene();
    EXPECT_THAT(Shown(), ElementsAre("scene_2", "_lockShadowBG"));
    // Without an answer it goes on by itself.
    guide->GoPrevScene();
    Tap("next_3");
    // After 19 seconds the guide is still waiting, and one second later it has gone on, which
    // places the limit between 19 and 20 seconds.
    run.Run(19);
    EXPECT_THAT(Shown(), ElementsAre("_lockCleanBG"));
    run.Run(1);
    EXPECT_THAT(Shown(), ElementsAre("scene_2", "_lockShadowBG"));
    guide->GoPrevScene();
    // This answer arrives during the touch itself, before the wait has begun. It must be
    // remembered, or the guide would sit out the full wait.
    guide->answer = [this] { guide->ResumScene(); };
    Tap("next_3");
    EXPECT_THAT(Shown(), ElementsAre("scene_2", "_lockShadowBG")) << "the answer has come already";
    // It may also close the guide.
    guide->answer = [this] { guide->Close(); };
    Tap("btn_skip");
    EXPECT_FALSE(guide);
}

TEST_F(ScenesTest, TheHoleStaysOnItsControl) {
    Ref<LessonPanel> panel = UI().CreateUI<LessonPanel>();
    Settle();
    Ref<Rectangle> button = panel->Element<Rectangle>("btn_learn");
    // Checks the touch target and the hole separately, because either could lag behind the button
    // after a change.
    auto expectHole = [&] {
        run.Run(0.05);
        EXPECT_THAT(OnScreen(*guide->Element("target_scene1")), IsAt(OnScreen(button->Object())));
        EXPECT_THAT(Hole(), IsAt(OnScreen(button->Object())));
    };
    expectHole();
    // Position and pivot each shift the rectangle without changing its size.
    panel->RectTransform().SetAnchoredPosition({-300, 100});
    button->SetPivot({0, 1});
    expectHole();
    button->SetSizeDelta({200, 90});
    // Scale counts as well as size: at 0.5, the button of 200 by 90 covers 100 by 45 of the
    // panel's parent.
    panel->Object().SetLocalScale({0.5f, 0.5f, 1});
    expectHole();
    device.screen.width = 1680;
    device.screen.height = 720;
    expectHole();

    Rect last = Hole();
    run.Step();
    // Compared exactly and not with IsAt, since a backdrop that was left alone has the very same
    // values.
    EXPECT_EQ(Hole(), last) << "a still backdrop is not built anew";
    panel->Close();
    run.Run(0.2);
    // The control is gone but the hole stays at its last place, so the scene can still be
    // finished. The target merely stops following.
    EXPECT_THAT(Hole(), IsAt(last)) << "the player can still press there";
    EXPECT_FALSE(guide->HasFollowTarget("target_scene1"));
    Tap("scene1_touch");
    EXPECT_THAT(Shown(), ElementsAre("scene_3", "_lockShadowBG"));
    // Scene 3 has no target, so the old hole must not be carried over into it.
    EXPECT_EQ(Hole().width, 0);
}

TEST_F(ScenesTest, TheHoleMayShowMoreThanTheControl) {
    // The target keeps following the button but no longer cuts the hole. TutorialHole does that
    // instead, around obj_Tutorial.
    guide->Element<TutorialFollowTarget>("target_scene1")->IsTransBG = false;
    guide->Element("target_scene1")->Add<TutorialHole>();
    Ref<LessonPanel> panel = UI().CreateUI<LessonPanel>();
    Settle();
    EXPECT_THAT(Hole(), IsAt(OnScreen(*panel->Element("obj_Tutorial"))));
    EXPECT_THAT(OnScreen(*guide->Element("target_scene1")), IsAt(OnScreen(*panel->Element("btn_learn"))));
}

TEST_F(ScenesTest, ATouchReachesOnlyWhatIsMeant) {
    Ref<LessonPanel> panel = UI().CreateUI<LessonPanel>();
    int clicks = 0;
    panel->SetButtonClickHandler("btn_learn", [&] { ++clicks; });
    Settle();
    // A list gives the slot to another item.
    bool isMeant = true;
    Ref<SceneObject> slot = panel->Element("btn_learn");
    // The target is given as a function and not as an object, so the guide can find out at the
    // touch whether the slot still holds the right thing.
    guide->TryAttachTo("target_scene1", [&] { return isMeant ? slot : nullptr; });
    Settle();
    Tap("scene1_touch");
    EXPECT_EQ(clicks, 1);
    guide->GoPrevScene();
    Settle();
    isMeant = false;
    Tap("scene1_touch");
    // The button is still under the finger, but the function now returns null. The click is
    // withheld while the guide goes on to the next scene.
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(Shown(), ElementsAre("scene_3", "_lockShadowBG"));
}

TEST_F(ScenesTest, APullLeadsOnOnceItIsLongEnough) {
    Ref<LessonPanel> panel = UI().CreateUI<LessonPanel>();
    Settle();
    Tap("scene1_touch");
    Tap("next_3");
    guide->ResumScene();
    // OnShow reserves a target for the first scene alone, so the one for the pull is attached by
    // hand.
    guide->TryAttachTo("target_scene2", [panel] { return panel->Element("btn_learn"); });
    guide->Element("target_scene2")->SetActive(true);
    Settle();
    // The button is 120 wide, but adjustImageSize=false leaves the target at the 50 from the
    // prefab.
    EXPECT_EQ(Hole().width, 50) << "it keeps its own size";
    // Neither pull may count: the first goes mostly sideways with 3 along negative y, the second
    // goes 40 the opposite way. The pull of 12 along negative y below is enough.
    player.Drag("pull", {30, -3});
    player.Drag("pull", {0, 40});
    Settle();
    ASSERT_TRUE(guide);
    player.Drag("pull", {0, -12});
    Settle();
    EXPECT_FALSE(guide) << "this was the last scene";
}

}
}
