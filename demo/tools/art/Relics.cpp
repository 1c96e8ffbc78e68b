#include "demo/tools/art/Relics.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Surfaces.h"
#include "demo/tools/art/Wardrobe.h"
#include "demo/tools/art/Weapons.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr int ShardCount = 11;
// How high the middle of a relic floats in the end, and how high it begins.
constexpr float FinalHeight = 1.15f;
constexpr float FirstHeight = 0.8f;
constexpr float ClipSeconds = 4.5f;
constexpr float Gravity = 5;
constexpr Color Ember = Rgb(0x8A4426);

// How the pieces move, in seconds. The clips of UI/Renewed and the sounds of restoring keep to the same moments.
struct Course {
    const char* name;
    // When they are as near to each other as they ever come, and how far apart they are then: 0 is whole.
    float joined;
    float gap;
    // When they fly apart again, and how fast.
    float breaks;
    float force;
};

constexpr float Never = std::numeric_limits<float>::max();
constexpr Course Courses[] = {
    {"Success", 2.4f, 0, Never, 0}, {"Fail01", 1.9f, 0.22f, 2, 0.9f}, {"Fail02", 2.3f, 0, 2.9f, 3}};

// Points all over the surface, far from each other.
std::vector<Vector3> SpreadPoints(const Solid& solid, int count, Random& random) {
    std::vector<float> areas;
    float sum = 0;
    auto corner = [&](size_t triangle, size_t k) { return solid.vertices[solid.indices[3 * triangle + k]].position; };
    for (size_t i = 0; i < solid.indices.size() / 3; i++) {
        sum += Cross(corner(i, 1) - corner(i, 0), corner(i, 2) - corner(i, 0)).Length();
        areas.push_back(sum);
    }
    std::vector<Vector3> found;
    for (int i = 0; i < 600; i++) {
        auto at = std::ranges::lower_bound(areas, random.Between(0.0f, sum));
        auto triangle = static_cast<size_t>(std::min(at, areas.end() - 1) - areas.begin());
        Vector3 side = Lerp(corner(triangle, 1), corner(triangle, 2), static_cast<float>(random.Share()));
        found.push_back(Lerp(corner(triangle, 0), side, std::sqrt(static_cast<float>(random.Share()))));
    }
    std::vector<Vector3> spread{found.front()};
    auto room = [&](Vector3 point) {
        float least = Never;
        for (Vector3 other : spread) least = std::min(least, (point - other).Length());
        return least;
    };
    while (std::ssize(spread) < count) spread.push_back(*std::ranges::max_element(found, {}, room));
    return spread;
}

Vector3 AnyDirection(Random& random) {
    auto any = [&] { return random.Between(-1.0f, 1.0f); };
    return Vector3{any(), any(), any()}.Normalized();
}

// The way and the turn of one piece.
struct Shard {
    Vector3 home;
    Vector3 away;
    Vector3 axis;
};

Placement Moved(const Shard& shard, Vector3 offset, float degrees) {
    return {shard.home + offset, Quaternion::About(shard.axis, degrees)};
}

float HeightAt(float time) {
    return Lerp(FirstHeight, FinalHeight, Between(time, 0, 2.4f));
}

Placement ShardAt(const Shard& shard, const Course& course, float time) {
    float whole = std::min(time, course.breaks);
    float gap = Lerp(1, course.gap, Between(whole, 0.2f, course.joined));
    // It trembles before it breaks.
    float tremble = course.breaks == Never ? 0 : 0.012f * Between(time, course.breaks - 0.5f, course.breaks);
    if (time > course.breaks) tremble = 0;
    Vector3 offset = shard.away * (0.42f * gap) + shard.axis * (tremble * std::sin(time * 75 + shard.home.y * 40));
    float degrees = 130 * gap;
    float flown = std::max(time - course.breaks, 0.0f);
    if (flown == 0) return Moved(shard, offset, degrees);

    // Then it falls to the ground, where it stays.
    Vector3 speed = (shard.away + Vector3{0, 0.35f, 0}) * course.force;
    float drop = shard.home.y + offset.y + HeightAt(course.breaks) - 0.05f;
    float landing = (speed.y + std::sqrt(speed.y * speed.y + 2 * Gravity * std::max(drop, 0.0f))) / Gravity;
    flown = std::min(flown, landing);
    offset += speed * flown - Vector3{0, Gravity / 2 * flown * flown, 0};
    return Moved(shard, offset, degrees + 160 * course.force * flown);
}

