#pragma once

#include <cstdint>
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

    // Adds the coarse parts, after `parts` has been set.
    void AddCoarseParts();

    const std::vector<Matrix>& ToBones() const { return _toBones; }
    // For each bone, the distance to the farthest vertex that it influences.
    const std::vector<float>& Reaches() const { return _reaches; }

private:
    std::vector<Matrix> _toBones;
    std::vector<float> _reaches;
};

}
