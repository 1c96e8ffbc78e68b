/*
 * Builds the cave's floor, walls and pool from one signed field over the plane, Cave::Depth, which
 * is negative in the open and positive in rock. Cave joins round chambers with passages along the
 * rails, and Height turns depth into floor or wall. GroundAndRock hands these functions to a
 * Terrain and gets two models, one for the floor with the foot of the walls and one for the rock
 * farther in. CavePool lays water over the same heights. MakeCaveLand passes one Cave to both, so
 * that ground and water agree.
 */
#include <algorithm>

#include "demo/tools/art/Lands.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Surfaces.h"
#include "demo/tools/art/Terrain.h"
#include "demo/tools/art/Water.h"
#include "demo/tools/art/Way.h"

namespace engine::art {
namespace {

using namespace palette;

constexpr float CaveHalf = 82;
// This is 1.1 above the pool's bed, which FloorHeight puts at -1.6, and 1.1 is also the depth
// given to the water. Change the three together.
constexpr float PoolLevel = -0.5f;
// Of rock that is cut open: it is lost in the darkness farther from the cave.
constexpr Color CutRock = Rgb(0x413A58);
constexpr Color Darkness = Rgb(0x0E0C15);

struct Chamber {
    Vector2 center;
    float radius;
    float height;
};
constexpr Chamber Entrance{{0, -60}, 10, 0};
constexpr Chamber MushroomGrotto{{-34, -28}, 17, 0};
constexpr Chamber CrystalHall{{16, -2}, 21, 0};
constexpr Chamber PoolChamber{{-30, 34}, 19, 0};
constexpr Chamber DeepHall{{36, 48}, 17, 2.4f};
constexpr Chamber MinersCamp{{56, -30}, 10, 1.2f};
constexpr Chamber Chambers[] = {Entrance, MushroomGrotto, CrystalHall, PoolChamber, DeepHall, MinersCamp};

class Cave {
public:
    // It has passages along its rails.
    explicit Cave(const Rails& rails) {
        for (const auto& [name, points] : rails) _passages.emplace_back(points, 3.6f);
    }

    // Positive in the rock.
    float Depth(Vector2 place) const {
        float depth = 1e9f;
        for (const Chamber& chamber : Chambers) {
            // The least of the signed distances joins all chambers into one hollow. The bumps push
            // each edge in and out, so that no chamber is an exact circle.
            depth = std::min(depth, (place - chamber.center).Length() - chamber.radius + Bumps(place, 9, 1) * 3);
        }
        depth = std::min(depth, Way::EdgeDistance(_passages, place));
        return depth + Bumps(place, 4, 2) * 0.8f;
    }

    float Height(Vector2 place) const {
        float depth = Depth(place);
        if (depth <= 0) return FloorHeight(place);
        // Walls are low where they would hide the floor.
        constexpr float Step = 0.6f;
        // Points the steepest way into the rock. Where that agrees with the view direction, the
        // wall stands behind the floor and may rise to 8; where it is opposed, the wall stands in
        // front and stays near 2.7. The lower bound on the length avoids a division by zero where
        // the depth is level.
        Vector2 out{Depth(place + Vector2{Step, 0}) - Depth(place - Vector2{Step, 0}),
                    Depth(place + Vector2{0, Step}) - Depth(place - Vector2{0, Step})};
        float facing = Dot(out, ViewDirection) / std::max(out.Length(), 1e-4f);
        float wall = Lerp(2.7f, 8, Rise(facing, -0.5f, 0.7f)) * (1 + 0.2f * Bumps(place, 6, 3));
        wall = Lerp(wall, 4, Rise(depth, 3, 9));
        // The shares 0.8 and 0.2 add up to the whole wall. It is climbed in two steps, with a
        // ledge between the depths 1.1 and 1.8.
        return FloorHeight(place) + wall * (0.8f * Rise(depth, 0.1f, 1.1f) + 0.2f * Rise(depth, 1.8f, 3));
    }

