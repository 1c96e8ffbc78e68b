/*
 * Builds a miniature island as a set of models: land split into zones, glowing zone borders, sea,
 * river, buildings, a ship and clouds. Almost everything is computed from functions of a place on
 * the plane, where the y of a Vector2 is the z of the world. WorldLand answers how high the ground
 * is and how far a place lies from water, roads and canyon, and those same answers shape, colour
 * and plant the land. MakeWorldModel makes one WorldLand and hands it to the terrain and the other
 * builders, so that all of them agree on the ground, and shrinks the models together at the end.
 */
#include "demo/tools/art/WorldModel.h"

#include <algorithm>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Terrain.h"
#include "demo/tools/art/Water.h"
#include "demo/tools/art/Way.h"
#include "engine/base/Random.h"

// Built some 200 units wide, and made smaller in the end.
namespace engine::art {

using namespace palette;

namespace {

constexpr float Smaller = 0.045f;
constexpr float IslandHalf = 115;
constexpr Vector2 IslandRadii{104, 68};
// The sea lies around 0 and the river bed at -1.6, so this level leaves the river 2.2 deep and a
// little above the sea.
constexpr float RiverLevel = 0.6f;

// These places are shared by the height, the roads, the woods and the buildings, which follow when
// one is moved. The inner points of the roads and the river are plain numbers and do not follow.
constexpr Vector2 Village{-14, -16};
constexpr Vector2 Lake{30, -38};
constexpr Vector2 Mill{-46, -30};
constexpr Vector2 RuinHill{20, 24};
constexpr Vector2 CaveMouth{-42, 9};
constexpr Vector2 GorgeMouth{62, -20};

// Land belongs to the zone whose middle is nearest, counted in these radii.
struct ZoneRegion {
    // Becomes part of the model names, as in WorldMapVale and WorldMapValeGlow.
    const char* name;
    Vector2 center;
    Vector2 radii;
};
// The numbers are indices into ZoneRegions, so both must keep the same order.
enum RegionNumber : size_t { ValeRegion, MountainRegion, GorgeRegion };
constexpr ZoneRegion ZoneRegions[] = {
    {"Vale", {-2, -18}, {58, 40}}, {"Mountain", {-54, 34}, {44, 42}}, {"Gorge", {66, 10}, {35, 42}}};

// Dividing by the radii lets a wide zone reach further. The place {36, 0} is 42 units from the
// middle of the Vale and 32 from that of the Gorge, but in radii it is 0.80 against 0.89, so it
// belongs to the Vale. Every place gets a zone, even out at sea.
size_t RegionAt(Vector2 place) {
    auto distance = [&](const ZoneRegion& region) {
        Vector2 way = place - region.center;
        return Vector2{way.x / region.radii.x, way.y / region.radii.y}.Length();
    };
    return std::ranges::min_element(ZoneRegions, {}, distance) - ZoneRegions;
}

struct Peak {
    Vector2 center;
    float radius;
    float height;
};
constexpr Peak Peaks[] = {{{-50, 36}, 36, 46}, {{-76, 24}, 25, 27}, {{-22, 47}, 24, 25}, {{-42, 19}, 17, 17}};

// How far it is from the coast, negative in the sea.
float Inland(Vector2 place) {
    float share = Vector2{place.x / IslandRadii.x, place.y / IslandRadii.y}.Length();
    // Without the bumps this is 0 on the ellipse of IslandRadii and 68 in the middle. It is scaled
    // by the shorter radius, so along x one unit of it covers about 1.5 units of ground; halfway
    // out at {52, 0} it is 34.
    return (1 - share) * IslandRadii.y + Bumps(place, 34, 201) * 9 + Bumps(place, 13, 202) * 4;
}

// Strips of corn and beets beside the mill.
struct Fields {
    static constexpr Vector2 Corner{-47, -48};
    static constexpr Vector2 Strip{4.6f, 13};
    static constexpr int Count = 6;

