#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/Vertex.h"

namespace engine {

class CollisionMesh;

// Some of a mesh's indices, three for each triangle.
struct IndexRange {
    int first = 0;
    int count = 0;

    constexpr bool operator==(const IndexRange&) const = default;
};

// A triangle mesh. Front faces wind clockwise.
class Mesh : public DeviceResource {
public:
    // Rewritten is for a dynamic mesh, which changes in nearly every frame.
    enum class Use { Lasting, Rewritten };

    explicit Mesh(Use use = Use::Lasting) : _use(use) {}

    template <class V>
    void SetVertices(std::span<const V> vertices);
    template <class V>
    void SetVertices(const std::vector<V>& vertices) {
        SetVertices(std::span<const V>(vertices));
    }
    // Room for so many vertices, all of which the caller writes before the mesh is next used.
    template <class V>
    std::span<V> RewriteVertices(size_t count);
    // Throws DataError when an index is out of range.
    void SetIndices(std::span<const uint32_t> indices);
    // Makes two triangles of each four vertices. There may be more of them from before: draw a range.
    void IndexQuads();
    static constexpr int CornersOfQuad = 4;
    static constexpr int IndicesOfQuad = 6;

    int VertexCount() const { return _vertexSize > 0 ? static_cast<int>(_vertices.size() / _vertexSize) : 0; }
    int IndexCount() const { return static_cast<int>(_indices.size()); }
    std::span<const uint32_t> Indices() const { return _indices; }
    Vector3 Position(int vertex) const;
    // The bounding box of all vertices.
    const Box& Bounds() const;

    Use GetUse() const { return _use; }
    const std::vector<VertexPart>& Layout() const { return _layout; }
    size_t VertexSize() const { return _vertexSize; }
    std::span<const uint8_t> VertexBytes() const { return _vertices; }

    std::string name;
    // Submeshes, each drawn with its own material; empty when one material covers the mesh.
    std::vector<IndexRange> parts;
    // The same parts with fewer triangles, for a mesh that is small in the picture; empty when it has none.
    std::vector<IndexRange> coarseParts;
    // Its triangles for ray casts, shared by all that show it; null until Solid::Prepare.
    std::shared_ptr<const CollisionMesh> solid;

private:
    friend class GraphicsDevice;

    void SetVertices(std::span<const VertexPart> layout, const void* vertices, size_t count);
    // Their memory.
    uint8_t* RewriteVertices(std::span<const VertexPart> layout, size_t count);
    template <class V>
    static constexpr std::span<const VertexPart> LayoutOf();

    Use _use;
    std::vector<VertexPart> _layout;
    std::vector<uint8_t> _vertices;
    size_t _vertexSize = 0;
    std::vector<uint32_t> _indices;
    // Computed on demand.
    mutable std::optional<Box> _bounds;
    // Whether they still have to be uploaded.
    mutable bool _verticesChanged = false;
    mutable bool _indicesChanged = false;
};

template <class V>
constexpr std::span<const VertexPart> Mesh::LayoutOf() {
    constexpr size_t size = [] {
        size_t sum = 0;
        for (const VertexPart& part : V::Parts) sum += part.Size();
        return sum;
    }();
    static_assert(size == sizeof(V), "Parts lists the members of a vertex, each once and in order");
    return V::Parts;
}

template <class V>
void Mesh::SetVertices(std::span<const V> vertices) {
    SetVertices(LayoutOf<V>(), vertices.data(), vertices.size());
}

template <class V>
std::span<V> Mesh::RewriteVertices(size_t count) {
    return {reinterpret_cast<V*>(RewriteVertices(LayoutOf<V>(), count)), count};
}

}
