/*
 * Shapes the ground, the mountains and the water of a vale around a given net of roads. One height
 * function stands behind it all: natural ground is made of noise, hills, crags and cliffs, then
 * roads, a round court and the beds of the water are blended over it in that order, so that water
 * has the last word. The mesh, the shading in hollows, the water and the waterfall ask this same
 * function, which keeps them fitting together. Road heights are sampled from the natural ground
 * while the Vale is built, before any full height can be asked for.
 */
#include <algorithm>

#include "demo/tools/art/Lands.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Paving.h"
#include "demo/tools/art/Surfaces.h"
#include "demo/tools/art/Terrain.h"
#include "demo/tools/art/Water.h"
#include "demo/tools/art/Way.h"

namespace engine::art {
namespace {

using namespace palette;

constexpr float LandHalf = 205;
constexpr float VillageHeight = 0.5f;
constexpr float WaterLevel = -0.5f;

// A smooth dome that adds its full height at the center and nothing from the radius on. Where two
// overlap, their heights add up.
struct Hill {
    Vector2 center;
    float radius;
    float height;
};
// Those of the mill and the stone circle, and the rises that divide the vale.
constexpr Hill Hills[] = {{{-54, -88}, 36, 8}, {{-30, -142}, 34, 8},  {{-120, -30}, 50, 7}, {{-70, 80}, 44, 6},
                          {{128, 30}, 46, 6},  {{60, -50}, 26, 3.5f}, {{20, 140}, 30, 4},   {{-130, -120}, 40, 6},
                          {{70, 130}, 34, 5},  {{-120, 120}, 40, 6}};

// Rocks with steep sides.
struct Crag {
    Vector2 center;
    // Half the length and half the width of an ellipse. The second must stay the shorter one and
    // above 5.5, since HeightOf measures depth with it and reaches the full height only there.
    Vector2 radii;
    // In degrees, counter-clockwise from above.
    float turn;
    float height;
};
constexpr Crag Crags[] = {{{-92, 76}, {24, 9}, 35, 8},  {{76, 40}, {13, 8}, -20, 6},   {{-88, -62}, {16, 10}, 60, 7},
                          {{140, 68}, {20, 10}, 80, 9}, {{30, 124}, {14, 7}, 10, 6},   {{36, -126}, {18, 10}, -30, 8},
                          {{-130, 6}, {14, 9}, 0, 6},   {{142, -40}, {18, 9}, 100, 8}, {{-84, -128}, {15, 9}, 20, 7},
                          {{-74, 152}, {15, 8}, -30, 8}};

float HeightOf(const Crag& crag, Vector2 place) {
    Vector2 way = place - crag.center;
    float turn = crag.turn * DegreesToRadians;
    // Turns the offset back by the crag's angle, so that the ellipse can be measured along its own
    // axes.
    Vector2 own{way.x * std::cos(turn) + way.y * std::sin(turn), way.y * std::cos(turn) - way.x * std::sin(turn)};
    // About how far inside.
    float inside = (1 - Vector2{own.x / crag.radii.x, own.y / crag.radii.y}.Length()) * crag.radii.y +
                   Bumps(place, 7, 21) * 2 + Bumps(place, 3, 22) * 0.6f;
    // A low skirt of 0.8 leads up to the edge, then come two steep steps with a ledge between
    // depths 2 and 3.5. For a crag of height 8, bumps aside, depth 1 is halfway up the first step,
    // depth 3 gives 0.8 + 4.96, and from 5.5 on it is 8.8.
    return 0.8f * Rise(inside, -5, 0) + crag.height * (0.62f * Rise(inside, 0, 2) + 0.38f * Rise(inside, 3.5f, 5.5f));
}

// The court of the ruin: a round floor, and around its far half a terrace that one walks up to from both sides.
class Court {
public:
    // The walls and levels of demo/zones/Village.txt stand around it too.
    static constexpr Vector2 Center{124, 134};
    static constexpr float Reach = 30;

    static float Distance(Vector2 place) { return (place - Center).Length(); }
    static float Height(Vector2 place) {
        float distance = Distance(place);
        float ahead = Dot(place - Center, ViewDirection);
        // The terrace grows from nothing at 10 before the center to its full 2.7 at 3 behind it,
        // as seen along the view. At -3.5 it is half as high, so beyond the wall the ground lies
        // at 5 + 1.35. This slope is the way up from both sides.
        float terrace = std::clamp((ahead + 10) / 13, 0.0f, 1.0f) * Terrace;
        return Floor + terrace * std::clamp((distance - Inner) / Wall, 0.0f, 1.0f);
    }
    // Goes by distance alone, so the whole ring from 19.45 to 27 counts, also in front, where the
    // terrace has no height.
    static bool IsTerrace(Vector2 place) { return Distance(place) > Inner + Wall && Distance(place) < Reach - 3; }

