#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/graphics/Mesh.h"

namespace engine {

// A surface that hangs on bones, as it looks at rest. The graphics device bends it, so all who wear it share it.
class SkinnedMesh : public Mesh {
public:
    // `toBones` leads from the surface to each of its bones, as they stand at rest. Throws DataError when a vertex
    // hangs on a bone that is not there, or an index names no vertex.
    SkinnedMesh(const std::vector<SkinnedVertex>& vertices, const std::vector<uint32_t>& indices,
                std::vector<Matrix> toBones);

    const std::vector<Matrix>& ToBones() const { return _toBones; }
    // How far from a bone the vertices lie that hang on it.
    const std::vector<float>& Reaches() const { return _reaches; }

private:
    std::vector<Matrix> _toBones;
    std::vector<float> _reaches;
};

}
