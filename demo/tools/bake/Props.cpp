/*
 * Sets up the props of a layout in the live scene and lists them with their bounds. Single objects
 * come first and are placed by the layout; then woods are filled with trees at random places that
 * keep clear of roads and of those objects. Templates are loaded once for each address. Missing
 * ground or templates are reported through the layout, and a prop without a template is left out
 * of the list.
 */
#include "demo/tools/bake/Props.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "client/core/util/Ground.h"
#include "client/core/util/StringHash.h"
#include "client/navigation/GroundPlane.h"
#include "client/player/movement/VantaMath.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderForm.h"
#include "engine/world/Renderer.h"

namespace vanta {
namespace {

// Trees stand so far away from the middle of a road, and from the bounds of a house.
constexpr float RoomOfRoads = 3.5f;
constexpr float RoomOfProps = 1.5f;
// The upward part of the normal of ground on which they grow.
constexpr float FlattestWithTrees = 0.8f;

// Starts with an inside-out box, which the first real one replaces. An object with neither
// renderers nor usable colliders leaves it infinite and gets an empty box at its position.
Box BoundsOf(const SceneObject& object) {
    Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
    auto add = [&](const Box& box) {
        low = Min(low, box.center - box.size / 2);
        high = Max(high, box.center + box.size / 2);
    };
    for (const Ref<Renderer>& renderer : object.FindAll<Renderer>()) add(renderer->Bounds());
    for (const Ref<Collider>& collider : object.FindAll<Collider>()) {
        if (auto form = ColliderForm::Of(*collider)) add(form->Bounds());
    }
    return IsFinite(low) ? Box::Between(low, high) : Box{object.Position(), {}};
}

bool IsOnRoad(const ZoneLayout& layout, Vector2 point) {
    for (const ZoneLayout::Rail& rail : layout.rails) {
        for (size_t i = 1; i < rail.points.size(); ++i) {
            // Squares are compared to spare the root: a distance of 3 gives 9, below 12.25, and is
            // on the road. A rail of a single point has no segment and so takes no room.
            float square = VantaMath::DistSqPointLineSegment(rail.points[i - 1], rail.points[i], point);
            if (square < RoomOfRoads * RoomOfRoads) return true;
        }
    }
    return false;
}

// PlaceObjects has to run once before any PlaceWood, and Take comes last. The layout is kept by
// reference and must outlive this.
class PropPlacer {
public:
    explicit PropPlacer(const ZoneLayout& layout) : _layout(layout) {}

    void PlaceObjects() {
        // Before any of them stands there: a bridge does not lift what lies below it.
        std::vector<TroskUtil::Ground> grounds;
        for (const ZoneLayout::Prop& object : _layout.objects) {
            grounds.push_back(TroskUtil::GetGround(object.position));
            if (!grounds.back().isFound) _layout.Complain(object, "there is no ground");
        }
        for (size_t i = 0; i < grounds.size(); ++i) {
            const ZoneLayout::Prop& object = _layout.objects[i];
            Vector3 position = grounds[i].position;
            // The height in the layout counts from the ground: 0.5 above ground at 4 gives 4.5.
            // Without ground it is not added.
            position.y += grounds[i].isFound ? object.position.y : 0;
            Place(object, object.name, position, object.rotation, object.scale);
        }
        // Counted from the props really placed, as those without a template are missing among
        // them.
        _objectCount = _props.size();
    }