    static void AddOutlines(std::vector<Vector2>& points) {
        Stones.AddOutlines(points);
        // Rings of points at the top of the wall, a little behind it, and where the terrace ends.
        // Mesh points on these circles keep the round edges from turning jagged.
        for (float distance : {Inner + Wall, Inner + Wall + 1.6f, Reach - 3}) {
            constexpr int Count = 88;
            for (int i = 0; i < Count; i++) {
                float angle = 2 * Pi * static_cast<float>(i) / Count;
                points.push_back(Center + Vector2{std::cos(angle), std::sin(angle)} * distance);
            }
        }
    }

    static constexpr Paving Stones{Center, 1.9f, 10, Rgb(0xB0A88F)};

private:
    static constexpr float Floor = 5;
    static constexpr float Terrace = 2.7f;
    static constexpr float Inner = 19;
    // How far the wall below the terrace leans back.
    static constexpr float Wall = 0.45f;
};

constexpr Paving Square{{0, 0}, 1.25f, 8, Rgb(0xC3B695)};

class Vale {
public:
    explicit Vale(const Rails& rails) {
        for (const auto& [name, points] : rails) {
            // Rails of other names are passed over here. Roads get 2.4 and paths 1.5.
            if (name == "Road" || name == "Path") _roads.emplace_back(points, name == "Road" ? 2.4f : 1.5f);
        }
        for (const Way& road : _roads) {
            std::vector<float>& heights = _roadHeights.emplace_back();
            // One list per road, in the order of _roads, as RoadHeight uses the same index for
            // both. Going on to one step past the length gives a road of length 10 samples at 0,
            // 3, 6, 9 and 12, and any road of some length at least two, which RoadHeight needs.
            // Unpaved is used because Height would read the lists being filled.
            for (float along = 0; along < road.Length() + RoadStep; along += RoadStep) {
                heights.push_back(Unpaved(road.At(along)));
            }
        }
    }

    float Height(Vector2 place) const {
        float height = Unpaved(place);
        // Roads lie level from side to side and take hills gently.
        float sum = 0, shares = 0, nearest = 0;
        // Roads that meet are averaged by the square of their shares, which favors the nearer one.
        // With shares 1 and 0.5 and heights 4 and 6 this gives (4 + 1.5) / 1.25 = 4.4. The largest
        // share then decides how far the road replaces the ground.
        for (size_t i = 0; i < _roads.size(); i++) {
            Way::Place road = _roads[i].Nearest(place);
            float share = 1 - Rise(road.distance, 2, 10);
            sum += RoadHeight(i, road.along) * share * share;
            shares += share * share;
            nearest = std::max(nearest, share);
        }
        // Without a road in reach the shares are 0, and dividing by them must be avoided.
        if (shares > 0) height = Lerp(height, sum / shares, nearest);
        // Up to 28 from its center the court alone sets the height, and from 42 on it has no more
        // say.
        height = Lerp(Court::Height(place), height, Rise(Court::Distance(place), Court::Reach - 2, Court::Reach + 12));
        // This must come last: the stream cuts through roads that cross it, which leaves room
        // below a bridge.
        return Lerp(height, BedHeight(place), Wetness(place));
    }

    // Negative on it.
    float RoadDistance(Vector2 place) const { return Way::EdgeDistance(_roads, place); }

    // From the middle of the banks; negative in the stream and the lake.
    float WaterDistance(Vector2 place) const { return std::min(_stream.EdgeDistance(place), LakeDistance(place)); }

    std::vector<Vector2> Outlines() const {
        std::vector<Vector2> points;
        Square.AddOutlines(points);
        Court::AddOutlines(points);
        std::vector<Vector2> rows;
        for (const Way& road : _roads) road.AddRows(rows, 2, {0, 0.5f});
        _stream.AddRows(rows, 3, {-1.5f, 0.4f, 3});
        for (Vector2 point : rows) {
            // The square and the court have brought their own points, and rows of a road running
            // into them would disturb their pattern.
            if (point.Length() > Square.Radius() + 0.4f && Court::Distance(point) > Court::Reach - 3)
                points.push_back(point);
        }
        // The foot and the edge of the lowest cliff.
        AddContour(points, LandHalf, 2.6f, [&](Vector2 place) { return Beyond(place); });
        AddContour(points, LandHalf, 2.6f, [&](Vector2 place) { return Beyond(place) - CliffWidth(place); });
        return points;
    }

