/*
 * Gathers the weapons into one list and turns them from upright, as they are made, to how a hand
 * or arm bears them. Model, sparks and body parts all go through Gripped, so they stay aligned.
 */
#include "demo/tools/art/Weapons.h"

#include <algorithm>

#include "demo/tools/art/Surfaces.h"

namespace engine::art {
namespace {

const Material Arms{.name = "weapon", .shader = surfaces::Gear.shader};

Solid Gripped(const HeldItem& weapon, Solid solid) {
    // Clear of the elbow.
    if (weapon.isOnArm) return solid.Place({}, {0, -90, 0}).Place({-0.1f, 0, 0}, {0, 0, 14});
    // The first turn brings the edge from +x to +z, and the second lays the length along +z, which
    // takes the edge to -y.
    return solid.Place({}, {0, weapon.turn - 90, 0}).Place({}, {90, 0, 0});
}

Solid Dulled(const HeldItem& weapon) {
    return surfaces::Dulled(Gripped(weapon, weapon.solid));
}

}

Solid HeldSword() {
    return Dulled(MakeSwords()[1]);
}

Solid HeldGreatSword() {
    return Dulled(MakeGreatSwords()[1]);
}

std::vector<HeldItem> MakeWeapons() {
    std::vector<HeldItem> weapons;
    for (auto make : {MakeSwords, MakeGreatSwords, MakeDaggers, MakeBows, MakeWands, MakeStaffs, MakeShields}) {
        for (HeldItem& weapon : make()) weapons.push_back(std::move(weapon));
    }
    return weapons;
}

Model HeldModel(const HeldItem& weapon) {
    Model model(weapon.name);
    model.Add(weapon.name, Arms, Gripped(weapon, weapon.solid));
    model.Shade(0.1f, 0.35f);
    return model;
}

Box SparksOf(const HeldItem& weapon) {
    float height = weapon.high - weapon.low;
    // The block spans low to high while still upright, then turns with the weapon.
    return Gripped(weapon, Block({0.12f, height, 0.12f}, Color()).Place({0, weapon.low, 0})).Bounds();
}

}
