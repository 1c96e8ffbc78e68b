/*
 * Plays short silent clips through the sound manager and reads the result from its sources: what
 * is playing, at which volume and with which clip. The fixture writes the files, loads the rows
 * that name them and prepares the channels; a test then changes rows or platform options, asks for
 * sounds and lets frames run. Clip lengths of one, two and three seconds serve as names, so a
 * length tells which track is on.
 */
#include "client/core/CoroutineManager.h"
#include "client/core/sound/AnimationSoundEvent.h"
#include "client/core/sound/AudioSourceAgent.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/sound/UISoundComponent.h"
#include "client/data/records/Sound.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/base/ByteWriter.h"
#include "engine/content/ContentFaults.h"
#include "engine/motion/Motion.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using enum eSoundType;

namespace {

// The row of Lost names a file that the fixture does not write.
enum Id { Town = 1, Cave, Hit, Wind, Click, Line, Bell, Lost };

// Builds a WAV file of 16-bit mono samples, two bytes each. One second gives 8000 samples and
// 16000 bytes of data. The sample count is cut to a whole number before it is doubled, so half a
// sample can't occur.
std::string Silence(double seconds) {
    constexpr int Rate = 8000;
    auto size = static_cast<int32_t>(seconds * Rate) * 2;
    ByteWriter wav;
    wav.WriteBytes("RIFF");
    wav.Write<int32_t>(36 + size);
    wav.WriteBytes("WAVEfmt ");
    // Two of these numbers hold a pair of 16-bit fields, low half first: 0x10001 is PCM with one
    // channel, 0x100002 is two bytes per frame with 16 bits per sample.
    for (int32_t field : {16, 0x10001, Rate, Rate * 2, 0x100002}) wav.Write<int32_t>(field);
    wav.WriteBytes("data");
    wav.Write<int32_t>(size);
    return wav.Take() + std::string(size, '\0');
}

struct TestPlatform : QuietPlatform {
    SoundOptions options;
    SoundOptions GetSoundOptions() override { return options; }
};

class Window : public Component {};

class SoundTest : public GameWorld<Sound, Motion> {
protected:
    SoundTest() {
        folder.Write("content/Audio Mixer/Main.mixer", Files::Read("demo/content/Audio Mixer/Main.mixer").value());
        for (int seconds : {1, 2, 3}) folder.Write(Format("content/{0}.wav", seconds), Silence(seconds));
        folder.Write("content/tick.wav", Silence(0.1));
        // Tests change rows by position, with rows[2] being Hit, so the order matters as well as
        // the Id. A changed row must be loaded into tables again.
        rows = {
            {.Id = Town, .SoundType = BackGroundSound, .Volume = 0.5f, .SoundPath = "2.wav"},
            {.Id = Cave, .SoundType = BackGroundSound, .Volume = 1, .SoundPath = "3.wav"},
            {.Id = Hit, .SoundType = EffectSound, .Volume = 0.5f, .MaxDistance = 20, .SoundPath = "1.wav"},
            {.Id = Wind, .SoundType = AmbientSound, .SoundPath = "1.wav"},
            {.Id = Click, .SoundType = UISound, .SoundPath = "tick.wav"},
            {.Id = Line, .SoundType = Voice, .SoundPath = "1.wav"},
            {.Id = Bell, .SoundType = Alarm, .SoundPath = "1.wav"},
            {.Id = Lost, .SoundType = BackGroundSound, .SoundPath = "lost.wav"},
        };
        tables.Set<VoiceSoundData>({{.Id = 1, .SoundPath = "1.wav"}, {.Id = 3, .SoundPath = "3.wav"}});
        tables.Load(rows);
        sounds.Init();
        sounds.RegistListener();
    }

    static SoundSource& Channel(eSoundType type) { return *SoundManager::Source().GetSource(type); }
    // The track's length, or 0.
    static double Music() { return Channel(BackGroundSound).IsPlaying() ? Channel(BackGroundSound).clip->Length() : 0; }

    // The groups in which anything sounds after all rows were asked for.
    std::string PlayAll(Ref<Component> asking = {}) {
        // Cave and Lost are left out, as they would compete with Town for the music channel.
        for (int id : {Town, Hit, Wind, Click, Line, Bell}) SoundManager::PlaySound(id, hero, asking);
        run.Run(2 * run.Frame);
        for (const Ref<SoundSource>& source : Scenes::FindAllLive<SoundSource>()) {
            // Drops the first eight characters of the group's path, which leaves names such as
            // "BGM".
            if (source->IsPlaying()) Note(source->group->path.substr(8));
            // Silences the source so that the next call counts only its own sounds.
            source->Stop();
        }
        return Happened();
    }

