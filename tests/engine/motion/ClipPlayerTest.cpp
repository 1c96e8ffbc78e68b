/*
 * Plays clips on a small scene and checks what they leave on its objects. A test decodes a clip
 * from text or builds it with `Slide`, adds it to the player on `object`, plays or samples it,
 * then reads the transform and the members and calls of `Panel`. Time moves through `run`; the
 * first step after a clip starts shows its beginning without advancing it, so many tests take one
 * bare step before those they count. The last tests put an animator or an aim solver on the same
 * object and let it do the driving.
 */
#include <gmock/gmock.h>

#include "engine/base/DataError.h"
#include "engine/motion/AimSolver.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ClipPlayerTest : public ContentWorld {
public:
    // What clips can move and call.
    class Panel : public Component {
    public:
        float alpha = 1;
        int count = 0;
        bool lit = false;
        // Keeps order and repeats, so that a call made twice or too early shows up.
        std::vector<int> calls;

        Color GetColor() const { return _color; }
        void SetColor(Color color) { _color = color; }
        void Ring(int number) { calls.push_back(number); }
        void Fail() { throw std::runtime_error("broken"); }
        // Destroys the object that also carries the player, while that player is still making the
        // call.
        void Vanish() { Object().Destroy(); }

        // Ties the names that clip text uses to the members. `color` goes through its getter and
        // setter, the others directly.
        template <class Visitor>
        static void Members(Visitor&& member) {
            member("alpha", &Panel::alpha);
            member("count", &Panel::count);
            member("lit", &Panel::lit);
            member("color", &Panel::GetColor, &Panel::SetColor);
            member("Ring", &Panel::Ring);
            member("Fail", &Panel::Fail);
            member("Vanish", &Panel::Vanish);
        }

    private:
        Color _color;
    };

protected:
    // The clip is found later under `name`, the file name of this path without folder and ending.
    // Two clips on one player therefore need different names.
    Asset<AnimationClip> Clip(std::string_view text, const std::string& name = "Move") {
        return AnimationClip::Decode(std::string(text), "Art/" + name + ".anim");
    }
    // Moves the object from x = 0 to 1 within a second.
    Asset<AnimationClip> Slide(const std::string& name, AtEnd atEnd, float to = 1) {
        // Two keys with nothing but x set, so x is `to` times the time: with 100, a quarter of a
        // second gives 25.
        return std::make_shared<AnimationClip>(
            name, 1.0f, atEnd,
            std::vector<ClipTrack>{{.kind = ClipTrack::Kind::Position, .times = {0, 1}, .values = {{}, {to}}}});
    }

    float X() const { return object->LocalPosition().x; }

    // Declared before the objects, so it is there when they are made and outlives the references
    // to them.
    Motion motion;
    Ref<SceneObject> object = SceneObject::Create("object");
    Ref<ClipPlayer> player = object->Add<ClipPlayer>();
    Ref<Panel> panel = object->Add<Panel>();
};

REGISTER_KIND(ClipPlayerTest::Panel);

}

