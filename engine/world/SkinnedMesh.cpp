#include "engine/world/SkinnedMesh.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/world/WorldShaders.h"

namespace engine {

SkinnedMesh::SkinnedMesh(const std::vector<SkinnedVertex>& vertices, const std::vector<uint32_t>& indices,
                         std::vector<Matrix> toBones)
    : _toBones(std::move(toBones)), _reaches(_toBones.size()) {
    if (_toBones.size() > MostBones) throw DataError("a surface hangs on too many bones");
    SetVertices(vertices);
    SetIndices(indices);
    for (const SkinnedVertex& vertex : vertices) {
        for (size_t i = 0; i < vertex.bones.size(); ++i) {
            size_t bone = vertex.bones[i];
            if (bone >= _toBones.size()) throw DataError("a vertex hangs on a bone that is not there");
            if (vertex.weights[i] == 0) continue;
            _reaches[bone] = std::max(_reaches[bone], _toBones[bone].Point(vertex.position).Length());
        }
    }
}

}
