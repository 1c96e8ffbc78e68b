/*
 * Builds skinned meshes, joins two into one and adds simplified versions of their parts. The
 * constructor checks the bones and measures how far the vertices of each one reach, from which
 * SkinnedRenderer finds its bounds. Join ends in the same constructor, so the joined mesh is
 * checked and measured as a whole. Coarse parts are appended to the same index buffer and use the
 * same vertices as the full ones.
 */
#include "engine/world/SkinnedMesh.h"

#include <algorithm>

#include <meshoptimizer.h>

#include "engine/base/DataError.h"
#include "engine/world/WorldShaders.h"

namespace engine {
namespace {

// A coarse part gets this share of the triangles, or more where it would be off by more than this share of its size.
constexpr float CoarseShare = 0.25f;
constexpr float CoarseError = 0.02f;

}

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
            // A bone without weight does not move the vertex and must not have its reach stretched
            // by it. Its index has to be valid all the same, so this comes after the check.
            if (vertex.weights[i] == 0) continue;
            // The inverse bind matrix brings the vertex into the space of the bone, which is the
            // origin there, so the length is the distance between them.
            _reaches[bone] = std::max(_reaches[bone], _toBones[bone].Point(vertex.position).Length());
        }
    }
}

std::shared_ptr<SkinnedMesh> SkinnedMesh::Join(const SkinnedMesh& first, const SkinnedMesh& second) {
    std::vector<SkinnedVertex> vertices(first.Vertices().begin(), first.Vertices().end());
    for (SkinnedVertex vertex : second.Vertices()) {
        // The second mesh's bones follow the first's: after 20 bones, its bone 3 becomes 23.
        // Vertex indices are shifted in the same way below.
        for (uint8_t& bone : vertex.bones) bone = static_cast<uint8_t>(bone + first.ToBones().size());
        vertices.push_back(vertex);
    }
    std::vector<uint32_t> indices(first.Indices().begin(), first.Indices().end());
    for (uint32_t index : second.Indices()) indices.push_back(index + first.VertexCount());
    std::vector<Matrix> toBones = first.ToBones();
    toBones.insert(toBones.end(), second.ToBones().begin(), second.ToBones().end());

    auto joined = std::make_shared<SkinnedMesh>(vertices, indices, std::move(toBones));
    joined->name = first.name;
    joined->parts = first.parts;
    joined->coarseParts = first.coarseParts;
    // IndexCount() covers the whole buffer of the first mesh, coarse triangles included, so the
    // ranges of the second begin behind both.
    for (IndexRange part : second.parts) joined->parts.push_back({part.first + first.IndexCount(), part.count});
    for (IndexRange part : second.coarseParts) {
        joined->coarseParts.push_back({part.first + first.IndexCount(), part.count});
    }
    return joined;
}

void SkinnedMesh::AddCoarseParts() {
    if (IndexCount() == 0) return;
    const SkinnedVertex* vertices = Vertices().data();
    size_t count = VertexCount();
    // The edges between flat faces could not go if vertices that differ by their normals alone stayed apart.
    const meshopt_Stream shown[] = {{&vertices->position, sizeof(Vector3), sizeof(SkinnedVertex)},
                                    {&vertices->uv, sizeof(Vector2), sizeof(SkinnedVertex)},
                                    {&vertices->color, sizeof(ColorBytes), sizeof(SkinnedVertex)}};
    std::vector<uint32_t> indices(Indices().begin(), Indices().end());
    coarseParts.clear();
    for (const IndexRange& part : parts) {
        std::vector<uint32_t> joined(part.count);
        // Vertices that look the same apart from their normals are replaced by one of them. The
        // result still points into the mesh's own vertices, so no new ones are needed.
        meshopt_generateShadowIndexBufferMulti(joined.data(), Indices().data() + part.first, part.count, count, shown,
                                               std::size(shown));
        std::vector<uint32_t> coarse(part.count);
        // Counts indices, not triangles: a part with 3000 of them aims at 750, and stops earlier
        // if the error would grow too large.
        auto wanted = static_cast<size_t>(static_cast<float>(part.count) * CoarseShare);
        coarse.resize(meshopt_simplify(coarse.data(), joined.data(), joined.size(), &vertices->position.x, count,
                                       sizeof(SkinnedVertex), wanted, CoarseError, 0, nullptr));
        // A small part can be simplified to nothing. It then keeps all its triangles, so that it
        // does not vanish from afar.
        if (coarse.empty()) coarse = joined;
        // One is added for each part, so a coarse part has the same position in its list as the
        // full one.
        coarseParts.push_back({static_cast<int>(indices.size()), static_cast<int>(coarse.size())});
        indices.insert(indices.end(), coarse.begin(), coarse.end());
    }
    SetIndices(indices);
}

}