    // The number of the strip, or -1.
    static int At(Vector2 place) {
        // Counts from the corner: {-40, -40} is {7, 8} away from it, and 7 / 4.6 gives strip 1.
        // Places right on the outer edge are outside.
        Vector2 way = place - Corner;
        bool isIn = way.x > 0 && way.x < Strip.x * Count && way.y > 0 && way.y < Strip.y;
        return isIn ? static_cast<int>(way.x / Strip.x) : -1;
    }
    static void AddOutlines(std::vector<Vector2>& points) {
        for (int i = 0; i <= Count; i++) {
            // Six points per line, from 0 to 13 in steps of 2.6. The extra 0.1 keeps the last
            // point when the sum of the steps comes out slightly above 13.
            for (float along = 0; along < Strip.y + 0.1f; along += Strip.y / 5) {
                points.push_back(Corner + Vector2{Strip.x * static_cast<float>(i), along});
            }
        }
    }
};

// Holds the paths of river, roads and canyon, and derives all else from them on demand. Height and
// the distances depend on the place alone, so they may be asked in any order and give the same
// answer each time.
class WorldLand {
public:
    // Layers are put on in order, and later ones win: the shore and low hills, the two mounds, the
    // mountains, the flat ground before the cave, the gorge, and last the water, which therefore
    // cuts through all the rest. Roads do not change the height.
    float Height(Vector2 place) const {
        float inland = Inland(place);
        float height =
            Lerp(-5, 1.5f, Rise(inland, -6, 3)) + Rise(inland, 3, 18) * (1.7f + 1.3f * Bumps(place, 24, 203));
        height += 5 * (1 - Rise((place - RuinHill).Length(), 7, 17)) + 4 * (1 - Rise((place - Mill).Length(), 3, 13));
        // The factor takes the mountains down to nothing at the coast, since two of the peaks have
        // radii that reach out to it.
        height += MountainHeight(place) * Rise(inland, 1, 15);
        // The cave is in a straight face of rock.
        float before = (1 - Rise(std::abs(place.x - CaveMouth.x), 5, 9)) * (1 - Rise(place.y - CaveMouth.y, 0, 1.5f)) *
                       Rise(place.y - CaveMouth.y, -20, -9);
        // Up to 5 units to either side of the mouth the ground is flat at 3.4. Behind the mouth
        // the mountain returns within 1.5 units, which makes the upright face that the arch stands
        // against.
        height = Lerp(height, 3.4f, before);
        height = GorgeHeight(place, height, inland);
        // The bed is reached 1 unit inside the water's edge and the untouched land 2.4 units
        // outside it. Outlines puts rows of points at these same distances, so change both
        // together.
        return Lerp(-1.6f, height, Rise(WaterDistance(place), -1, 2.4f));
    }

    // Negative in the river and the lake.
    float WaterDistance(Vector2 place) const {
        // The river runs through the middle of the lake, so the smaller distance joins them into
        // one water. The bumps keep the lake from being a plain circle of radius 11.
        return std::min(_river.EdgeDistance(place), (place - Lake).Length() - 11 + Bumps(place, 9, 205) * 3);
    }
    // Negative on them.
    float RoadDistance(Vector2 place) const { return Way::EdgeDistance(_roads, place); }
    // Negative on its floor.
    float CanyonDistance(Vector2 place) const { return _canyon.EdgeDistance(place) - Bumps(place, 7, 206); }

    // Points for the terrain along lines where height or colour changes quickly. The distances
    // repeat the limits used elsewhere: -1 and 2.4 for the river bed, 0 and 0.6 for the edge of a
    // road in MeadowAt, 0 and 2.2 for the canyon walls in GorgeHeight.
    std::vector<Vector2> Outlines() const {
        std::vector<Vector2> points;
        Fields::AddOutlines(points);
        _river.AddRows(points, 2.4f, {-1, 0.6f, 2.4f});
        for (const Way& road : _roads) road.AddRows(points, 2.4f, {0, 0.6f});
        AddContour(points, IslandHalf, 2.2f, [&](Vector2 place) { return CanyonDistance(place); });
        AddContour(points, IslandHalf, 2.2f, [&](Vector2 place) { return CanyonDistance(place) - 2.2f; });
        return points;
    }

private:
    // Takes the highest peak at a place instead of the sum, so overlapping peaks do not pile up.
    // Halfway down the first one the share is 0.5, and 46 * 0.5^1.25 gives about 19. Away from all
    // peaks the result is 0, ridges included.
    static float MountainHeight(Vector2 place) {
        float highest = 0;
        for (const Peak& peak : Peaks) {
            // The limit at 0 must come before the power, since a negative number to the power of
            // 1.25 is not a number.
            float share = std::max(1 - (place - peak.center).Length() / peak.radius, 0.0f);
            highest = std::max(highest, peak.height * std::pow(share, 1.25f));
        }
        // Ridges that run down from the top.
        float ridge = 1 - 2 * std::abs(Bumps(place, 11, 204));
        return highest * (0.86f + 0.26f * ridge + 0.1f * Bumps(place, 4, 207));
    }

    // A high plain with two steps, and what a river has cut into it.
    float GorgeHeight(Vector2 place, float height, float inland) const {
        // The plain is an ellipse of 29 by 35 around this point. Inside is 1 in its middle and 0
        // at its rim; the first step of 8 is at the rim and the second of 7 about a fifth of the
        // way in.
        Vector2 way = place - Vector2{67, 16};
        float inside = 1 - Vector2{way.x / 29, way.y / 35}.Length() + 0.12f * Bumps(place, 13, 208);
        float plain = 8 * Rise(inside, 0, 0.07f) + 7 * Rise(inside, 0.2f, 0.27f) + 1.2f * Bumps(place, 8, 209);
        height += plain * Rise(inside, 0, 0.1f) * Rise(inland, 2, 10);
        // Comes after the plain is added, so that the floor stays at 2.2 however high the land
        // around it is.
        return Lerp(2.2f, height, Rise(CanyonDistance(place), 0, 2.2f));
    }

