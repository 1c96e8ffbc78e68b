/*
 * Edits models as lists of parts, where a part is a solid with one material in a named mesh. Add
 * merges what belongs together, Piece and Split take meshes out, and the other methods change or
 * measure the vertices in place. Shade darkens vertex colors by what surrounds them, while the two
 * ways to unwrap give each vertex its point in a picture of baked light. Unwrap rebuilds the
 * vertex lists and the numbers in them, so indices kept from before no longer fit.
 */
#include "demo/tools/art/Model.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "demo/tools/LightSide.h"

namespace engine::art {

// Materials are compared by name alone. When a part matches, it keeps its own material and the new
// one is dropped.
void Model::Add(std::string mesh, Material material, Solid solid) {
    for (Part& part : _parts) {
        if (part.mesh == mesh && part.material.name == material.name) {
            part.solid.Add(solid);
            return;
        }
    }
    _parts.push_back({std::move(mesh), std::move(material), std::move(solid)});
}

// Without `onBones` the piece keeps the whole skeleton. Otherwise the bones are numbered by their
// place in that list, so with {4, 7} bone 7 becomes 1, and its parent 4 becomes 0. Clips are not
// taken along.
Model Model::Piece(std::string name, std::string_view mesh, const std::vector<int>& onBones) const {
    Model piece(std::move(name));
    for (const Part& part : _parts) {
        if (part.mesh == mesh) piece._parts.push_back(part);
    }
    if (onBones.empty()) {
        piece.bones = bones;
        return piece;
    }
    auto placeOf = [&](int bone) {
        auto found = std::ranges::find(onBones, bone);
        return found == onBones.end() ? -1 : static_cast<int>(found - onBones.begin());
    };
    for (int bone : onBones) piece.bones.push_back({bones[bone].name, placeOf(bones[bone].parent), bones[bone].rest});
    // The first bone loses the bones above it, so their placements are folded into its own and it
    // rests where it did. The others get no such help: their parents should be in the list too.
    Placement& top = piece.bones.front().rest;
    for (int above = bones[onBones.front()].parent; above >= 0; above = bones[above].parent) {
        const Placement& rest = bones[above].rest;
        top = {rest.position + rest.rotation * top.position, rest.rotation * top.rotation};
    }
    for (Part& part : piece._parts) {
        for (Vertex& vertex : part.solid.vertices) {
            // A vertex held by a bone outside the list goes to the first one, as an unsigned
            // number has no room for -1.
            for (uint8_t& bone : vertex.bones) bone = static_cast<uint8_t>(std::max(placeOf(bone), 0));
        }
    }
    return piece;
}

Model Model::Split(std::string name, std::string_view mesh) {
    Model split(std::move(name));
    for (const Part& part : _parts) {
        if (part.mesh == mesh) split._parts.push_back(part);
    }
    // Parts are copied before they are erased here. The new model gets no bones.
    std::erase_if(_parts, [&](const Part& part) { return part.mesh == mesh; });
    return split;
}

// Vertices, bones and clips must grow together, or the skin would no longer fit its skeleton.
// Rotations and normals stay valid, because the factor is the same along each axis.
void Model::Enlarge(float factor) {
    for (Part& part : _parts) {
        for (Vertex& vertex : part.solid.vertices) vertex.position = vertex.position * factor;
    }
    for (Bone& bone : bones) bone.rest.position = bone.rest.position * factor;
    for (Clip& clip : clips) {
        for (auto& frame : clip.frames) {
            for (Placement& placement : frame) placement.position = placement.position * factor;
        }
    }
}

// What a small patch of surface hides from a point that looks along `normal`.
static float Hidden(Vector3 point, Vector3 normal, Vector3 patch, Vector3 patchNormal, float area, float reach) {
    Vector3 way = patch - point;
    float square = Dot(way, way);
    // Too near to give a direction: dividing by such a distance would yield nonsense.
    if (square > reach * reach || square < 1e-8f) return 0;
    float distance = std::sqrt(square);
    float seen = Dot(way, normal) / distance;
    float turned = -Dot(way, patchNormal) / distance;
    // Counts only if the two face each other, so the patches of a flat surface do not shade it.
    if (seen <= 0 || turned <= 0) return 0;
    // The area in the divisor keeps a large or very close patch from counting more than 1. The
    // last factor fades to 0 at `reach`, so there is no visible border.
    return seen * turned * area / (Pi * square + area) * (1 - distance / reach);
}

void Model::Shade(float reach, float strength, bool ground) {
    struct Patch {
        Vector3 center, normal;
        float area;
    };
    std::vector<Patch> patches;
    for (const Part& part : _parts) {
        const auto& [vertices, indices] = part.solid;
        for (size_t i = 0; i < indices.size(); i += 3) {
            Vector3 a = vertices[indices[i]].position;
            Vector3 b = vertices[indices[i + 1]].position;
            Vector3 c = vertices[indices[i + 2]].position;
            Vector3 cross = Cross(b - a, c - a);
            // A triangle without area has no normal and hides nothing. The length of the cross
            // product is twice the area.
            if (cross.Length() > 0) patches.push_back({(a + b + c) / 3, cross.Normalized(), cross.Length() / 2});
        }
    }
    for (Part& part : _parts) {
        for (Vertex& vertex : part.solid.vertices) {
            float hidden = 0;
            // Each vertex is compared with each patch, so the time grows with the product of both
            // counts.
            for (const Patch& patch : patches) {
                hidden += Hidden(vertex.position, vertex.normal, patch.center, patch.normal, patch.area, reach);
            }
            // The ground is at y = 0 and fades out at the height of `reach`. A normal that points
            // down gets up to 0.5, a level one 0.25, one that points up nothing.
            if (ground) hidden += 0.25f * (1 - vertex.normal.y) * std::clamp(1 - vertex.position.y / reach, 0.0f, 1.0f);
            // With `hidden` at 0.4 and `strength` at 0.5, light is 1 - 0.5 * 0.6 = 0.7. Red then
            // keeps 0.49, green about 0.53 and blue about 0.61. A second call would darken the
            // colors again.
            float light = 1 - strength * std::min(hidden * 1.5f, 1.0f);
            // Shade is cool: red goes first.
            vertex.color = Times(vertex.color, {light * light, std::pow(light, 1.8f), std::pow(light, 1.4f), 1});
        }
    }
}

void Model::Unwrap() {
    takesBakedLight = true;
    // One box around all parts, so that they share a scale and keep their places relative to each
    // other.
    Vector3 low{1e9f, 1e9f, 1e9f}, high = -low;
    for (const Part& part : _parts) {
        for (const Vertex& vertex : part.solid.vertices) {
            low = Min(low, vertex.position);
            high = Max(high, vertex.position);
        }
    }
    // Around each side, so that the light of one does not run into the next.
    constexpr float Margin = 0.035f;
    auto share = [](float at, float from, float to, float size) {
        return Margin + (at - from) / (to - from) * (size - 2 * Margin);
    };
    // Two columns and three rows, a field for each side. In the second column, x goes from 0.5 +
    // 0.035 = 0.535 to 0.965.
    constexpr Vector2 Size{1.0f / 2, 1.0f / 3};
    for (Part& part : _parts) {
        Solid unwrapped;
        // A vertex has room for one light point, so it is doubled when its triangles face
        // different sides. The key is its old number and the side.
        std::map<std::tuple<uint32_t, int, int>, uint32_t> numbers;
        const auto& [vertices, indices] = part.solid;
        for (size_t i = 0; i < indices.size(); i++) {
            Vector3 facing;
            // Adds up the normals of the whole triangle, so that its three corners land on the
            // same side.
            for (size_t k = 0; k < 3; k++) facing += vertices[indices[i / 3 * 3 + k]].normal;
            LightSide side = LightSide::Of(facing);
            auto [number, isNew] = numbers.try_emplace({indices[i], side.Column(), side.Row()},
                                                       static_cast<uint32_t>(unwrapped.vertices.size()));
            unwrapped.indices.push_back(number->second);
            if (!isNew) continue;
            Vertex vertex = vertices[indices[i]];
            Vector2 at = side.Flat(vertex.position), from = side.Flat(low), to = side.Flat(high);
            vertex.lightPoint = {static_cast<float>(side.Column()) * Size.x + share(at.x, from.x, to.x, Size.x),
                                 static_cast<float>(side.Row()) * Size.y + share(at.y, from.y, to.y, Size.y)};
            unwrapped.vertices.push_back(vertex);
        }
        // Has to wait until the loop is done, since `vertices` and `indices` refer to the solid
        // that is replaced.
        part.solid = std::move(unwrapped);
    }
}

void Model::UnwrapFromAbove(float half) {
    takesBakedLight = true;
    for (Part& part : _parts) {
        for (Vertex& vertex : part.solid.vertices) {
            // Maps -half to 0 and half to 1: with a half of 10, an x of 5 becomes 0.75. Height is
            // ignored, so points above each other share their light.
            vertex.lightPoint = Vector2{vertex.position.x + half, vertex.position.z + half} / (2 * half);
        }
    }
}

int Model::TriangleCount() const {
    size_t count = 0;
    for (const Part& part : _parts) count += part.solid.indices.size() / 3;
    return static_cast<int>(count);
}

}
