#include "demo/tools/art/HeroMotions.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine::art {

namespace {

using Grip = Pose::Grip;

// A moment of an attack, told as what differs from the guard.
struct Beat {
    float time;
    Grip right;
    std::optional<Grip> left;
    // The chest to the right, and forward.
    float turn = 0;
    float lean = 0;
    // The hips.
    float ahead = 0;
    float down = 0;
    // How far the leading foot steps out.
    float step = 0;
};

// How one kind of weapon is held and used.
struct Style {
    Pose rest;
    Pose guard;
    // Each attack ends in the guard, where it began.
    std::vector<std::vector<Beat>> attacks;
    std::vector<Beat> cast;
};

Pose Standing() {
    Pose pose;
    pose.hands[0] = {{0.27f, -0.42f, 0.06f}, {0.15f, -0.25f, 1}, {0.1f, -1, -0.1f}, {0.5f, 0, -1}};
    pose.hands[Left] = {{-0.27f, -0.42f, 0.06f}, {-0.15f, -0.25f, 1}, {-0.1f, -1, -0.1f}, {-0.5f, 0, -1}};
    pose.feet[0] = {{0.02f, 0, -0.04f}, 0, 14};
    pose.feet[Left] = {{-0.02f, 0, 0.03f}, 0, -10};
    pose.hips = {0, -0.012f, 0};
    return pose;
}

// The left foot leads, the knees are bent, the chest is turned a little away.
Pose Fighting() {
    Pose pose = Standing();
    pose.hips = {0, -0.075f, 0};
    pose.hipsTurn = {4, 24, 0};
    pose.spineTurn = {8, 4, 0};
    pose.feet[0] = {{0.05f, 0, -0.2f}, 0, 48};
    pose.feet[Left] = {{-0.04f, 0, 0.2f}, 0, 4};
    return pose;
}

Style SwordAndShield() {
    Style style{Standing(), Fighting(), {}, {}};
    Grip shield{{-0.16f, -0.2f, 0.3f}, {0, 1, 0.1f}, {1, 0, 0.35f}, {-0.8f, -1, 0}};
    style.guard.hands[0] = {{0.3f, -0.24f, 0.12f}, {-0.1f, 0.7f, 0.7f}, {0, -0.7f, 0.7f}, {0.5f, -1, -0.6f}};
    style.guard.hands[Left] = shield;
    Grip aside{{-0.3f, -0.25f, 0.16f}, {0, 1, 0.1f}, {0.7f, 0, 0.7f}, {-0.8f, -1, 0}};
    style.attacks = {
        {// Down across the body.
         {0.3f, {{0.34f, 0.2f, -0.06f}, {0.3f, 0.7f, -0.7f}, {0.1f, 0.7f, 0.7f}}, shield, 34, -6, -0.06f, 0, -0.05f},
         {0.42f, {{0.14f, 0.06f, 0.5f}, {0.35f, 0.5f, 0.9f}, {-0.6f, -0.7f, 0.4f}}, aside, -8, 12, 0.1f, 0.03f, 0.14f},
         {0.5f,
          {{-0.2f, -0.26f, 0.38f}, {-0.5f, -0.45f, 0.8f}, {-0.7f, -0.6f, -0.3f}},
          aside,
          -32,
          20,
          0.14f,
          0.05f,
          0.16f},
         {0.62f,
          {{-0.28f, -0.36f, 0.28f}, {-0.8f, -0.5f, 0.3f}, {-0.4f, -0.6f, -0.8f}},
          aside,
          -38,
          22,
          0.13f,
          0.05f,
          0.16f}},
        {// And back again.
         {0.26f, {{-0.26f, -0.1f, 0.26f}, {-0.8f, 0.2f, -0.4f}, {-0.2f, 0.1f, 1}}, aside, -40, 6, 0, 0.02f, 0.02f},
         {0.4f, {{0.1f, -0.04f, 0.54f}, {-0.1f, 0.1f, 1}, {1, 0.05f, 0.2f}}, aside, -6, 10, 0.1f, 0.04f, 0.12f},
         {0.5f, {{0.46f, 0.04f, 0.2f}, {0.9f, 0.15f, 0.5f}, {0.5f, 0.1f, -0.8f}}, shield, 32, 4, 0.1f, 0.03f, 0.12f},
         {0.62f, {{0.48f, 0.06f, 0.04f}, {0.9f, 0.2f, -0.3f}, {-0.2f, 0.1f, -1}}, shield, 38, 2, 0.08f, 0.03f, 0.12f}},
        {// A blow with the shield, then a long thrust.
         {0.22f,
          {{0.36f, -0.18f, -0.16f}, {0, 0.15f, 1}, {0, -1, 0.1f}},
          Grip{{-0.1f, -0.1f, 0.5f}, {0, 1, 0.1f}, {1, 0, 0.2f}, {-0.8f, -1, 0}},
          26,
          12,
          0.06f,
          0.03f,
          0.08f},
         {0.44f, {{0.36f, -0.14f, -0.2f}, {-0.05f, 0.1f, 1}, {0, -1, 0.1f}}, shield, 44, 0, -0.04f, 0.04f, 0.04f},
         {0.56f, {{0.06f, -0.04f, 0.62f}, {-0.05f, 0.02f, 1}, {0, -1, 0}}, aside, -34, 20, 0.22f, 0.1f, 0.26f},
         {0.72f, {{0.06f, -0.05f, 0.6f}, {-0.05f, 0, 1}, {0, -1, 0}}, aside, -34, 21, 0.22f, 0.1f, 0.26f}},
    };
    style.cast = {
        {0.4f, {{0.2f, 0.36f, 0.16f}, {0, 1, 0}, {0, 0, 1}}, shield, 0, -8, -0.02f, 0, 0},
        {0.8f, {{0.2f, 0.42f, 0.14f}, {0, 1, -0.1f}, {0, 0, 1}}, shield, 0, -10, -0.02f, -0.02f, 0},
        {0.95f, {{0.24f, 0, 0.42f}, {0, 0.4f, 1}, {0, -1, 0.4f}}, aside, -14, 14, 0.08f, 0.03f, 0.1f},
    };
    return style;
}

Style GreatSword() {
    Style style{Standing(), Fighting(), {}, {}};
    style.rest.hands[0] = {{0.2f, -0.2f, 0.24f}, {0.12f, 0.8f, -0.62f}, {0, 0.6f, 0.8f}, {1, -1, 0}};
    style.guard.hands[0] = {{0.16f, -0.3f, 0.3f}, {-0.2f, 0.75f, 0.6f}, {-0.1f, -0.6f, 0.75f}, {1, -0.7f, 0}};
    style.guard.hands[Left].elbow = {-1, -0.7f, 0};
    style.guard.bothHands = 1;
    style.attacks = {
        {// Over the shoulder and down.
         {0.42f,
          {{0.22f, 0.16f, -0.02f}, {0.25f, 0.5f, -0.85f}, {0, 0.85f, 0.5f}},
          {},
          36,
          -12,
          -0.08f,
          -0.01f,
          -0.04f},
         {0.56f, {{0.1f, 0.1f, 0.42f}, {0.15f, 0.75f, 0.7f}, {-0.3f, -0.7f, 0.7f}}, {}, 0, 14, 0.08f, 0.04f, 0.16f},
         {0.64f,
          {{-0.02f, -0.34f, 0.42f}, {-0.1f, -0.4f, 0.9f}, {-0.2f, -0.9f, -0.4f}},
          {},
          -18,
          34,
          0.16f,
          0.13f,
          0.2f},
         {0.84f,
          {{-0.03f, -0.36f, 0.4f}, {-0.12f, -0.45f, 0.9f}, {-0.2f, -0.9f, -0.4f}},
          {},
          -20,
          35,
          0.16f,
          0.14f,
          0.2f}},
        {// A wide sweep from the right.
         {0.4f, {{0.3f, -0.12f, -0.02f}, {0.8f, 0.1f, -0.7f}, {0.6f, 0, 0.8f}}, {}, 52, 2, -0.04f, 0.03f, 0},
         {0.56f, {{0.14f, -0.12f, 0.44f}, {0.4f, 0, 1}, {-1, 0, 0.3f}}, {}, 4, 12, 0.08f, 0.06f, 0.14f},
         {0.66f, {{-0.2f, -0.1f, 0.36f}, {-0.9f, 0.05f, 0.5f}, {-0.5f, 0, -0.9f}}, {}, -48, 12, 0.1f, 0.07f, 0.14f},
         {0.86f, {{-0.24f, -0.04f, 0.26f}, {-0.9f, 0.25f, -0.3f}, {0.2f, 0, -1}}, {}, -58, 8, 0.08f, 0.06f, 0.14f}},
        {// With a leap.
         {0.3f, {{0.2f, -0.36f, 0.2f}, {0.3f, -0.2f, -0.9f}, {0, -0.9f, 0.3f}}, {}, 34, 24, -0.04f, 0.16f, 0},
         {0.56f, {{0.12f, 0.3f, 0.04f}, {0.1f, 0.4f, -0.9f}, {0, 0.9f, 0.4f}}, {}, 14, -18, 0.06f, -0.2f, 0.1f},
         {0.74f, {{0.02f, -0.36f, 0.42f}, {0, -0.35f, 0.95f}, {0, -0.95f, -0.35f}}, {}, -8, 42, 0.2f, 0.24f, 0.26f},
         {1.0f, {{0.02f, -0.38f, 0.4f}, {0, -0.4f, 0.95f}, {0, -0.95f, -0.35f}}, {}, -8, 43, 0.2f, 0.25f, 0.26f}},
    };
    style.cast = {
        {0.4f, {{0.04f, -0.2f, 0.34f}, {0, 1, 0.1f}, {0, 0, 1}}, {}, -20, 4, 0, 0.02f, 0},
        {0.8f, {{0.04f, 0.12f, 0.3f}, {0, 1, 0}, {0, 0, 1}}, {}, -20, -12, -0.02f, -0.02f, 0},
        {0.98f, {{0.04f, -0.34f, 0.36f}, {0, 0.7f, 0.7f}, {0, -0.7f, 0.7f}}, {}, -20, 24, 0.06f, 0.1f, 0.06f},
    };
    return style;
}

Style Daggers() {
    Style style{Standing(), Fighting(), {}, {}};
    style.guard.hips.y = -0.11f;
    style.guard.spineTurn.x = 16;
    Grip right{{0.26f, -0.24f, 0.24f}, {-0.3f, 0.35f, 0.9f}, {-0.3f, -0.9f, 0.3f}, {1, -0.6f, -0.3f}};
    Grip left{{-0.2f, -0.16f, 0.34f}, {0.5f, 0.35f, 0.8f}, {0.3f, -0.9f, 0.3f}, {-1, -0.6f, -0.3f}};
    style.guard.hands = {right, left};
    Grip back{{-0.3f, -0.2f, 0}, {0.1f, 0.3f, 0.9f}, {0, -1, 0.3f}, {-1, -0.4f, -0.6f}};
    style.attacks = {
        {// One stab, then the other.
         {0.16f, {{0.34f, -0.1f, -0.06f}, {-0.1f, 0.1f, 1}, {0, -1, 0}}, left, 36, 6, -0.02f, 0, 0},
         {0.26f, {{0.08f, 0, 0.62f}, {-0.1f, 0.05f, 1}, {0, -1, 0}}, back, -34, 16, 0.12f, 0.05f, 0.14f},
         {0.42f,
          {{0.3f, -0.16f, 0.02f}, {-0.2f, 0.2f, 1}, {0, -1, 0}},
          Grip{{-0.06f, 0, 0.64f}, {0.1f, 0.05f, 1}, {0, -1, 0}, {-1, -0.4f, 0}},
          32,
          18,
          0.14f,
          0.06f,
          0.16f},
         {0.54f,
          {{0.3f, -0.18f, 0.04f}, {-0.2f, 0.2f, 1}, {0, -1, 0}},
          Grip{{-0.06f, -0.02f, 0.6f}, {0.1f, 0.05f, 1}, {0, -1, 0}, {-1, -0.4f, 0}},
          34,
          18,
          0.14f,
          0.06f,
          0.16f}},
        {// Crossed cuts.
         {0.22f,
          {{0.36f, 0.16f, 0.08f}, {0.4f, 0.8f, -0.3f}, {-0.2f, 0.3f, 0.9f}},
          Grip{{-0.36f, 0.16f, 0.08f}, {-0.4f, 0.8f, -0.3f}, {0.2f, 0.3f, 0.9f}, {-1, -0.4f, 0}},
          0,
          -8,
          -0.04f,
          0,
          0},
         {0.34f,
          {{0, -0.06f, 0.52f}, {0.1f, 0.2f, 1}, {-0.8f, -0.6f, 0.1f}},
          Grip{{-0.02f, 0.04f, 0.54f}, {-0.1f, 0.2f, 1}, {0.8f, -0.6f, 0.1f}, {-1, -0.4f, 0}},
          0,
          22,
          0.14f,
          0.06f,
          0.16f},
         {0.42f,
          {{-0.26f, -0.3f, 0.3f}, {-0.8f, -0.4f, 0.5f}, {-0.5f, -0.5f, -0.7f}},
          Grip{{0.24f, -0.26f, 0.34f}, {0.8f, -0.4f, 0.5f}, {0.5f, -0.5f, -0.7f}, {-0.2f, -1, 0}},
          0,
          30,
          0.14f,
          0.09f,
          0.16f},
         {0.54f,
          {{-0.28f, -0.34f, 0.24f}, {-0.9f, -0.4f, 0.3f}, {-0.5f, -0.5f, -0.7f}},
          Grip{{0.26f, -0.3f, 0.28f}, {0.9f, -0.4f, 0.3f}, {0.5f, -0.5f, -0.7f}, {-0.2f, -1, 0}},
          0,
          31,
          0.14f,
          0.09f,
          0.16f}},
        {// Low, and up with both.
         {0.24f, {{0.34f, -0.4f, -0.16f}, {0.2f, -0.3f, 0.9f}, {0, -1, -0.3f}}, back, 44, 30, -0.02f, 0.16f, 0.04f},
         {0.42f,
          {{0.02f, 0.16f, 0.52f}, {-0.1f, 0.8f, 0.6f}, {-0.2f, 0.6f, -0.8f}},
          Grip{{-0.1f, 0.06f, 0.5f}, {0.1f, 0.7f, 0.7f}, {0.2f, 0.6f, -0.8f}, {-1, -0.4f, 0}},
          -20,
          -4,
          0.16f,
          -0.02f,
          0.2f},
         {0.58f,
          {{-0.04f, 0.28f, 0.4f}, {-0.3f, 0.9f, 0.1f}, {-0.2f, 0.3f, -0.9f}},
          Grip{{-0.16f, 0.14f, 0.42f}, {0.1f, 0.9f, 0.2f}, {0.2f, 0.6f, -0.8f}, {-1, -0.4f, 0}},
          -26,
          -10,
          0.16f,
          -0.03f,
          0.2f}},
    };
    style.cast = {
        {0.3f,
         {{0.05f, -0.16f, 0.34f}, {-0.6f, 0.8f, 0.1f}, {0, 0.1f, 1}},
         Grip{{-0.05f, -0.16f, 0.36f}, {0.6f, 0.8f, 0.1f}, {0, 0.1f, 1}, {-1, -0.6f, 0}},
         -20,
         18,
         0,
         0.05f,
         0},
        {0.75f,
         {{0.05f, -0.14f, 0.34f}, {-0.6f, 0.8f, 0.1f}, {0, 0.1f, 1}},
         Grip{{-0.05f, -0.14f, 0.36f}, {0.6f, 0.8f, 0.1f}, {0, 0.1f, 1}, {-1, -0.6f, 0}},
         -20,
         22,
         0,
         0.09f,
         0},
        {0.9f,
         {{0.46f, -0.1f, 0.24f}, {0.7f, 0.3f, 0.6f}, {0, -1, 0.2f}},
         Grip{{-0.46f, -0.1f, 0.24f}, {-0.7f, 0.3f, 0.6f}, {0, -1, 0.2f}, {-1, -0.6f, 0}},
         -20,
         -4,
         0.04f,
         0,
         0.06f},
    };
    return style;
}

Style Bow() {
    Style style{Standing(), Fighting(), {}, {}};
    Grip low{{-0.3f, -0.34f, 0.16f}, {0.15f, 0.5f, 0.8f}, {0, -0.8f, 0.5f}, {-1, 0, -0.6f}};
    style.rest.hands[Left] = low;
    style.guard.hipsTurn.y = 36;
    style.guard.hands[Left] = {{-0.34f, -0.2f, 0.34f}, {0.3f, 0.9f, 0.1f}, {-0.5f, -0.2f, 0.8f}, {-1, -0.4f, 0}};
    style.guard.hands[0] = {{0.1f, -0.22f, 0.3f}, {0, 0.3f, 1}, {-1, -0.3f, 0}, {1, -0.5f, 0}};
    // The chest is turned away, so the bow arm points over the left shoulder.
    auto aim = [](float up) {
        return Grip{{-0.42f, up, 0.44f}, {-0.05f, 1, -0.1f}, {-0.7f, up, 0.7f}, {-0.3f, -1, 0}};
    };
    auto hand = [](Vector3 at) { return Grip{at, {0.4f, 0.8f, 0}, {-0.7f, 0, 0.7f}, {1, 0.25f, -0.6f}}; };
    style.attacks = {
        {{0.2f, hand({-0.3f, 0, 0.36f}), aim(0), 12, 0, 0, 0, 0},
         {0.46f, hand({0.1f, 0.06f, 0.06f}), aim(0.02f), 22, -3, -0.03f, 0, 0},
         {0.62f, hand({0.12f, 0.07f, 0.04f}), aim(0.02f), 23, -3, -0.03f, 0, 0},
         {0.67f, hand({0.26f, 0.08f, -0.12f}), aim(-0.01f), 28, 0, 0.02f, 0, 0},
         {0.84f, hand({0.28f, 0.06f, -0.14f}), aim(-0.04f), 26, 0, 0.01f, 0, 0}},
        {// High into the air.
         {0.24f, hand({-0.28f, 0.16f, 0.34f}), aim(0.26f), 12, -8, 0, 0.02f, 0},
         {0.52f, hand({0.12f, 0.02f, 0.04f}), aim(0.3f), 22, -16, -0.05f, 0.04f, 0},
         {0.66f, hand({0.13f, 0.02f, 0.03f}), aim(0.3f), 23, -16, -0.05f, 0.04f, 0},
         {0.71f, hand({0.26f, -0.04f, -0.12f}), aim(0.26f), 28, -12, 0.01f, 0.02f, 0},
         {0.9f, hand({0.28f, -0.06f, -0.14f}), aim(0.2f), 26, -10, 0, 0.02f, 0}},
        {// Twice in a row, kneeling low.
         {0.2f, hand({-0.28f, 0, 0.34f}), aim(0), 12, 6, 0.02f, 0.16f, 0.1f},
         {0.36f, hand({0.1f, 0.06f, 0.06f}), aim(0), 22, 4, 0, 0.18f, 0.1f},
         {0.42f, hand({0.24f, 0.06f, -0.08f}), aim(-0.02f), 26, 5, 0.03f, 0.18f, 0.1f},
         {0.56f, hand({-0.28f, 0, 0.34f}), aim(0), 12, 6, 0.02f, 0.18f, 0.1f},
         {0.72f, hand({0.1f, 0.06f, 0.06f}), aim(0), 22, 4, 0, 0.18f, 0.1f},
         {0.78f, hand({0.26f, 0.06f, -0.1f}), aim(-0.02f), 28, 5, 0.03f, 0.17f, 0.1f},
         {0.94f, hand({0.26f, 0.04f, -0.1f}), aim(-0.04f), 26, 5, 0.02f, 0.15f, 0.08f}},
    };
    style.cast = style.attacks[1];
    return style;
}

Style Wand() {
    Style style{Standing(), Fighting(), {}, {}};
    style.guard.hips.y = -0.045f;
    style.guard.hands[0] = {{0.24f, -0.18f, 0.3f}, {-0.1f, 0.9f, 0.4f}, {0, -0.4f, 0.9f}, {1, -1, 0}};
    style.guard.hands[Left] = {{-0.22f, -0.24f, 0.26f}, {0.3f, 0.9f, 0}, {0, 0.2f, 1}, {-1, -1, 0}};
    Grip open{{-0.34f, -0.14f, 0.3f}, {-0.6f, 0.7f, 0}, {0, 0.3f, 1}, {-1, -1, 0}};
    style.attacks = {
        {{0.26f, {{0.3f, 0.14f, 0.02f}, {0.2f, 0.8f, -0.6f}, {0, 0.6f, 0.8f}}, open, 26, -8, -0.04f, 0, 0},
         {0.4f, {{0.12f, 0.02f, 0.54f}, {-0.1f, 0.2f, 1}, {-0.2f, -1, 0.2f}}, open, -16, 12, 0.08f, 0.02f, 0.1f},
         {0.62f, {{0.1f, 0, 0.54f}, {-0.1f, 0.1f, 1}, {-0.2f, -1, 0.1f}}, open, -18, 12, 0.08f, 0.02f, 0.1f}},
        {{0.26f, {{-0.2f, -0.1f, 0.3f}, {-0.7f, 0.6f, 0.1f}, {0.1f, 0.2f, 1}}, open, -30, 4, 0, 0, 0},
         {0.42f, {{0.3f, 0.06f, 0.44f}, {0.6f, 0.3f, 0.8f}, {0.9f, 0, -0.5f}}, open, 16, 4, 0.06f, 0, 0.08f},
         {0.62f, {{0.38f, 0.08f, 0.34f}, {0.8f, 0.4f, 0.5f}, {0.6f, 0, -0.8f}}, open, 24, 2, 0.05f, 0, 0.08f}},
        {{0.4f,
          {{0.16f, 0.36f, 0.14f}, {0, 1, 0}, {0, 0, 1}},
          Grip{{-0.16f, 0.34f, 0.16f}, {0.2f, 0.9f, 0}, {0, 0.3f, 1}, {-1, -0.3f, 0}},
          0,
          -12,
          -0.03f,
          -0.03f,
          0},
         {0.56f,
          {{0.16f, -0.08f, 0.5f}, {0, 0.1f, 1}, {0, -1, 0.1f}},
          Grip{{-0.16f, -0.08f, 0.5f}, {0, 1, 0}, {0, 0.2f, 1}, {-1, -0.6f, 0}},
          -12,
          18,
          0.1f,
          0.06f,
          0.12f},
         {0.8f,
          {{0.16f, -0.1f, 0.5f}, {0, 0.05f, 1}, {0, -1, 0.1f}},
          Grip{{-0.16f, -0.1f, 0.5f}, {0, 1, 0}, {0, 0.2f, 1}, {-1, -0.6f, 0}},
          -12,
          18,
          0.1f,
          0.06f,
          0.12f}},
    };
    style.cast = {
        {0.4f,
         {{0.08f, -0.12f, 0.36f}, {0, 1, 0.1f}, {0, 0, 1}},
         Grip{{-0.05f, -0.14f, 0.36f}, {0.3f, 0.9f, 0}, {0.7f, 0, 0.7f}, {-1, -1, 0}},
         -20,
         8,
         0,
         0.01f,
         0},
        {0.8f,
         {{0.14f, 0.34f, 0.2f}, {0, 1, 0}, {0, 0, 1}},
         Grip{{-0.34f, 0.16f, 0.22f}, {-0.4f, 0.9f, 0}, {0, 0.3f, 1}, {-1, -0.6f, 0}},
         -20,
         -12,
         -0.02f,
         -0.03f,
         0},
        {1.0f,
         {{0.14f, 0.38f, 0.18f}, {0, 1, 0}, {0, 0, 1}},
         Grip{{-0.36f, 0.18f, 0.2f}, {-0.4f, 0.9f, 0}, {0, 0.3f, 1}, {-1, -0.6f, 0}},
         -20,
         -13,
         -0.02f,
         -0.03f,
         0},
    };
    return style;
}

Style Staff() {
    Style style{Standing(), Fighting(), {}, {}};
    style.rest.hands[0] = {{0.36f, -0.3f, 0.2f}, {0.02f, 1, 0.02f}, {0, 0, 1}, {1, -1, -0.4f}};
    style.guard.hips.y = -0.05f;
    style.guard.hands[0] = {{0.2f, -0.2f, 0.26f}, {-0.45f, 0.85f, 0.3f}, {0, -0.3f, 0.9f}, {1, -1, 0}};
    style.guard.hands[Left].elbow = {-1, -1, 0};
    style.guard.bothHands = 1;
    style.guard.bothHandsAlong = -0.36f;
    style.attacks = {
        {// The head of the staff comes down.
         {0.32f, {{0.2f, 0.08f, 0.12f}, {0.1f, 0.9f, -0.5f}, {0, 0.5f, 0.9f}}, {}, 22, -10, -0.05f, 0, 0},
         {0.46f, {{0.12f, -0.1f, 0.44f}, {-0.1f, 0.35f, 1}, {0, -1, 0.35f}}, {}, -16, 16, 0.1f, 0.03f, 0.12f},
         {0.7f, {{0.12f, -0.12f, 0.43f}, {-0.1f, 0.25f, 1}, {0, -1, 0.3f}}, {}, -18, 17, 0.1f, 0.03f, 0.12f}},
        {// A thrust.
         {0.3f, {{0.26f, -0.2f, 0.06f}, {-0.2f, 0.35f, 0.9f}, {0, -0.9f, 0.3f}}, {}, 36, 0, -0.05f, 0.02f, 0},
         {0.42f, {{0.12f, -0.08f, 0.52f}, {-0.1f, 0.15f, 1}, {0, -1, 0.1f}}, {}, -20, 14, 0.14f, 0.05f, 0.18f},
         {0.64f, {{0.12f, -0.08f, 0.5f}, {-0.1f, 0.15f, 1}, {0, -1, 0.1f}}, {}, -20, 14, 0.13f, 0.05f, 0.18f}},
        {// Round and up.
         {0.3f, {{0.2f, -0.34f, 0.2f}, {0.5f, -0.2f, 0.8f}, {0.4f, -0.9f, 0}}, {}, 30, 20, 0, 0.08f, 0},
         {0.52f, {{0.12f, 0.18f, 0.36f}, {-0.1f, 0.95f, 0.2f}, {0, -0.1f, 1}}, {}, -16, -8, 0.06f, -0.03f, 0.08f},
         {0.78f, {{0.12f, 0.2f, 0.34f}, {-0.1f, 1, 0.05f}, {0, -0.1f, 1}}, {}, -18, -10, 0.05f, -0.03f, 0.08f}},
    };
    style.cast = {
        {0.36f, {{0.14f, -0.26f, 0.34f}, {0, 1, 0.1f}, {0, 0, 1}}, {}, -18, 12, 0, 0.05f, 0},
        {0.72f, {{0.14f, 0.16f, 0.32f}, {0, 1, 0}, {0, 0, 1}}, {}, -18, -12, -0.02f, -0.03f, 0},
        {1.0f, {{0.14f, 0.18f, 0.32f}, {0, 1, 0}, {0, 0, 1}}, {}, -18, -13, -0.02f, -0.03f, 0},
    };
    return style;
}

Style StyleOf(Arms arms) {
    switch (arms) {
        case Arms::SwordAndShield:
            return SwordAndShield();
        case Arms::GreatSword:
            return GreatSword();
        case Arms::Daggers:
            return Daggers();
        case Arms::Bow:
            return Bow();
        case Arms::Wand:
            return Wand();
        case Arms::Staff:
            return Staff();
    }
    return {};
}

Motion Swing(const char* name, const Pose& guard, const std::vector<Beat>& beats) {
    float end = beats.back().time + 0.36f;
    Motion motion(name, end, false);
    motion.Key(0, guard);
    for (const Beat& beat : beats) {
        Pose pose = guard;
        Vector3 elbow = beat.right.elbow == Grip().elbow ? guard.hands[0].elbow : beat.right.elbow;
        pose.hands[0] = beat.right;
        pose.hands[0].elbow = elbow;
        if (beat.left) pose.hands[Left] = *beat.left;
        pose.hipsTurn.y += beat.turn * 0.25f;
        pose.spineTurn += {beat.lean, beat.turn * 0.75f, 0};
        pose.hips += {0, -beat.down, beat.ahead};
        pose.feet[Left].at.z += beat.step;
        // In the air, both feet hang below.
        for (auto& foot : pose.feet) foot.at.y += std::max(0.0f, -beat.down - 0.05f) * 1.3f;
        pose.feet[0].pitch = std::max(0.0f, beat.ahead) * 180;
        motion.Key(beat.time, pose);
    }
    return motion.Key(end, guard);
}

Motion Breathing(const char* name, float length, const Pose& pose, float depth) {
    Pose in = pose;
    in.hips.y -= 0.01f * depth;
    in.spineTurn.x -= 2.5f * depth;
    in.headTurn = {1, 3, 0};
    for (auto& hand : in.hands) hand.at += Vector3{0, 0.012f, 0.006f} * depth;
    return Motion(name, length, true).Key(0, pose).Key(length * 0.45f, in);
}

// How a body moves on: lengths in metres, angles in degrees.
struct Gait {
    float length;
    float stride;
    float lift;
    float bounce;
    float lean;
    float swing;