    std::vector<SoundData> rows;
    // Members are initialised in the order of declaration, so the test platform is in place before
    // the sound manager is first asked for.
    GamePlatform::Replaced<TestPlatform> platform;
    SoundManager& sounds = SoundManager::Instance();
    Ref<SceneObject> hero = SceneObject::Create("hero");
};

}

TEST_F(SoundTest, EachTypeHasItsChannelUnlessItIsSwitchedOffOrHeldBack) {
    const std::string all = "Battle FX BGM UI Ambi Alarm";
    EXPECT_EQ(PlayAll(), all);

    SoundManager::AddExcludeSound(Click);
    // Together with the excluded Click, these options leave only music and ambience.
    platform.options = {.echoEffect = true, .echoAlram = true};
    EXPECT_EQ(PlayAll(), "BGM Ambi");
    SoundManager::RemoveExcludeSound(Click);
    // Music still plays with this option, but at volume 0, whereas the UI, ambient and alarm
    // groups do not start.
    platform.options = {.echoMaster = true};
    EXPECT_EQ(PlayAll(), "Battle FX BGM");
    EXPECT_EQ(Channel(BackGroundSound).volume, 0);
    platform.options = {};

    Ref<Window> window = SceneObject::Create("window")->Add<Window>();
    // While the window holds this right, requests from elsewhere get through only for the alarm.
    // Requests that name the window play as usual, and destroying the window ends the right
    // without a further call.
    sounds.SetSoundExclusiveToUI(window, true);
    EXPECT_EQ(PlayAll(), "Alarm");
    EXPECT_EQ(PlayAll(window), all);
    window->Object().Destroy();
    EXPECT_EQ(PlayAll(), all);

    // Before the sign-in there are no channels.
    sounds.Object().Destroy();
    // The new manager has had neither Init nor RegistListener; requests then play nothing and log
    // nothing.
    SoundManager::Instance();
    EXPECT_EQ(PlayAll(), "");
    EXPECT_THAT(logged, testing::IsEmpty());
}

TEST_F(SoundTest, AnObjectPlaysEightEffectsAtOnceAsTheirRowsSay) {
    platform.options.EffectVolume = 50;
    rows[2].SpatialBlend = eSpatialBlend::Sound3D;
    tables.Load(rows);
    // The ninth request adds no source: the object stays at eight.
    for (int i = 0; i < 9; ++i) SoundManager::PlaySound(Hit, hero);
    Ref<SceneObject> gone = SceneObject::Create("gone");
    SoundManager::PlaySound(Hit, gone);
    // The object is gone before a frame has run, which must neither fail nor log.
    gone->Destroy();
    run.Run(0.1);
    auto sources = hero->FindAll<SoundSource>();
    ASSERT_EQ(sources.size(), 8);
    EXPECT_TRUE(sources[7]->IsPlaying());
    EXPECT_FLOAT_EQ(sources[7]->volume, 0.2f);
    // At 10, half of the row's MaxDistance of 20, half the volume is left.
    EXPECT_FLOAT_EQ(sources[7]->VolumeAt(10), 0.5f);
    hero->Get<AudioSourceAgent>()->Cleanup();

    rows[2].VolumeRolloffType = eVolumeRolloffType::CustomRolloff;
    rows[2].CustomRolloffIndex = 4;
    tables.Load(rows);
    sounds.SoundRolloffMgr().Set(4, Curve({{.value = 0.25f}}));
    SoundManager::PlaySound(Hit, hero);
    // After Cleanup the existing source is used again, and it plays without waiting for a frame.
    EXPECT_TRUE(sources[0]->IsPlaying());
    EXPECT_FLOAT_EQ(sources[0]->VolumeAt(10), 0.25f);
    EXPECT_THAT(logged, testing::IsEmpty());
}

