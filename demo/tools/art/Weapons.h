#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

struct HeldItem {
    std::string name;
    // Gripped at the origin, upright, with its edge to the right. A shield shows its face to the viewer, towards +z.
    Solid solid;
    // The colour of the sparks around it, if it has any, and between which heights they are.
    std::string sparks;
    float low = 0;
    float high = 0;
    // How far it is turned about its length in the hand, in degrees, so that a flat head is seen from all sides.
    float turn = 0;
    // Worn on the left arm, its face away from the hand.
    bool isOnArm = false;
};

// From the plainest to the most splendid.
std::vector<HeldItem> MakeSwords();
std::vector<HeldItem> MakeGreatSwords();
std::vector<HeldItem> MakeDaggers();
std::vector<HeldItem> MakeBows();
std::vector<HeldItem> MakeWands();
std::vector<HeldItem> MakeStaffs();
std::vector<HeldItem> MakeShields();

// All of them.
std::vector<HeldItem> MakeWeapons();
// As the weapon bones expect it: it points forward (+z) and has its edge below (-y).
Model HeldModel(const HeldItem& weapon);
// Where its sparks are, in that model.
Box SparksOf(const HeldItem& weapon);
// As parts of a body that never lays them down.
Solid HeldSword();
Solid HeldGreatSword();

}