Clip MakeClip(const Course& course, const std::vector<Bone>& bones, const std::vector<Shard>& shards) {
    return Animate(course.name, ClipSeconds, bones, [&](float share, std::vector<Placement>& placements) {
        float time = share * ClipSeconds;
        float whole = std::min(time, course.breaks);
        // It turns once while it comes together, until its front is seen, and then slowly on.
        float turn = 160 - 360 * (1 - Between(whole, 0, 2.6f)) + 14 * std::max(whole - 2.4f, 0.0f);
        placements[0] = {{0, HeightAt(whole), 0}, Quaternion::Euler({0, turn, 0})};
        for (size_t i = 0; i < shards.size(); i++) placements[i + 1] = ShardAt(shards[i], course, time);
    });
}

// Its middle is at the origin, and it is as high as `size`.
Model Relic(const char* name, Solid solid, float size) {
    Box box = solid.Bounds();
    float scale = size / box.size.y;
    solid.Place(box.center * -scale, {}, {scale, scale, scale});

    Model whole(name);
    whole.Add(name, {"relic"}, std::move(solid));
    whole.Shade(0.15f, 0.4f);
    const Solid& shaded = whole.Parts().front().solid;

    Random random(7);
    Model relic(name);
    relic.bones.push_back({"Relic", -1, {}});
    std::vector<Shard> shards;
    std::vector<Vector3> points = SpreadPoints(shaded, ShardCount, random);
    for (int i = 0; i < ShardCount; i++) {
        Solid piece = shaded;
        for (int k = 0; k < ShardCount; k++) {
            if (k != i) piece = Beyond(piece, (points[i] + points[k]) * 0.5f, points[i] - points[k]);
        }
        // Its hollow side, still glowing a little.
        Solid inside = piece;
        for (Vertex& vertex : inside.vertices) {
            vertex.normal = -vertex.normal;
            vertex.position += vertex.normal * 0.004f;
            vertex.color = Ember;
        }
        for (size_t k = 0; k < inside.indices.size(); k += 3) std::swap(inside.indices[k], inside.indices[k + 1]);
        relic.Add("shards", {"relic"}, piece.Add(inside).Bind(i + 1));
        relic.bones.push_back({Format("Shard{0}", i + 1), 0, {points[i], {}}});
        shards.push_back({points[i], (points[i].Normalized() + AnyDirection(random) * 0.6f), AnyDirection(random)});
    }
    for (const Course& course : Courses) relic.clips.push_back(MakeClip(course, relic.bones, shards));
    return relic;
}

// It stands upright, with its stone on top.
Solid JewelledRing() {
    Solid band = Turned({{0.2f, -0.03f},
                         {0.225f, -0.022f},
                         {0.232f, 0},
                         {0.225f, 0.022f},
                         {0.2f, 0.03f},
                         {0.19f, 0},
                         {0.2f, -0.03f}},
                        40, Gold)
                     .Place({}, {90, 0, 0});
    Solid claws =
        Turned({{0.03f, 0}, {0.075f, 0.05f}, {0.07f, 0.06f}, {0.02f, 0.03f}}, 8, PaleGold).Place({0, 0.21f, 0});
    Solid stone = Turned({{0, 0}, {0.085f, 0.07f}, {0.055f, 0.115f}, {0, 0.118f}}, 8, Red).Facet();
    return band.Add(claws).Add(stone.Place({0, 0.225f, 0}));
}

}

std::vector<Model> MakeRelics() {
    std::vector<Model> relics;
    // The finest sword, a little aslant.
    relics.push_back(Relic("RelicWeapon", surfaces::Dulled(MakeSwords().back().solid).Place({}, {0, 0, -14}), 1.45f));
    relics.push_back(Relic("RelicArmor", surfaces::Dulled(TorsoOf(SentinelArmor)), 1.15f));
    relics.push_back(Relic("RelicRing", JewelledRing(), 1.05f));
    return relics;
}

Model MakeRelicGround() {
    constexpr float Edge = 5;
    Model ground("RelicGround");
    std::vector<Vector2> outline;
    // All but flat.
    for (int i = 0; i <= 16; i++) {
        float share = static_cast<float>(i) / 16;
        outline.push_back({Edge * (1 - share), 0.03f * share});
    }
    Solid disc = Turned(outline, 48, DarkStone);
    for (Vertex& vertex : disc.vertices) {
        float share = std::max(1 - vertex.position.Length() / Edge, 0.0f);
        float light = 0.8f * share * share * share;
        vertex.color = Times(vertex.color, Color{light, light, light});
        vertex.normal = {0, 1, 0};
    }
    ground.Add("ground", {"stone"}, std::move(disc));
    ground.castsShadow = false;
    return ground;
}

}