    Way _river{{{-27, 28}, {-14, 15}, {-3, 8}, {7, -2}, {13, -15}, {20, -27}, {30, -38}, {40, -49}, {47, -66}}, 1.9f};
    // The second road meets the river at {13, -15}, a point that both paths contain, and the
    // bridge in Buildings stands there by the same numbers. Move all three together.
    std::vector<Way> _roads{{{Village, {-25, -9}, {-36, -4}, CaveMouth}, 1.1f},
                            {{Village, {0, -19}, {13, -15}, {32, -16}, {48, -24}, GorgeMouth}, 1.1f},
                            {{{30, -16}, {29, 0}, {23, 12}, RuinHill}, 0.9f},
                            {{Village, {-30, -25}, Mill}, 0.9f}};
    Way _canyon{{GorgeMouth, {61, -8}, {66, 4}, {72, 14}, {68, 27}, {72, 40}}, 5};
};

// The colour of a whole face, or none to leave it to the soft colours of MeadowAt. The order of
// the tests matters: crops come before everything else, and low ground is let go before any rock
// is considered.
std::optional<Color> RockAt(Vector3 center, Vector3 normal) {
    Vector2 place{center.x, center.z};
    constexpr Color Crops[] = {Rgb(0xE9C95C), Rgb(0x8FB24A), Rgb(0xD9A94E)};
    if (int field = Fields::At(place); field >= 0) return Varied(Crops[field % 3], center);
    bool isGorge = RegionAt(place) == GorgeRegion;
    float own = Noise(center * 1.7f);
    // Banks and beaches are as soft as the meadows.
    if (center.y < 3.5f) return std::nullopt;
    // Snow lies where it is not too steep.
    if (!isGorge && center.y + 5 * own > 25) return Lerp(Rgb(0xC9D6E6), White, 0.5f + 0.5f * normal.y);
    // A normal above 0.8 means a slope under about 37 degrees. In the gorge all such faces are
    // left soft, elsewhere only those below a wavering line around 13, so that flat places high on
    // the mountain stay rock.
    if (normal.y > 0.8f && (isGorge || center.y < 13 + 4 * own)) return std::nullopt;
    if (isGorge) {
        // The height is divided by 1.6 but the place by 40, so the noise changes quickly upwards
        // and hardly sideways, which gives level bands in the walls.
        float layer = Noise({place.x / 40, center.y / 1.6f, place.y / 40});
        return Lerp(Rgb(0x8A4F44), Rgb(0xD8976A), std::clamp(0.5f + 0.6f * layer + 0.15f * own, 0.0f, 1.0f));
    }
    Color rock = Lerp(Rgb(0x7C7F8A), Rgb(0xB3AFA6), std::clamp(0.5f + 0.5f * own + 0.3f * normal.y, 0.0f, 1.0f));
    return Lerp(rock, DarkGrass, 0.3f * (1 - Rise(center.y, 6, 14)));
}

// Each step paints over the one before: meadow, zone, sand near the coast, road, glow, and at last
// the colour of the bed. The bed comes last so that roads and sand vanish under water.
Color MeadowAt(const WorldLand& land, Vector3 point) {
    Vector2 place{point.x, point.z};
    float tone = std::clamp(0.5f + 0.4f * Bumps(place, 14, 211) + 0.35f * Bumps(place, 4, 212), 0.0f, 1.0f);
    Color color = Lerp(Rgb(0x6A9A48), Rgb(0x9CC25C), tone);
    if (RegionAt(place) == MountainRegion) color = Lerp(color, DeepLeaf, 0.25f);
    if (RegionAt(place) == GorgeRegion) color = Lerp(Rgb(0xB98F55), Rgb(0xD9B973), tone);
    color = Lerp(Rgb(0xE8D49A), color, Rise(Inland(place), 2, 6));
    color = Lerp(Rgb(0xE3D3A6), color, Rise(land.RoadDistance(place), 0, 0.6f));
    // Behind its gate the gorge glows.
    if (land.CanyonDistance(place) < 0.3f && point.y < 4) {
        // The gate stands 5 units behind the mouth, in the middle of this change from 3 to 7, so
        // the glow starts under the arch.
        color = Lerp(color, Rgb(0x7C50C4), Rise(place.y - GorgeMouth.y, 3, 7));
    }
    return Lerp(Rgb(0x5E8C84), color, Rise(point.y, -1, 0.8f));
}

Solid SmallHouse(Color roof) {
    Solid house = Gabled(1.6f, 1.7f, 1.5f, 4, Plaster);
    for (float side : {-1.0f, 1.0f}) {
        // One slope of the roof is drawn and mirrored by the scale of -1 for the other side.
        house.Add(Slice({{0, 3.25f}, {2.1f, 1.3f}, {2.1f, 1.7f}, {0, 3.65f}}, 4.6f, roof).Place({}, {}, {side, 1, 1}));
        house.Add(Box({side * 0.95f, 0.65f, 2}, {0.5f, 0.6f, 0.12f}, DarkWood));
        for (float z : {-1.0f, 1.0f}) house.Add(Box({side * 1.6f, 0.65f, z}, {0.12f, 0.6f, 0.55f}, DarkWood));
    }
    house.Add(Box({0, 0, 2}, {0.7f, 1.25f, 0.14f}, Wood));
    return house.Add(Box({0.8f, 2, -1.1f}, {0.55f, 1.8f, 0.55f}, Stone));
}

Solid SmallChapel() {
    constexpr Color Slates = Rgb(0x4C6E94);
    Solid chapel = SmallHouse(Slates);
    chapel.Add(Box({0, 0, 2.6f}, {1.9f, 4.6f, 1.9f}, Plaster));
    // Four sides make a pyramid, and the turn of 45 degrees lines it up with the square tower.
    chapel.Add(Turned({{1.65f, 4.5f}, {0, 8}}, 4, Slates).Facet().Place({0, 0, 2.6f}, {0, 45, 0}));
    chapel.Add(Box({0, 7.7f, 2.6f}, {0.18f, 1.1f, 0.18f}, Gold));
    for (float y : {0.0f, 2.8f}) chapel.Add(Box({0, y, 3.56f}, {0.7f, 1.2f, 0.12f}, DarkWood));
    return chapel;
}

// Its sails are in the template, since they turn.
Solid SmallMill() {
    Solid mill = Turned({{1.9f, -0.6f}, {1.25f, 4.6f}}, 8, Plaster).Facet();
    mill.Add(Turned({{1.6f, 4.5f}, {1.2f, 5.4f}, {0, 6.3f}}, 8, Tile).Facet());
    return mill.Add(Box({0, 0, 1.6f}, {0.8f, 1.3f, 0.4f}, Wood))
        .Add(Box({0, 2.6f, 1.5f}, {0.5f, 0.6f, 0.2f}, DarkWood));
}

Solid SmallRuin() {
    constexpr Color Old = Rgb(0xD3CBB4);
    Solid ruin;
    constexpr int Columns = 9;
    for (int i = 0; i < Columns; i++) {
        float angle = 2 * Pi * static_cast<float>(i) / Columns, height = 3.1f + 1.9f * Noise({angle * 3, 5, 1});
        Vector3 at{5.4f * std::cos(angle), 0, 5.4f * std::sin(angle)};
        ruin.Add(Turned({{0.62f, -1}, {0.5f, height}, {0, height + 0.02f}}, 6, Varied(Old, at)).Place(at));
        ruin.Add(Box(at + Vector3{0, -0.3f, 0}, {1.5f, 0.6f, 1.5f}, Old));
        if (i % 3 == 0) ruin.Add(Box(at + Vector3{0, height, 0}, {1.5f, 0.45f, 1.5f}, Old));
    }
    ruin.Add(Turned({{3, -0.5f}, {2.8f, 0.5f}, {0, 0.52f}}, 10, Stone).Facet());
    // A tower that has lost its roof.
    Solid tower = Turned({{1.7f, -1}, {1.5f, 6.4f}, {1.05f, 6.4f}, {1, 4}, {0, 4.02f}}, 8, Old).Facet();
    // Slants the broken rim: at 6.4 high and 1.5 out it ends up between 5.05 and 7.75. The limit
    // of 5 leaves the floor inside, at 4, level. This must happen before the tower is placed,
    // while x is still counted from its own middle, and the faces are made flat again afterwards
    // because they have tilted.
    for (Vertex& vertex : tower.vertices) {
        if (vertex.position.y > 5) vertex.position.y += 0.9f * vertex.position.x;
    }
    return ruin.Add(tower.Facet().Place({-1, 0, 6}));
}

// Stones around a dark way in, which leads to the north.
Solid SmallArch(float half, float height, Color stone, Color dark) {
    Solid arch = Slice({{-half, -1},
                        {half, -1},
                        {half, height * 0.55f},
                        {half * 0.6f, height * 0.9f},
                        {0, height},
                        {-half * 0.6f, height * 0.9f},
                        {-half, height * 0.55f}},
                       1.2f, dark);
    constexpr int Stones = 9;
    for (int i = 0; i < Stones; i++) {
        // Divided by one less than the count, so that the first and last stones sit at 0 and 180
        // degrees, where they overlap the tops of the two pillars.
        float angle = Pi * static_cast<float>(i) / (Stones - 1);
        Vector3 at{half * 1.12f * std::cos(angle), height * (0.5f + 0.52f * std::sin(angle)) - 0.5f, -0.3f};
        arch.Add(Box(at, {1.3f, 1.2f, 1.7f}, stone, {0, 0, angle * RadiansToDegrees}));
    }
    for (float side : {-1.0f, 1.0f})
        arch.Add(Box({side * half * 1.12f, -1, -0.3f}, {1.3f, height * 0.55f + 1, 1.7f}, stone));
    return arch;
}

Solid SmallShip() {
    Solid ship =
        Slice({{-3.2f, 1.9f}, {-2.2f, -0.3f}, {2.2f, -0.3f}, {3.9f, 1.9f}, {1.5f, 1.3f}, {-1.8f, 1.3f}}, 1.9f, Wood);
    for (float x : {-1.1f, 1.3f}) {
        ship.Add(Box({x, 1, 0}, {0.25f, 5.4f, 0.25f}, DarkWood));
        for (float side : {-0.3f, 0.3f})
            ship.Add(Box({x + 0.3f, 2.3f, 0}, {0.2f, 3.3f, 3.6f}, Parchment, {0, 0, side * 20}));
    }
    return ship.Add(Box({-0.8f, 6.2f, 0}, {1, 0.6f, 0.1f}, Red));
}

// The place only varies the colour; moving the tree there is left to the caller.
Solid SmallTree(bool isPine, Vector3 at) {
    Solid tree = Turned({{0.28f, -0.5f}, {0.22f, 1.1f}}, 4, DarkWood);
    if (isPine) {
        Color color = Varied(Rgb(0x3F7656), at, 0.25f);
        tree.Add(Turned({{1.25f, 0.7f}, {0, 2.9f}}, 6, color));
        return tree.Add(Turned({{0.9f, 2}, {0, 4.1f}}, 6, Lerp(color, Rgb(0x8DBB78), 0.3f)));
    }
    Color color = Varied(Rgb(0x5B9440), at, 0.3f);
    return tree.Add(Turned({{0.5f, 0.8f}, {1.3f, 1.5f}, {1.1f, 2.5f}, {0, 3.2f}}, 6, color)
                        .Gradient(0.5f, Rgb(0xA8B8A0), 3, Rgb(0xFFFFE0)));
}

// Throws places at random and keeps those that pass. The seed is fixed, so the woods are the same
// on each run. It ends at 330 trees or after 6000 tries, whichever comes first.
Solid Woods(const WorldLand& land) {
    Random random(7);
    Solid woods;
    std::vector<Vector2> trees;
    for (int i = 0; i < 6000 && trees.size() < 330; i++) {
        Vector2 place{random.Between(-95.0f, 95.0f), random.Between(-62.0f, 62.0f)};
        // Size and turn are drawn before the tests, so each try uses up the same four numbers and
        // a changed rule does not shift the places tried later.
        float height = land.Height(place), size = random.Between(1.0f, 1.5f), turn = random.Between(0.0f, 90.0f);
        size_t region = RegionAt(place);
        // Keeps trees off water, roads, canyon, buildings and crops. The 15 units around the
        // village leave room for its homes, which lie up to 11.3 from its middle. The last test
        // compares with a spot 1.4 units away and so refuses slopes of about 45 degrees or more.
        bool hasRoom = Inland(place) > 6 && land.WaterDistance(place) > 3.5f && land.RoadDistance(place) > 2.2f &&
                       land.CanyonDistance(place) > 5 && (place - Village).Length() > 15 &&
                       (place - RuinHill).Length() > 10 && (place - Mill).Length() > 6 && Fields::At(place) < 0 &&
                       height < 15 && std::abs(land.Height(place + Vector2{1, 1}) - height) < 1.4f;
        if (!hasRoom || Bumps(place, 17, 213) < (region == GorgeRegion ? 0.35f : -0.05f)) continue;
        if (std::ranges::any_of(trees, [&](Vector2 other) { return (other - place).Length() < 2.4f; })) continue;
        trees.push_back(place);
        Vector3 at{place.x, height, place.y};
        bool isPine = region == MountainRegion || Bumps(place, 21, 214) > 0.2f;
        woods.Add(SmallTree(isPine, at).Place(at, {0, turn, 0}, Vector3{1, 1, 1} * size));
    }
    return woods;
}

Solid Shards(Color color, int count, float turn) {
    Solid shards;
    for (int i = 0; i < count; i++) {
        // Each further shard leans more and is smaller: with four the leans are 12, 28, 44 and 60
        // degrees and the sizes 1, 0.83, 0.66 and 0.49. The size passes below 0 at the seventh, so
        // keep the count at six or less.
        float lean = 12 + 16 * static_cast<float>(i), size = 1 - 0.17f * static_cast<float>(i);
        Solid shard = Turned({{0.4f, -0.5f}, {0.55f, 1}, {0, 3.2f}}, 5, color).Facet();
        for (Vertex& vertex : shard.vertices) {
            vertex.color = Lerp(color, White, std::clamp(0.3f + 0.4f * vertex.normal.x, 0.0f, 0.8f));
        }
        // Leaning and turning are two separate steps, so that the shards lean out in different
        // directions around a common foot.
        shards.Add(shard.Place({}, {lean, 0, 0}, Vector3{1, 1, 1} * size)
                       .Place({}, {0, turn + 130 * static_cast<float>(i), 0}));
    }
    return shards;
}

Model Buildings(const WorldLand& land) {
    Solid things, lights;
    // Sets a thing on the ground at its place, by the height at its middle alone.
    auto stand = [&](Solid& into, Solid thing, Vector2 place, float turn, float size) {
        into.Add(thing.Place({place.x, land.Height(place), place.y}, {0, turn, 0}, Vector3{1, 1, 1} * size));
    };
    struct Home {
        Vector2 place;
        float turn;
        Color roof;
    };
    constexpr Color Reeds = Rgb(0xC9A85C);
    for (const auto& [place, turn, roof] : {Home{{-9, 6.5f}, 165, Tile},
                                            {{1, 8}, 195, Tile},
                                            {{9.5f, 3}, 240, Reeds},
                                            {{-11, -2.5f}, 110, Rgb(0x52718C)},
                                            {{9, -5.5f}, 300, Tile},
                                            {{-6.5f, -9}, 150, Reeds},
                                            {{3, -9.5f}, 200, Tile}}) {
        stand(things, SmallHouse(roof), Village + place, turn, 1.45f);
    }
    stand(things, SmallChapel(), Village + Vector2{-2, 0.5f}, 190, 1.5f);
    stand(things, SmallMill(), Mill, 180, 1.6f);
    stand(things, SmallRuin(), RuinHill, 0, 1.2f);
    // The bridge.
    things.Add(Box({13, 1.6f, -15}, {8, 0.6f, 3.4f}, Wood, {0, -8, 0}));
    for (float side : {-1.5f, 1.5f}) things.Add(Box({13, 2.2f, -15 + side}, {8, 0.7f, 0.4f}, DarkWood, {0, -8, 0}));
    // The way into the cave, with lanterns.
    stand(things, SmallArch(3, 7, Rgb(0xB0AAA0), Ink), CaveMouth + Vector2{0, 0.4f}, 0, 1);
    for (float side : {-1.0f, 1.0f}) {
        stand(lights, Box({0, 2.6f, 0}, {0.9f, 1.1f, 0.9f}, Warm), CaveMouth + Vector2{side * 5.2f, -2}, 0, 1);
        stand(things, Box({0, -0.5f, 0}, {0.5f, 3.1f, 0.5f}, DarkWood), CaveMouth + Vector2{side * 5.2f, -2}, 0, 1);
    }
    // The gate of the trial, and what shines in its gorge.
    stand(things, SmallArch(3.6f, 9, Rgb(0x6B5A78), Rgb(0x2A1E40)), GorgeMouth + Vector2{0, 5}, 0, 1);
    struct Cluster {
        Vector2 place;
        float size;
    };
    for (const auto& [place, size] : {Cluster{{57.5f, -13}, 1.3f},
                                      {{68.5f, -2}, 1.5f},
                                      {{64, 9}, 1.6f},
                                      {{76, 13}, 1.5f},
                                      {{67, 21}, 1.7f},
                                      {{72, 29}, 1.6f},
                                      {{69, 36}, 1.8f}}) {
        stand(lights, Shards(Rgb(0xCF9CFF), 4, place.x * 40), place, 0, size);
    }
    Model model("WorldMapThings");
    model.Add("Things", {"things"}, std::move(things));
    model.Add("Woods", {"things"}, Woods(land));
    model.Add("Lights", {.name = "lights", .shines = true}, std::move(lights));
    return model;
}

// The first place on the way out from a point for which the condition fails.
float Reach(Vector2 from, float angle, const std::function<bool(Vector2 place)>& holds) {
    float far = 1;
    while (far < 200 && holds(from + Vector2{std::cos(angle), std::sin(angle)} * far)) far += 0.25f;
    return far;
}

// A strip along a line around a point, which is told by its distances, and its colours from the inside to the outside.
struct Band {
    struct Row {
        // From the line, and above the ground.
        float out;
        float up;
        Color color;
    };