    float TrailDistance(Vector2 place) const {
        float nearest = 1e9f;
        for (const Way& passage : _passages) nearest = std::min(nearest, passage.Nearest(place).distance);
        return nearest;
    }

private:
    static float FloorHeight(Vector2 place) {
        // Between the chambers it rises evenly.
        float sum = 0, shares = 0;
        for (const Chamber& chamber : Chambers) {
            // Near chambers count most. Inside one, `far` is 1 and so is its share; 9 beyond its
            // edge `far` is 10 and the share only 0.01. The added 1 keeps the division finite.
            float far = std::max((place - chamber.center).Length() - chamber.radius, 0.0f) + 1, share = 1 / (far * far);
            sum += chamber.height * share;
            shares += share;
        }
        float height = sum / shares + 0.07f * Bumps(place, 5, 4) + 0.2f;
        float pool = (place - PoolChamber.center - Vector2{-2, 3}).Length() - 10 + Bumps(place, 6, 5) * 2.5f;
        return Lerp(-1.6f, height, Rise(pool, -2, 2.5f));
    }

    std::vector<Way> _passages;
};

// What one walks on, and the rock around it.
std::vector<Model> GroundAndRock(const Cave& cave) {
    Terrain ground;
    ground.half = CaveHalf;
    ground.height = [&](Vector2 place) { return cave.Height(place); };
    ground.spacing = [&](Vector2 place) {
        float depth = cave.Depth(place);
        return depth > 9 ? 12.0f : depth > 4 ? 3.5f : depth > 0 ? 1.6f : 2.0f;
    };
    // The two outlines follow the depths 0.1 and 1.1, between which Height does the main climb of
    // the wall, so that the mesh has edges along its foot and its brink. If those limits move,
    // these have to move too.
    AddContour(ground.outlines, CaveHalf, 1.5f, [&](Vector2 place) { return cave.Depth(place) - 0.1f; });
    AddContour(ground.outlines, CaveHalf, 1.5f, [&](Vector2 place) { return cave.Depth(place) - 1.1f; });
    ground.faceColor = [&](Vector3 center, Vector3 normal) -> std::optional<Color> {
        float depth = cave.Depth({center.x, center.z});
        if (depth < 0.1f && normal.y > 0.8f) return std::nullopt;
        float layer = Noise({center.x / 30, center.y / 1.2f, center.z / 30}), own = Noise(center * 3.1f);
        Color rock = Lerp(Rgb(0x5B5470), Rgb(0x86799A), 0.5f + 0.5f * layer);
        rock = Lerp(rock, Rgb(0x3F3A52), std::clamp(0.3f + 0.35f * own, 0.0f, 1.0f));
        Color top = Lerp(Lerp(CutRock, Rgb(0x352F49), own), Darkness, Rise(depth, 4, 11));
        return Lerp(rock, top, std::max(Rise(depth, 1.1f, 2.6f), 0.9f * Rise(normal.y, 0.6f, 0.9f)));
    };
    ground.color = [&](Vector3 point, Vector3 normal) {
        Vector2 place{point.x, point.z};
        Color color = Lerp(Rgb(0x5E586F), Rgb(0x7D7488),
                           std::clamp(0.5f + 0.4f * Bumps(place, 7, 11) + 0.3f * Bumps(place, 2.5f, 12), 0.0f, 1.0f));
        color = Lerp(Rgb(0xA1927F), color, Rise(cave.TrailDistance(place) + Bumps(place, 3, 13) * 0.5f, 0.9f, 2.2f));
        color = Lerp(Rgb(0x2F5B66), color, Rise(point.y, -1.5f, 0.1f));
        color = Lerp(color, Rgb(0x4A4560), std::clamp((1 - normal.y) * 2, 0.0f, 0.6f));
        // Dark along the walls.
        return Lerp(Rgb(0x2B2738), color, Rise(-cave.Depth(place), -0.5f, 2));
    };
    std::vector<Model> models{Model("CaveLand"), Model("CaveRock")};
    for (Model& model : models) model.castsShadow = false;
    // The callback hands out references into `models`, so the vector must not grow while AddTo
    // runs.
    ground.AddTo([&](Vector2 place) -> Model& { return models[cave.Depth(place) > 1.5f ? 1 : 0]; }, "Ground",
                 surfaces::Ground);
    return models;
}

Model CavePool(const Cave& cave) {
    Water water{.level = PoolLevel, .shallow = Rgb(0x7FF0E0), .deep = Rgb(0x2A8FA6), .depth = 1.1f, .spacing = 2};
    water.shallow.a = 0.3f;
    water.deep.a = 0.8f;
    // It glows faintly.
    water.material.shines = true;
    return water.Over("CaveWater", CaveHalf, [&](Vector2 place) { return cave.Height(place); });
}

}

std::vector<Model> MakeCaveLand(const Rails& rails) {
    Cave cave(rails);
    std::vector<Model> models = GroundAndRock(cave);
    models.push_back(CavePool(cave));
    return models;
}

}
