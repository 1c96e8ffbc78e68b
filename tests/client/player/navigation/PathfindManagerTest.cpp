/*
 * Runs the shared PathfindManager over small grounds drawn as text and over files written into the
 * test's folder. Loading is a routine that has to be run to its end before a query sees the new
 * data. Queries take points snapped to the mesh and write their result into a path that the tests
 * use again and again. Permissions are a bit mask that decides which gates may be passed.
 */
#include <cmath>

#include "client/core/GameSteps.h"
#include "client/navigation/LinePath.h"
#include "client/player/navigation/PathfindManager.h"
#include "tests/client/DrawnGround.h"
#include "tests/client/GameWorld.h"
#include "tests/client/navigation/DrawnMesh.h"
#include "tests/fuzz/FileForm.h"

namespace vanta {
namespace {

using enum ePathfindResult;

// The manager is one instance for the whole program, so a test must load the ground it needs
// itself.
class Pathfinding : public GameWorld<> {
protected:
    template <class File>
    void Write(const std::string& name, const File& file) {
        folder.Write("content/Data/Table/PathNodeData/" + name + ".bytes", ToFile(file));
    }

    // Steps the world until the loading routine has ended; a query before that could still meet
    // the former data.
    void Finish(Routine load) {
        RoutineHandle running = Routines::Start(std::move(load));
        run.RunUntil([&] { return !running.Running(); });
    }

    // Snaps a point to the mesh. The result of the search is not checked, so a point without a
    // mesh comes back with no node.
    NNInfo At(float x, float z, uint64_t permissions = AllPermitted) {
        NNInfo nearest;
        manager.GetNearest({x, 0, z}, nearest, permissions);
        return nearest;
    }

