/*
 * Checks sound at three levels: files decoded into clips and mixers, sources played with no
 * device, where the steps of the run carry the time, and sources played into a device that renders
 * samples for measuring. The tones are written with libsndfile and pass through the decoder like
 * any other file. With a device two clocks matter: steps bring changed settings to it, and
 * rendering moves the sound itself on. A source therefore learns in a step that the device has
 * played it to its end.
 */
#include <cmath>
#include <numbers>

#include <gmock/gmock.h>
#include <sndfile.h>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "tests/engine/content/ContentWorld.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

// The library that reads OGG files loses a little memory with each damaged one.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libvorbis";
}

namespace {

constexpr int Rate = 44'100;

// The library looks for no sound devices: they are not what is tested, and bring threads of their own.
const int noDrivers = setenv("ALSOFT_DRIVERS", "null", 1);

// The bytes of a file with a tone of half the full strength.
std::string ToneFile(double seconds, int format = SF_FORMAT_WAV | SF_FORMAT_PCM_16, int channels = 1) {
    // The process id keeps test programs that run at the same time from writing over one another's
    // file.
    std::string path = testing::TempDir() + "tone" + std::to_string(getpid());
    SF_INFO info{0, Rate, channels, format, 0, 0};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    std::vector<float> samples(static_cast<size_t>(seconds * Rate) * channels);
    for (size_t i = 0; i < samples.size(); ++i) {
        // The whole division gives the number of the frame, so all channels of a frame get the
        // same value.
        samples[i] = 0.5f * std::sin(static_cast<float>(i / channels) * 2 * std::numbers::pi_v<float> * 440 / Rate);
    }
    sf_write_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
    // The file must be closed before it is read, since closing writes what is still held back and
    // completes the header.
    sf_close(file);
    std::string bytes = Files::Read(path).value();
    Files::Delete(path);
    return bytes;
}

std::shared_ptr<SoundClip> Tone(double seconds) {
    return SoundClip::Decode(ToneFile(seconds), "tone");
}

}

TEST(SoundClipTest, ReadsTheUsualFormats) {
    for (int format : {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_WAV | SF_FORMAT_FLOAT,
                       SF_FORMAT_OGG | SF_FORMAT_VORBIS, SF_FORMAT_FLAC | SF_FORMAT_PCM_16}) {
        auto clip = SoundClip::Decode(ToneFile(0.5, format, 2), "tone");
        EXPECT_NEAR(clip->Length(), 0.5, 0.001);
        EXPECT_EQ(clip->Channels(), 2);
    }
}

TEST(SoundClipTest, DamagedFilesThrowNothingElse) {
    // A null clip and a DataError both count as refused; an exception of another kind leaves the
    // lambda and fails the test.
    auto decode = [](std::string bytes) {
        try {
            return SoundClip::Decode(std::move(bytes), "damaged") != nullptr;
        } catch (const DataError&) {
            return false;
        }
    };
    for (int format :
         {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_OGG | SF_FORMAT_VORBIS, SF_FORMAT_FLAC | SF_FORMAT_PCM_16}) {
        std::string bytes = ToneFile(0.05, format);
        EXPECT_FALSE(decode(bytes.substr(0, 20)));
        // Up to 200 rounds with two kinds of damage: the file cut off at i / 200 of its length,
        // and byte i with all its bits turned over. The results are dropped, as a file may still
        // decode after either.
        for (size_t i = 0; i < std::min<size_t>(bytes.size(), 200); ++i) {
            decode(bytes.substr(0, i * bytes.size() / 200));
            std::string damaged = bytes;
            damaged[i] = static_cast<char>(damaged[i] ^ 0xff);
            decode(damaged);
        }
    }
    EXPECT_FALSE(decode(""));
    EXPECT_FALSE(decode("no sound at all"));
}

