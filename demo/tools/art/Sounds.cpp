/*
 * Synthesizes the game's sound effects and music from formulas and hands them back as complete
 * wave files in memory, keyed by name. Short descriptions of bells, noise, drums and voices are
 * given to a mixer, which computes each one sample by sample and adds it to a shared buffer of
 * levels. That buffer is then clipped and written behind a wave header. One function for each
 * group of sounds builds a map, and the last function in the file merges these maps into one. No
 * clock or outside source of chance takes part, so the same build gives the same sounds each time.
 */
#include "demo/tools/art/Sounds.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/base/ByteWriter.h"
#include "engine/base/Maths.h"

namespace engine::art {

namespace {

// Samples in a second. Half of it, 11025 Hz, is the highest pitch that can be represented, so
// overtones have to stay below that. Half a second of sound takes 11025 samples.
constexpr int Rate = 22050;

// Something that is struck, and fades.
struct Note {
    // Times are in seconds from the beginning of the whole sound, and pitches are in Hz. The
    // tables below fill these structs by position, so changing the order of fields silently
    // changes the sounds.
    float start;
    float pitch;
    float length;
};

// Air or grit: noise around a pitch, which slides from one to another.
struct Rush {
    float start;
    float length;
    // Pitches at the beginning and at the end, in Hz. Both must be above zero, since the slide
    // between them works with their ratio.
    float from;
    float to;
    float loudness;
    // The share of its length until it is loudest.
    float rise = 0.05f;
};

// A throat or a drum: a tone that slides, with a share of overtones, and trembles.
struct Cry {
    float start;
    float length;
    float from;
    float to;
    float loudness;
    // Scales overtones 2 to 7; at 0 the tone is a pure sine. It also lengthens the attack.
    float roughness = 0;
    // The share of loudness that is lost at the low point of each shiver: with 0.5, the loudness
    // swings between a half and the whole.
    float tremble = 0;
};

// Where a throat resonates while it sings a vowel.
using Vowel = std::array<float, 3>;
// Three resonances each in Hz, from the lowest up. Their order matters, because the mixer makes
// the later ones broader and weaker.
constexpr Vowel Ah = {800, 1250, 2600}, Eh = {560, 1800, 2500}, Ee = {300, 2250, 3000}, Oh = {450, 850, 2500},
                Oo = {310, 780, 2300}, Mm = {240, 1050, 2200};

// A call without words, which glides from one vowel to another. A woman's throat is shorter: its `size` is above 1.
struct Call {
    float start;
    float length;
    float from;
    float to;
    Vowel first;
    Vowel last;
    // Multiplies both the sung pitch and the resonances, so a caller that also raises `from` and
    // `to` raises the pitch twice.
    float size = 1;
};

// Takes the time within the whole sound, not within the note. The level climbs over the first 2
// milliseconds, because a sudden jump would be heard as a click, and then fades with the cube of
// what remains: halfway through, an eighth is left. One overtone, an octave above, gives it some
// colour.
float LevelAt(const Note& note, float time) {
    float age = time - note.start;
    if (age < 0 || age > note.length) return 0;
    float loudness = std::min(age / 0.002f, 1.0f) * std::pow(1 - age / note.length, 3.0f);
    float phase = 2 * Pi * note.pitch * age;
    return 0.2f * loudness * (std::sin(phase) + 0.3f * std::sin(2 * phase));
}

// Climbs evenly to 1 at `rise`, then falls along a curve to 0 at the end. With a rise of 0.5, a
// share of 0.25 gives 0.5, and a share of 0.75 gives 0.5 to the power of 1.6, about 0.33. A rise
// of 0 is fine: the first branch is then not taken, so nothing is divided by zero.
float LoudnessAt(float share, float rise) {
    return share < rise ? share / rise : std::pow((1 - share) / (1 - rise), 1.6f);
}

// What happens in a fight, without a tune.
class Noises {
public:
    // Each rush starts from the same seed, so it comes out the same in every run. Two rushes in
    // one sound also begin with the same raw noise and differ only by filter, loudness and timing.
    Noises& Add(const Rush& rush) {
        uint32_t random = 1;
        float low = 0, band = 0;
        Each(rush.start, rush.length, [&](float share) {
            random = random * 1664525 + 1013904223;
            // The upper 24 bits of the random number, brought into the range from -1 to just below
            // 1. The lowest bits of such a generator repeat after short periods, so they are
            // dropped.
            float white = static_cast<float>(random >> 8) / (1 << 23) - 1;
            // A filter that lets through what is near its pitch.
            float pitch = 2 * std::sin(Pi * std::min(Slide(rush.from, rush.to, share), Rate / 7.0f) / Rate);
            // The two sums carry the filter from one sample to the next. `low` must be updated
            // first, since the next line needs its new value. The pitch is capped at a seventh of
            // the rate, 3150 Hz, which keeps the factor below 0.87; this kind of filter runs away
            // when the factor gets too large. A rush from 3600 Hz therefore stays at 3150 until
            // its slide falls below that.
            low += pitch * band;
            // The 0.7 is the damping: less of it would make the noise narrower and closer to a
            // whistle, and louder at its pitch.
            band += pitch * (white - low - 0.7f * band);
            return 0.5f * rush.loudness * LoudnessAt(share, rush.rise) * band;
        });
        return *this;
    }

