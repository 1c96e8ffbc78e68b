/*
 * Keeps a mesh's vertices as raw bytes described by a layout, with its triangle indices beside
 * them, and marks each as changed when it is rewritten. Setting vertices goes through
 * RewriteVertices, which also drops what was derived from the old ones. Vertices must be set
 * before indices, because indices are checked against the present vertex count.
 */
#include "engine/graphics/Mesh.h"

#include <algorithm>
#include <cstring>

#include "engine/base/DataError.h"

namespace engine {

void Mesh::SetVertices(std::span<const VertexPart> layout, const void* vertices, size_t count) {
    uint8_t* bytes = RewriteVertices(layout, count);
    // RewriteVertices has just sized the buffer to count times the vertex size, so its size is the
    // number of bytes to copy. With no vertices the source may be null, which memcpy does not
    // allow.
    if (count > 0) std::memcpy(bytes, vertices, _vertices.size());
}

uint8_t* Mesh::RewriteVertices(std::span<const VertexPart> layout, size_t count) {
    _layout.assign(layout.begin(), layout.end());
    _vertexSize = 0;
    for (const VertexPart& part : layout) _vertexSize += part.Size();
    _vertices.resize(count * _vertexSize);
    _verticesChanged = true;
    // The box and the collision triangles describe the old positions; both are made anew when next
    // needed.
    _bounds.reset();
    solid.reset();
    return _vertices.data();
}

void Mesh::SetIndices(std::span<const uint32_t> indices) {
    auto largest = std::max_element(indices.begin(), indices.end());
    // An empty list has no largest index and passes. The check comes before the assignment, so a
    // failure leaves the old indices in place.
    if (largest != indices.end() && *largest >= static_cast<uint32_t>(VertexCount())) {
        throw DataError("a triangle names vertex " + std::to_string(*largest) + " of " + std::to_string(VertexCount()));
    }
    _indices.assign(indices.begin(), indices.end());
    solid.reset();
    _indicesChanged = true;
}

void Mesh::IndexQuads() {
    int quads = VertexCount() / CornersOfQuad;
    // Indices for more quads also serve fewer: after 8 vertices made 12 indices, 4 vertices need
    // just 6 and the 12 stay.
    if (quads * IndicesOfQuad <= IndexCount()) return;
    _indices.clear();
    _indices.reserve(quads * IndicesOfQuad);
    for (uint32_t first = 0; quads-- > 0; first += CornersOfQuad) {
        // The second quad starts at vertex 4 and gives 4, 5, 6 and 6, 7, 4.
        for (uint32_t corner : {0, 1, 2, 2, 3, 0}) _indices.push_back(first + corner);
    }
    _indicesChanged = true;
}

Vector3 Mesh::Position(int vertex) const {
    size_t at = vertex * _vertexSize;
    for (const VertexPart& part : _layout) {
        if (part.input == VertexInput::Position) {
            Vector3 position;
            // Copied because the bytes need not be aligned for a Vector3. A smaller part fills
            // just the first components, and a vertex past the end makes at() throw.
            std::memcpy(&position, &_vertices.at(at), std::min(part.Size(), sizeof(position)));
            return position;
        }
        at += part.Size();
    }
    return {};
}

const Box& Mesh::Bounds() const {
    if (!_bounds) {
        // Starts at a real vertex, since starting at zero would stretch the box to the origin.
        Vector3 low = VertexCount() > 0 ? Position(0) : Vector3();
        Vector3 high = low;
        for (int i = 1; i < VertexCount(); ++i) {
            low = Min(low, Position(i));
            high = Max(high, Position(i));
        }
        _bounds = Box::Between(low, high);
    }
    return *_bounds;
}

}
