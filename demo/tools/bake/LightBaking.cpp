/*
 * Bakes the light that lamps throw at night into two pictures, one for the ground and one for
 * props. Lamps and ground come from the live scene, so props, markers and colliders must stand
 * there before BakeLight runs. A triangle is drawn at its coordinates for baked light, and the
 * points it covers sum up the lamps near them, with rays against colliders for the shadows. All
 * ground shares one square, while a prop near lamps gets a small one of its own in a grid. The
 * ground's picture goes in first, since GroundMap and PropsMap are places in the list.
 */
#include "demo/tools/bake/LightBaking.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <optional>

#include "client/data/VantaConst.h"
#include "client/zone/streaming/AdditionalStreamingData.h"
#include "client/zone/streaming/DayNightController.h"
#include "demo/tools/LightSide.h"
#include "demo/tools/bake/Props.h"
#include "engine/base/Color.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/object/Scene.h"
#include "engine/physics/Physics.h"
#include "engine/world/MeshRenderer.h"

namespace vanta {
namespace {

constexpr int GroundSide = 1024;
// Each lit prop takes one such square: ten of them need four columns, which makes a picture of 192
// by 192.
constexpr int PropSide = 48;
// How far a lamp shines, for each unit of its own height.
constexpr float ReachOfHeight = 7.5f;
// Its post and its wall, which are closer, cast no shadow.
constexpr float Closest = 0.7f;

struct Lamp {
    Vector3 position;
    // The light fades to nothing at this distance, and LightAt skips the lamp from there on.
    float reach;
    Color color;
};

// Goes through the renderers of each marker for the night, so one marker may give several lamps. A
// flame 0.8 high reaches 0.8 * 7.5 = 6.
std::vector<Lamp> FindLamps() {
    std::vector<Lamp> lamps;
    for (const Ref<AdditionalStreamingData>& marker : Scenes::FindAllLive<AdditionalStreamingData>()) {
        if (marker->dayNight != eDayNightType::Night) continue;
        for (const Ref<Renderer>& renderer : marker->Object().FindAll<Renderer>()) {
            // The first material alone decides, and it can only be read once the list is known not
            // to be empty.
            if (renderer->materials.empty() || renderer->materials[0]->ShaderName() != "Zone/Glow_Flicker") continue;
            Box bounds = renderer->Bounds();
            lamps.push_back(
                {bounds.center, bounds.size.y * ReachOfHeight, renderer->materials[0]->GetColor("_BaseColor")});
        }
    }
    return lamps;
}

// How much of a lamp is seen from a place: the mean of a few points of it, which softens the shadows.
float SeenShare(const Lamp& lamp, Vector3 place) {
    constexpr float Half = 0.12f;
    // Every other corner of a cube around the lamp's centre, so that they lie evenly to all sides.
    // Each one that is hidden takes a quarter off the share.
    constexpr Vector3 Points[] = {{Half, Half, -Half}, {-Half, Half, Half}, {Half, -Half, Half}, {-Half, -Half, -Half}};
    const uint32_t obstacles = 1u << VantaConst::idxLayerCameraInteraction();
    float share = 0;
    for (Vector3 point : Points) {
        Vector3 from = lamp.position + point, way = place - from;
        float length = way.Length();
        Vector3 direction = way / length;
        // The ray stops 0.15 short of the place, or the lit surface would shade itself. At a
        // distance of 5 it runs from 0.7 to 4.85.
        Ray ray{from + direction * Closest, direction, length - Closest - 0.15f};
        // Places closer than 0.85 leave no ray to cast and count as seen.
        if (ray.length <= 0 || !Physics::Instance().FirstHit(ray, obstacles)) share += 1.0f / std::size(Points);
    }
    return share;
}

// Adds up the lamps without an upper limit; DrawTo clamps the sum. The normal must have length 1,
// since the cosine is taken from it directly.
Color LightAt(const std::vector<const Lamp*>& lamps, Vector3 place, Vector3 normal) {
    Color light{0, 0, 0, 1};
    for (const Lamp* lamp : lamps) {
        Vector3 way = lamp->position - place;
        // The lower limit keeps the divisions by the distance finite for a place right at the
        // lamp.
        float distance = std::max(way.Length(), 0.1f), left = 1 - distance / lamp->reach;
        // Surfaces turned slightly away still get some light: it ends at a cosine of -0.15 / 0.85,
        // about -0.18, rather than at 0.
        float facing = 0.15f + 0.85f * Dot(way, normal) / distance;
        if (left <= 0 || facing <= 0) continue;
        // Face on, at 3 from a lamp that reaches 6: 1.4 * 0.25 / (0.5 + 0.45), about 0.37. The
        // rays of SeenShare are the costly part, so lamps that add nothing are skipped before.
        float strength = 1.4f * left * left * facing / (0.5f + 0.05f * distance * distance) * SeenShare(*lamp, place);
        light.r += lamp->color.r * strength;
        light.g += lamp->color.g * strength;
        light.b += lamp->color.b * strength;
    }
    return light;
}

// Reads a mesh's vertices.
class SurfacePoints {
public:
    // Finds the offsets by adding up the sizes of the parts, which relies on them lying in the
    // order of the layout without gaps. The mesh is kept by reference and must outlive this.
    explicit SurfacePoints(const Mesh& mesh) : _mesh(mesh) {
        size_t offset = 0;
        for (const VertexPart& part : mesh.Layout()) {
            if (part.input == VertexInput::Normal) _normal = offset;
            if (part.input == VertexInput::Uv2) _light = offset;
            offset += part.Size();
        }
    }

