/*
 * Plays timelines on a stage with a knight, two faces and a voice, and checks what their tracks do
 * to these objects. The fixture writes the files, makes the stage from its template and leaves the
 * player stopped; a test then plays it, steps the time and reads position, activity, sound or
 * raised signals. Later tests replace the timeline with a `Scene` of their own. `Start` spends the
 * first frame, which shows the current time without advancing it, so the steps after it count in
 * full.
 */
#include <gmock/gmock.h>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "engine/motion/TimelineBlend.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

// Half a second of silence at 8 kHz.
std::string SilentWave() {
    // The length is given because the text contains zero bytes, and without it the string would
    // end at the first.
    std::string bytes(
        "RIFF\xC4\x0F\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1F\0\0\x40\x1F\0\0\x01\0\x08\0data\xA0\x0F\0\0", 44);
    // At 8000 samples a second, 4000 one-byte samples make the half second; 0x80 is the middle of
    // the unsigned range.
    return bytes + std::string(4000, '\x80');
}

class TimelineTest : public ContentWorld {
protected:
    TimelineTest() {
        // "Walk" moves along x and "Idle" stands at y = 5, so the position tells which clip is
        // shown.
        Write("content/Walk.anim", "knight position 0=0,0,0 1=10,0,0");
        Write("content/Cry.wav", SilentWave());
        Write("content/stage.prefab", R"(
stage TimelinePlayer timeline=Choose automatic=false
  knight ClipPlayer clip=Idle.anim automatic=false
    face1
    face2
  voice SoundSource
)");
        Write("content/Idle.anim", "knight position 0=0,5,0 1=0,5,0");
        // "Idle" gives neither file nor end and still lasts its second. `Face_2` has no clips,
        // `Long` is muted and `Lost` has no such target; none of them may cause a message.
        Write("content/Choose", R"(
# How a knight is chosen.
choose atEnd=Loop
  Start_animation Animation target=knight
    Walk clip=Walk.anim
    Idle start=1
  Start_voice Sound target=voice
    Cry start=1 clip=Cry.wav
  Face_1 Activation target=knight/face1
    Face end=5
  Face_2 Activation target=knight/face2
  Long Animation target=knight mute=true
    Walk end=100
  Lost Animation target=nobody
)");
        // Comes after the files, since making the stage loads them.
        stage = Instance("stage.prefab");
        player = stage->Get<TimelinePlayer>();
        knight = stage->Child("knight");
        source = stage->Child("voice")->Get<SoundSource>();
    }

    // Gives the player's own track, so a change through it reaches the player. The name must
    // exist, as the result of the search is dereferenced directly.
    TimelineTrack& Track(std::string_view name) {
        return **std::find_if(player->Tracks().begin(), player->Tracks().end(),
                              [&](const auto& track) { return track->name == name; });
    }
    void Start() {
        player->Play();
        run.Step();
    }

    // Both members exist before the body of the constructor makes the stage.
    Sound sound;
    Motion motion;
    Ref<SceneObject> stage;
    Ref<TimelinePlayer> player;
    Ref<SceneObject> knight;
    Ref<SoundSource> source;
};

}

