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

// What a model file holds, with our axes and colours, ready to become objects.
struct Model {
    struct Node {
        std::string name;
        // The place in the list of the node that it hangs on, which comes before it; -1 for none.
        int parent = -1;
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};

        // One of them or none.
        Asset<Mesh> mesh;
        Asset<SkinnedMesh> skinnedMesh;
        Renderer::Materials materials;
        bool castsShadow = true;
        // The nodes that a skinned mesh hangs on.
        std::vector<int> bones;
    };
    std::vector<Node> nodes;
    std::vector<Asset<AnimationClip>> clips;
    // Textures that lie beside the model, by address, with those that wear them.
    std::vector<std::pair<Asset<Material>, std::string>> textures;

    // Reads a binary glTF file. Throws a DataError that tells what is wrong with it.
    static Model ReadGltf(const std::string& bytes, const std::string& address);
};

}