TEST_F(SoundTest, MusicFadesToTheTrackThatWasAskedForLast) {
    platform.options = {.masterVolume = 100, .BGMVolume = 40};
    SoundManager::PlaySound(Town);
    run.Run(5);
    EXPECT_EQ(Music(), 2);
    // Master 100% times music 40% times the row's 0.5 gives 0.2. Cave has a row volume of 1 and so
    // reaches 0.4 below.
    EXPECT_FLOAT_EQ(Channel(BackGroundSound).volume, 0.2f);

    // Back to the first while it fades.
    SoundManager::PlaySound(Cave);
    run.Run(1);
    EXPECT_LT(Channel(BackGroundSound).volume, 0.1f);
    SoundManager::PlaySound(Town);
    run.Run(2);
    EXPECT_EQ(Music(), 2);
    EXPECT_FLOAT_EQ(Channel(BackGroundSound).volume, 0.2f);

    // A track that can't be loaded leaves the current one playing at its full volume.
    SoundManager::PlaySound(Lost);
    run.Run(2);
    EXPECT_EQ(Music(), 2);
    EXPECT_FLOAT_EQ(Channel(BackGroundSound).volume, 0.2f);

    SoundManager::PlaySound(Cave);
    run.Run(1.4);
    // Asking again for the track that is already on its way must not restart the fade: the change
    // still comes between 1.4 and 1.7 seconds after the first request.
    SoundManager::PlaySound(Cave);
    EXPECT_EQ(Music(), 2);
    run.Run(0.3);
    EXPECT_EQ(Music(), 3);
    EXPECT_FLOAT_EQ(Channel(BackGroundSound).volume, 0.4f);

    SoundManager::PlaySound(Town);
    // Stopping also cancels the track that was just asked for; otherwise Town would be heard two
    // seconds later.
    sounds.StopBGMSound();
    run.Run(2);
    EXPECT_EQ(Music(), 0);
}

TEST_F(SoundTest, NoMusicBeginsDuringAPause) {
    SoundManager::PlaySound(Town);
    run.Run(3);
    SoundManager::PlaySound(Cave);
    run.Run(0.5);
    // The pause falls into the fade from Town to Cave. The change may not start music now, but it
    // isn't forgotten: after the resume Cave plays.
    sounds.PauseBGMSound();
    run.Run(3);
    EXPECT_EQ(Music(), 0) << "music during the pause";
    sounds.ResumeBGMSound();
    run.Run(3);
    EXPECT_EQ(Music(), 3);
}

TEST_F(SoundTest, TheSameTrackGoesOnAfterAPause) {
    SoundManager::PlaySound(Town);
    run.Run(3);
    float before = Channel(BackGroundSound).volume;
    sounds.PauseBGMSound();
    // Asking for the paused track again is no change of track, so one second after the resume the
    // volume is where it was.
    SoundManager::PlaySound(Town);
    run.Run(1);
    sounds.ResumeBGMSound();
    run.Run(1);
    EXPECT_FLOAT_EQ(Channel(BackGroundSound).volume, before) << "it fades out and begins anew";
}

// Voice 1 lasts one second and voice 3 lasts three. In speak, voice 1 is heard after 0.5 seconds
// and the channel is silent after 1.5, which would fail if voice 3 were still playing or came in
// late.
TEST_F(SoundTest, AVoiceCutsOffTheOneBeforeItEvenWhileThatLoads) {
    auto speak = [&] {
        sounds.PlayVoiceSound(1);
        content.Faults().Clear();
        run.Run(0.5);
        EXPECT_TRUE(Channel(Voice).IsPlaying());
        run.Run(1);
        EXPECT_FALSE(Channel(Voice).IsPlaying());
    };
    // Keeps 3.wav loading until speak clears the faults, so voice 1 is asked for while voice 3
    // isn't ready. The second time the clip is loaded and starts at once.
    content.Faults().Hold("3.wav");
    sounds.PlayVoiceSound(3);
    speak();
    sounds.PlayVoiceSound(3);
    EXPECT_TRUE(Channel(Voice).IsPlaying());
    speak();
}

TEST_F(SoundTest, TheListenerHearsFromTheCharacterAndLooksWithTheCamera) {
    Ref<SceneObject> listener = Sound::Instance().listener;
    player.view = SceneObject::Create("camera");
    player.view->SetRotation(Quaternion::Euler({0, 90, 0}));
    hero->SetPosition({1, 2, 3});
    SoundManager::Source().SetAudioListener(hero);
    run.Step();
    hero->SetPosition({9, 9, 9});
    run.Step();
    // One step after the move the listener is still at the earlier position.
    EXPECT_EQ(listener->Position(), (Vector3{1, 2, 3}));
    // A camera turned by 90 degrees about the y axis looks along x.
    EXPECT_NEAR(listener->Forward().x, 1, 0.001);
    SoundManager::Source().SetAudioListener(nullptr);
    run.Run(1);
    EXPECT_EQ(listener->Position(), Vector3());
}