    // Sums up the phase step by step instead of multiplying pitch by time, because the pitch
    // changes on the way and a product would bend it wrongly.
    Noises& Add(const Cry& cry) {
        float phase = 0, shiver = 0;
        Each(cry.start, cry.length, [&](float share) {
            phase += 2 * Pi * Slide(cry.from, cry.to, share) / Rate;
            // The trembling runs at 23 Hz, whatever the pitch of the cry.
            shiver += 2 * Pi * 23 / Rate;
            float tone = std::sin(phase);
            for (int over = 2; over <= 7; ++over) {
                tone += cry.roughness * std::sin(static_cast<float>(over) * phase) / static_cast<float>(over);
            }
            float steady = 1 - cry.tremble * (0.5f + 0.5f * std::sin(shiver));
            // A rough cry swells more slowly: it is loudest after 4% of its length at roughness 0,
            // and after 24% at roughness 1.
            return 0.3f * cry.loudness * LoudnessAt(share, 0.04f + 0.2f * cry.roughness) * steady * tone;
        });
        return *this;
    }

    // Builds a voice from the overtones of a sliding pitch, each as loud as its nearness to the
    // three resonances of the vowel makes it. The pitch decides which overtones exist, and the
    // vowel only weighs them, so the same vowel can be sung at different pitches.
    Noises& Add(const Call& call) {
        float phase = 0;
        Each(call.start, call.length, [&](float share) {
            float pitch = call.size * Slide(call.from, call.to, share);
            phase += 2 * Pi * pitch / Rate;
            float tone = 0;
            // Overtones end below 4000 Hz, so a voice at 250 Hz has 15 of them and a higher one
            // has fewer. The pitch must be above zero, or this loop would not end.
            for (int over = 1; static_cast<float>(over) * pitch < 4000; ++over) {
                float gain = 0;
                for (size_t i = 0; i < call.first.size(); ++i) {
                    // The glide between vowels is done after two thirds of the call; the last
                    // vowel is held for the rest.
                    float resonance = call.size * std::lerp(call.first[i], call.last[i], std::min(1.5f * share, 1.0f));
                    // Distance from the resonance in units of its width, which is 70, 100 and 130
                    // Hz for the three. An overtone that is one width away gets half the gain of
                    // one that hits it exactly.
                    float off = (static_cast<float>(over) * pitch - resonance) / (70 + 30 * static_cast<float>(i));
                    gain += 1 / (1 + off * off) / static_cast<float>(i + 1);
                }
                tone += gain * std::sin(static_cast<float>(over) * phase) / std::sqrt(static_cast<float>(over));
            }
            return 0.5f * LoudnessAt(share, 0.15f) * tone;
        });
        return *this;
    }

    // Turns the share back into a time within the whole sound, as LevelAt expects it. A note
    // brings its own fading, so LoudnessAt is not used here.
    Noises& Add(const Note& note) {
        Each(note.start, note.length, [&](float share) { return LevelAt(note, note.start + share * note.length); });
        return *this;
    }

    // Refers to the buffer inside this object, so it is valid only as long as the object lives and
    // nothing more is added.
    const std::vector<float>& Levels() const { return _levels; }

private:
    // Slides by equal ratios, as the ear hears pitch: halfway from 200 to 800 lies 400, not 500.
    // Equal ends give a steady pitch.
    static float Slide(float from, float to, float share) { return from * std::pow(to / from, share); }

    // Calls `level` once for each sample, in order, with the share of the length that has passed,
    // from 0 to just below 1. The callers rely on that order, as they carry phases and filter
    // states along. Start and length must not be negative, because they are converted to unsigned
    // counts.
    template <class Level>
    void Each(float start, float length, Level level) {
        auto first = static_cast<size_t>(start * Rate), count = static_cast<size_t>(length * Rate);
        // The buffer only grows, and new samples are silent. Parts may thus be added in any order
        // of time, and a gap between them stays quiet.
        _levels.resize(std::max(_levels.size(), first + count));
        for (size_t i = 0; i < count; ++i) {
            // Adds instead of assigning, so that overlapping parts sound together. The sum may
            // leave the range from -1 to 1 here; it is clipped when the file is written.
            _levels[first + i] += level(static_cast<float>(i) / static_cast<float>(count));
        }
    }

