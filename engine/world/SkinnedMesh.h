#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/graphics/Mesh.h"

namespace engine {

// A mesh in its bind pose, with bone weights. It is deformed by GPU skinning, so all its renderers share it.
class SkinnedMesh : public Mesh {
public:
    // `toBones` are the inverse bind matrices. Throws DataError when a bone index or a vertex index is out of range.
    SkinnedMesh(const std::vector<SkinnedVertex>& vertices, const std::vector<uint32_t>& indices,
                std::vector<Matrix> toBones);
    // Both in one: the parts and bones of the first, then those of the second. Throws DataError for too many bones.
    static std::shared_ptr<SkinnedMesh> Join(const SkinnedMesh& first, const SkinnedMesh& second);

    // Adds the coarse parts, after `parts` has been set.
    void AddCoarseParts();

    const std::vector<Matrix>& ToBones() const { return _toBones; }
    // For each bone, the distance to the farthest vertex that it influences.
    const std::vector<float>& Reaches() const { return _reaches; }

private:
    std::span<const SkinnedVertex> Vertices() const {
        return {reinterpret_cast<const SkinnedVertex*>(VertexBytes().data()), static_cast<size_t>(VertexCount())};
    }

    std::vector<Matrix> _toBones;
    std::vector<float> _reaches;
};

}