TEST(SoundMixerTest, TheFirstGroupWhosePathMatches) {
    auto mixer =
        SoundMixer::Decode("Main = 1\r\nMain/01_BGM = 0.5\n\nMain/03_Battle FX = 0.25\nOld/01_BGM=1\n", "mixer");
    // Two paths end in 01_BGM, and the one listed first is found.
    EXPECT_EQ(mixer->Find("01_BGM")->path, "Main/01_BGM");
    EXPECT_EQ(mixer->Find("03_Battle FX")->volume, 0.25f);
    EXPECT_EQ(mixer->Find("02_UI"), nullptr);
    EXPECT_THROW(SoundMixer::Decode("Main/01_BGM", "mixer"), DataError);
    EXPECT_THROW(SoundMixer::Decode("Main/01_BGM = loud", "mixer"), DataError);
}

namespace {

// Plays without a device, so the length of a sound shows as a number of steps. Where steps are
// counted, the tones end between two of them, which keeps rounding in the summed time from
// changing the count.
class SilentSoundTest : public ObjectWorld {
protected:
    // How long it goes on playing, in steps of a tenth of a second.
    int Steps() {
        int steps = 0;
        // The limit, ten seconds in all, ends the count for a source that loops.
        for (; source->IsPlaying() && steps < 100; ++steps) run.Step(0.1);
        return steps;
    }

    Sound sound;
    Ref<SoundSource> source = SceneObject::Create("source")->Add<SoundSource>();
};

}

TEST_F(SilentSoundTest, PlayingTakesTheLengthOfTheClip) {
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->clip = Tone(0.95);
    source->Play();
    // After nine steps 0.9 of the 0.95 seconds have passed, so the tenth ends it. At twice the
    // pitch it lasts 0.475 seconds, which takes five.
    EXPECT_EQ(Steps(), 10);
    source->pitch = 2;
    source->Play();
    EXPECT_EQ(Steps(), 5);
    source->pitch = 1;
    source->loop = true;
    source->Play();
    EXPECT_EQ(Steps(), 100);
    source->loop = false;
    EXPECT_LE(Steps(), 10);

    source->Play();
    run.Run(0.5);
    // Playing again starts from the beginning; going on from 0.5 seconds would take five steps.
    source->Play();
    EXPECT_EQ(Steps(), 10);
}

TEST_F(SilentSoundTest, PausedItGoesOnFromThere) {
    source->clip = Tone(0.95);
    source->Play();
    run.Run(0.5);
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    run.Run(5);
    source->Play();
    EXPECT_EQ(Steps(), 5);

    source->Play();
    run.Run(0.5);
    source->Pause();
    // A new clip starts from its beginning. The old place, 0.5 seconds, would lie beyond the end
    // of this one.
    source->clip = Tone(0.45);
    source->Play();
    EXPECT_EQ(Steps(), 5);
    source->Play();
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SilentSoundTest, SoundsPlayedOnceOverlap) {
    source->clip = Tone(0.25);
    source->loop = true;
    source->PlayOnce(Tone(0.45));
    run.Step(0.1);
    source->PlayOnce(Tone(0.55));
    source->PlayOnce(nullptr);
    // The first tone has 0.35 seconds left and the second 0.55, and the source plays until the
    // longer one ends. Its looping clip has no part in this, as Play was not called.
    EXPECT_EQ(Steps(), 6);
    source->PlayOnce(Tone(0.95));
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SilentSoundTest, InactiveObjectsAreSilent) {
    source->clip = Tone(1);
    source->Play();
    source->Object().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->Object().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    source->Object().Destroy();
    run.Run(2);
}

namespace {

class HeardSoundTest : public ObjectWorld {
protected:
    struct Loudness {
        float left;
        float right;
    };
    // A frame, and how loud it sounds on both sides after it: 1 is that of the tone alone.
    Loudness Hear(double seconds = 0.1) {
        run.Step(0.1);
        device->Render(0.05); // changes fade in
        std::vector<float> samples = device->Render(seconds);
        double left = 0, right = 0;
        for (size_t i = 0; i < samples.size(); i += 2) {
            left += samples[i] * samples[i];
            right += samples[i + 1] * samples[i + 1];
        }
        // A sine of strength 0.5 has a mean square of 0.5 * 0.5 / 2 = 0.125; times 8 that is 1,
        // and so is its root. A tenth of a second holds 44 whole waves, so it does not matter
        // where in a wave the measuring begins.
        auto loudness = [&](double sum) { return float(std::sqrt(sum / (samples.size() / 2.0) * 8)); };
        return {loudness(left), loudness(right)};
    }
    float HearLeft() { return Hear().left; }