    std::vector<float> _levels;
};

// Writes 44 bytes of header and then two bytes per sample. The format wants its numbers with the
// lowest byte first. An empty buffer gives a header that announces no samples.
std::string WaveFile(const std::vector<float>& levels) {
    auto samples = static_cast<int>(levels.size());
    ByteWriter file;
    file.WriteBytes("RIFF");
    // The size of all that follows this number: 4 bytes for "WAVE", 24 for the format chunk, 8 for
    // the head of the data chunk, and the samples. The format words below pack two 16-bit fields
    // into one where they use a shift, with the first field in the lower half.
    file.Write<int32_t>(36 + 2 * samples);
    file.WriteBytes("WAVEfmt ");
    // Plain samples of one channel; samples and bytes in a second; bytes and bits of one.
    for (int32_t word : {16, 1 | 1 << 16, Rate, 2 * Rate, 2 | 16 << 16}) file.Write<int32_t>(word);
    file.WriteBytes("data");
    file.Write<int32_t>(2 * samples);
    for (float level : levels) {
        // Clipping must come before the conversion, since a value outside the range of int16_t
        // would have no defined result. A level of 1.3 is written as 32767.
        file.Write<int16_t>(static_cast<int16_t>(std::clamp(level, -1.0f, 1.0f) * INT16_MAX));
    }
    return file.Take();
}

// For sounds made of notes alone: the fixed type lets callers write each note as a bare list in
// braces.
std::string Wave(const std::vector<Note>& notes) {
    Noises noises;
    for (const Note& note : notes) noises.Add(note);
    return WaveFile(noises.Levels());
}

// Mixes parts of different kinds. The type of each argument picks the matching Add, which is why
// callers must spell out Rush, Cry or Note.
template <class... Parts>
std::string Noise(const Parts&... parts) {
    Noises noises;
    (noises.Add(parts), ...);
    return WaveFile(noises.Levels());
}

}

// Chords, each plucked up and down over its bass for eight beats, with up to two notes of a melody above each. All are
// in semitones above the pitch.
struct Tune {
    // Seconds for each beat; eight of them make a chord.
    float beat;
    float pitch;
    std::vector<std::array<int, 4>> chords;
    std::vector<int> melody;
};

// Turns chords and melody into a list of timed notes and mixes them. `time` moves on by a beat
// with each pluck, so the bass and melody notes that are added before a pluck sound together with
// it. The length is that of all chords: four chords at 0.36 seconds a beat last 11.52 seconds.
static std::string Play(const Tune& tune) {
    std::vector<Note> notes;
    float time = 0;
    auto pluck = [&](int semitones, float beats) {
        // Twelve semitones double the pitch: 19 above 220 Hz gives about 659 Hz.
        notes.push_back({time, tune.pitch * std::exp2(static_cast<float>(semitones) / 12), beats * tune.beat});
    };
    size_t sung = 0;
    for (const auto& chord : tune.chords) {
        pluck(chord[0] - 12, 8);
        // `left` counts the beats that remain in the chord, from 8 down to 1.
        for (int left = 8; int step : {0, 1, 2, 3, 2, 3, 2, 1}) {
            // True at the first and the fifth beat, which makes two melody notes for each chord.
            // When the melody runs out, the chords go on without it.
            if (left % 4 == 0 && sung < tune.melody.size()) pluck(tune.melody[sung++], 4);
            // A pluck rings for four beats, but not past the end of its chord: the last three get
            // 3, 2 and 1. Otherwise they would blur into the next harmony and make the track
            // longer than its beats.
            pluck(chord[step], static_cast<float>(std::min(left--, 4)));
            time += tune.beat;
        }
    }
    return Wave(notes);
}

static std::map<std::string, std::string> Music() {
    using Chord = std::array<int, 4>;
    // Semitones relative to the pitch of the tune, which may be negative. At 220 Hz, the first of
    // them is about 220, 262, 330 and 440 Hz. The lowest comes first, because Play takes the bass
    // from it, an octave down.
    constexpr Chord A{0, 3, 7, 12}, F{-4, 0, 3, 8}, C{3, 7, 10, 15}, G{-2, 2, 5, 10}, D{-7, -4, 0, 5}, E{-5, -1, 2, 7};
    return {
        {"Lobby", Play({0.36f, 220, {A, F, C, G}, {}})},
        {"Vale",
         Play({0.3f, 220, {C, G, A, F, C, F, G, C}, {19, 22, 22, 17, 19, 24, 20, 24, 22, 19, 20, 17, 17, 14, 15}})},
        {"Depths",
         Play({0.5f, 110, {A, D, A, E, F, D, E, A}, {24, 27, 29, 24, 27, 24, 23, 19, 20, 24, 29, 27, 26, 23, 24}})},
    };
}

// Most effects layer a sliding tone for the body with noise for air or grit, and notes where
// something rings. A sound lasts until its latest part ends: "Bones" runs for 0.4 seconds, because
// its last note starts at 0.33 and lasts 0.07. Large loudness values may push the sum into
// clipping, which makes a blow harsher.
static std::map<std::string, std::string> SoundsOfFights() {
    return {
        {"Swing", Noise(Rush{0, 0.2f, 500, 2000, 0.7f, 0.5f})},
        {"SwingHeavy", Noise(Rush{0, 0.34f, 220, 1000, 1, 0.55f})},
        {"Cut", Noise(Rush{0, 0.11f, 3200, 1200, 1}, Cry{0, 0.09f, 260, 110, 0.6f})},
        {"CutCritical", Noise(Rush{0, 0.16f, 3600, 900, 1.3f}, Cry{0, 0.16f, 220, 60, 1.2f}, Note{0, 2093, 0.35f})},
        {"Thud", Noise(Cry{0, 0.17f, 170, 55, 1.3f}, Rush{0, 0.1f, 900, 250, 0.9f})},
        {"ThudCritical", Noise(Cry{0, 0.32f, 150, 38, 1.8f}, Rush{0, 0.2f, 1400, 200, 1.3f}, Note{0, 1568, 0.3f})},
        {"Bow", Noise(Cry{0, 0.13f, 380, 190, 0.7f, 0.4f}, Rush{0.02f, 0.2f, 1400, 2800, 0.5f, 0.2f})},
        {"ArrowHit", Noise(Cry{0, 0.08f, 300, 130, 0.9f}, Rush{0, 0.06f, 1800, 700, 0.8f})},
        {"Cast", Noise(Cry{0, 0.2f, 480, 960, 0.4f}, Rush{0, 0.24f, 1500, 3000, 0.4f, 0.4f})},
        {"SparkHit", Noise(Rush{0, 0.2f, 3100, 900, 0.8f}, Cry{0, 0.14f, 900, 300, 0.5f})},
        {"Holy", Noise(Note{0, 784, 0.25f}, Note{0.05f, 1175, 0.3f})},
        {"HolyHit", Noise(Note{0, 1568, 0.3f}, Note{0.03f, 1976, 0.3f}, Rush{0, 0.16f, 3000, 1500, 0.5f})},
        {"Fire", Noise(Rush{0, 0.5f, 350, 1300, 1, 0.5f})},
        {"Blast", Noise(Rush{0, 0.55f, 1100, 140, 1.8f, 0.02f}, Cry{0, 0.35f, 130, 38, 1.6f})},
        {"Ice", Noise(Note{0, 2093, 0.2f}, Note{0.04f, 2637, 0.25f}, Note{0.07f, 3136, 0.4f},
                      Rush{0, 0.3f, 3100, 2200, 0.7f, 0.1f})},
        {"Thunder", Noise(Rush{0, 0.09f, 3100, 2000, 1.8f, 0.02f}, Rush{0.06f, 0.45f, 1200, 160, 1.4f, 0.1f},
                          Cry{0.02f, 0.3f, 110, 45, 1, 0.8f, 0.6f})},
        {"Heal", Noise(Note{0, 659, 0.4f}, Note{0.08f, 880, 0.45f}, Note{0.16f, 1175, 0.7f})},
        {"Bless", Noise(Note{0, 523, 0.7f}, Note{0.1f, 784, 0.7f}, Note{0.2f, 1047, 0.8f}, Note{0.2f, 1319, 0.9f})},
        {"Roar", Noise(Cry{0, 0.9f, 125, 78, 1.1f, 1, 0.5f}, Rush{0, 0.85f, 700, 350, 0.9f, 0.2f})},
        {"Growl", Noise(Cry{0, 0.42f, 140, 95, 0.8f, 1, 0.8f}, Rush{0, 0.35f, 500, 300, 0.5f, 0.3f})},
        {"Splat", Noise(Cry{0, 0.13f, 420, 90, 1}, Rush{0.01f, 0.16f, 900, 300, 0.9f})},
        {"Squeak", Noise(Cry{0, 0.07f, 2300, 3000, 0.35f}, Cry{0.09f, 0.09f, 2500, 3200, 0.35f})},
        {"Bones", Noise(Note{0, 1175, 0.05f}, Note{0.07f, 880, 0.05f}, Note{0.12f, 1319, 0.05f},
                        Note{0.21f, 988, 0.06f}, Note{0.33f, 784, 0.07f}, Rush{0, 0.35f, 900, 400, 0.5f})},
        {"Death", Noise(Cry{0, 0.5f, 230, 85, 0.7f, 0.5f}, Rush{0, 0.5f, 800, 200, 0.5f, 0.2f})},
        {"Dash", Noise(Rush{0, 0.32f, 400, 1900, 0.9f, 0.35f})},
        {"Quake", Noise(Cry{0, 0.6f, 80, 32, 2}, Rush{0, 0.75f, 420, 110, 2.2f, 0.03f})},
        {"Stone", Noise(Rush{0, 0.4f, 500, 260, 1.3f, 0.4f}, Cry{0.28f, 0.16f, 130, 60, 1.2f},
                        Rush{0.28f, 0.1f, 1600, 500, 0.8f})},
        {"Poison", Noise(Cry{0, 0.07f, 300, 620, 0.5f}, Cry{0.1f, 0.06f, 380, 760, 0.5f},
                         Cry{0.19f, 0.08f, 280, 660, 0.5f}, Rush{0, 0.3f, 2500, 1800, 0.3f, 0.3f})},
        {"Sleep", Noise(Note{0, 784, 0.5f}, Note{0.18f, 659, 0.5f}, Note{0.36f, 523, 0.8f})},
        {"Curse", Noise(Cry{0, 0.7f, 92, 138, 0.8f, 0.9f, 0.4f}, Cry{0, 0.7f, 97, 146, 0.6f, 0.6f},
                        Rush{0, 0.7f, 300, 900, 0.6f, 0.6f})},
    };
}

// The direction of the notes carries the meaning: "Open" rises from 523 to 784 Hz and "Close"
// falls back between the same two, and "Appear" and "Vanish" mirror each other likewise.
static std::map<std::string, std::string> SoundsOfWindows() {
    return {{"Click", Wave({{0, 880, 0.07f}})},
            {"Tick", Wave({{0, 1320, 0.04f}})},
            {"Cancel", Wave({{0, 440, 0.09f}})},
            {"Open", Wave({{0, 523, 0.12f}, {0.05f, 784, 0.16f}})},
            {"Close", Wave({{0, 784, 0.1f}, {0.05f, 523, 0.14f}})},
            {"Appear", Wave({{0, 392, 0.35f}, {0.06f, 587, 0.4f}, {0.12f, 988, 0.7f}})},
            {"Vanish", Wave({{0, 988, 0.35f}, {0.06f, 587, 0.4f}, {0.12f, 392, 0.7f}})},
            {"LevelUp", Wave({{0, 523, 0.5f},
                              {0.12f, 659, 0.5f},
                              {0.24f, 784, 0.5f},
                              {0.4f, 523, 1.6f},
                              {0.4f, 784, 1.6f},
                              {0.4f, 1047, 1.8f}})},
            {"Chime", Wave({{0, 659, 0.4f}, {0.09f, 880, 0.4f}, {0.18f, 1319, 0.6f}})}};
}

// Horns over a drum: they call out a victory, or sink.
static std::map<std::string, std::string> SoundsOfMissions() {
    auto fanfare = [](std::initializer_list<Note> calls) {
        Noises noises;
        for (const Note& call : calls) {
            // The horn: a rough tone of steady pitch, an octave below the note that sounds with
            // it.
            noises.Add(Cry{call.start, call.length, call.pitch / 2, call.pitch / 2, 0.5f, 0.6f});
            noises.Add(call);
        }
        // Returned by value, so that the callers can add a drum beat under the final notes. The
        // mix lives until the end of the full expression, long enough for WaveFile to read its
        // levels.
        return noises;
    };
    return {
        {"MissionWon", WaveFile(fanfare({{0, 392, 0.2f},
                                         {0.18f, 392, 0.16f},
                                         {0.34f, 523, 0.3f},
                                         {0.66f, 659, 1.5f},
                                         {0.66f, 784, 1.5f},
                                         {0.66f, 1047, 1.6f}})
                                    .Add(Cry{0.66f, 0.3f, 110, 50, 1})
                                    .Levels())},
        {"MissionLost",
         WaveFile(
             fanfare({{0, 294, 0.32f}, {0.34f, 262, 0.32f}, {0.7f, 233, 0.4f}, {1.15f, 147, 1.5f}, {1.15f, 175, 1.5f}})
                 .Add(Cry{1.15f, 0.5f, 80, 38, 1.2f})
                 .Levels())},
    };
}

// Reels that turn: their ticks slow down until each has stopped, one after the other, as those of options do.
static std::string Reels(int count) {
    // Seconds until the first reel stops. The others follow a second apart, so three reels stop at
    // 4, 5 and 6.
    constexpr float FirstStop = 4;
    Noises noises;
    float stop = FirstStop + static_cast<float>(count - 1);
    // Ticks slow down towards the last stop, so they can still be heard after earlier reels have
    // stopped. They end a tenth of a second before it, to leave the final stop clear.
    for (float time = 0; time < stop - 0.1f;) {
        float share = time / stop;
        noises.Add(Cry{time, 0.035f, 620 - 180 * share, 330, 0.22f});
        // The cube keeps the gaps short for long and stretches them late: 0.06 seconds at first,
        // about 0.1 halfway, and close to 0.36 at the end.
        time += 0.06f + 0.3f * share * share * share;
    }
    for (int reel = 0; reel < count; ++reel) {
        float time = FirstStop + static_cast<float>(reel);
        noises.Add(Cry{time, 0.12f, 210, 110, 0.5f}).Add(Note{time, 523, 0.3f});
    }
    return WaveFile(noises.Levels());
}

// An item on the stage: it rises and turns, and then it shines, or shatters after so many seconds.
static std::string Restoring(float pitch, float end, bool succeeds) {
    // Tone and noise swell until `end`, the tone rising by an octave to `pitch`, and what is added
    // after that moment depends on the outcome. Up to there, success and failure sound alike if
    // `end` is the same.
    Noises noises;
    noises.Add(Cry{0, end, pitch / 2, pitch, 0.35f, 0.2f, 0.3f}).Add(Rush{0, end, 250, 1100, 0.4f, 0.9f});
    for (int beat = 0; beat < 4; ++beat) {
        // Four notes at 10, 30, 50 and 70 percent of the way, each an eighth of the pitch higher.
        // With 294 Hz and 2.4 seconds, they start at 0.24, 0.72, 1.2 and 1.68 seconds and climb
        // from 294 to about 404 Hz.
        noises.Add(Note{end * (0.1f + 0.2f * static_cast<float>(beat)), pitch * (1 + 0.125f * static_cast<float>(beat)),
                        0.6f});
    }
    if (succeeds) {
        // A major chord with its octave, struck at once: 294, 367.5, 441 and 588 Hz for a pitch of
        // 294.
        for (float interval : {1.0f, 1.25f, 1.5f, 2.0f}) noises.Add(Note{end, pitch * interval, 1.6f});
        return WaveFile(noises.Add(Rush{end, 0.9f, 1200, 2400, 0.3f, 0.15f}).Levels());
    }
    // `fall` serves both as a delay in seconds and as a drop in pitch, so later shards sound
    // lower: the first at 1.6 times the pitch, the last 0.45 seconds later at 1.15 times.
    for (float fall : {0.0f, 0.09f, 0.16f, 0.28f, 0.45f}) noises.Add(Note{end + fall, pitch * (1.6f - fall), 0.15f});
    noises.Add(Cry{end, 0.5f, 130, 45, 1.1f}).Add(Rush{end, 0.6f, 1500, 250, 0.9f, 0.02f});
    return WaveFile(noises.Levels());
}

// Blows on an anvil, as long as it takes to craft something.
static std::string Hammering() {
    Noises noises;
    // Five blows at an even 0.45 seconds, then two quicker ones 0.3 apart. The last ring fades out
    // at 2.8 seconds.
    for (float time : {0.1f, 0.55f, 1.0f, 1.45f, 1.9f, 2.2f, 2.5f}) {
        noises.Add(Cry{time, 0.09f, 210, 80, 0.8f}).Add(Rush{time, 0.05f, 2800, 1400, 0.6f});
        for (float ring : {1661.0f, 2489.0f, 3322.0f}) noises.Add(Note{time, ring, 0.3f});
    }
    return WaveFile(noises.Levels());
}

static std::map<std::string, std::string> SoundsOfSmiths() {
    std::map<std::string, std::string> sounds = {
        {"LayItem", Noise(Cry{0, 0.1f, 240, 130, 0.7f}, Note{0, 392, 0.18f})},
        {"LayScroll", Noise(Rush{0, 0.16f, 900, 1700, 0.6f, 0.4f}, Note{0.05f, 494, 0.16f})},
        {"Ready", Wave({{0, 392, 0.25f}, {0.08f, 587, 0.4f}})},
        {"SafeTry", Noise(Note{0, 392, 0.5f}, Note{0.15f, 494, 0.5f}, Note{0.3f, 587, 0.6f},
                          Rush{0, 0.8f, 500, 1500, 0.4f, 0.8f})},
        {"UnsafeTry",
         Noise(Cry{0, 0.9f, 80, 160, 0.7f, 0.4f, 0.4f}, Rush{0, 0.9f, 300, 1300, 0.6f, 0.85f}, Note{0, 233, 0.6f})},
        {"Await", Noise(Cry{0, 0.2f, 95, 55, 1}, Cry{0.28f, 0.25f, 90, 50, 0.8f}, Cry{0.9f, 0.2f, 95, 55, 1},
                        Cry{1.18f, 0.25f, 90, 50, 0.8f})},
        {"Success", Noise(Note{0, 523, 0.6f}, Note{0.08f, 659, 0.7f}, Note{0.16f, 784, 0.8f}, Note{0.26f, 1047, 1.3f},
                          Rush{0.2f, 0.8f, 1200, 2200, 0.25f, 0.2f})},
        {"Shatter", Noise(Rush{0, 0.45f, 2000, 300, 1, 0.02f}, Cry{0, 0.4f, 140, 45, 1.1f}, Note{0.05f, 988, 0.1f},
                          Note{0.14f, 740, 0.12f}, Note{0.27f, 587, 0.15f}, Note{0.44f, 440, 0.2f})},
        {"Remains", Noise(Note{0, 330, 0.5f}, Note{0.2f, 262, 0.8f}, Rush{0, 0.5f, 700, 300, 0.25f, 0.3f})},
        {"Unchanged", Wave({{0, 392, 0.35f}, {0.14f, 392, 0.5f}})},
        {"OptionShine", Noise(Note{0, 659, 0.5f}, Note{0.06f, 988, 0.6f}, Rush{0, 0.4f, 1200, 2200, 0.3f, 0.3f})},
        {"OptionStop", Noise(Cry{0, 0.14f, 200, 90, 0.7f}, Note{0, 784, 0.5f}, Note{0.03f, 1175, 0.6f})},
        {"Restore", Noise(Cry{0, 1.4f, 130, 260, 0.5f, 0.2f, 0.3f}, Rush{0, 1.4f, 300, 1600, 0.6f, 0.9f},
                          Note{0, 330, 0.5f}, Note{0.45f, 415, 0.5f}, Note{0.9f, 494, 0.5f})},
        {"Appraised", Noise(Rush{0, 0.2f, 1500, 800, 0.4f, 0.3f}, Note{0.1f, 587, 0.4f}, Note{0.2f, 880, 0.6f})},
        {"Craft", Hammering()},
        {"Crafted", Noise(Cry{0, 0.1f, 200, 90, 0.6f}, Note{0.05f, 587, 0.4f}, Note{0.15f, 880, 0.7f})},
        {"CraftShine", Noise(Rush{0, 1.2f, 500, 2600, 0.7f, 0.85f}, Note{0, 523, 0.5f}, Note{0.25f, 659, 0.5f},
                             Note{0.5f, 784, 0.5f}, Note{0.75f, 1047, 0.5f})},
        {"CraftedGreat", Noise(Note{0, 523, 1.5f}, Note{0, 784, 1.5f}, Note{0.06f, 1047, 1.6f}, Note{0.2f, 1319, 1.6f},
                               Rush{0, 0.9f, 1200, 2400, 0.3f, 0.15f})},
        {"ReelOne", Reels(1)},
        {"ReelTwo", Reels(2)},
        {"ReelThree", Reels(3)},
    };
    // Steel is deep, a ring is bright. A failure comes early or late.
    for (const auto& [item, pitch] :
         {std::pair("Weapon", 294.0f), std::pair("Armor", 220.0f), std::pair("Ring", 440.0f)}) {
        // Gives names such as "RestoreWeaponSuccess" and "RestoreRingFail02".
        std::string name = std::string("Restore") + item;
        // The second argument is the moment of the outcome, not the length of the file: a success
        // rings on for 1.6 seconds, to 4 in all, and a failure for 0.6.
        sounds[name + "Success"] = Restoring(pitch, 2.4f, true);
        sounds[name + "Fail01"] = Restoring(pitch, 2, false);
        sounds[name + "Fail02"] = Restoring(pitch, 2.9f, false);
    }
    return sounds;
}

// Short cries that slide upwards serve as chirps here. In the longer sounds, swell and notes are
// timed to each other: the rush of "PetRing" is loudest at 0.8 of its 3 seconds, just when the
// last note starts at 2.4. Changing a length moves that peak as well.
static std::map<std::string, std::string> SoundsOfPets() {
    return {
        {"PetAppears", Noise(Rush{0, 0.25f, 900, 2200, 0.5f, 0.3f}, Cry{0.06f, 0.11f, 900, 1500, 0.3f},
                             Cry{0.2f, 0.14f, 1100, 1900, 0.3f}, Note{0.05f, 784, 0.3f}, Note{0.14f, 1175, 0.5f})},
        {"PetLevelUp", Noise(Note{0, 784, 0.4f}, Note{0.08f, 988, 0.4f}, Note{0.16f, 1319, 0.8f},
                             Cry{0.2f, 0.12f, 1200, 2000, 0.25f})},
        {"LastLightning", Noise(Rush{0, 0.12f, 3100, 2000, 2, 0.02f}, Rush{0.05f, 1.3f, 1100, 90, 2, 0.06f},
                                Cry{0, 0.9f, 90, 34, 1.6f, 0.8f, 0.5f}, Note{0.1f, 523, 1.2f}, Note{0.1f, 784, 1.4f})},
        {"MarbleOpens",
         Noise(Rush{0, 1.4f, 400, 2600, 0.7f, 0.85f}, Cry{0, 1.4f, 196, 392, 0.35f, 0.2f, 0.4f}, Note{0, 523, 0.5f},
               Note{0.3f, 659, 0.5f}, Note{0.6f, 784, 0.5f}, Note{0.9f, 1047, 0.6f})},
        // For the stage on which they are drawn: its ring begins to turn, and a rare one shows itself.
        {"PetRing", Noise(Rush{0, 3, 180, 1500, 0.8f, 0.8f}, Cry{0, 3, 65, 131, 0.6f, 0.3f, 0.3f}, Note{0, 392, 0.8f},
                          Note{0.6f, 440, 0.8f}, Note{1.2f, 494, 0.8f}, Note{1.8f, 587, 0.8f}, Note{2.4f, 784, 1.4f})},
        {"PetFanfare", Noise(Note{0, 523, 0.4f}, Note{0.16f, 523, 0.3f}, Note{0.32f, 784, 0.5f}, Note{0.6f, 659, 2},
                             Note{0.6f, 784, 2}, Note{0.6f, 1047, 2.2f}, Note{0.8f, 1319, 2}, Note{1, 1568, 1.8f},
                             Rush{0.5f, 1.4f, 1200, 2600, 0.35f, 0.2f})},
    };
}

// What warns the player. Each has a melody of its own, as a bell and as a horn, and a call by a man and by a woman.
static std::map<std::string, std::string> SoundsOfAlarms() {
    struct Alarm {
        const char* name;
        // Pitches of the bell in Hz; the horn plays them an octave lower.
        std::vector<float> melody;
        std::vector<Call> calls;
    };
    // The calls are written for the man, with `size` left at 1. The woman's are derived from them
    // in the loop below.
    const Alarm alarms[] = {
        {"Attacked", {988, 784, 988, 784}, {{0, 0.22f, 190, 250, Eh, Ee}, {0.26f, 0.4f, 260, 190, Eh, Ee}}},
        {"Potions", {784, 659}, {{0, 0.18f, 190, 180, Ah, Oh}, {0.26f, 0.45f, 150, 125, Oh, Oo}}},
        {"Health", {880, 880, 880}, {{0, 0.35f, 230, 150, Ah, Ah}, {0.45f, 0.6f, 200, 110, Ah, Oh}}},
        {"Weight", {523, 392}, {{0, 0.25f, 110, 130, Mm, Mm}, {0.25f, 0.5f, 140, 95, Oo, Mm}}},
        {"Kill", {784, 1047, 1319}, {{0, 0.2f, 180, 230, Ee, Ah}, {0.2f, 0.55f, 240, 200, Ah, Ah}}},
    };
    std::map<std::string, std::string> sounds;
    for (const Alarm& alarm : alarms) {
        Noises bell, horn, man, woman;
        float time = 0;
        for (float pitch : alarm.melody) {
            // The second note is not a whole multiple of the first, which makes it sound like
            // metal, and it fades in half the time.
            bell.Add(Note{time, pitch, 0.5f}).Add(Note{time, 2.76f * pitch, 0.25f});
            horn.Add(Cry{time, 0.2f, pitch / 2, pitch / 2, 0.9f, 0.8f});
            // Shorter than the notes, so each one still sounds when the next begins.
            time += 0.16f;
        }
        // Works on a copy, because the table is constant and the man's call must be added before
        // the values change.
        for (Call call : alarm.calls) {
            man.Add(call);
            call.size = 1.2f;
            // As `size` multiplies the pitch too, the woman sings 1.4 times 1.2, or 1.68 times, as
            // high as the man: 190 Hz becomes about 319.
            call.from *= 1.4f;
            call.to *= 1.4f;
            woman.Add(call);
        }
        std::string name = std::string("Alarm") + alarm.name;
        sounds[name + "Bell"] = WaveFile(bell.Levels());
        sounds[name + "Horn"] = WaveFile(horn.Levels());
        sounds[name + "Man"] = WaveFile(man.Levels());
        sounds[name + "Woman"] = WaveFile(woman.Levels());
    }
    return sounds;
}

// Computes everything anew on each call, so a caller should keep the result. A merge leaves out
// names that are already present: if two groups used the same name, the one merged earlier would
// win without notice.
std::map<std::string, std::string> MakeSounds() {
    std::map<std::string, std::string> sounds = SoundsOfFights();
    sounds.merge(SoundsOfWindows());
    sounds.merge(SoundsOfMissions());
    sounds.merge(SoundsOfSmiths());
    sounds.merge(SoundsOfPets());
    sounds.merge(Music());
    sounds.merge(SoundsOfAlarms());
    return sounds;
}

}