    Vector2 center;
    std::vector<float> distances;

    // Makes one ring of points per row. The first point is repeated at the end of each ring to
    // close it, hence one column more than there are distances. There must be at least one
    // distance, since the index is taken modulo their number.
    Solid Along(const std::vector<Row>& rows, const std::function<float(Vector2 place)>& ground) const {
        Solid band;
        for (const Row& row : rows) {
            for (size_t i = 0; i <= distances.size(); i++) {
                // Clockwise, so that the grid is seen from above and outside.
                float angle = -2 * Pi * static_cast<float>(i) / static_cast<float>(distances.size());
                float far = distances[i % distances.size()] + row.out;
                Vector2 place = center + Vector2{std::cos(angle), std::sin(angle)} * far;
                band.vertices.push_back({{place.x, ground(place) + row.up, place.y}, {0, 1, 0}, row.color});
            }
        }
        return band.AddGrid(static_cast<uint32_t>(rows.size()), static_cast<uint32_t>(distances.size() + 1));
    }
};

// Measures the distance in each direction, turning the same way as Along so that the indices
// match. Averaging five neighbours smooths the steps of Reach and rounds sharp corners.
Band BandAround(Vector2 center, int count, const std::function<bool(Vector2 place)>& holds) {
    std::vector<float> raw;
    for (int i = 0; i < count; i++)
        raw.push_back(Reach(center, -2 * Pi * static_cast<float>(i) / static_cast<float>(count), holds));
    Band band{center, {}};
    for (int i = 0; i < count; i++) {
        float sum = 0;
        // Adding the count keeps the index from going below 0: for 240 directions, i = 0 and k =
        // -2 give 238.
        for (int k = -2; k <= 2; k++) sum += raw[(i + k + count) % count];
        band.distances.push_back(sum / 5);
    }
    return band;
}

// Facets that grow lighter towards the coast, with surf.
Model Sea() {
    constexpr int Columns = 90;
    std::vector<float> rings;
    // The first ring lies well under the land, at about 19 inland before the bumps, so no gap
    // shows at the coast. Rings are close together near the shore and grow by 1.22 each further
    // out, where less detail is needed.
    for (float ring = 0.72f; ring < 1.6f; ring += 0.06f) rings.push_back(ring);
    for (float ring = 1.6f; ring < 7; ring *= 1.22f) rings.push_back(ring);
    Solid sea;
    for (float ring : rings) {
        for (int i = 0; i <= Columns; i++) {
            float angle = -2 * Pi * static_cast<float>(i) / Columns;
            Vector2 place = Vector2{std::cos(angle) * IslandRadii.x, std::sin(angle) * IslandRadii.y} * ring;
            float out = -Inland(place);
            Color color = Lerp(Rgb(0x8FE0D6), Rgb(0x45AEC4), Rise(out, 0, 12));
            color = Lerp(color, Rgb(0x2B7FB0), Rise(out, 8, 45));
            color = Lerp(color, Rgb(0x2A6AA4), Rise(out, 40, 130));
            color = Lerp(color, Varied(color, {place.x, 0, place.y}, 0.3f), 0.4f);
            // The first and last columns are the same line, so both are held at 0 and the seam
            // cannot open.
            float wave = i == Columns ? 0 : 0.5f * Bumps(place, 5, 221);
            sea.vertices.push_back({{place.x, i == 0 ? 0 : wave, place.y}, {0, 1, 0}, color});
        }
    }
    sea.AddGrid(static_cast<uint32_t>(rings.size()), Columns + 1).Facet();
    Band coast = BandAround({}, 240, [](Vector2 place) { return Inland(place) > -0.5f; });
    Color foam = White, inner = White, outer = White;
    foam.a = 0.75f;
    inner.a = outer.a = 0;
    // Lies at 0.7 to stay above the waves, and fades to nothing on both sides.
    Solid surf = coast.Along({{-2.5f, 0.7f, inner}, {0, 0.7f, foam}, {0.9f, 0.7f, foam}, {3, 0.7f, outer}},
                             [](Vector2) { return 0.0f; });
    Model model("WorldMapSea");
    model.castsShadow = false;
    model.Add("Sea", {"sea"}, std::move(sea));
    model.Add("Surf", {.name = "surf", .blends = true}, std::move(surf));
    return model;
}

// The border of a zone, from which light rises.
Model ZoneGlow(const WorldLand& land, size_t region) {
    // Moves the line inwards. Its outer edge ends 0.4 inside the border, so the lines of
    // neighbouring zones stay apart.
    constexpr float Inset = 1.5f;
    Band border = BandAround(ZoneRegions[region].center, 160,
                             [&](Vector2 place) { return RegionAt(place) == region && Inland(place) > 1; });
    // Where the border crosses water it follows the surface instead of the bed.
    auto ground = [&](Vector2 place) { return std::max(land.Height(place), RiverLevel); };
    constexpr Color Line = Rgb(0xFFF3C4);
    Color low = PaleGold, high = PaleGold;
    low.a = 0.85f;
    high.a = 0;
    // The second and third rows share a place but not a colour, which gives the line a sharp inner
    // edge beside the fading glow.
    Solid glow = border.Along({{-Inset - 6, 0.5f, high},
                               {-Inset - 0.5f, 0.5f, low},
                               {-Inset - 0.5f, 0.5f, Line},
                               {-Inset + 1.1f, 0.5f, Line}},
                              ground);
    Solid curtain = border.Along({{-Inset, 0.4f, low}, {-Inset, 14, high}}, ground);
    glow.Add(curtain);
    // Swapping two corners of each triangle turns it around. Added once each way, the curtain can
    // be seen from inside and outside the zone.
    for (size_t i = 0; i < curtain.indices.size(); i += 3) std::swap(curtain.indices[i], curtain.indices[i + 1]);
    glow.Add(curtain);
    Model model(std::string("WorldMap") + ZoneRegions[region].name + "Glow");
    model.castsShadow = false;
    model.Add("Glow", {.name = "glow", .shines = true, .blends = true}, std::move(glow));
    return model;
}

Model RiverAndLake(const WorldLand& land) {
    Water water{.level = RiverLevel, .shallow = Rgb(0x8FDDE0), .deep = Rgb(0x3E9CC0), .depth = 2, .spacing = 2.2f};
    water.shallow.a = 0.85f;
    water.deep.a = 0.95f;
    // Beyond the coast the ground is given as 115, far above the water level, so that the river's
    // surface ends there and does not cover the sea.
    return water.Over("WorldMapRiver", IslandHalf,
                      [&](Vector2 place) { return Inland(place) > 0 ? land.Height(place) : IslandHalf; });
}

// Balls in a heap, some 4 units wide.
Solid SmallCloud(Random& random) {
    Clay clay;
    clay.On(0, White);
    for (float at = -1.5f; at <= 1.5f; at += 0.5f) {
        // Balls shrink towards the ends: 0.8 in the middle and 0.35 at 1.5 to either side, before
        // the random factor.
        float ball = (0.8f - 0.2f * at * at) * random.Between(0.75f, 1.2f);
        clay.Add(Ball({at, ball * 0.4f, random.Between(-0.4f, 0.4f)}, Vector3{1, 0.9f, 1} * ball), 0.04f);
    }
    return clay.Mesh(0.3f).Gradient(-0.4f, Rgb(0xB4CBE4), 0.5f, White);
}

Model CloudsAround() {
    struct Heap {
        Vector3 place;
        float size;
    };
    // One row of random numbers serves all the heaps in turn, so adding or removing a heap changes
    // the shape of those after it.
    Random random(23);
    Solid clouds;
    for (const auto& [place, size] : {Heap{{-128, 18, -52}, 15},
                                      {{-104, 14, -84}, 11},
                                      {{-146, 22, 10}, 13},
                                      {{132, 18, -50}, 14},
                                      {{106, 13, -86}, 12},
                                      {{146, 20, 26}, 13},
                                      {{-112, 24, 92}, 15},
                                      {{-40, 22, 118}, 13},
                                      {{44, 22, 112}, 14},
                                      {{118, 24, 88}, 14},
                                      {{20, 8, -104}, 9}}) {
        clouds.Add(SmallCloud(random).Place(place, {0, random.Between(-25.0f, 25.0f), 0}, {size, size * 0.8f, size}));
    }
    Model model("WorldMapClouds");
    model.Add("Clouds", {"clouds"}, std::move(clouds));
    return model;
}

}

std::vector<Model> MakeWorldModel() {
    WorldLand land;
    Terrain ground;
    ground.half = IslandHalf;
    ground.height = [&](Vector2 place) { return land.Height(place); };
    ground.spacing = [&](Vector2 place) { return RegionAt(place) == ValeRegion ? 3.0f : 2.5f; };
    ground.outlines = land.Outlines();
    // Height has come down to the flat sea floor at -6, so there is nothing more to show further
    // out.
    ground.covers = [](Vector2 place) { return Inland(place) > -6; };
    ground.faceColor = RockAt;
    ground.color = [&](Vector3 point, Vector3) { return MeadowAt(land, point); };
    std::vector<Model> models;
    // These must be the first models in the list, in the order of ZoneRegions, because the terrain
    // picks its model by the number from RegionAt. The other models are added only after the
    // terrain is done, as growing the list would move the ones it refers to.
    for (const ZoneRegion& region : ZoneRegions) models.emplace_back(std::string("WorldMap") + region.name);
    ground.AddTo([&](Vector2 place) -> Model& { return models[RegionAt(place)]; }, "Ground", {"land"});
    for (size_t i = 0; i < std::size(ZoneRegions); i++) models.push_back(ZoneGlow(land, i));
    models.push_back(Sea());
    models.push_back(RiverAndLake(land));
    models.push_back(Buildings(land));
    models.emplace_back("WorldMapShip").Add("Ship", {"things"}, SmallShip());
    models.push_back(CloudsAround());
    // All models shrink by the same factor about the same origin, so they still fit together; the
    // 208 units between the coasts become about 9.4.
    for (Model& model : models) model.Enlarge(Smaller);
    return models;
}

}