    // The same numbers are drawn whatever stands around, so that trees stay where they are when a house moves.
    void PlaceWood(const ZoneLayout::Wood& wood) {
        // There would be nothing to draw a name from.
        if (wood.props.empty()) return;
        // The seed comes from the name alone, so a wood grows the same each time until it is
        // renamed.
        Random random(static_cast<uint32_t>(TroskUtil::GetCrcHashCode(wood.name)));
        // Half the diagonal of the figure or its farthest corner, whichever is more, so that the
        // grid covers it at any angle. A figure of 30 by 40 reaches 25; with a spacing of 4 that
        // makes 7 steps each way, or 15 by 15 places.
        float reach = wood.figure.scale.Length() / 2;
        for (Vector2 corner : wood.figure.Pointers) reach = std::max(reach, corner.Length());
        int steps = static_cast<int>(std::ceil(reach / wood.spacing));
        for (int row = -steps; row <= steps; ++row) {
            for (int column = -steps; column <= steps; ++column) {
                // Two neighbours in a row can come no closer than 0.3 of the spacing along it. All
                // draws have to stay above the first test that skips a place, or the later trees
                // would change with it.
                Vector2 step{static_cast<float>(column) + random.Between(-0.35f, 0.35f),
                             static_cast<float>(row) + random.Between(-0.35f, 0.35f)};
                const std::string& name = wood.props[random.Below(static_cast<int>(wood.props.size()))];
                Quaternion rotation = Quaternion::Euler({0, random.Between(0.0f, 360.0f), 0});
                float size = random.Between(0.85f, 1.2f);
                Vector2 place = wood.figure.center + step * wood.spacing;
                if (!wood.figure.IsInFigure(place) || !HasRoom(place)) continue;
                TroskUtil::Ground ground = TroskUtil::GetGround(ToVector3(place));
                // With a normal of length 1, 0.8 is a slope of about 37 degrees.
                if (!ground.isFound || ground.normal.y < FlattestWithTrees) continue;
                if (_layout.GroundAt(place, ground.position.y).IsOnlyFlownOver()) continue;
                Place(wood, name, ground.position, rotation, {size, size, size});
            }
        }
    }

    // Moves the list out, so nothing may be placed or tested afterwards.
    std::vector<PlacedProp> Take() { return std::move(_props); }

private:
    // Each object takes its bounds as seen from above, widened by RoomOfProps. One that is 10 wide
    // around 0 keeps trees away up to 6.5 along that axis.
    bool HasRoom(Vector2 point) const {
        auto isFar = [&](const PlacedProp& prop) {
            return std::abs(point.x - prop.bounds.center.x) > prop.bounds.size.x / 2 + RoomOfProps ||
                   std::abs(point.y - prop.bounds.center.z) > prop.bounds.size.z / 2 + RoomOfProps;
        };
        auto end = _props.begin() + static_cast<ptrdiff_t>(_objectCount);
        return !IsOnRoad(_layout, point) && std::all_of(_props.begin(), end, isFar);
    }

    void Place(const ZoneLayout::Entry& entry, const std::string& name, Vector3 position, Quaternion rotation,
               Vector3 scale) {
        std::string address = ZoneLayout::AddressOf(name);
        // A template that failed to load stays in the map as null, so it is complained about once
        // and then skipped quietly.
        auto [known, isNew] = _templates.try_emplace(address);
        if (isNew) known->second = Content::Instance().LoadNow<Template>(address);
        if (isNew && !known->second) _layout.Complain(entry, Format("there is no {0}", address));
        if (!known->second) return;
        Ref<SceneObject> object = SceneObject::Copy(known->second->Root(), {}, position, rotation);
        if (scale != Vector3{1, 1, 1}) object->SetLocalScale(scale);
        // The bounds are measured only after the scale is set, as they have to include it.
        _props.push_back({address, position, rotation, scale, object->Layer(), BoundsOf(*object), object});
    }

    const ZoneLayout& _layout;
    std::map<std::string, Asset<Template>> _templates;
    std::vector<PlacedProp> _props;
    // Woods make room for these, but not for each other.
    size_t _objectCount = 0;
};

}

std::vector<PlacedProp> PlaceProps(const ZoneLayout& layout) {
    PropPlacer placer(layout);
    placer.PlaceObjects();
    for (const ZoneLayout::Wood& wood : layout.woods) placer.PlaceWood(wood);
    return placer.Take();
}

}
