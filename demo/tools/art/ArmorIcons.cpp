#include <algorithm>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Wardrobe.h"

namespace engine::art {
namespace {

int MainBone(const Vertex& vertex) {
    auto main = std::ranges::max_element(vertex.weights) - vertex.weights.begin();
    return vertex.bones[static_cast<size_t>(main)];
}

bool IsOfCloak(const Vertex& vertex) {
    for (size_t i = 0; i < vertex.bones.size(); i++) {
        if (vertex.bones[i] >= Cloak && vertex.weights[i] > 0) return true;
    }
    return false;
}

// What hangs on these bones.
Solid On(const std::vector<int>& bones, const Solid& solid) {
    Solid found;
    found.vertices = solid.vertices;
    for (size_t i = 0; i < solid.indices.size(); i += 3) {
        const uint32_t* corners = &solid.indices[i];
        bool belongs = std::all_of(corners, corners + 3, [&](uint32_t index) {
            const Vertex& vertex = solid.vertices[index];
            return std::ranges::count(bones, MainBone(vertex)) > 0 && !IsOfCloak(vertex);
        });
        if (belongs) found.indices.insert(found.indices.end(), corners, corners + 3);
    }
    return found;
}

// What a knight wears of it between neck, elbows and thighs.
Icon IconOf(const Rank& armor, Color light = {0, 0, 0, 0}) {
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
        Vector3 top = knight.At(UpperArm + side), elbow = knight.At(Forearm + side);
        torso.Add(Beyond(On({UpperArm + side, Forearm + side}, all), Lerp(top, elbow, 0.85f), top - elbow));
    }
    // It is lit more brightly than in the world.
    for (Vertex& vertex : torso.vertices) vertex.color = Times(vertex.color, {0.84f, 0.84f, 0.86f});

    torso.Place({}, {6, 14, 0});
    Vector3 low{1e9f, 1e9f, 1e9f}, high = -low;
    for (const Vertex& vertex : torso.vertices) {
        low = Min(low, vertex.position);
        high = Max(high, vertex.position);
    }
    constexpr float Size = 92;
    float scale = Size / std::max(high.x - low.x, high.y - low.y);
    torso.Place((low + high) * (scale / -2), {}, {scale, scale, scale});
    Likeness likeness = LikenessOf(torso);
    return Icon().Shine(likeness.shape.Grown(1), light, 8).Part(likeness);
}

}

std::vector<NamedIcon> ArmorIcons() {
    return {{"LeatherArmor", IconOf(LeatherArmor)}, {"GuardArmor", IconOf(GuardArmor)},
            {"PlateArmor", IconOf(SentinelArmor)},  {"BrokenArmor", Broken(IconOf(SentinelArmor).Scaled(0.9f))},
            {"PackArmor", IconOf(PackArmor)},       {"DaybreakArmor", IconOf(DaybreakArmor, palette::PaleGold)}};
}

}