    // Each foot is on the ground for half the time.
    float Speed() const { return 2 * stride / length; }
};

// One step each half: the foot on the ground moves back as fast as the body moves on. Hands that carry a weapon ready
// keep it so.
Motion Going(const char* name, const Gait& gait, const Pose& carried, bool ready) {
    constexpr int Keys = 16;
    Motion motion(name, gait.length, true);
    for (int i = 0; i < Keys; i++) {
        float phase = static_cast<float>(i) / Keys;
        Pose pose = carried;
        for (int side : {0, Left}) {
            float own = phase + (side == Left ? 0.5f : 0);
            own -= std::floor(own);
            Pose::Step& foot = pose.feet[side];
            float air = std::max(0.0f, std::sin((own - 0.5f) * 2 * Pi));
            float along = own < 0.5f ? 0.5f - 2 * own : -std::cos((own - 0.5f) * 2 * Pi) * 0.5f;
            foot.at = {side == Left ? 0.055f : -0.055f, gait.lift * air, gait.stride * along};
            foot.yaw = 0;
            foot.pitch = own < 0.5f ? std::max(0.0f, own - 0.3f) * 150 - std::max(0.0f, 0.1f - own) * 150
                                    : 30 + 45 * air - (own - 0.5f) * 90;
            float arm = -std::cos(own * 2 * Pi) * (ready ? 0.25f : 1);
            float raise = ready ? 0 : 0.25f + 0.35f * std::max(arm, 0.0f);
            pose.hands[side].at += Vector3{0, raise, 0.9f * arm} * gait.swing;
        }
        pose.hips = {0, -0.03f - gait.bounce * std::cos(phase * 4 * Pi + 0.6f), 0};
        pose.hipsTurn = {gait.lean * 0.4f, 7 * std::cos(phase * 2 * Pi), 2 * std::sin(phase * 2 * Pi)};
        pose.spineTurn = {gait.lean * 0.6f, (ready ? -9.0f : -16.0f) * std::cos(phase * 2 * Pi), 0};
        motion.Key(phase * gait.length, pose);
    }
    return motion;
}

Motion Hit(const char* name, const Pose& guard, float turn, float back) {
    Pose struck = guard;
    struck.hips += {0, -0.02f, -0.09f};
    struck.spineTurn += {-back, turn, 0};
    struck.headTurn = {-back * 0.8f, turn * 0.5f, turn * 0.4f};
    for (auto& hand : struck.hands) hand.at += {0, -0.05f, 0.06f};
    Pose bent = guard;
    bent.hips.y -= 0.05f;
    bent.spineTurn.x += 10;
    return Motion(name, 0.5f, false).Key(0, guard).Key(0.1f, struck).Key(0.28f, bent).Key(0.5f, guard);
}

Motion Dying(const Figure& figure, const Pose& guard) {
    float fall = figure.at[Hips].y - 0.13f * figure.build.girth;
    Grip right{{0.5f, -0.12f, 0}, {0.6f, -0.2f, 0.7f}, {0.7f, 0, -0.5f}, {0.3f, -1, -0.4f}};
    Grip left{{-0.46f, -0.02f, 0.02f}, {-0.6f, 0.3f, 0.7f}, {-0.7f, 0, -0.5f}, {-0.3f, -1, -0.4f}};
    Pose struck = guard, buckling = guard, lying = guard;
    struck.spineTurn = {-20, -10, 0};
    struck.hips.z -= 0.08f;
    buckling.bothHands = lying.bothHands = 0;
    buckling.hips = {0, -fall * 0.55f, -0.2f};
    buckling.hipsTurn = {-32, 0, 4};
    buckling.spineTurn = {14, 0, 0};
    buckling.headTurn = {24, 0, 0};
    buckling.hands = {right, left};
    lying.hips = {0, -fall, -0.36f};
    lying.hipsTurn = {-86, 0, 0};
    lying.spineTurn = {-3, 0, 0};
    lying.headTurn = {-60, 24, 0};
    lying.hands = {right, left};
    lying.feet[0] = {{0.1f, 0.02f, 0.34f}, -50, 30};
    lying.feet[Left] = {{-0.02f, 0.02f, 0.12f}, -18, -24};
    Pose landing = lying;
    landing.hips.y += 0.05f;
    landing.hipsTurn.x = -80;
    return Motion("DEAD", 1.4f, false)
        .Key(0, guard)
        .Key(0.14f, struck)
        .Key(0.5f, buckling)
        .Key(0.78f, lying)
        .Key(0.88f, landing)
        .Key(1.02f, lying)
        .Key(1.4f, lying);
}

Motion Dizzy(const Pose& guard) {
    Pose pose = guard;
    pose.hips.y -= 0.06f;
    pose.spineTurn = {26, 0, 0};
    pose.headTurn = {28, 0, 0};
    pose.bothHands = 0;
    pose.hands[0].at = {0.24f, -0.46f, 0.16f};
    pose.hands[Left] = {{-0.22f, -0.46f, 0.18f}, {0, 0, 1}, {0, -1, 0}, {-1, 0, -0.5f}};
    Pose left = pose, right = pose;
    left.hips.x = -0.05f;
    left.spineTurn.z = 8;
    left.headTurn.z = 12;
    right.hips.x = 0.05f;
    right.spineTurn.z = -8;
    right.headTurn.z = -12;
    return Motion("GROGGY", 1.8f, true).Key(0, left).Key(0.9f, right);
}

// Both hands are busy with something at a height before the body.
Motion Working(const char* name, float length, bool kneeling, Vector3 from, Vector3 to) {
    auto at = [&](Vector3 place) {
        Pose pose = Standing();
        if (kneeling) {
            pose.hips = {0, -0.42f, -0.08f};
            pose.feet[0] = {{0, 0, -0.3f}, 58, 0};
            pose.feet[Left] = {{0, 0, 0.2f}, 0, -6};
        }
        pose.spineTurn = {30 - place.y * 30, 0, 0};
        pose.hands[0] = {place + Vector3{0.1f, 0, 0}, {-0.3f, 0.3f, 1}, {0, -0.9f, 0.4f}, {1, -0.6f, 0}};
        pose.hands[Left] = {place + Vector3{-0.1f, -0.03f, 0}, {0.3f, 0.3f, 1}, {0, -0.9f, 0.4f}, {-1, -0.6f, 0}};
        return pose;
    };
    return Motion(name, length, true).Key(0, at(from)).Key(length * 0.55f, at(to)).Key(length * 0.7f, at(to));
}

Motion Cheering(const Pose& rest) {
    Pose crouch = rest, up = rest;
    crouch.hips.y -= 0.1f;
    crouch.spineTurn.x = 12;
    up.spineTurn = {-8, -10, 0};
    up.headTurn = {-8, 0, 0};
    up.bothHands = 0;
    up.hands[0] = {{0.28f, 0.44f, 0.1f}, {-0.1f, 1, 0}, {0, 0, 1}, {1, -0.3f, 0}};
    up.hands[Left] = {{-0.22f, -0.3f, 0.12f}, {0.3f, -0.2f, 1}, {1, -0.3f, 0}, {-1, 0, -0.4f}};
    Pose higher = up;
    higher.hands[0].at.y += 0.05f;
    higher.hips.y += 0.02f;
    return Motion("VICTORY", 2.4f, false)
        .Key(0, rest)
        .Key(0.25f, crouch)
        .Key(0.5f, higher)
        .Key(0.7f, up)
        .Key(1.2f, higher)
        .Key(1.7f, up)
        .Key(2.4f, rest);
}

Motion Riding() {
    Pose pose = Standing();
    pose.hips = {0, -0.3f, 0};
    pose.feet[0] = {{0.2f, 0.12f, 0.12f}, -8, 20};
    pose.feet[Left] = {{-0.2f, 0.12f, 0.12f}, -8, -20};
    pose.hands[0] = {{0.1f, -0.3f, 0.34f}, {-0.3f, 0.4f, 0.8f}, {0, -0.8f, 0.5f}, {1, -1, 0}};
    pose.hands[Left] = {{-0.1f, -0.3f, 0.34f}, {0.3f, 0.4f, 0.8f}, {0, -0.8f, 0.5f}, {-1, -1, 0}};
    Pose up = pose;
    up.hips.y += 0.02f;
    up.spineTurn.x = 5;
    return Motion("RIDE", 0.8f, true).Key(0, pose).Key(0.4f, up);
}

Motion Arriving(const Pose& rest) {
    Pose low = rest;
    low.hips = {0, -0.44f, -0.04f};
    low.spineTurn = {34, 0, 0};
    low.headTurn = {24, 0, 0};
    low.feet[0] = {{0.02f, 0, -0.26f}, 50, 6};
    low.feet[Left] = {{-0.02f, 0, 0.2f}, 0, -6};
    return Motion("SPAWN", 1, false).Key(0, low).Key(0.2f, low).Key(1, rest);
}

}

