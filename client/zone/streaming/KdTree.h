#pragma once

#include <cstddef>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

struct TemplateTransform;

// A placed object, by a point of the ground near which it is needed.
struct KdTreeNode {
    Vector2 center;
    const TemplateTransform* obj = nullptr;
};

// Finds placed objects near a point of the ground. An object may have several points, or share one with others.
class KdTree {
public:
    KdTree() = default;
    // The objects must outlive the tree.
    explicit KdTree(std::vector<KdTreeNode> nodes) : _nodes(std::move(nodes)) { Split(0, _nodes.size(), Axis::X); }

    // Those less than the radius away.
    std::vector<KdTreeNode> Search(Vector2 center, float radius) const;

private:
    enum class Axis { X, Y };
    struct Circle {
        Vector2 center;
        float radius;
    };

    static float On(Axis axis, Vector2 point) { return axis == Axis::X ? point.x : point.y; }
    static Axis Other(Axis axis) { return axis == Axis::X ? Axis::Y : Axis::X; }

    void Split(size_t begin, size_t end, Axis axis);
    void Search(const Circle& circle, size_t begin, size_t end, Axis axis, std::vector<KdTreeNode>& found) const;

    // The middle one of a range parts the others by one coordinate, the middle ones of both halves by the other, and so
    // on.
    std::vector<KdTreeNode> _nodes;
};

}
