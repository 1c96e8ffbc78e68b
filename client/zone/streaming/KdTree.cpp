/*
 * Keeps points in a flat array ordered as a balanced tree, and searches it by circle. Split and
 * the inner Search must halve ranges alike and alternate the axes from X on, or the search would
 * skip halves that hold matches.
 */
#include "client/zone/streaming/KdTree.h"

#include <algorithm>

namespace vanta {

std::vector<KdTreeNode> KdTree::Search(Vector2 center, float radius) const {
    std::vector<KdTreeNode> found;
    Search({center, radius}, 0, _nodes.size(), Axis::X, found);
    return found;
}

void KdTree::Split(size_t begin, size_t end, Axis axis) {
    if (end - begin < 2) return;
    size_t middle = begin + (end - begin) / 2;
    auto at = [&](size_t index) { return _nodes.begin() + static_cast<std::ptrdiff_t>(index); };
    std::nth_element(at(begin), at(middle), at(end),
                     [axis](const auto& a, const auto& b) { return On(axis, a.center) < On(axis, b.center); });
    Split(begin, middle, Other(axis));
    Split(middle + 1, end, Other(axis));
}

void KdTree::Search(const Circle& circle, size_t begin, size_t end, Axis axis, std::vector<KdTreeNode>& found) const {
    if (begin == end) return;
    size_t middle = begin + (end - begin) / 2;
    const KdTreeNode& node = _nodes[middle];
    if ((node.center - circle.center).Length() < circle.radius) found.push_back(node);
    // Points with the same coordinate as the middle one are on both sides.
    float distance = On(axis, node.center) - On(axis, circle.center);
    // A half is skipped when the parting line is out of reach. With the node at 10, the centre at
    // 14 and a radius of 3, the lower half is 4 away and skipped.
    if (-distance < circle.radius) Search(circle, begin, middle, Other(axis), found);
    if (distance < circle.radius) Search(circle, middle + 1, end, Other(axis), found);
}

}
