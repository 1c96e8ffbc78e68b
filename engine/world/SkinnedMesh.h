#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/graphics/Mesh.h"

namespace engine {

// A surface that hangs on bones, as it looks at rest.
class SkinnedMesh {
public:
    // `toBones` leads from the surface to each of its bones, as they stand at rest. Throws DataError when a vertex
    // hangs on a bone that is not there, or an index names no vertex.
    SkinnedMesh(std::vector<SkinnedVertex> vertices, std::vector<uint32_t> indices, std::vector<Matrix> toBones);

    const std::vector<SkinnedVertex>& Vertices() const { return _vertices; }
    const std::vector<uint32_t>& Indices() const { return _indices; }
    const std::vector<Matrix>& ToBones() const { return _toBones; }
    // How far from a bone the vertices lie that hang on it.
    const std::vector<float>& Reaches() const { return _reaches; }

    std::string name;
    // Those that are drawn with a material of their own; none when one material serves for all.
    std::vector<IndexRange> parts;

private:
    std::vector<SkinnedVertex> _vertices;
    std::vector<uint32_t> _indices;
    std::vector<Matrix> _toBones;
    std::vector<float> _reaches;
};

}