TEST_F(TimelineTest, ShowsItsTracksTogether) {
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(Track("Start_animation").End(), 2);
    EXPECT_EQ(Track("Start_voice").End(), 1.5);
    Start();
    // A track without clips keeps its target off throughout.
    EXPECT_FALSE(knight->Child("face2")->IsActiveSelf());
    run.Step(0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
    EXPECT_FALSE(source->IsPlaying());
    run.Step(0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{0, 5, 0}));
    EXPECT_TRUE(source->IsPlaying());
    // It lasts as long as the longest track that is heard and seen, then begins anew.
    run.Step(4.5);
    // 1 + 4.5 = 5.5 s, less the 5 s that `Face_1` lasts. The muted `Long`, with its end at 100,
    // does not count.
    EXPECT_EQ(player->time, 0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
}

TEST_F(TimelineTest, ChangedTracksCountFromTheNextPlayOrRebuild) {
    Start();
    std::vector<TimelineClip> clips = std::exchange(Track("Face_1").clips, {});
    Track("Face_2").clips = clips;
    Track("Start_animation").mute = true;
    run.Step(0.5);
    // The faces and the walk go on as they were when play began.
    EXPECT_TRUE(knight->Child("face1")->IsActiveSelf());
    EXPECT_EQ(knight->LocalPosition().x, 5);
    player->Rebuild();
    run.Step(0.1);
    EXPECT_FALSE(knight->Child("face1")->IsActiveSelf());
    EXPECT_TRUE(knight->Child("face2")->IsActiveSelf());
    // Now muted, the walk leaves the knight where it was; at 0.6 s it would stand at 6.
    EXPECT_EQ(knight->LocalPosition().x, 5);
}

TEST_F(TimelineTest, EndsAsItIsTold) {
    for (AtEnd atEnd : {AtEnd::Stop, AtEnd::Hold}) {
        player->atEnd = atEnd;
        Start();
        run.Run(6);
        EXPECT_EQ(player->IsPlaying(), atEnd == AtEnd::Hold);
        // Six seconds pass the end at 5: stopping rewinds to 0, holding stays at 5 and still
        // counts as playing.
        EXPECT_EQ(player->time, atEnd == AtEnd::Hold ? 5 : 0);
        EXPECT_TRUE(knight->Child("face1")->IsActiveSelf());
    }
    // A source that is given late is heard all the same.
    player->Stop();
    // Begins where "Cry" starts, with the source missing during `Play` and given before the first
    // frame.
    player->time = 1;
    Track("Start_voice").source = nullptr;
    player->Play();
    Track("Start_voice").source = source;
    run.Step();
    EXPECT_TRUE(source->IsPlaying());
    stage->SetActive(false);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(TimelineTest, SignalsAreRaisedAsTheirTimesCome) {
    Write("content/Scene", R"(
scene atEnd=Hold
  Cues Signal
    First start=1
    Second start=2
    Last start=3
  Lights Activation target=knight/face1 group=Rare
    On start=0.5 end=3
  Walking Animation target=knight group=Rare
    Walk clip=Walk.anim
)");
    player->SetTimeline(content.Load<Timeline>("Scene").Wait());
    std::string raised;
    player->Signalled.Add([&](const std::string& name) { raised += name + " "; });
    enum class Act { None, Pause, Play, SkipFirst, ToSecond, PastSecond, Mute };
    struct Moment {
        const char* what;
        Act act;
        double seconds;
        std::string signals;
        double time;
    };
    // The rows build on one another, each going on from the time the last one left. The first step
    // after a fresh start does not advance, while going on after a pause counts in full: 1.5 +
    // 0.25 = 1.75. The last row would reach 4 but is held at 3.
    for (const Moment& moment : std::initializer_list<Moment>{
             {"it begins", Act::Play, 0.5, "", 0},
             {"a signal on the way", Act::None, 1.5, "First ", 1.5},
             {"it is held", Act::Pause, 5, "", 1.5},
             {"it goes on", Act::Play, 0.25, "", 1.75},
             {"a jump to a signal raises it", Act::ToSecond, 0, "Second ", 2},
             {"once", Act::None, 0.5, "", 2.5},
             {"a jump back leaves out what lies before", Act::PastSecond, 0.25, "", 2.5},
             {"two in one long frame", Act::SkipFirst, 2.5, "Second Last ", 3},
         }) {
        raised.clear();
        if (moment.act == Act::Pause) player->Pause();
        if (moment.act == Act::Play) player->Play();
        if (moment.act == Act::ToSecond) player->JumpTo(player->TimeOfSignal("Second"));
        if (moment.act == Act::PastSecond) player->JumpTo(2.25);
        if (moment.act == Act::SkipFirst) player->JumpTo(1.5);
        // A row of 0 seconds takes no step, so its signal must come from the jump itself.
        if (moment.seconds > 0) run.Step(moment.seconds);
        EXPECT_EQ(raised, moment.signals) << moment.what;
        EXPECT_EQ(player->time, moment.time) << moment.what;
        EXPECT_EQ(player->IsPlaying(), moment.act != Act::Pause) << moment.what;
    }
    EXPECT_EQ(player->TimeOfSignal("Unknown"), 0);

    player->atEnd = AtEnd::Loop;
    player->JumpTo(2.5);
    raised.clear();
    run.Step(1.75);
    // 2.5 + 1.75 = 4.25 wraps to 1.25, passing the signal at 3 and then the one at 1.
    EXPECT_EQ(raised, "Last First ") << "over the end of a loop";
}

TEST_F(TimelineTest, ASignalMayStopIt) {
    Write("content/Scene", R"(
scene
  Cues Signal
    First start=1
  Lights Activation target=knight/face1
    On start=0.5 end=3
  More Signal
    Last start=3
)");
    player->SetTimeline(content.Load<Timeline>("Scene").Wait());
    std::string raised;
    player->Signalled.Add([&](const std::string& name) {
        raised += name + " ";
        // Stops the player from within its own frame. The face is switched off afterwards, so a
        // track still applied in that frame would light it again and be noticed.
        player->Stop();
        knight->Child("face1")->SetActive(false);
    });
    Start();
    run.Step(1.5);
    run.Step(2);
    EXPECT_EQ(raised, "First ");
    EXPECT_FALSE(knight->Child("face1")->IsActiveSelf());
}

TEST_F(TimelineTest, TracksAreMutedByTheirNamesAndGroups) {
    Write("content/Scene", R"(
scene
  Cues Signal
    Late start=5
  Lights Activation target=knight/face1 group=Rare
    On start=0.5 end=3
  Walking Animation target=knight group=Rare
    Walk clip=Walk.anim
)");
    player->SetTimeline(content.Load<Timeline>("Scene").Wait());
    struct Case {
        const char* muted;
        bool isLit;
        float way;
    };
    for (const Case& each :
         std::initializer_list<Case>{{"Lights", true, 7.5f}, {"Rare", true, 0}, {"Nobody", false, 7.5f}}) {
        player->Stop();
        knight->SetLocalPosition({});
        // Set on, so that finding it off can only be the work of the track, whose clip has not
        // begun at 0.25 s.
        knight->Child("face1")->SetActive(true);
        player->Mute(each.muted, true);
        Start();
        run.Step(0.25);
        EXPECT_EQ(knight->Child("face1")->IsActiveSelf(), each.isLit) << each.muted;
        // A change counts at once.
        player->Mute(each.muted, false);
        run.Step(0.5);
        EXPECT_TRUE(knight->Child("face1")->IsActiveSelf()) << each.muted;
        // At 0.75 s the walk is at 7.5, as if it had not been muted.
        EXPECT_EQ(knight->LocalPosition().x, 7.5f) << each.muted;
    }
}

TEST_F(TimelineTest, ABlendEasesABodyOutOfIt) {
    // There is nothing to blend while the player is stopped.
    EXPECT_FALSE(TimelineBlend(player).IsValid());
    Start();
    run.Step(0.4);
    auto blend = std::make_unique<TimelineBlend>(player);
    knight->Get<ClipPlayer>()->SetAtEnd(AtEnd::Hold);
    knight->Get<ClipPlayer>()->Play();
    run.Step(0.1);
    // At full weight, which a new blend has, the knight's own clip does not show.
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
    blend->weight = 0.5;
    run.Step(0.1);
    // At 0.6 s the timeline gives (6, 0, 0) and the held clip (0, 5, 0); half of each is (3, 2.5,
    // 0).
    EXPECT_EQ(knight->LocalPosition(), (Vector3{3, 2.5f, 0}));
    EXPECT_TRUE(blend->IsValid());
    player->Stop();
    EXPECT_FALSE(blend->IsValid());
    run.Step();
    EXPECT_EQ(knight->LocalPosition(), (Vector3{0, 5, 0}));
}

TEST_F(TimelineTest, WhatItsTextGetsWrongIsReportedByLine) {
    Write("content/Broken",
          "a atEnd=Never\n  b Dance target=x\n    c start=soon clip=Nowhere.anim\n      d start=1 size=3\n"
          "  e Activation\n    f start=1");
    // Faulty entries do not keep a timeline from loading, but having no tracks does. Clips under
    // the unknown kind of track are still checked, and "f" needs an end because an activation has
    // no length to borrow.
    EXPECT_TRUE(content.Load<Timeline>("Broken").Wait());
    Write("content/Empty", "a");
    EXPECT_FALSE(content.Load<Timeline>("Empty").Wait());
    run.Step();
    EXPECT_THAT(logged, UnorderedElementsAre("Broken:1: atEnd cannot be Never", "Broken:2: no kind of track Dance",
                                             "Broken:3: start cannot be soon", "Broken:4: size cannot be 3",
                                             "Broken:6: f has no end", "cannot load Nowhere.anim: there is none",
                                             "cannot load Empty: it has no tracks"));
}
