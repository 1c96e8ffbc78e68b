/*
 * Names the outfits of a class and cuts out the torso of a suit of armor. OutfitsOf picks the same
 * class from each rank by its index in Arms. TorsoOf dresses a knight, gathers the solids made of
 * gear, sorts their triangles by bone with On, and trims them at thighs and elbows.
 */
#include "demo/tools/art/Wardrobe.h"

#include <algorithm>

namespace engine::art {
namespace {

int MainBone(const Vertex& vertex) {
    auto main = std::ranges::max_element(vertex.weights) - vertex.weights.begin();
    return vertex.bones[static_cast<size_t>(main)];
}

bool IsOfCloak(const Vertex& vertex) {
    for (size_t i = 0; i < vertex.bones.size(); i++) {
        // A slot without weight does not count, whatever bone it names.
        if (vertex.bones[i] >= Cloak && vertex.weights[i] > 0) return true;
    }
    return false;
}

// What hangs on these bones.
Solid On(const std::vector<int>& bones, const Solid& solid) {
    Solid found;
    // All vertices are kept, used or not, so that the old indices still fit.
    found.vertices = solid.vertices;
    for (size_t i = 0; i < solid.indices.size(); i += 3) {
        const uint32_t* corners = &solid.indices[i];
        // A triangle stays only if all three corners belong, so one that straddles two regions is
        // dropped.
        bool belongs = std::all_of(corners, corners + 3, [&](uint32_t index) {
            const Vertex& vertex = solid.vertices[index];
            return std::ranges::count(bones, MainBone(vertex)) > 0 && !IsOfCloak(vertex);
        });
        if (belongs) found.indices.insert(found.indices.end(), corners, corners + 3);
    }
    return found;
}

}

std::vector<Outfit> OutfitsOf(Arms arms) {
    auto own = static_cast<size_t>(arms);
    return {{"body", PlainClothes[own]},      {"leather", LeatherArmor[own]}, {"guard", GuardArmor[own]},
            {"sentinel", SentinelArmor[own]}, {"pack", PackArmor[own]},       {"daybreak", DaybreakArmor[own]}};
}

Solid TorsoOf(const Rank& armor) {
    Hero knight("Knight", {.shoulders = 1.08f, .girth = 1.08f}, false, {});
    armor.front()(knight);
    Model worn = knight.FinishOne(knight.Scalp(0.05f), 4).Piece("Armor", "body");
    Solid all;
    for (const Model::Part& part : worn.Parts()) {
        if (part.material.name == surfaces::Gear.name) all.Add(part.solid);
    }
    Solid torso = Beyond(On({Hips, Spine, Chest, Neck, Shoulder, Shoulder + Left, Thigh, Thigh + Left}, all),
                         knight.At(Thigh, {0, -0.1f, 0}), {0, 1, 0});
    for (int side : {0, Left}) {
        // The cut lies 85% of the way from shoulder to elbow, square to the arm.
        Vector3 top = knight.At(UpperArm + side), elbow = knight.At(Forearm + side);
        torso.Add(Beyond(On({UpperArm + side, Forearm + side}, all), Lerp(top, elbow, 0.85f), top - elbow));
    }
    return torso;
}

}