    Ref<SoundSource> Put(Vector3 position = {}) {
        Ref<SoundSource> source = SceneObject::Create("source")->Add<SoundSource>();
        source->Object().SetPosition(position);
        source->loop = true;
        source->clip = Tone(1);
        source->Play();
        return source;
    }

    std::shared_ptr<SoundDevice> device = SoundDevice::OpenRendering();
    Sound sound{device};
};

}

TEST_F(HeardSoundTest, VolumesMultiply) {
    Ref<SoundSource> source = Put();
    float full = HearLeft();
    EXPECT_GT(full, 0.5f);
    source->volume = 0.5f;
    EXPECT_NEAR(HearLeft() / full, 0.5f, 0.02f);
    source->group = std::make_shared<SoundGroup>(SoundGroup{"group", 0.5f});
    EXPECT_NEAR(HearLeft() / full, 0.25f, 0.02f);
    source->group->volume = 1;
    source->PlayOnce(Tone(0.3), 0);
    EXPECT_NEAR(HearLeft() / full, 0.5f, 0.02f);
    // Below zero counts as silent. A wave merely turned over would still measure as loud, since
    // the samples are squared.
    source->volume = -1;
    EXPECT_NEAR(HearLeft(), 0, 0.001f);
    source->volume = 0.5f;
    // Lets the tone sound again, so that the silence after this comes from mute and not from the
    // volume before.
    HearLeft();
    source->mute = true;
    EXPECT_NEAR(HearLeft(), 0, 0.001f);
    source->mute = false;
    source->Pause();
    EXPECT_NEAR(HearLeft(), 0, 0.001f);
    source->Play();
    EXPECT_NEAR(HearLeft() / full, 0.5f, 0.02f);
    source->Object().Destroy();
    EXPECT_NEAR(HearLeft(), 0, 0.001f);
}

TEST_F(HeardSoundTest, APausedProgramIsSilent) {
    Put();
    EXPECT_GT(HearLeft(), 0.5f);
    FrameLoop::Pause(true);
    // No step comes between the pause and this rendering, so the silence cannot wait for the next
    // frame.
    EXPECT_THAT(device->Render(0.1), testing::Each(testing::FloatNear(0, 0.001f)));
    FrameLoop::Pause(false);
    EXPECT_GT(HearLeft(), 0.5f);
}

TEST_F(HeardSoundTest, SoundsInSpaceComeFromTheirPlace) {
    Ref<SoundSource> source = Put({-10, 0, 0});
    source->minDistance = 10;
    source->maxDistance = 30;
    source->rollOff = SoundRollOff::Linear;
    Loudness flat = Hear();
    EXPECT_NEAR(flat.left, flat.right, 0.01f);
    source->spatialShare = 1;
    Loudness left = Hear();
    EXPECT_GT(left.left, 2 * left.right);
    source->spread = 360;
    Loudness around = Hear();
    EXPECT_NEAR(around.left, around.right, 0.05f);
    source->spread = 0;

    sound.listener = SceneObject::Create("listener");
    sound.listener->SetRotation(Quaternion::Euler({0, 180, 0}));
    Loudness right = Hear();
    EXPECT_NEAR(right.right, left.left, 0.05f);
    // Now 20 units away, halfway from 10 to 30, the linear fall leaves half. At 110 units nothing
    // is left.
    sound.listener->SetPosition({10, 0, 0});
    EXPECT_NEAR(Hear().right, left.left / 2, 0.05f);
    sound.listener->SetPosition({100, 0, 0});
    EXPECT_NEAR(Hear().right, 0, 0.001f);
}

