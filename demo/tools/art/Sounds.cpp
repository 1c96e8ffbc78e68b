#include "demo/tools/art/Sounds.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/ByteWriter.h"
#include "engine/base/Maths.h"

namespace engine::art {

namespace {

constexpr int Rate = 22050;

// Something that is struck, and fades.
struct Note {
    float start;
    float pitch;
    float length;
};

float LevelAt(const Note& note, float time) {
    float age = time - note.start;
    if (age < 0 || age > note.length) return 0;
    float loudness = std::min(age / 0.002f, 1.0f) * std::pow(1 - age / note.length, 3.0f);
    float phase = 2 * Pi * note.pitch * age;
    return 0.2f * loudness * (std::sin(phase) + 0.3f * std::sin(2 * phase));
}

std::string Wave(const std::vector<Note>& notes) {
    auto samples = static_cast<int>((notes.back().start + notes.back().length) * Rate);
    ByteWriter file;
    file.WriteBytes("RIFF");
    file.Write<int32_t>(36 + 2 * samples);
    file.WriteBytes("WAVEfmt ");
    // Plain samples of one channel; samples and bytes in a second; bytes and bits of one.
    for (int32_t word : {16, 1 | 1 << 16, Rate, 2 * Rate, 2 | 16 << 16}) file.Write<int32_t>(word);
    file.WriteBytes("data");
    file.Write<int32_t>(2 * samples);
    for (int i = 0; i < samples; ++i) {
        float level = 0;
        for (const Note& note : notes) level += LevelAt(note, static_cast<float>(i) / Rate);
        file.Write<int16_t>(static_cast<int16_t>(level * INT16_MAX));
    }
    return file.Take();
}

}

// Four chords, each plucked up and down over its bass.
static std::string LobbyTune() {
    constexpr float Beat = 0.36f;
    // In semitones above the A of 220 Hz.
    constexpr int Chords[4][4] = {{0, 3, 7, 12}, {-4, 0, 3, 8}, {3, 7, 10, 15}, {-2, 2, 5, 10}};
    std::vector<Note> notes;
    float time = 0;
    auto pluck = [&](int semitones, float length) {
        notes.push_back({time, 220 * std::exp2(semitones / 12.0f), length});
    };
    for (const auto& chord : Chords) {
        pluck(chord[0] - 12, 8 * Beat);
        for (int left = 8; int step : {0, 1, 2, 3, 2, 3, 2, 1}) {
            pluck(chord[step], static_cast<float>(std::min(left--, 4)) * Beat);
            time += Beat;
        }
    }
    return Wave(notes);
}

std::map<std::string, std::string> MakeSounds() {
    return {{"Click", Wave({{0, 880, 0.07f}})},
            {"Tick", Wave({{0, 1320, 0.04f}})},
            {"Cancel", Wave({{0, 440, 0.09f}})},
            {"Open", Wave({{0, 523, 0.12f}, {0.05f, 784, 0.16f}})},
            {"Close", Wave({{0, 784, 0.1f}, {0.05f, 523, 0.14f}})},
            {"Lobby", LobbyTune()},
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

}