    // How far it is into the mountains around the vale, negative within it.
    float Beyond(Vector2 place) const {
        constexpr float Step = 0.5f;
        float at = Border(place);
        Vector2 slope{Border(place + Vector2{Step, 0}) - at, Border(place + Vector2{0, Step}) - at};
        // Border is no true distance, so it is divided by how fast it rises nearby. A value of 6
        // where it rises by 1.5 per unit means about 4 units. The lower limit keeps flat spots
        // from giving huge distances.
        return at / std::clamp(slope.Length() / Step, 0.3f, 2.0f);
    }

    const Way& Stream() const { return _stream; }

private:
    static constexpr float RoadStep = 3;
    static constexpr Vector2 CaveMouth{-108, 157};

    // 0 along the border, where it rises more or less fast.
    float Border(Vector2 place) const {
        // The fourth root of the summed fourth powers makes a square with round corners: bumps
        // aside, the border crosses the axes at 172 and the diagonals near (145, 145). Dividing by
        // 1e4 first keeps the powers small, and the factor 100 undoes it.
        Vector2 square{place.x * place.x / 1e4f, place.y * place.y / 1e4f};
        float beyond = 100 * std::pow(Dot(square, square), 0.25f) - 172 + Bumps(place, 55, 11) * 13 +
                       Bumps(place, 22, 12) * 6 + Bumps(place, 11, 13) * 4.5f + Bumps(place, 5, 18) * 1.6f;
        // The ruin and the lake have room, and the cave is in a straight face of rock.
        beyond = std::min({beyond, Court::Distance(place) - 35 + Bumps(place, 9, 15) * 3, LakeDistance(place) - 1});
        float beside = std::abs(place.x - CaveMouth.x);
        // Within 8 to either side of the cave and north of 135 the border is simply the line y =
        // 157. It passes over into the natural one up to 24 aside and down to 115.
        return Lerp(place.y - CaveMouth.y, beyond, std::max(Rise(beside, 8, 24), 1 - Rise(place.y, 115, 135)));
    }

    // 1 in the middle of the stream and the lake, 0 beyond their banks.
    float Wetness(Vector2 place) const { return 1 - Rise(WaterDistance(place), -1.5f, 3.5f); }
    // The stream's bed lies 1.2 below WaterLevel, and the lake sinks by up to 2 more towards its
    // middle.
    static float BedHeight(Vector2 place) { return -1.7f - 2 * Rise(-LakeDistance(place), 2, 20); }
    static float LakeDistance(Vector2 place) {
        return (place - Vector2{116, -118}).Length() - 42 + Bumps(place, 25, 16) * 8 + Bumps(place, 9, 17) * 2;
    }

    float Unpaved(Vector2 place) const {
        // Within 38 of the middle the rolling ground is left out, so the village stands level.
        float height = (Bumps(place, 30, 1) * 2.4f + Bumps(place, 11, 2) * 0.7f + 1.2f) * Rise(place.Length(), 38, 80);
        for (const Hill& hill : Hills) {
            height += hill.height * (1 - Rise((place - hill.center).Length(), 0, hill.radius));
        }
        for (const Crag& crag : Crags) height += HeightOf(crag, place);
        // Hollows are cut off at 0 before the cliffs are added, so noise can't push the land below
        // VillageHeight.
        height = std::max(height, 0.0f) + CliffHeight(Beyond(place), place);
        // Near water everything sinks to VillageHeight, cliffs included, which opens a gap for the
        // stream to come through. From there Wetness leads on down to the bed.
        return VillageHeight + height * Rise(WaterDistance(place), 3, 22);
    }

    // 0 in the south-west, where high cliffs would be in the way of the view, 1 on the far side.
    static float FarSide(Vector2 place) {
        // Compares the direction from the middle with that of the view. The lower limit on the
        // length avoids dividing by 0 in the middle itself.
        return Rise(Dot(place, ViewDirection) / std::max(place.Length(), 1.0f), -0.5f, 0.3f);
    }
    // From its foot to its edge, as seen from above.
    static float CliffWidth(Vector2 place) { return Lerp(1.6f, 5, FarSide(place)) * (1 + 0.45f * Bumps(place, 7, 26)); }
    // In two steps with a ledge, then mountains.
    static float CliffHeight(float beyond, Vector2 place) {
        float far = FarSide(place), tall = Lerp(0.5f, 1, far) * (1 + Lerp(0.1f, 0.28f, far) * Bumps(place, 35, 23) +
                                                                 0.16f * Bumps(place, 8, 27));
        float ledge = 5 + 7 * (1 + Bumps(place, 20, 24));
        // On the far side, bumps aside, the ledge ends at 12: the first cliff rises 12, the ledge
        // 1.5 and the second cliff 11 by 18. With the swell of 2 before the foot this makes 26.5,
        // and behind it the mountains climb by half a unit per unit.
        float steps = 12 * Rise(beyond, 0, CliffWidth(place)) + 1.5f * Rise(beyond, 5, ledge) +
                      11 * Rise(beyond, ledge, ledge + 6);
        return 2 * Rise(beyond, -20, 0) + tall * steps +
               std::max(beyond - ledge - 6, 0.0f) * (0.5f + 0.4f * Bumps(place, 14, 25));
    }