TEST_F(HeardSoundTest, TheLeastImportantGiveWayUnnoticed) {
    for (int i = 0; i < SoundDevice::Voices; ++i) Put()->volume = 0.0001f;
    Ref<SoundSource> source = Put();
    // A smaller number is more important: at 200 the source gives way to the quiet loops that fill
    // the voices, at 100 it is heard. It counts as playing either way.
    source->priority = 200;
    EXPECT_LT(HearLeft(), 0.1f);
    EXPECT_TRUE(source->IsPlaying());
    source->priority = 100;
    EXPECT_GT(HearLeft(), 0.5f);
    source->priority = 200;
    source->loop = false;
    EXPECT_LT(HearLeft(), 0.1f);
    // Nobody hears it end.
    EXPECT_TRUE(run.RunUntil([&] { return !source->IsPlaying(); }, 1));
}

TEST_F(HeardSoundTest, TheDeviceSaysWhatHasEnded) {
    Ref<SoundSource> source = Put();
    source->loop = false;
    run.Run(3);
    EXPECT_TRUE(source->IsPlaying());
    // 0.9 of the one second is rendered, and 0.2 more passes the end. The three seconds of steps
    // before did not count.
    device->Render(0.9);
    run.Step();
    EXPECT_TRUE(source->IsPlaying());
    device->Render(0.2);
    run.Step();
    EXPECT_FALSE(source->IsPlaying());
}

TEST(SoundSourceTest, FadesWithDistance) {
    SoundSource source;
    source.minDistance = 2;
    source.maxDistance = 10;
    // The curve's time is distance / maxDistance, and it is flat at both ends. At distance 4, time
    // 0.4, it has gone 3 * 0.16 - 2 * 0.064 = 0.352 of its way, which gives 1 - 0.5 * 0.352 =
    // 0.824.
    source.rollOffCurve = Curve({{.time = 0, .value = 1}, {.time = 1, .value = 0.5f}});
    struct Case {
        SoundRollOff rollOff;
        float share;
        std::vector<float> at0_2_4_10_99;
    };
    // At distance 4 the logarithmic fall gives 2 / 4 = 0.5 and the linear one (10 - 4) / (10 - 2)
    // = 0.75. Half a spatial share takes half of the loss: 1 - 0.5 * 0.25 = 0.875. Beyond
    // maxDistance the volume stays as it was there.
    const Case cases[] = {
        {SoundRollOff::Logarithmic, 1, {1, 1, 0.5f, 0.2f, 0.2f}},
        {SoundRollOff::Linear, 1, {1, 1, 0.75f, 0, 0}},
        {SoundRollOff::Curve, 1, {1, 0.948f, 0.824f, 0.5f, 0.5f}},
        {SoundRollOff::Linear, 0.5f, {1, 1, 0.875f, 0.5f, 0.5f}},
        {SoundRollOff::Linear, 0, {1, 1, 1, 1, 1}},
    };
    for (const Case& c : cases) {
        source.rollOff = c.rollOff;
        source.spatialShare = c.share;
        std::vector<float> volumes;
        for (float distance : {0, 2, 4, 10, 99}) volumes.push_back(source.VolumeAt(distance));
        EXPECT_THAT(volumes, testing::Pointwise(testing::FloatNear(0.001f), c.at0_2_4_10_99));
    }
    // With no room between the distances a plain division would be by zero, yet the volume must
    // stay finite.
    source.minDistance = source.maxDistance = 0;
    source.spatialShare = 1;
    for (auto& c : cases) {
        source.rollOff = c.rollOff;
        EXPECT_TRUE(std::isfinite(source.VolumeAt(0)) && std::isfinite(source.VolumeAt(5)));
    }
}

TEST_F(ContentWorld, SoundsAreContent) {
    Sound sound;
    Write("content/sound/tone.wav", ToneFile(0.5));
    Write("content/sound/damaged.wav", "RIFF");
    Write("content/radio", "radio SoundSource clip=sound/tone.wav rollOff=Linear maxDistance=20 spatialShare=1");
    Ref<SoundSource> source = Instance("radio")->Get<SoundSource>();
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->VolumeAt(20), 0);
    // Loading damaged content gives null and logs its path instead of throwing.
    EXPECT_EQ(content.Load<SoundClip>("sound/damaged.wav").Wait(), nullptr);
    EXPECT_THAT(logged, testing::Contains(testing::HasSubstr("sound/damaged.wav")));
}
