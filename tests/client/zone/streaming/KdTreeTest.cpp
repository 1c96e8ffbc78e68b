/*
 * Compares the tree's radius search with a plain loop over the same points, 500 times with a fixed
 * seed, and then tries an empty tree and one whose points all coincide.
 */
#include <algorithm>

#include <gmock/gmock.h>

#include "client/zone/streaming/KdTree.h"
#include "client/zone/streaming/StreamingData.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

// On a grid, so that many coordinates are equal and many points are exactly at the radius.
Vector2 PointOnGrid(Random& random) {
    return {static_cast<float>(random.Between(-30, 30)), static_cast<float>(random.Between(-30, 30))};
}

TEST(KdTreeTest, FindsWhatALoopOverAllPointsFinds) {
    Random random(7);
    std::vector<TemplateTransform> records(2000);
    std::vector<KdTreeNode> nodes;
    // The nodes point into the records, which must not grow from here on.
    for (const TemplateTransform& record : records) nodes.push_back({PointOnGrid(random), &record});
    KdTree tree(nodes);
    for (int search = 0; search < 500; ++search) {
        Vector2 center = PointOnGrid(random);
        auto radius = static_cast<float>(random.Below(12));
        std::vector<const TemplateTransform*> expected, found;
        for (const KdTreeNode& node : nodes) {
            // The radius itself is excluded: a point 3 and 4 away is not found with radius 5.
            if ((node.center - center).Length() < radius) expected.push_back(node.obj);
        }
        for (const KdTreeNode& node : tree.Search(center, radius)) found.push_back(node.obj);
        EXPECT_THAT(found, testing::UnorderedElementsAreArray(expected));
    }
    EXPECT_TRUE(KdTree().Search({}, 100).empty());
}

TEST(KdTreeTest, AnyNumberOfObjectsMayShareAPoint) {
    // No split can part equal points, so building must still come to an end.
    KdTree tree(std::vector<KdTreeNode>(200'000, {{1, 2}, nullptr}));
    EXPECT_EQ(tree.Search({1, 2}, 1).size(), 200'000u);
}

}
}
