/*
 * Turns a zone's mesh into bytes and back, and refuses to load one whose parts contradict each
 * other. Loading and saving go through the same order: header, version, time, creator, the listed
 * members, and the tree from version 1 on, so a change to one needs the same change to the other.
 * The checks run once everything is read, because triangles point to vertices and to each other,
 * and boxes to triangles and to later boxes. CornersOf indexes without tests and leans on those
 * checks.
 */
#include "client/navigation/NavMeshFile.h"

#include <algorithm>
#include <unordered_set>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/NodeGraph.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

void Check(bool isSound, const char* what, size_t index) {
    if (!isSound) throw DataError(Format("{0} {1} does not fit the rest of the file", what, index));
}

bool IsIndex(int32_t index, size_t count) {
    return index >= 0 && static_cast<size_t>(index) < count;
}

// The other edge needs no upper limit, as it is a remainder of 4. The byte 7 gives 1 and 3 and
// passes; 4 gives 1 and 0 and fails.
bool IsEdgePair(EdgePair pair) {
    return pair.own >= 1 && pair.own <= 3 && pair.other >= 1;
}

void CheckNodes(const NavMeshFile& file) {
    // A way that leaves each triangle at most once costs no more than the sum of their dearest
    // steps, so limiting that sum limits every such way. It is kept in 64 bits so that it cannot
    // wrap before it is compared.
    uint64_t cost = 0;
    for (size_t i = 0; i < file.nodes.size(); ++i) {
        const NavMeshFile::Node& node = file.nodes[i];
        size_t neighbours = node.connections.size();
        bool isSound = static_cast<size_t>(node.nodeIndex) == i && node.connectedNodesCost.size() >= neighbours &&
                       node.connectedEdgePair.size() >= neighbours && node.nConnectionWalker >= 0 &&
                       static_cast<size_t>(node.nConnectionWalker) <= neighbours;
        for (int32_t vertex : {node.v0, node.v1, node.v2}) isSound &= IsIndex(vertex, file.intVertices.size());
        for (int32_t neighbour : node.connections) isSound &= IsIndex(neighbour, file.nodes.size());
        // The test of isSound also guards the read: a list of edge pairs that is too short has
        // failed by now and is not indexed.
        for (size_t k = 0; isSound && k < neighbours; ++k) {
            isSound = IsEdgePair(EdgePair::From(node.connectedEdgePair[k]));
        }
        if (!node.connectedNodesCost.empty()) cost += *std::ranges::max_element(node.connectedNodesCost);
        Check(isSound && cost <= NodeGraph::MaxCost, "triangle", i);
    }
}

void CheckRegions(const NavMeshFile& file) {
    std::unordered_set<uint32_t> known;
    for (const auto& [index, trigger] : file.regionTriggerId) Check(known.insert(index).second, "region", index);
}

// Children come after their parents, and have only one, so that each search ends.
void CheckTree(const NavMeshFile& file) {
    std::vector<bool> hasParent(file.tree.size());
    for (size_t i = 0; i < file.tree.size(); ++i) {
        const NavMeshFile::Box& box = file.tree[i];
        // A box with a valid triangle is a leaf, so its child numbers are not looked at.
        if (IsIndex(box.node, file.nodes.size())) continue;
        for (int32_t child : {box.left, box.right}) {
            if (child < 0) continue;
            // The index is tested first, since hasParent is read with it. Box 3 may not name child
            // 2, and a child that was named once may not be named again.
            Check(IsIndex(child, file.tree.size()) && static_cast<size_t>(child) > i && !hasParent[child], "box", i);
            hasParent[child] = true;
        }
    }
}

}

void NavMeshFile::LoadBinary(ByteReader& reader) {
    if (reader.ReadText() != Header) throw DataError("it does not begin as a mesh file does");
    ReadBinary(reader, fileVersion);
    if (fileVersion < 0) throw DataError(Format("it is of version {0}", fileVersion));
    ReadBinary(reader, createdTime);
    ReadBinary(reader, creator);
    ReadMembers(reader, *this);
    if (topographyHeights.size() < nTopographyLevelHeight) topographyHeights.resize(nTopographyLevelHeight);
    // The object may have been loaded before, and a file of version 0 would otherwise keep the old
    // tree.
    tree.clear();
    if (fileVersion >= Version) ReadBinary(reader, tree);
    CheckNodes(*this);
    CheckRegions(*this);
    CheckTree(*this);
}

void NavMeshFile::SaveBinary(ByteWriter& writer) const {
    writer.WriteText(Header);
    WriteBinary(writer, fileVersion);
    WriteBinary(writer, createdTime);
    WriteBinary(writer, creator);
    WriteMembers(writer, *this);
    if (fileVersion >= Version) WriteBinary(writer, tree);
}

std::array<Vector2, 3> NavMeshFile::CornersOf(int32_t node) const {
    auto corner = [&](int32_t vertex) { return ToVector2(intVertices[vertex].ToVector3()); };
    return {corner(nodes[node].v0), corner(nodes[node].v1), corner(nodes[node].v2)};
}

}