std::vector<Clip> HeroMotions(const Figure& figure, Arms arms) {
    Style style = StyleOf(arms);
    const Pose &rest = style.rest, &guard = style.guard;
    constexpr Gait Walk{1.0f, 0.62f, 0.1f, 0.015f, 3, 0.16f}, Run{0.66f, 0.95f, 0.24f, 0.035f, 14, 0.26f};
    Pose carried = rest;
    if (arms == Arms::Staff) carried.hands[0] = {{0.3f, -0.36f, 0.1f}, {-0.1f, 0.25f, 1}, {0, -1, 0.2f}, {1, 0, -1}};
    std::vector<Clip> clips{
        Breathing("WAIT", 3, rest, 1).Play(figure, 0.15f),
        Breathing("WAITBATTLE", 1.6f, guard, 1.6f).Play(figure, 0.1f),
        Going("WALK", Walk, carried, false).Play(figure, 0.03f, Walk.Speed()),
        Going("RUN", Run, carried, false).Play(figure, 0.02f, Run.Speed()),
        Going("RUNBATTLE", Run, guard, true).Play(figure, 0.02f, Run.Speed()),
    };
    const char* names[] = {"ATTACK1", "ATTACK2", "ATTACK3"};
    for (size_t i = 0; i < style.attacks.size(); i++)
        clips.push_back(Swing(names[i], guard, style.attacks[i]).Play(figure));
    for (const Motion& motion :
         {Swing("CAST", guard, style.cast), Hit("DAMAGE", guard, -14, 18), Hit("DAMAGEF", guard, 22, 8), Dizzy(guard),
          Dying(figure, guard), Arriving(rest), Cheering(rest), Riding(),
          Working("GATHER", 1.2f, true, {0, -0.4f, 0.34f}, {0, -0.3f, 0.24f}),
          Working("MINING", 1, false, {0.12f, 0.3f, 0.1f}, {0, -0.34f, 0.42f})}) {
        clips.push_back(motion.Play(figure));
    }
    return clips;
}

}
