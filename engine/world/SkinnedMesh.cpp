#include "engine/world/SkinnedMesh.h"

#include <algorithm>

#include "engine/base/DataError.h"

namespace engine {

SkinnedMesh::SkinnedMesh(std::vector<SkinnedVertex> vertices, std::vector<uint32_t> indices,
                         std::vector<Matrix> toBones)
    : _vertices(std::move(vertices)),
      _indices(std::move(indices)),
      _toBones(std::move(toBones)),
      _reaches(_toBones.size()) {
    for (uint32_t index : _indices) {
        if (index >= _vertices.size()) throw DataError("an index names no vertex");
    }
    for (const SkinnedVertex& vertex : _vertices) {
        for (size_t i = 0; i < vertex.bones.size(); ++i) {
            size_t bone = vertex.bones[i];
            if (bone >= _toBones.size()) throw DataError("a vertex hangs on a bone that is not there");
            if (vertex.weights[i] == 0) continue;
            _reaches[bone] = std::max(_reaches[bone], _toBones[bone].Point(vertex.position).Length());
        }
    }
}

}
