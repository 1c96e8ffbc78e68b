/*
 * Writes zone files with ToFile, reads them back with FromFile and compares, for meshes, rails and
 * areas. Damage is done in two ways: bytes are cut off the end, or a value is spoilt before
 * writing. Reading then has to throw a DataError instead of returning a file that refers to things
 * it doesn't have. The last test needs no file and checks which points a Figure contains.
 */
#include <functional>
#include <string>

#include <gtest/gtest.h>

#include "client/navigation/AreaFile.h"
#include "client/navigation/LinePath.h"
#include "client/navigation/MarloNavMesh.h"
#include "tests/client/navigation/DrawnMesh.h"
#include "tests/fuzz/FileForm.h"

namespace vanta {
namespace {

// Every cut of a file, wherever it is, is refused.
template <class File>
void ExpectNoneReadable(const std::string& bytes) {
    for (size_t size = 0; size < bytes.size(); ++size) {
        EXPECT_THROW(FromFile<File>(std::string_view(bytes).substr(0, size)), DataError) << size;
    }
}

NavMeshFile SmallMesh() {
    // Three squares make 6 triangles on 8 corners, and the sizes and indices in the tests below
    // rely on these numbers.
    NavMeshFile file = DrawMesh({"..3"});
    file.creator = "somebody";
    file.triggerMetaData = {{.index = 3, .name = "gate", .figure = Figure{.type = FigureType::Circle}}};
    return file;
}

TEST(ZoneFiles, OfAMeshHasAllOfIt) {
    NavMeshFile file = SmallMesh();
    std::string bytes = ToFile(file);
    NavMeshFile read = FromFile<NavMeshFile>(bytes);
    EXPECT_EQ(read.creator, "somebody");
    EXPECT_EQ(read.topographyHeights.size(), 10);
    // A binary tree with 6 triangles as leaves has 5 nodes above them.
    EXPECT_EQ(read.tree.size(), 11);
    EXPECT_EQ(MarloNavMesh(read).GetNearest({2.1f, 0, 0.5f}, AllPermitted, 0).node,
              MarloNavMesh(file).GetNearest({2.1f, 0, 0.5f}, AllPermitted, 0).node);
    ExpectNoneReadable<NavMeshFile>(bytes);

    // Older ones have no tree.
    file.fileVersion = 0;
    read = FromFile<NavMeshFile>(ToFile(file));
    EXPECT_TRUE(read.tree.empty());
    EXPECT_TRUE(MarloNavMesh(read).GetNearest({2.1f, 0, 0.5f}, AllPermitted, 0).HasNode());
}

TEST(ZoneFiles, OfAMeshThatLeadsNowhereAreRefused) {
    // Several numbers are just out of range: 8 corners end at 7, a tree of 11 ends at 10, and a
    // triangle has at most 3 neighbours. With left = 0 the root would be its own child, and a
    // descent could go on for ever.
    const std::function<void(NavMeshFile&)> faults[] = {
        [](NavMeshFile& file) { file.fileVersion = -2; },
        [](NavMeshFile& file) { file.nodes[2].nodeIndex = 1; },
        [](NavMeshFile& file) { file.nodes[2].v1 = 8; },
        [](NavMeshFile& file) { file.nodes[2].connections[0] = -1; },
        [](NavMeshFile& file) { file.nodes[2].nConnectionWalker = 4; },
        [](NavMeshFile& file) { file.nodes[2].connectedNodesCost.clear(); },
        [](NavMeshFile& file) { file.nodes[2].connectedNodesCost[0] = 0xFFFFFFFF; },
        [](NavMeshFile& file) { file.nodes[2].connectedEdgePair[0] = 0; },
        [](NavMeshFile& file) { file.regionTriggerId.push_back(file.regionTriggerId[0]); },
        [](NavMeshFile& file) { file.tree[0].left = 0; },
        [](NavMeshFile& file) { file.tree[0].right = 11; },
    };
    for (const auto& damage : faults) {
        NavMeshFile file = SmallMesh();
        damage(file);
        // damage refers into the array, so the difference is the number of the fault. A copy made
        // by the loop would have no place there.
        EXPECT_THROW(FromFile<NavMeshFile>(ToFile(file)), DataError) << &damage - faults;
    }
}

TEST(ZoneFiles, OfRailsMayEndBeforeASection) {
    LinePath rails{.pathLinePoints = {{7, {}}, {8, {1, 0, 0}}}, .pathLines = {{7, 8}}, .trianglePathPoint = {{0, 7}}};
    std::string bytes = ToFile(rails);
    EXPECT_EQ(FromFile<LinePath>(bytes).pathLines, rails.pathLines);
    // The magic and the version.
    constexpr size_t HeaderSize = 15 * 2 + 4;
    // A file that ends right after the header is accepted and has no points. A cut within the
    // header or within a section is refused.
    EXPECT_TRUE(FromFile<LinePath>(bytes.substr(0, HeaderSize)).pathLinePoints.empty());
    EXPECT_THROW(FromFile<LinePath>(bytes.substr(0, HeaderSize - 1)), DataError);
    EXPECT_THROW(FromFile<LinePath>(bytes.substr(0, HeaderSize + 5)), DataError);

    // An id used twice, a line to a point that isn't there, a triangle served by two points, and a
    // position too far out.
    const std::function<void(LinePath&)> faults[] = {
        [](LinePath& file) { file.pathLinePoints[1].id = 7; },
        [](LinePath& file) { file.pathLines[0].second = 9; },
        [](LinePath& file) { file.trianglePathPoint.push_back({0, 8}); },
        [](LinePath& file) { file.pathLinePoints[1].position.x = 1e20f; },
    };
    for (const auto& damage : faults) {
        LinePath file = rails;
        damage(file);
        EXPECT_THROW(FromFile<LinePath>(ToFile(file)), DataError) << &damage - faults;
    }
}

TEST(ZoneFiles, OfAreasHaveTheirFigures) {
    AreaData market{{.name = "market",
                     .figure = Figure{.type = FigureType::Polymesh, .Pointers = {{0, 0}, {0, 2}, {1, 1}, {2, 2}}}}};
    market.SetIndex(3, 5);
    AreaFile file{.areas = {market}, .triggers = {AreaData(), AreaData()}};
    std::string bytes = ToFile(file);
    AreaFile read = FromFile<AreaFile>(bytes);
    EXPECT_EQ(read.triggers.size(), 2);
    EXPECT_EQ(read.areas[0].Name(), "market");
    // The area lies above the 14 bits of the trigger: 3 * 16384 + 5.
    EXPECT_EQ(read.areas[0].Index(), 49'157);
    EXPECT_EQ(read.areas[0].Area(), 3);
    EXPECT_EQ(read.areas[0].Trigger(), 5);
    EXPECT_TRUE(read.areas[0].IsInFigure({0.5f, 1}));
    ExpectNoneReadable<AreaFile>(bytes);
    // An area of 512 or a trigger of 16384 doesn't fit into its bits and gives -1.
    EXPECT_EQ((AreaIndex{512, 0}.ToBits()), -1);
    EXPECT_EQ((AreaIndex{0, 16384}.ToBits()), -1);
}

TEST(Figure, ContainsWhatIsInIt) {
    Figure circle{.type = FigureType::Circle, .center = {10, 0}, .scale = {4, 2}};
    // The radius is half the mean of the two scales, (4 + 2) / 4 = 1.5, and the rim itself is
    // outside.
    EXPECT_TRUE(circle.IsInFigure({11.49f, 0}));
    EXPECT_FALSE(circle.IsInFigure({11.5f, 0}));

    Figure rectangle{.type = FigureType::Rectangle, .scale = {4, 2}, .rotation = 90};
    // The turn by 90 swaps the half sides 2 and 1.
    EXPECT_TRUE(rectangle.IsInFigure({0, 1.9f}));
    EXPECT_FALSE(rectangle.IsInFigure({1.9f, 0}));

    Figure polygon{
        .type = FigureType::Polymesh, .center = {5, 5}, .Pointers = {{0, 0}, {0, 2}, {1, 1}, {2, 2}, {2, 0}}};
    // Corners count from the centre, so this is 0.2,1.5 and lies below the edge that falls to 1,1.
    // The next point is 1,1.5, in the notch above that corner.
    EXPECT_TRUE(polygon.IsInFigure({5.2f, 6.5f}));
    EXPECT_FALSE(polygon.IsInFigure({6, 6.5f}));
    // Five corners make three triangles of three corners each.
    EXPECT_EQ(Triangulate(polygon.Pointers).size(), 9);

    EXPECT_FALSE(Figure().IsInFigure({}));
}

}
}
