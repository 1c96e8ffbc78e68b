#pragma once

#include <string>
#include <utility>
#include <vector>

#include "demo/tools/art/Solid.h"
#include "engine/base/Json.h"

namespace engine::art {

// Where a bone, or any node, stands in its parent.
struct Placement {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};
};

struct Bone {
    std::string name;
    // It comes before its children.
    int parent = -1;
    Placement rest;
};

struct Clip {
    std::string name;
    // Whether it goes on until something else begins.
    bool loops;
    // One row of placements for each frame, one placement for each bone.
    std::vector<std::vector<Placement>> frames;

    static constexpr int FramesPerSecond = 30;
};

struct Material {
    std::string name;
    // The colours of the vertices are multiplied by it, so that a game can dye skin and hair.
    Color color;
    float opacity = 1;
    // By itself: neither sun nor shade changes it.
    bool shines = false;
    // Whether the vertices have an opacity of their own.
    bool blends = false;
    // The engine's own, if it names none, and its values: numbers, and colours as texts.
    std::string shader;
    std::vector<std::pair<std::string, Json>> values;
};

// What becomes one model file: named meshes, the bones that they hang on, and the clips that move these.
class Model {
public:
    struct Part {
        std::string mesh;
        Material material;
        Solid solid;
    };

    explicit Model(std::string name) : _name(std::move(name)) {}

    std::vector<Bone> bones;
    std::vector<Clip> clips;
    bool castsShadow = true;
    // Whether a prop made of it gets a collider.
    bool blocksWay = true;
    // Whether its vertices have their `lightPoint`.
    bool takesBakedLight = false;
    // Where a prop made of it has lamps, which are lit at night.
    std::vector<Vector3> lamps;

    // Solids of one mesh name become one mesh with a material each.
    void Add(std::string mesh, Material material, Solid solid);
    // One of its meshes, without the clips. With `onBones`, which begin with the topmost, it has no others.
    Model Piece(std::string name, std::string_view mesh, const std::vector<int>& onBones = {}) const;
    // Takes one of its meshes away, into a model without bones.
    Model Split(std::string name, std::string_view mesh);
    // All of it, its motions too.
    void Enlarge(float factor);
    // Darkens what lies in corners and folds: surfaces within `reach` take away light. The ground at height 0 counts
    // too where it is given.
    void Shade(float reach, float strength, bool ground = false);
    // Lets it take baked light: each of its six sides gets a share of its part of the light map.
    void Unwrap();
    // The same for a ground: the light map shows it from above, out to `half` on both axes.
    void UnwrapFromAbove(float half);

    const std::string& Name() const { return _name; }
    const std::vector<Part>& Parts() const { return _parts; }
    int TriangleCount() const;

private:
    std::string _name;
    std::vector<Part> _parts;
};

}