    // Whether they have coordinates for baked light.
    bool TakesLight() const { return _normal && _light; }
    // This and LightPoint need TakesLight to be true, as they read an offset that is otherwise not
    // set.
    Vector3 Normal(uint32_t vertex) const { return Read<Vector3>(vertex, *_normal); }
    Vector2 LightPoint(uint32_t vertex) const { return Read<Vector2>(vertex, *_light); }

private:
    template <class T>
    T Read(uint32_t vertex, size_t offset) const {
        T value;
        // Copied, since the bytes of a vertex need not be aligned for T.
        std::memcpy(&value, _mesh.VertexBytes().data() + vertex * _mesh.VertexSize() + offset, sizeof(T));
        return value;
    }

    const Mesh& _mesh;
    std::optional<size_t> _normal;
    std::optional<size_t> _light;
};

// A square of a light map that is being made.
class LightPart {
public:
    explicit LightPart(int side) : _side(side), _points(static_cast<size_t>(side) * side) {}

    // Draws all triangles of a renderer, whose mesh must pass TakesLight; LitRenderer sees to
    // that. It may be called for several renderers, but before Spread, which marks the points it
    // fills as covered.
    void Add(const MeshRenderer& renderer, const std::vector<const Lamp*>& lamps) {
        const Mesh& mesh = *renderer.GetMesh();
        SurfacePoints surface(mesh);
        const Matrix& world = renderer.Object().World();
        std::span<const uint32_t> indices = mesh.Indices();
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            // The side is chosen by the sum of the three normals and measured in the model's own
            // space, while the light is reckoned in the world's.
            LightSide side = LightSide::Of(surface.Normal(indices[i]) + surface.Normal(indices[i + 1]) +
                                           surface.Normal(indices[i + 2]));
            Corner corners[3];
            for (size_t k = 0; k < 3; ++k) {
                uint32_t vertex = indices[i + k];
                Vector3 own = mesh.Position(static_cast<int>(vertex));
                corners[k] = {surface.LightPoint(vertex) * static_cast<float>(_side), world.Point(own),
                              world.Direction(surface.Normal(vertex)).Normalized(), side.Out(own)};
            }
            // A point inside the triangle can be closer to a lamp than its corners are, hence the
            // margin: a lamp that reaches 6 is kept if a corner is within 9. LightAt still tests
            // each point by itself.
            auto isNear = [&](const Lamp* lamp) {
                return std::ranges::any_of(corners, [&](const Corner& corner) {
                    return (corner.place - lamp->position).Length() < lamp->reach + 3;
                });
            };
            std::vector<const Lamp*> near;
            std::ranges::copy_if(lamps, std::back_inserter(near), isNear);
            AddTriangle(corners, near);
        }
    }

    // Points that no triangle covers get the light of those beside them, since what is drawn lies between points. A
    // thin post may cover none at all.
    void Spread() {
        // Each round widens the lit area by one point to all sides, so a square of 48 grows by up
        // to 24. It reads from a copy, or light would run on through the points filled in the same
        // round.
        for (int round = 0; round < _side / 2; ++round) {
            std::vector<Point> before = _points;
            for (int i = 0; i < _side * _side; ++i) {
                if (before[i].isLit) continue;
                Color sum{0, 0, 0, 0};
                float count = 0;
                for (int k = 0; k < 9; ++k) {
                    // Walks through the three by three points around i: k = 5 is the one to the
                    // right. The middle one, k = 4, is i itself, which is not lit and so drops
                    // out.
                    int x = i % _side + k % 3 - 1, y = i / _side + k / 3 - 1;
                    if (x < 0 || y < 0 || x >= _side || y >= _side || !before[y * _side + x].isLit) continue;
                    const Color& other = before[y * _side + x].light;
                    sum = {sum.r + other.r, sum.g + other.g, sum.b + other.b, 1};
                    ++count;
                }
                if (count > 0) _points[i] = {{sum.r / count, sum.g / count, sum.b / count, 1}, true, 0};
            }
        }
    }

