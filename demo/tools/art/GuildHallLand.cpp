/*
 * Builds the ground around the guild hall as two models, one for the court and its surroundings
 * and one for the hills that are merely seen. A single Terrain gets its height, spacing and
 * colours as functions of a place, and AddTo then shares its surface out between the two. The
 * plank floor, the fireplace and the paths each add points of their own to the outlines and are
 * asked again for the colours, so changing one of these shapes moves both its mesh and its paint.
 */
#include <algorithm>
#include <cmath>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Lands.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Paving.h"
#include "demo/tools/art/Surfaces.h"
#include "demo/tools/art/Terrain.h"
#include "demo/tools/art/Way.h"

namespace engine::art {
namespace {

using namespace palette;

constexpr float LandHalf = 50;
constexpr float CourtHeight = 0.2f;
// Of its walls, from the origin.
constexpr Vector2 CourtHalf{25, 20};

// The floor of the hall, in planks, with a dais at its eastern end. GuildHall.cpp has what stands on it, and
// demo/zones/GuildHall.txt the area within.
struct Floor {
    static constexpr Vector2 Center{6, 7};
    static constexpr Vector2 Half{9.2f, 5.7f};
    static constexpr float Height = 0.25f;
    static constexpr float DaisFrom = 11.6f;
    static constexpr float Plank = 0.95f;
    // How far out its edge reaches the ground.
    static constexpr float Edge = 0.45f;