    PathfindManager& manager = PathfindManager::Instance();
    std::vector<NNInfo> path;
};

TEST_F(Pathfinding, FailsWhereThereIsNoMesh) {
    // Starts with a node, so that the check below proves that a failed search clears it.
    NNInfo nearest{.node = 3};
    EXPECT_FALSE(manager.HasMesh());
    EXPECT_FALSE(manager.GetNearest({}, nearest, AllPermitted));
    EXPECT_FALSE(nearest.HasNode());
    EXPECT_EQ(manager.CalculatePath({}, {}, AllPermitted, path), InvalidStartPos);
    EXPECT_EQ(manager.CalculateChasePath({}, {}, AllPermitted, path), PathIsNull);
    EXPECT_EQ(manager.CalculatePathLength({}, {}, AllPermitted), -1);
    EXPECT_TRUE(manager.IsBlockedArea(1, 1, AllPermitted));
    EXPECT_FALSE(manager.GetRandomPoint().HasNode());
    EXPECT_EQ(manager.GetArea({}), 0);
}

TEST_F(Pathfinding, UsesTheFilesOfTheZone) {
    // The line runs from x 3 to x 27 along z 2, and the two triangles named here lead to its two
    // ends.
    Write("Rails_linePath", LinePath{.pathLinePoints = {{1, {3, 0, 2}}, {2, {27, 0, 2}}},
                                     .pathLines = {{1, 2}},
                                     .trianglePathPoint = {{0, 1}, {59, 2}}});
    NavMeshFile road = DrawMesh({std::string(30, '.'), std::string(30, '.'), std::string(30, '.')});
    Write("Rails", road);
    // The same ground under a second name, but with no line file beside it.
    Write("Road", road);
    Finish(manager.LoadNavmesh("Rails"));
    NNInfo start = At(0.2f, 0.5f), end = At(29.8f, 0.5f);
    ASSERT_EQ(manager.CalculatePathByLinePath(start, end, AllPermitted, path, 0), Success);
    // The way is led over the points of the line, although the straight way is open.
    EXPECT_GT(path.size(), 3);

    Finish(manager.LoadNavmesh("Road"));
    ASSERT_EQ(manager.CalculatePathByLinePath(start, end, AllPermitted, path, 0), Success);
    // Nothing of the line of the former zone is left: start and end are enough.
    EXPECT_EQ(path.size(), 2);

    // The mesh stays when the player comes back to the same zone.
    ClearZone::Run(eZoneChangeType::Resurrection);
    EXPECT_TRUE(manager.HasMesh());
    ClearZone::Run(eZoneChangeType::ZoneMove);
    EXPECT_FALSE(manager.HasMesh());
    // A zone without a line file is nothing unusual and leaves no message.
    EXPECT_TRUE(logged.empty());
}

TEST_F(Pathfinding, GoesOnWithoutAFileThatCannotBeRead) {
    // A ground is there beforehand, so a mesh that fails to load must also take the old one away.
    LoadDrawnGround({"..."});
    for (const char* name : {"Bad", "Bad_linePath", "Bad_area"}) Write(name, std::string("something else"));
    Finish(manager.LoadNavmesh("Bad"));
    Finish(manager.LoadAreaData("Bad"));
    EXPECT_FALSE(manager.HasMesh());
    // One message for each file: a broken mesh does not keep the line file from being tried.
    ASSERT_EQ(logged.size(), 3);
    EXPECT_TRUE(logged[0].find("Data/Table/PathNodeData/Bad") != std::string::npos) << logged[0];
}

TEST_F(Pathfinding, ChasesAsFarAsTheGate) {
    // The digit is a gate that needs permission bit 3, at x 5 to 6. The hole at x 8 cuts the last
    // cell off.
    LoadDrawnGround({".....3..#."});
    NNInfo start = At(0.5f, 0.5f), behindGate = At(7.5f, 0.5f);
    ASSERT_EQ(manager.CalculateChasePath(start, behindGate, 1 << 3, path), Success);
    EXPECT_EQ(path.back().node, behindGate.node);
    ASSERT_EQ(manager.CalculateChasePath(start, behindGate, 0, path), Success);
    // Without the bit the chase still succeeds, but ends just before the gate at x 5.
    EXPECT_NEAR(path.back().clampedPosition.x, 4.95f, 0.01f);
    // Here no gate is in question: the hole cannot be passed with any permission, so there is no
    // partial way either.
    EXPECT_EQ(manager.CalculateChasePath(start, At(9.5f, 0.5f), 0, path), PathIsNull);
}

TEST_F(Pathfinding, MeasuresAndShortensPaths) {
    LoadDrawnGround({"....", //
                     ".##.", //
                     "...."});
    NNInfo start = At(0.5f, 1.9f), end = At(3.5f, 1.9f);
    // The way bends at two corners of the block, {1, 2} and {3, 2}: 2 units between them and about
    // 0.51 at either end.
    EXPECT_NEAR(manager.CalculatePathLength(start, end, AllPermitted), 2 + 2 * std::hypot(0.5f, 0.1f), 0.01f);
    EXPECT_NEAR(manager.CalculatePathLength(start, At(0.5f, 1.1f), AllPermitted), 0.8f, 0.01f);

    ASSERT_EQ(manager.CalculatePath(start, end, AllPermitted, path), Success);
    ASSERT_EQ(path.size(), 4);
    EXPECT_TRUE(PathfindManager::CalculateShortenPath(path, 0));
    EXPECT_TRUE(PathfindManager::CalculateShortenPath(path, 0.25f));
    // The last leg was about 0.51 long, and 0.25 of it is gone.
    EXPECT_NEAR(Distance(path[2].clampedPosition, path[3].clampedPosition), std::hypot(0.5f, 0.1f) - 0.25f, 0.01f);
    // No more than one leg goes at a time.
    EXPECT_TRUE(PathfindManager::CalculateShortenPath(path, 100));
    EXPECT_EQ(path.size(), 3);
    // With two points there is a single leg. Once it is used up nothing is left to walk, which
    // false and an empty path tell.
    path.resize(2);
    EXPECT_FALSE(PathfindManager::CalculateShortenPath(path, 100));
    EXPECT_TRUE(path.empty());
}

TEST_F(Pathfinding, TheFirstAreaInTheFileCounts) {
    // A scale of 10 is the width of the circle, so it reaches 5 to either side of its centre.
    auto area = [](uint16_t number, float x) {
        AreaData data{{.figure = Figure{.type = FigureType::Circle, .center = {x, 0}, .scale = {10, 10}}}};
        data.SetIndex(number, 0);
        return data;
    };
    // The circles cover x -5 to 5, -1 to 9 and 3 to 13, and overlap on purpose. At x 6 the first
    // no longer counts, and the second area numbered 7 still goes before number 2.
    Write("Land_area", AreaFile{.areas = {area(7, 0), area(2, 4), area(7, 8)}, .triggers = {area(0, 0)}});
    Finish(manager.LoadAreaData("Land"));
    // The height of 50 plays no part.
    EXPECT_EQ(manager.GetArea({3, 50, 0}), 7);
    // Areas with one number stand together.
    EXPECT_EQ(manager.GetArea({6, 0, 0}), 7);
    EXPECT_EQ(manager.GetArea({-6, 0, 0}), 0);
    EXPECT_EQ(manager.EditorDebugGetTrigger(0)->size(), 1);
    EXPECT_EQ(manager.EditorDebugGetTrigger(1), nullptr);

    Finish(manager.LoadAreaData("Nowhere"));
    // A file that is missing empties the areas instead of keeping those of the former zone.
    EXPECT_EQ(manager.GetArea({3, 0, 0}), 0);
}

}
}