    float RoadHeight(size_t road, float along) const {
        const std::vector<float>& heights = _roadHeights[road];
        constexpr int Reach = 3;
        float sum = 0;
        for (int i = -Reach; i <= Reach; i++) {
            float row =
                std::clamp(along / RoadStep + static_cast<float>(i), 0.0f, static_cast<float>(heights.size() - 1));
            // Averages seven samples, up to 9 units either way, to take out short bumps. At the
            // ends the row is clamped, so the first sample counts four times at the start. Keeping
            // low at least one before the last sample leaves low + 1 within the list: with five
            // samples, row 4 gives low 3 and a fraction of 1.
            auto low = std::min(static_cast<size_t>(row), heights.size() - 2);
            sum += Lerp(heights[low], heights[low + 1], row - static_cast<float>(low));
        }
        return sum / (2 * Reach + 1);
    }

    // The bridges of Village.scene cross it.
    Way _stream{{{-62, 176},
                 {-58, 150},
                 {-44, 128},
                 {-20, 108},
                 {2, 88},
                 {22, 72},
                 {42, 58},
                 {62, 42},
                 {78, 22},
                 {85, 0},
                 {90, -34},
                 {102, -64},
                 {112, -92},
                 {116, -112}},
                3.6f};
    std::vector<Way> _roads;
    std::vector<std::vector<float>> _roadHeights;
};

Color RockColor(Vector3 center, Vector3 normal) {
    // Layers of stone, and a tone for each face.
    float layer = Noise({center.x / 40, center.y / 1.7f, center.z / 40}), own = Noise(center * 3.1f);
    Color rock = Lerp(Rgb(0x8D8A86), Rgb(0xB9AD95), 0.5f + 0.5f * layer);
    return Lerp(rock, DarkStone, std::clamp(0.25f + 0.3f * own - 0.4f * normal.y, 0.0f, 1.0f));
}

std::optional<Color> FaceColor(Vector3 center, Vector3 normal) {
    Vector2 place{center.x, center.z};
    // Paving goes before the test of steepness. An empty result gives the face no color of its
    // own: GroundColor is for such gentle slopes, up to about 42 degrees.
    if (auto stone = Square.ColorAt(place)) return stone;
    if (auto stone = Court::Stones.ColorAt(place)) return stone;
    if (normal.y > 0.74f) return std::nullopt;
    // The wall below the terrace, at 19 to 19.45, looks like pale masonry more than wild rock.
    if (Court::Distance(place) < 21) return Lerp(RockColor(center, normal), Rgb(0xB7AE98), 0.6f);
    return RockColor(center, normal);
}

Color GroundColor(const Vale& vale, Vector3 point, Vector3 normal) {
    Vector2 place{point.x, point.z};
    float tone = 0.5f + 0.35f * Bumps(place, 19, 31) + 0.25f * Bumps(place, 7, 32) + 0.4f * Bumps(place, 2.7f, 36);
    Color color = Lerp(DarkGrass, Rgb(0x86AD54), std::clamp(tone, 0.0f, 1.0f));
    color = Lerp(color, Rgb(0xB9B75C), std::clamp(Bumps(place, 33, 33) * 0.8f, 0.0f, 0.5f));
    // Bare earth begins to show where normal.y falls below 0.925 and is strongest from 0.775 on.
    color = Lerp(color, Earth, std::clamp((1 - normal.y) * 4 - 0.3f, 0.0f, 0.6f));
    if (Court::IsTerrace(place)) color = Lerp(color, Rgb(0xA59C82), 0.6f + 0.3f * Bumps(place, 4, 35));
    // Sand on the banks, mud below.
    color = Lerp(Rgb(0xD6C48F), color, Rise(point.y, -0.1f, 0.35f));
    color = Lerp(Rgb(0x4D6B5E), color, Rise(point.y, -1.6f, -0.3f));
    Color earth = Lerp(Earth, Parchment, 0.15f + 0.15f * Bumps(place, 3, 34));
    // The limit on height keeps the earth of a road off the stream's bed where the two cross.
    if (point.y > -0.2f) color = Lerp(earth, color, Rise(vale.RoadDistance(place), 0, 0.45f));
    // It is darker below rocks and in hollows.
    float around = 0;
    // Compares the point with six heights in a circle around it. Surroundings 1 higher take away
    // 0.12 of the light, and the loss ends at 0.35.
    for (int i = 0; i < 6; i++) {
        float angle = Pi / 3 * static_cast<float>(i);
        around += vale.Height(place + Vector2{std::cos(angle), std::sin(angle)} * 2.5f) / 6;
    }
    float light = 1 - std::clamp((around - point.y) * 0.14f - 0.02f, 0.0f, 0.35f);
    // Red loses most and blue least, so shade turns cool: light 0.65 gives about 0.42, 0.46 and
    // 0.55.
    return Times(color, {light * light, std::pow(light, 1.8f), std::pow(light, 1.4f), 1});
}

// Down the rocks from which the stream comes.
Solid Waterfall(const Vale& vale) {
    constexpr int Rows = 26, Columns = 6;
    constexpr float Step = 0.8f, Wide = 0.9f;
    Solid fall;
    // Begins a little downstream of the source, so that the fall overlaps the stream, and runs
    // back up the rocks from there.
    Vector2 foot = vale.Stream().At(0) + Vector2{0, -4};
    for (int row = 0; row <= Rows; row++) {
        auto placeOf = [&](int column) {
            return foot + Vector2{(static_cast<float>(column) - Columns / 2.0f) * Wide, static_cast<float>(row) * Step};
        };
        // Each row is level, just above its highest ground, so no rock pokes through. It never
        // drops below the stream's surface.
        float height = WaterLevel;
        for (int column = 0; column <= Columns; column++)
            height = std::max(height, vale.Height(placeOf(column)) + 0.3f);
        for (int column = 0; column <= Columns; column++) {
            Vector2 place = placeOf(column);
            Color color = Lerp(Rgb(0x8CCBDA), White, 0.5f + 0.5f * Noise({place.x * 2, height / 3, 1}));
            color.a = column == 0 || column == Columns ? 0.2f : 0.9f;
            fall.vertices.push_back({{place.x, height, place.y}, {0, 0.7f, -0.7f}, color});
        }
    }
    // Vertices were added row by row, and the grid relies on that order and on one more row and
    // column than there are steps.
    return fall.AddGrid(Rows + 1, Columns + 1);
}

// The ground, and the mountains around it, which nobody enters.
std::vector<Model> GroundAndMountains(const Vale& vale) {
    Terrain ground;
    ground.half = LandHalf;
    ground.height = [&](Vector2 place) { return vale.Height(place); };
    // Points are dense where one walks and where cliffs need their shape, and sparse in the far
    // mountains.
    ground.spacing = [&](Vector2 place) {
        float beyond = vale.Beyond(place);
        if (beyond > 26) return 7.0f;
        if (beyond > -3) return 2.4f;
        return vale.RoadDistance(place) < 5 ? 2.2f : 2.6f;
    };
    ground.outlines = vale.Outlines();
    ground.faceColor = FaceColor;
    ground.color = [&](Vector3 point, Vector3 normal) { return GroundColor(vale, point, normal); };
    std::vector<Model> models{Model("VillageLand"), Model("VillageMountains")};
    for (Model& model : models) model.castsShadow = false;
    // The split lies 7 into the rock, so the first cliff's foot belongs to the land.
    ground.AddTo([&](Vector2 place) -> Model& { return models[vale.Beyond(place) > 7 ? 1 : 0]; }, "Ground",
                 surfaces::Ground);
    models[0].UnwrapFromAbove(LandHalf);
    return models;
}

Model StreamAndLake(const Vale& vale) {
    Water water{.level = WaterLevel, .shallow = Rgb(0xA6DCD6), .deep = Rgb(0x3E8FA8), .depth = 1.2f};
    water.shallow.a = 0.35f;
    water.deep.a = 0.8f;
    // Over takes the finished height, beds included, so the water follows the same banks as the
    // ground.
    Model model = water.Over("VillageWater", LandHalf, [&](Vector2 place) { return vale.Height(place); });
    model.Add("Waterfall", water.material, Waterfall(vale));
    return model;
}

}

std::vector<Model> MakeVillageLand(const Rails& rails) {
    // The models are complete before the Vale goes, as the functions passed on refer to it.
    Vale vale(rails);
    std::vector<Model> models = GroundAndMountains(vale);
    models.push_back(StreamAndLake(vale));
    return models;
}

}