    // Writes the square with its first point at left and bottom; it has to fit into the picture
    // from there.
    void DrawTo(Picture& picture, int left, int bottom) const {
        for (int i = 0; i < _side * _side; ++i) {
            // As bright as the eye sees it, in steps that nobody sees, but which shorten the file.
            auto byte = [](float light) {
                // A light of 0.25 has the root 0.5, which gives 31.5, rounded to 32, and so the
                // byte 128. The brightest is 63 * 4 = 252.
                return static_cast<uint8_t>(std::lround(std::sqrt(std::clamp(light, 0.0f, 1.0f)) * 63) * 4);
            };
            const Color& light = _points[i].light;
            picture.At(left + i % _side, bottom + i / _side) = {byte(light.r), byte(light.g), byte(light.b), 255};
        }
    }

private:
    struct Corner {
        // In points of the light map, not from 0 to 1. The place and the normal are those in the
        // world.
        Vector2 point;
        Vector3 place;
        Vector3 normal;
        // How far it stands out on its side of the model.
        float out;
    };
    struct Point {
        Color light{0, 0, 0, 1};
        bool isLit = false;
        float out = -INFINITY;
    };

    // Fills the points whose middle lies in the triangle, mixing place, normal and distance
    // outwards by the weights of the three corners.
    void AddTriangle(const Corner (&corners)[3], const std::vector<const Lamp*>& lamps) {
        auto [a, b, c] = corners;
        auto cross = [](Vector2 u, Vector2 v) { return u.x * v.y - u.y * v.x; };
        float area = cross(b.point - a.point, c.point - a.point);
        // The weights are divided by this area, so triangles without one are left out. Its sign
        // cancels out there, which makes both windings work.
        if (std::abs(area) < 1e-6f) return;
        // The first point whose middle is not below the value: 2.3 gives 2, with its middle at
        // 2.5, and 2.6 gives 3. For the upper bounds the same number is the end, which is itself
        // left out.
        auto first = [](float low) { return static_cast<int>(std::ceil(low - 0.5f)); };
        int left = std::max(first(std::min({a.point.x, b.point.x, c.point.x})), 0);
        int bottom = std::max(first(std::min({a.point.y, b.point.y, c.point.y})), 0);
        int right = std::min(first(std::max({a.point.x, b.point.x, c.point.x})), _side);
        int top = std::min(first(std::max({a.point.y, b.point.y, c.point.y})), _side);
        for (int y = bottom; y < top; ++y) {
            for (int x = left; x < right; ++x) {
                Vector2 middle{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
                float atB = cross(middle - a.point, c.point - a.point) / area;
                float atC = cross(b.point - a.point, middle - a.point) / area;
                float atA = 1 - atB - atC;
                // The small tolerance keeps points on an edge between two triangles from being
                // lost to both by rounding.
                if (std::min({atA, atB, atC}) < -1e-4f) continue;
                // Of several surfaces, one behind the other, the outermost is seen.
                Point& point = _points[y * _side + x];
                float out = a.out * atA + b.out * atB + c.out * atC;
                // The order of triangles matters only between equally far ones, where the later
                // wins.
                if (point.isLit && out < point.out) continue;
                Vector3 normal = (a.normal * atA + b.normal * atB + c.normal * atC).Normalized();
                Vector3 place = a.place * atA + b.place * atB + c.place * atC;
                // Without lamps the point is black but still counts as covered, so Spread does not
                // bring light onto it.
                point = {lamps.empty() ? Color{0, 0, 0, 1} : LightAt(lamps, place, normal), true, out};
            }
        }
    }

    int _side;
    std::vector<Point> _points;
};

Ref<MeshRenderer> LitRenderer(const SceneObject& object) {
    Ref<MeshRenderer> renderer = object.Find<MeshRenderer>();
    return renderer && renderer->GetMesh() && SurfacePoints(*renderer->GetMesh()).TakesLight() ? renderer : nullptr;
}

// Clamps the lamp's position into the box to get the nearest point, which is the lamp itself if it
// is inside. At 0.8 of the reach only 0.2 * 0.2 = 0.04 of the fading is left, so boxes beyond that
// count as dark.
bool ShinesOn(const Lamp& lamp, const Box& box) {
    Vector3 nearest = Max(box.center - box.size / 2, Min(box.center + box.size / 2, lamp.position));
    return (nearest - lamp.position).Length() < lamp.reach * 0.8f;
}

// The pieces of the ground that have markers for it. Complains about others that lamps shine on.
std::vector<Ref<MeshRenderer>> FindLitGround(const std::vector<const Lamp*>& lamps) {
    std::vector<Ref<MeshRenderer>> ground;
    for (const Ref<AdditionalStreamingData>& marker : Scenes::FindAllLive<AdditionalStreamingData>()) {
        if (!marker->IsSceneObject() || marker->lightMapIndex != BakedLight::GroundMap || !marker->render) continue;
        if (Ref<MeshRenderer> renderer = LitRenderer(marker->render->Object())) ground.push_back(renderer);
    }
    for (const Ref<MeshRenderer>& renderer : Scenes::FindAllLive<MeshRenderer>()) {
        const SceneObject& object = renderer->Object();
        // Pieces already found are left out, and the warning is only for those that could take
        // light.
        if (object.Layer() != VantaConst::idxLayerMovableGround() || Contains(ground, renderer)) continue;
        auto shines = [&](const Lamp* lamp) { return ShinesOn(*lamp, renderer->Bounds()); };
        if (LitRenderer(object) && std::ranges::any_of(lamps, shines)) {
            Log::Warning(Format("{0} has lamps, but no marker for their light", object.Name()));
        }
    }
    return ground;
}

}

BakedLight BakeLight(const std::vector<PlacedProp>& props) {
    BakedLight baked;
    // Where it is never day, lamps are lit by other means.
    if (Scenes::FindAllLive<DayNightController>().empty()) return baked;
    const std::vector<Lamp> all = FindLamps();
    if (all.empty()) return baked;
    std::vector<const Lamp*> lamps;
    for (const Lamp& lamp : all) lamps.push_back(&lamp);
    std::vector<Ref<MeshRenderer>> lit = FindLitGround(lamps);
    // Without lit ground a single black point still takes the first place, so that the props' map
    // stays the second.
    const int groundSide = lit.empty() ? 1 : GroundSide;
    LightPart ground(groundSide);
    // All pieces draw into the same square; where two cover one point, the one farther out is
    // kept.
    for (const Ref<MeshRenderer>& renderer : lit) ground.Add(*renderer, lamps);
    ground.DrawTo(baked.maps.emplace_back(groundSide, groundSide), 0, 0);

    // Each square with the place of its prop among all, as many props have none.
    std::vector<std::pair<size_t, LightPart>> parts;
    for (size_t i = 0; i < props.size(); ++i) {
        // Without a marker, it would be lit by day, too.
        if (!props[i].object->Get<AdditionalStreamingData>()) continue;
        const Box& bounds = props[i].bounds;
        std::vector<const Lamp*> near;
        std::ranges::copy_if(lamps, std::back_inserter(near),
                             [&](const Lamp* lamp) { return ShinesOn(*lamp, bounds); });
        Ref<MeshRenderer> renderer = near.empty() ? nullptr : LitRenderer(*props[i].object);
        if (!renderer) continue;
        LightPart& part = parts.emplace_back(i, PropSide).second;
        part.Add(*renderer, near);
        part.Spread();
    }
    // The smallest square grid that holds all parts. At least one column remains without parts, so
    // that the picture has a size and the division below works.
    int columns = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(std::max<size_t>(parts.size(), 1)))));
    Picture& picture = baked.maps.emplace_back(columns * PropSide, columns * PropSide, ColorBytes{0, 0, 0, 255});
    float size = 1 / static_cast<float>(columns);
    for (size_t i = 0; i < parts.size(); ++i) {
        int column = static_cast<int>(i) % columns, row = static_cast<int>(i) / columns;
        parts[i].second.DrawTo(picture, column * PropSide, row * PropSide);
        // With four columns, part 6 is in column 2 and row 1: size 0.25 by 0.25, offset 0.5 and
        // 0.25.
        baked.parts[parts[i].first] = {size, size, static_cast<float>(column) * size, static_cast<float>(row) * size};
    }
    return baked;
}

}
