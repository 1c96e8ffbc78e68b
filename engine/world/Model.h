#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/world/Renderer.h"

namespace engine {

class AnimationClip;
class Mesh;
class SkinnedMesh;

// What a model file holds, converted to our axes and colours, ready to become objects.
struct Model {
    struct Node {
        std::string name;
        // The index of its parent node, which comes before it; -1 for a root.
        int parent = -1;
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};

        // At most one of them is set.
        Asset<Mesh> mesh;
        Asset<SkinnedMesh> skinnedMesh;
        Renderer::Materials materials;
        bool castsShadow = true;
        // The nodes that are a skinned mesh's bones.
        std::vector<int> bones;
    };
    std::vector<Node> nodes;
    std::vector<Asset<AnimationClip>> clips;
    // Textures that lie beside the model, by address, with the materials that use them.
    std::vector<std::pair<Asset<Material>, std::string>> textures;

    // Reads a binary glTF file. Throws a DataError that says what is wrong with it.
    static Model ReadGltf(const std::string& bytes, const std::string& address);
};

}