TEST_F(ClipPlayerTest, MovesWhatItsTextNames) {
    Ref<SceneObject> child = SceneObject::Create("Bip001 Head", object);
    Ref<SceneObject> deep = SceneObject::Create("deep", child);
    Ref<Panel> childPanel = child->Add<Panel>();
    // Indentation mirrors the hierarchy. The top element stands for the player's own object
    // whatever its name, here "object" against "window", and one element may take several lines.
    player->Add(Clip(R"(
window alpha 0=1 1=0 color 0=#000000 1=#FFFFFF00
  "Bip001 Head" position 0=0,0 1=10,20 rotation 0=0,0,0 1=0,720,0 scale 0=1 1=3
    deep active 0=true 0.5=false
  "Bip001 Head" Panel.count 0=0 1=10 between=Stepped lit 0=false 1=true
  missing position 0=1,1,1
)"));
    player->Sample("Move", 0.25);
    EXPECT_EQ(panel->alpha, 0.75f);
    EXPECT_EQ(panel->GetColor(), (Color{0.25f, 0.25f, 0.25f, 0.75f}));
    EXPECT_EQ(child->LocalPosition(), (Vector3{2.5f, 5, 0}));
    // A quarter of 720 degrees is a half turn, so forward points backwards. The two keys are the
    // same orientation; blending orientations instead of angles would show no turn at all.
    EXPECT_NEAR(child->Forward().z, -1, 1e-5);
    EXPECT_EQ(child->LocalScale(), (Vector3{1.5f, 1.5f, 1.5f}));
    EXPECT_TRUE(deep->IsActiveSelf());
    player->Sample("Move", 0.75);
    EXPECT_FALSE(deep->IsActiveSelf());
    // `Stepped` belongs to `count` alone, which keeps its first key until 1, while `lit` is
    // blended and already true at 0.75.
    EXPECT_EQ(childPanel->count, 0);
    EXPECT_TRUE(childPanel->lit);
    // Far past the end the last keys hold; wrapping 7 around a length of 1 would give 0.
    player->Sample("Move", 7);
    EXPECT_EQ(childPanel->count, 10);
    // The line for `missing`, which matches no child, is passed over silently.
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(ClipPlayerTest, SmoothTracksNeverLeaveTheRangeOfTheirKeys) {
    // The level stretch from 1 to 2 beside a steep rise is where a smooth curve tends to
    // overshoot. The value may neither fall nor pass 1 before the time is 2.
    player->Add(Clip("window alpha 0=0 1=1 2=1 3=5 between=Smooth"));
    float before = 0;
    for (double time = 0; time < 3; time += 0.01) {
        player->Sample("Move", time);
        EXPECT_GE(panel->alpha, before - 1e-6) << time;
        EXPECT_TRUE(time > 2 || panel->alpha <= 1) << time;
        before = panel->alpha;
    }
    player->Sample("Move", 0.5);
    EXPECT_EQ(panel->alpha, 0.5f);
}

TEST_F(ClipPlayerTest, WhatItsTextGetsWrongIsReportedByLine) {
    Write("content/Broken.anim",
          "window length=x alpha 0=0 0.5=blue? 0.4=1 0.2=1 between=Round\n  a 1=2 call 1=\"Ring x\"\nb alpha 0=1");
    // What cannot be read is dropped and the rest still loads.
    Asset<AnimationClip> clip = content.Load<AnimationClip>("Broken.anim").Wait();
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->Name(), "Broken");
    // With `length=x` refused, the last accepted key decides. The keys at 0.5 and 1 are refused
    // for their values and 0.2 for coming after 0.4, which leaves 0.4.
    EXPECT_NEAR(clip->Length(), 0.4f, 1e-6);
    run.Step();
    EXPECT_THAT(logged, ElementsAre("Broken.anim:1: length cannot be x", "Broken.anim:1: 0.5 cannot be blue?",
                                    "Broken.anim:1: 0.2 cannot be 1", "Broken.anim:1: between cannot be Round",
                                    "Broken.anim:2: 1 cannot be 2", "Broken.anim:2: 1 cannot be Ring x",
                                    "Broken.anim:3: b does not stand within the first element"));

    // Built in code, a bad track throws instead of being reported. Times must rise, so two keys at
    // 0 are refused, and so is one time for two values.
    ClipTrack track{.kind = ClipTrack::Kind::Position, .times = {0, 0}, .values = {{}, {}}};
    EXPECT_THROW(AnimationClip("a", 1, AtEnd::Stop, {track}), DataError);
    track.times.pop_back();
    EXPECT_THROW(AnimationClip("a", 1, AtEnd::Stop, {track}), DataError);
}

TEST_F(ClipPlayerTest, StartsByItselfWhenShown) {
    object->SetActive(false);
    player->SetDefaultClip(Slide("Open", AtEnd::Stop));
    // Playing while hidden does not start anything; the clip starts when the object is shown.
    player->Play();
    EXPECT_FALSE(player->IsPlaying());
    object->SetActive(true);
    EXPECT_TRUE(player->IsPlaying());
    // A long frame before the first picture does not swallow the beginning.
    run.Step(5);
    EXPECT_EQ(X(), 0);
    run.Step(0.5);
    EXPECT_EQ(X(), 0.5f);

    object->SetActive(false);
    EXPECT_FALSE(player->IsPlaying());
    // Hiding ended the clip, and without `automatic` showing the object again does not restart it.
    player->automatic = false;
    object->SetActive(true);
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(ClipPlayerTest, EndsAsItIsTold) {
    struct Case {
        AtEnd atEnd;
        float speed;
        double start;
        float x;
        bool plays;
    };
    // Every case runs for 5 * 0.25 = 1.25 s. A loop from 0 is then at 0.25, and one running
    // backwards from 1 is at -0.25, which wraps to 0.75. Speed 0 stays at 0.5 and still counts as
    // playing.
    for (auto [atEnd, speed, start, x, plays] : std::initializer_list<Case>{
             {AtEnd::Stop, 1, 0, 1, false},
             {AtEnd::Loop, 1, 0, 0.25f, true},
             {AtEnd::Hold, 1, 0, 1, true},
             {AtEnd::Stop, -1, 1, 0, false},
             {AtEnd::Loop, -1, 1, 0.75f, true},
             {AtEnd::Stop, 0, 0.5, 0.5f, true},
         }) {
        player->Stop();
        player->Add(Slide("Move", atEnd));
        // Looked up after `Add`, since this round's clip takes the place of the last one under the
        // same name.
        std::shared_ptr<ClipState> state = player->Find("Move");
        state->speed = speed;
        state->time = start;
        player->Play("Move");
        run.Step();
        for (int i = 0; i < 5; ++i) run.Step(0.25);
        EXPECT_FLOAT_EQ(X(), x) << EnumName(atEnd) << speed;
        EXPECT_EQ(player->IsPlaying("Move"), plays) << EnumName(atEnd) << speed;
        // A clip that ends is rewound, though the object keeps its last pose. No playing case
        // happens to finish at 0, so the two conditions can be compared.
        EXPECT_EQ(state->time == 0, !plays);
    }
    player->SetAtEnd(AtEnd::Hold);
    EXPECT_EQ(player->Find("Move")->atEnd, AtEnd::Hold);
}

TEST_F(ClipPlayerTest, FadesFromOneClipToAnother) {
    // One clip gives 0 and the other, at its end, 100, so x reads as the weight of "Far" in
    // percent.
    player->Add(Slide("Near", AtEnd::Loop, 0));
    player->Add(Slide("Far", AtEnd::Hold, 100));
    player->CrossFade("Near", 1);
    // With nothing to fade from, the first clip has its full weight at once.
    EXPECT_EQ(player->Find("Near")->weight, 1);
    run.Step();
    // Puts "Far" at its end, where it holds, so that x depends on the fade alone.
    player->Find("Far")->time = 1;
    player->CrossFade("Far", 1);
    run.Step(0.25);
    EXPECT_FLOAT_EQ(X(), 25);
    // Called off half-way: what was leaving comes back.
    player->CrossFade("Near", 0.5f);
    // Half of the new fade takes the weight of "Far" from 0.25 to about 0.125.
    run.Step(0.25);
    EXPECT_NEAR(X(), 12.5f, 1);
    run.Step(0.25);
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(player->IsPlaying("Far"));
    player->Play("Far");
    EXPECT_FALSE(player->IsPlaying("Near"));
}

TEST_F(ClipPlayerTest, CallsWhatItPasses) {
    player->Add(Clip("window atEnd=Loop call 0.1=\"Ring 1\" 0.5=\"Ring 2\" 1=\"Ring 3\""));
    player->Play("Move");
    run.Step();
    // Six steps make 1.8 s. The step from 0.9 to 1.2 crosses the end and must ring 3 before 1 of
    // the next round.
    for (int i = 0; i < 6; ++i) run.Step(0.3);
    EXPECT_THAT(panel->calls, ElementsAre(1, 2, 3, 1, 2));

    player->Find("Move")->atEnd = AtEnd::Stop;
    player->Stop();
    panel->calls.clear();
    player->Play("Move");
    // The call on the very end is still made when the clip stops there, and once only.
    run.Run(3);
    EXPECT_THAT(panel->calls, ElementsAre(1, 2, 3));

    // A failure is that of one call alone.
    player->Add(Clip("window call 0.1=Fail 0.2=\"Ring 4\"", "Fail"));
    player->Play("Fail");
    run.Step();
    // One step passes both calls, so the failure at 0.1 and the ring at 0.2 fall into the same
    // frame.
    run.Step(0.5);
    EXPECT_EQ(panel->calls.back(), 4);

    // It may take the player with it.
    player->Add(Clip("window call 0=Vanish 0.5=Vanish", "End"));
    player->Play("End");
    run.Run(1);
    EXPECT_FALSE(player);
}

TEST_F(ClipPlayerTest, CopiesAndTemplatesHaveTheirClips) {
    Write("content/Open.anim", "window alpha 0=0 1=1");
    Write("content/Close.anim", "window alpha 0=1 1=0");
    Write("content/window", "window ClipPlayer clip=Open.anim clips=Close.anim Panel");
    Ref<ClipPlayer> copy = Instance("window")->Get<ClipPlayer>();
    EXPECT_EQ(copy->DefaultClip()->Name(), "Open");
    // The default clip counts among the clips even though the template names it separately.
    EXPECT_EQ(copy->Clips().size(), 2u);
    EXPECT_TRUE(copy->IsPlaying("Open"));
    copy->Remove("Open");
    EXPECT_FALSE(copy->IsPlaying());
    // The default is gone and the names are unknown; all three calls do nothing instead of
    // throwing.
    copy->Play();
    copy->Play("Nowhere");
    copy->Sample("Nowhere", 1);
    EXPECT_FALSE(copy->IsPlaying());
}

TEST_F(ClipPlayerTest, AHigherLayerCoversItsPartAndOutlastsAChangeBelow) {
    Ref<SceneObject> arm = SceneObject::Create("arm", object);
    // Added first, so that only its layer can put it on top.
    player->Add(Clip("body atEnd=Hold position 0=9\n  arm position 0=9", "Wave"));
    player->Add(Clip("body atEnd=Hold position 0=1\n  arm position 0=1", "Walk"));
    player->Add(Clip("body atEnd=Hold position 0=2\n  arm position 0=2", "Run"));
    player->Play("Walk");
    std::shared_ptr<ClipState> wave = player->Find("Wave");
    wave->layer = 2;
    wave->weight = 0;
    wave->LimitTo(arm);
    player->FadeIn("Wave", 1);
    run.Step(0.25);
    // A quarter of the fade is done: 1 * 0.75 + 9 * 0.25 = 3. The body stays at 1 because "Wave"
    // is limited to the arm.
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 3);
    EXPECT_EQ(X(), 1);

    // Replaces "Walk" on its own layer and leaves the fade of "Wave" running.
    player->Play("Run");
    run.Step(1);
    EXPECT_EQ(arm->LocalPosition().x, 9);
    EXPECT_EQ(X(), 2);

    player->FadeOut("Wave", 0.5f);
    run.Step(0.5);
    EXPECT_EQ(arm->LocalPosition().x, 2);
    EXPECT_FALSE(player->IsPlaying("Wave"));
}

TEST_F(ClipPlayerTest, WhatIsNotSeenKeepsItsTimeWithoutMoving) {
    bool isSeen = false;
    player->isSeen = [&] { return isSeen; };
    player->Add(Slide("Slide", AtEnd::Hold));
    player->Play("Slide");
    run.Step();
    run.Step(0.25);
    EXPECT_EQ(X(), 0);
    isSeen = true;
    run.Step(0.25);
    // Both quarter seconds count, the unseen one too.
    EXPECT_EQ(X(), 0.5f);
}

TEST_F(ClipPlayerTest, AnAnimatorComesBackToRestUnlessItsClipHolds) {
    player->SetDefaultClip(Slide("Idle", AtEnd::Loop));
    player->Add(Slide("Interaction", AtEnd::Stop));
    player->Add(Slide("Dead", AtEnd::Hold));
    Ref<Animator> animator = object->Add<Animator>();
    // "Dead" has to come last, as it holds and does not give way to "Idle". "Nothing" names no
    // clip and must not disturb the trigger before it.
    for (auto [trigger, last] : {std::pair("Interaction", "Idle"), std::pair("Dead", "Dead")}) {
        animator->SetTrigger(trigger);
        animator->SetTrigger("Nothing");
        run.Run(0.5);
        EXPECT_TRUE(player->IsPlaying(trigger) && !player->IsPlaying("Idle"));
        run.Run(1);
        EXPECT_TRUE(player->IsPlaying(last));
    }
}

TEST_F(ClipPlayerTest, AnAnimatorIdlesInAnotherClipWhileItMoves) {
    player->SetDefaultClip(Slide("Idle", AtEnd::Loop));
    player->Add(Slide("Run", AtEnd::Loop));
    player->Add(Slide("Jump", AtEnd::Stop));
    Ref<Animator> animator = object->Add<Animator>();
    // Clips change at once, so x comes from a single clip.
    animator->transition = 0;
    animator->moving = "Run";
    animator->movingBy = "pace";
    animator->speedBy = "haste";
    run.Run(0.5);
    EXPECT_TRUE(player->IsPlaying("Idle"));
    animator->SetFloat("pace", 1);
    animator->SetFloat("haste", 0.5f);
    run.Step();
    float start = X();
    run.Run(1);
    EXPECT_TRUE(player->IsPlaying("Run"));
    EXPECT_NEAR(X() - start, 0.5f, 0.01f);

    animator->Play("Jump");
    run.Run(0.5);
    EXPECT_TRUE(player->IsPlaying("Jump") && !player->IsPlaying("Run"));
    // "Jump" takes 1 s and is over after 1.5, so "haste" does not slow it; at half speed it would
    // need 2.
    run.Run(1);
    EXPECT_TRUE(player->IsPlaying("Run"));
    animator->SetFloat("pace", 0);
    run.Run(0.5);
    EXPECT_TRUE(player->IsPlaying("Idle") && !player->IsPlaying("Run"));
}

TEST_F(ClipPlayerTest, AnAimTurnsStillBonesOnceAndNoFartherThanItsReach) {
    Ref<SceneObject> head = SceneObject::Create("head", object);
    Ref<AimSolver> solver = object->Add<AimSolver>();
    solver->aim = SceneObject::Create("aim", head);
    solver->pin = SceneObject::Create("pin");
    solver->pin->SetPosition({0, 0, 1});
    solver->target = SceneObject::Create("target");
    // The share of each bone: for a target at 40 degrees the object turns 10 and the head 40.
    solver->AddBone(object, 0.25f);
    solver->AddBone(head, 1);
    auto yaw = [](const Ref<SceneObject>& bone) { return bone->Rotation().EulerAngles().y; };
    struct Case {
        float target, weight, turn;
    };
    for (Case each : {Case{40, 1, 40}, Case{40, 0.5f, 20}, Case{145, 1, 25}}) {
        solver->target->SetPosition(Quaternion::Euler({0, each.target, 0}) * Vector3{0, 0, 5});
        solver->weight = each.weight;
        // No clip resets the bones between these frames, so a turn added on top of the last one
        // would keep growing.
        run.Run(1);
        EXPECT_NEAR(yaw(head), each.turn, 0.1f);
        EXPECT_NEAR(yaw(object), each.turn / 4, 0.1f);
    }
    // Switching the solver off gives the bones their rest pose back.
    solver->SetEnabled(false);
    EXPECT_EQ(head->Rotation(), Quaternion());
}
