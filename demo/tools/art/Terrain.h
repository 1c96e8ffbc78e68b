#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// In which the game looks: from the south-west, where rocks must be low.
constexpr Vector2 ViewDirection{0.7071f, 0.7071f};

// 0 at `from` and 1 at `to`, smooth in between.
float Rise(float at, float from, float to);
// Gentle unevenness in -1..1, with bumps of a size. Each layer has its own.
float Bumps(Vector2 place, float size, float layer);
// Adds places where a function is 0, some `step` apart, as outlines.
void AddContour(std::vector<Vector2>& points, float half, float step,
                const std::function<float(Vector2 place)>& function);

// A ground, or a water, told by functions of the place, whose x and y are the world's x and z.
struct Terrain {
    // It reaches so far from the origin on both axes.
    float half = 100;
    std::function<float(Vector2 place)> height;
    // How far apart its vertices are.
    std::function<float(Vector2 place)> spacing;
    // Vertices that it has in any case, so that its edges follow what they outline. The first ones come first: others
    // too close to them are left out.
    std::vector<Vector2> outlines;

    // Of a vertex.
    std::function<Color(Vector3 point, Vector3 normal)> color;
    // Triangles for which it answers something are flat and have edges, as rock and paving have.
    std::function<std::optional<Color>(Vector3 center, Vector3 normal)> faceColor;
    // Where it answers false there is nothing.
    std::function<bool(Vector2 place)> covers;

    // Adds it in square pieces, each a mesh of its own, so that only those in view are drawn.
    void AddTo(Model& model, const std::string& name, const Material& material) const;
    // The same, with a model for each place.
    void AddTo(const std::function<Model&(Vector2 place)>& modelAt, const std::string& name,
               const Material& material) const;
};

}