    // Positive outside.
    static float Distance(Vector2 place) {
        // The larger of the two overhangs, which is less than the true distance at the corners. At
        // (-4, 7) x gives 10 - 9.2 = 0.8 and y gives -5.7, so the result is 0.8.
        Vector2 way = place - Center;
        return std::max(std::abs(way.x) - Half.x, std::abs(way.y) - Half.y);
    }
    static float HeightAt(Vector2 place) {
        // The dais doubles the height over a short slope: 0.25 up to x = 11.6, and 0.5 from 12.05
        // on. The last factor brings either down to 0 at a distance of Edge outside.
        float dais = std::clamp((place.x - DaisFrom) / Edge, 0.0f, 1.0f);
        return Height * (1 + dais) * (1 - std::clamp(Distance(place) / Edge, 0.0f, 1.0f));
    }
    static void AddOutlines(std::vector<Vector2>& points) {
        const Vector2 low = Center - Half, size = Half * 2;
        // Planks are stretched to fit a whole number: 18.4 / 0.95 gives 19 columns, 11.4 / 0.95
        // gives 12 rows. ColorAt rounds its rows in the same way, so colours change where the
        // points lie.
        auto columns = static_cast<int>(std::round(size.x / Plank)),
             rows = static_cast<int>(std::round(size.y / Plank));
        // Beginning and ending outside, where the edge has its foot.
        for (int row = -1; row <= rows + 1; ++row) {
            for (int column = -1; column <= columns + 1; ++column) {
                auto at = [](int number, int count, float from, float length) {
                    if (number < 0) return from - Edge;
                    return number > count ? from + length + Edge
                                          : from + length * static_cast<float>(number) / static_cast<float>(count);
                };
                points.push_back({at(column, columns, low.x, size.x), at(row, rows, low.y, size.y)});
            }
        }
    }
    static std::optional<Color> ColorAt(Vector2 place) {
        float distance = Distance(place);
        if (distance > Edge) return std::nullopt;
        if (distance > 0) return Stone;
        auto row = std::floor((place.y - Center.y + Half.y) / (Half.y * 2) * std::round(Half.y * 2 / Plank));
        // Each row begins its planks elsewhere.
        float length = 4 * Plank, plank = std::floor((place.x + row * 1.37f * Plank) / length);
        Color wood = place.x > DaisFrom ? Rgb(0x9C5A42) : Rgb(0x9A7048);
        return Varied(wood, {row * 1.3f, plank * 2.1f, 0.5f}, 0.16f);
    }
};

constexpr Paving FirePlace{{-6, -9}, 1.2f, 5, Rgb(0xA9A190)};

// How far beyond the court's walls.
float Beyond(Vector2 place) {
    return std::max(std::abs(place.x) - CourtHalf.x, std::abs(place.y) - CourtHalf.y);
}

// Whether it is more than a sight: the court, and the hills on which trees stand. The court has to be the larger part.
bool HasGround(Vector2 place) {
    constexpr float Woods = 12;
    // True for x between -27.5 and 37 and y between -22.5 and 32: two sides end 2.5 beyond the
    // walls, the other two 12 beyond.
    return std::min(place.x + CourtHalf.x, place.y + CourtHalf.y) > -2.5f && Beyond(place) < Woods;
}

float HeightOf(Vector2 place) {
    // Hills on the far side only, where they are in nobody's view.
    float far = Rise(Dot(place, ViewDirection), -8, 26);
    float hills = Rise(Beyond(place), 1, 22) * (far * (8 + 4 * Bumps(place, 16, 1)) + 0.8f * Bumps(place, 9, 2));
    // The small bumps fade towards the floor, so that the planks stay level.
    return CourtHeight + 0.05f * Bumps(place, 6, 3) * Rise(Floor::Distance(place), 0, 3) + hills +
           Floor::HeightAt(place);
}

}

std::vector<Model> MakeGuildHallLand(const Rails& rails) {
    std::vector<Way> paths;
    for (const auto& [name, points] : rails) paths.emplace_back(points, 1.3f);
    auto pathDistance = [&](Vector2 place) { return Way::EdgeDistance(paths, place); };
    Terrain ground;
    ground.half = LandHalf;
    ground.height = HeightOf;
    ground.spacing = [](Vector2 place) { return Beyond(place) > 2 ? 4.5f : 1.9f; };
    Floor::AddOutlines(ground.outlines);
    FirePlace.AddOutlines(ground.outlines);
    std::vector<Vector2> rows;
    for (const Way& path : paths) path.AddRows(rows, 1.6f, {0, 0.5f});
    for (Vector2 point : rows) {
        // The floor and the fireplace have set their own points already, so those of a path that
        // come too near are dropped.
        bool isFree = Floor::Distance(point) > Floor::Edge + 0.3f &&
                      (point - FirePlace.center).Length() > FirePlace.Radius() + 0.4f;
        if (isFree) ground.outlines.push_back(point);
    }
    ground.faceColor = [](Vector3 center, Vector3) -> std::optional<Color> {
        Vector2 place{center.x, center.z};
        std::optional<Color> plank = Floor::ColorAt(place);
        return plank ? plank : FirePlace.ColorAt(place);
    };
    ground.color = [&](Vector3 point, Vector3 normal) {
        Vector2 place{point.x, point.z};
        float tone = 0.5f + 0.4f * Bumps(place, 11, 31) + 0.4f * Bumps(place, 2.7f, 32);
        Color color = Lerp(DarkGrass, Rgb(0x7FA352), std::clamp(tone, 0.0f, 1.0f));
        color = Lerp(color, DeepLeaf, 0.6f * Rise(Beyond(place), 0, 4));
        // Slopes show earth once normal.y falls below 0.9, up to one half at about 0.73. The paths
        // are mixed in last and so cover grass, leaves and slopes alike.
        color = Lerp(color, Earth, std::clamp((1 - normal.y) * 3 - 0.3f, 0.0f, 0.5f));
        Color earth = Lerp(Earth, Parchment, 0.15f + 0.15f * Bumps(place, 3, 34));
        return Lerp(earth, color, Rise(pathDistance(place), 0, 0.45f));
    };
    std::vector<Model> models{Model("GuildHallLand"), Model("GuildHallHills")};
    for (Model& model : models) model.castsShadow = false;
    // The callback returns references into models, so both have to be in the vector before this
    // call.
    ground.AddTo([&](Vector2 place) -> Model& { return models[HasGround(place) ? 0 : 1]; }, "Ground", surfaces::Ground);
    models[0].UnwrapFromAbove(LandHalf);
    return models;
}

}
