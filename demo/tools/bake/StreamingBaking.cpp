#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "client/data/VantaConst.h"
#include "client/navigation/GroundPlane.h"
#include "demo/tools/bake/LightBaking.h"
#include "demo/tools/bake/Props.h"
#include "demo/tools/bake/ZoneFiles.h"

namespace vanta {
namespace {

// How large a prop is from which on it belongs to a group, and how many rings of load points show it from afar: it
// appears at 27 units without any, at 55 with one and at 99 with two.
struct StreamingGroup {
    float leastSize;
    int rings;
};
constexpr StreamingGroup Groups[VantaConst::StreamLevel] = {{3, 2}, {1.1f, 1}, {0.6f, 0}, {0, 0}};

size_t GroupOf(const PlacedProp& prop) {
    // What is tall is seen from farther off than what is wide.
    Vector3 size = prop.bounds.size;
    float largest = std::max(size.y, std::max(size.x, size.z) / 3);
    return std::find_if(std::begin(Groups), std::end(Groups),
                        [&](const StreamingGroup& group) { return largest >= group.leastSize; }) -
           std::begin(Groups);
}

// A honeycomb, whose cells just fit into the circles around their middles.
std::vector<Vector2> LoadPoints(Vector2 middle, int rings) {
    const float across = VantaConst::StreamRange * std::sqrt(3.0f) * 0.99f;
    std::vector<Vector2> points;
    for (int row = -rings; row <= rings; ++row) {
        for (int column = -rings; column <= rings; ++column) {
            if (std::abs(row + column) > rings) continue;
            auto x = static_cast<float>(column), y = static_cast<float>(row);
            points.push_back(middle + Vector2{x + y / 2, y * std::sqrt(3.0f) / 2} * across);
        }
    }
    return points;
}

}

StreamingData MakeStreaming(const std::vector<PlacedProp>& props, const BakedLight& light) {
    StreamingData data;
    data.objectCount = static_cast<int32_t>(props.size());
    data.objects.resize(VantaConst::StreamLevel);
    for (size_t i = 0; i < props.size(); ++i) {
        const PlacedProp& prop = props[i];
        auto known = std::find(data.templates.begin(), data.templates.end(), prop.address);
        if (known == data.templates.end()) known = data.templates.insert(known, prop.address);
        size_t group = GroupOf(prop);
        TemplateTransform& record = data.objects[group].emplace_back();
        record.templateKey = static_cast<int32_t>(known - data.templates.begin());
        record.position = prop.position;
        record.rotate = prop.rotation;
        record.scale = prop.scale;
        record.layer = prop.layer;
        if (auto part = light.parts.find(i); part != light.parts.end()) {
            record.lightMapIndex = BakedLight::PropsMap;
            record.lightmapScaleOffset = part->second;
        }
        record.loadPoints = LoadPoints(ToVector2(prop.bounds.center), Groups[group].rings);
    }
    return data;
}

}
