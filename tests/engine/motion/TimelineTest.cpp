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
    std::string bytes(
        "RIFF\xC4\x0F\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1F\0\0\x40\x1F\0\0\x01\0\x08\0data\xA0\x0F\0\0", 44);
    return bytes + std::string(4000, '\x80');
}

class TimelineTest : public ContentWorld {
protected:
    TimelineTest() {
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
        stage = Instance("stage.prefab");
        player = stage->Get<TimelinePlayer>();
        knight = stage->Child("knight");
        source = stage->Child("voice")->Get<SoundSource>();
    }

    TimelineTrack& Track(std::string_view name) {
        return **std::find_if(player->Tracks().begin(), player->Tracks().end(),
                              [&](const auto& track) { return track->name == name; });
    }
    void Start() {
        player->Play();
        run.Step();
    }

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
    EXPECT_FALSE(knight->Child("face2")->IsActiveSelf());
    run.Step(0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
    EXPECT_FALSE(source->IsPlaying());
    run.Step(0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{0, 5, 0}));
    EXPECT_TRUE(source->IsPlaying());
    // It lasts as long as the longest track that is heard and seen, then begins anew.
    run.Step(4.5);
    EXPECT_EQ(player->time, 0.5);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
}

TEST_F(TimelineTest, ChangedTracksCountFromTheNextPlayOrRebuild) {
    Start();
    std::vector<TimelineClip> clips = std::exchange(Track("Face_1").clips, {});
    Track("Face_2").clips = clips;
    Track("Start_animation").mute = true;
    run.Step(0.5);
    EXPECT_TRUE(knight->Child("face1")->IsActiveSelf());
    EXPECT_EQ(knight->LocalPosition().x, 5);
    player->Rebuild();
    run.Step(0.1);
    EXPECT_FALSE(knight->Child("face1")->IsActiveSelf());
    EXPECT_TRUE(knight->Child("face2")->IsActiveSelf());
    EXPECT_EQ(knight->LocalPosition().x, 5);
}

TEST_F(TimelineTest, EndsAsItIsTold) {
    for (AtEnd atEnd : {AtEnd::Stop, AtEnd::Hold}) {
        player->atEnd = atEnd;
        Start();
        run.Run(6);
        EXPECT_EQ(player->IsPlaying(), atEnd == AtEnd::Hold);
        EXPECT_EQ(player->time, atEnd == AtEnd::Hold ? 5 : 0);
        EXPECT_TRUE(knight->Child("face1")->IsActiveSelf());
    }
    // A source that is given late is heard all the same.
    player->Stop();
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

TEST_F(TimelineTest, ABlendEasesABodyOutOfIt) {
    EXPECT_FALSE(TimelineBlend(player).IsValid());
    Start();
    run.Step(0.4);
    auto blend = std::make_unique<TimelineBlend>(player);
    knight->Get<ClipPlayer>()->SetAtEnd(AtEnd::Hold);
    knight->Get<ClipPlayer>()->Play();
    run.Step(0.1);
    EXPECT_EQ(knight->LocalPosition(), (Vector3{5, 0, 0}));
    blend->weight = 0.5;
    run.Step(0.1);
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
    EXPECT_TRUE(content.Load<Timeline>("Broken").Wait());
    Write("content/Empty", "a");
    EXPECT_FALSE(content.Load<Timeline>("Empty").Wait());
    run.Step();
    EXPECT_THAT(logged, UnorderedElementsAre("Broken:1: atEnd cannot be Never", "Broken:2: no kind of track Dance",
                                             "Broken:3: start cannot be soon", "Broken:4: size cannot be 3",
                                             "Broken:6: f has no end", "cannot load Nowhere.anim: there is none",
                                             "cannot load Empty: it has no tracks"));
}
