#pragma once

#include <optional>
#include <vector>

#include "demo/tools/art/Figure.h"

namespace engine::art {

enum class Arms { SwordAndShield, GreatSword, Daggers, Bow, Wand, Staff };

// A moment of an attack, told as what differs from the guard.
struct Beat {
    float time;
    Pose::Grip right;
    std::optional<Pose::Grip> left;
    // The chest to the right, and forward.
    float turn = 0;
    float lean = 0;
    // The hips.
    float ahead = 0;
    float down = 0;
    // How far the leading foot steps out.
    float step = 0;
    // The whole body to the right. It stays so to the end of the attack.
    float spin = 0;
};

// How one kind of weapon is held and used.
struct Style {
    Pose rest;
    Pose guard;
    // Each attack ends in the guard, where it began.
    std::vector<std::vector<Beat>> attacks;
    std::vector<Beat> cast;
    // Round and round; only some weapons are used so.
    std::vector<Beat> whirl;
};

Style StyleOf(Arms arms);
// With two attacks, and no cast.
Style Fists();

// Upright, with empty hands.
Pose Standing();

}
