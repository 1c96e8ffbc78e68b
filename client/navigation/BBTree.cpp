/*
 * Builds the tree of boxes over a mesh's triangles and lays it out for searching. TreeBuilder puts
 * the triangles one by one into a binary tree, which either replaces the file's own or stands in
 * when the file has none. AddBoxes then writes the tree into one array, each box directly before
 * all that it contains. A search can thus run forwards through the array and skip a box's contents
 * by jumping to its next.
 */
#include "client/navigation/BBTree.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace vanta {
namespace {

constexpr float Endless = std::numeric_limits<float>::infinity();

struct Bounds {
    // Starts inside out, so that the first box added sets both corners.
    Vector2 low{Endless, Endless};
    Vector2 high{-Endless, -Endless};

    void Add(const Bounds& other) {
        low = {std::min(low.x, other.low.x), std::min(low.y, other.low.y)};
        high = {std::max(high.x, other.high.x), std::max(high.y, other.high.y)};
    }
    float Area() const { return (high.x - low.x) * (high.y - low.y); }
};

Bounds BoundsOf(const NavMeshFile& file, int32_t node) {
    Bounds bounds;
    for (Vector2 corner : file.CornersOf(node)) bounds.Add({corner, corner});
    return bounds;
}

// A tree that grows triangle by triangle.
class TreeBuilder {
public:
    // Goes down to a leaf, widening the boxes on the way, and makes that leaf the parent of its
    // old triangle and the new one. Children are appended, so they come after their parent, as
    // AddBoxes requires. Triangle 1 followed by triangle 0 gives an inner box 0, with triangle 0
    // in box 1 and triangle 1 in box 2.
    void Insert(int32_t node, const Bounds& bounds) {
        if (_boxes.empty()) {
            AddLeaf(node, bounds);
            return;
        }
        int32_t at = 0;
        while (_boxes[at].node < 0) {
            _bounds[at].Add(bounds);
            at = ChildFor(_boxes[at], bounds);
        }
        int32_t left = AddLeaf(node, bounds);
        // The old leaf must be copied before its bounds grow, or the right child would get the
        // parent's bounds.
        int32_t right = AddLeaf(_boxes[at].node, _bounds[at]);
        _bounds[at].Add(bounds);
        _boxes[at].node = -1;
        _boxes[at].left = left;
        _boxes[at].right = right;
    }

    std::vector<NavMeshFile::Box> Take() {
        for (size_t i = 0; i < _boxes.size(); ++i) {
            const auto& [low, high] = _bounds[i];
            _boxes[i].x = low.x;
            _boxes[i].z = low.y;
            _boxes[i].width = high.x - low.x;
            _boxes[i].height = high.y - low.y;
        }
        // The boxes are moved out, so the builder is used up after this.
        return std::move(_boxes);
    }

private:
    int32_t AddLeaf(int32_t node, const Bounds& bounds) {
        _boxes.push_back({.node = node});
        _bounds.push_back(bounds);
        return static_cast<int32_t>(_boxes.size()) - 1;
    }

    // The one that grows less, or else is smaller.
    int32_t ChildFor(const NavMeshFile::Box& parent, const Bounds& added) const {
        // Pairs compare by growth first and by area only when the growth is equal. If both are
        // equal, the right child is taken.
        auto growthAndArea = [&](int32_t child) {
            Bounds grown = _bounds[child];
            grown.Add(added);
            float area = _bounds[child].Area();
            return std::pair(grown.Area() - area, area);
        };
        return growthAndArea(parent.left) < growthAndArea(parent.right) ? parent.left : parent.right;
    }

    std::vector<NavMeshFile::Box> _boxes;
    std::vector<Bounds> _bounds;
};

std::vector<NavMeshFile::Box> BuildTree(const NavMeshFile& file) {
    TreeBuilder builder;
    for (auto node = static_cast<int32_t>(file.nodes.size()) - 1; node >= 0; --node) {
        builder.Insert(node, BoundsOf(file, node));
    }
    return builder.Take();
}

}

void RebuildBBTree(NavMeshFile& file) {
    file.tree = BuildTree(file);
}

BBTree::BBTree(const NavMeshFile& file) {
    // AddBoxes reads the first box of the tree, so it must not be called for a mesh without
    // triangles.
    if (file.nodes.empty()) return;
    if (file.tree.empty()) {
        AddBoxes(file, BuildTree(file));
    } else {
        AddBoxes(file, file.tree);
    }
}

void BBTree::AddBoxes(const NavMeshFile& file, const std::vector<NavMeshFile::Box>& tree) {
    auto isLeaf = [&](const NavMeshFile::Box& box) {
        return box.node >= 0 && std::cmp_less(box.node, file.nodes.size());
    };
    auto forChildren = [&](const NavMeshFile::Box& box, auto visit) {
        if (isLeaf(box)) return;
        if (box.left >= 0) visit(box.left);
        if (box.right >= 0) visit(box.right);
    };

    // A file's boxes come after those that they are in. Their bounds are taken from the triangles, as the file has them
    // rounded.
    std::vector<uint32_t> sizes(tree.size(), 1);
    std::vector<Bounds> bounds(tree.size());
    // Going backwards, children are finished before their parent adds them up. A size counts the
    // box itself and all below it.
    for (size_t i = tree.size(); i-- > 0;) {
        if (isLeaf(tree[i])) bounds[i] = BoundsOf(file, tree[i].node);
        forChildren(tree[i], [&](int32_t child) {
            sizes[i] += sizes[child];
            bounds[i].Add(bounds[child]);
        });
    }

    constexpr uint32_t Nowhere = std::numeric_limits<uint32_t>::max();
    std::vector<uint32_t> places(tree.size(), Nowhere);
    places[0] = 0;
    _boxes.resize(sizes[0]);
    // Going forwards, a parent gives its children their places. A root at place 0 with children of
    // sizes 1 and 3 puts them at 1 and 2, and its next is 5. Boxes that the root does not lead to
    // have no place and are left out.
    for (size_t i = 0; i < tree.size(); ++i) {
        uint32_t place = places[i];
        if (place == Nowhere) continue;
        _boxes[place] = {bounds[i].low, bounds[i].high, isLeaf(tree[i]) ? tree[i].node : NNInfo::NoNode,
                         place + sizes[i]};
        forChildren(tree[i], [&](int32_t child) {
            places[child] = place + 1;
            place += sizes[child];
        });
    }
}

}