TEST_F(SoundTest, TemplatesClipsAndRoutinesPlayRows) {
    // Counts the frames in which the UI channel sounds and stops it each time, so a click that
    // lasts several frames counts once.
    auto clicks = [&](double seconds) {
        int count = 0;
        for (double time = 0; time < seconds; time += run.Frame) {
            run.Step();
            count += Channel(UISound).IsPlaying();
            Channel(UISound).Stop();
        }
        return count;
    };
    folder.Write("content/Page.prefab",
                 "page UISoundComponent soundDataID=5 startDelayTime=0.5 AnimationSoundEvent\n"
                 "  button UISoundComponent soundDataID=5 playEvent=ButtonClick\n");
    Ref<SceneObject> page = content.Instantiate("Page.prefab").Wait();
    EXPECT_EQ(clicks(0.4), 0);
    // The page plays by itself 0.5 seconds after its start: not within the first 0.4, but within
    // the second after that.
    EXPECT_EQ(clicks(1), 1);
    // Only the button, with playEvent=ButtonClick, answers PlaySound; the page stays silent.
    page->Call("PlaySound");
    EXPECT_EQ(clicks(1), 0);
    page->Child("button")->Call("PlaySound");
    EXPECT_EQ(clicks(1), 1);
    page->Call("PlayAnimationEventUISound", Click);
    EXPECT_EQ(clicks(1), 1);

    CoroutineManager::PlayUISoundRepeat(0.5f, 0.3f, 3, Click);
    // Nothing sounds within 0.7 seconds, so the first click waits longer than either 0.5 or 0.3
    // alone.
    EXPECT_EQ(clicks(0.7), 0);
    EXPECT_EQ(clicks(2), 3);
}

TEST_F(SoundTest, ATimelineGetsAChannelForTracksWithoutASource) {
    folder.Write("content/Scene.timeline", "Scene\n  Own Sound\n  Free Sound\n");
    Ref<TimelinePlayer> director = hero->Add<TimelinePlayer>();
    director->SetTimeline(content.Load<Timeline>("Scene.timeline").Wait());
    Ref<SoundSource> own = director->Tracks().at(0)->source = SceneObject::Create("own")->Add<SoundSource>();
    // A source set beforehand is kept; with the zero sound type the free track gets the UI
    // channel.
    sounds.RebindingTimelineAudioSource(*director, eSoundType());
    EXPECT_EQ(director->Tracks()[0]->source, own);
    EXPECT_EQ(director->Tracks()[1]->source.Get(), &Channel(UISound));
}

TEST_F(SoundTest, CurvesAreStoredAndADamagedFileGivesNone) {
    // The key's values are chosen so that its stored form counts from 1 to 6, which shows that the
    // order in the file differs from the order of the fields.
    const Curve curve({{5, 6, 1, 3, 2, 4, CurveWeights::Out}}, CurveWrap::Loop, CurveWrap::Clamp);
    ByteWriter expected;
    for (int32_t number : {1, 7, 2, 8, 1}) expected.Write<int32_t>(number);
    for (float number : {1, 2, 3, 4, 5, 6}) expected.Write<float>(number);
    expected.Write<int32_t>(2);

    SoundRolloffManager curves;
    curves.Set(7, curve);
    folder.Write("resources/SoundRolloffData.bytes", "");
    ASSERT_TRUE(curves.Save(folder.path + "/resources/{0}.bytes"));
    EXPECT_EQ(Files::Read(folder.path + "/resources/SoundRolloffData.bytes"), expected.Bytes());
    sounds.Init();
    EXPECT_EQ(sounds.SoundRolloffMgr().Get(7), curve);

    // The whole file has 48 bytes: five integers, six floats and one integer. Cutting at 40 loses
    // the last float and the final integer.
    folder.Write("resources/Cut.bytes", expected.Bytes().substr(0, 40));
    curves.Load("Cut");
    // The curve set under 7 earlier is gone too: after a failed load the default curve is
    // returned, and one message names the file.
    EXPECT_EQ(curves.Get(7), SoundRolloffManager::DefaultCurve());
    EXPECT_THAT(logged, testing::ElementsAre(testing::StartsWith("Cut: ")));
}
