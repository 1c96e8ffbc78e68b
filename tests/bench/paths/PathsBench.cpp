// Paths between random points of a mesh, against Detour with the same triangles, of which the same ones are closed.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"
#include "engine/base/Random.h"
#include "tests/bench/Allocations.h"
#include "tests/bench/Comparison.h"
#include "tests/client/navigation/DetourMesh.h"
#include "tests/client/navigation/DrawnMesh.h"

using namespace vanta;

namespace {

constexpr int Searches = 1000;
// In squares along one side. With squares of 2 units the land is 180 units wide, which is also the
// range of the random positions.
constexpr int LandSize = 90;
constexpr float SquareSize = 2;
constexpr float Radius = 5;

struct Trip {
    NNInfo start;
    NNInfo end;
};

// Sums the straight pieces between neighbouring points. A path with no point or a single one has
// length 0.
double LengthOf(const std::vector<Vector2>& path) {
    double length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += (path[i] - path[i - 1]).Length();
    return length;
}

}

int main() {
    NavMeshFile file = DrawMesh(DrawLand(LandSize, 1), SquareSize, 0.2f);
    MarloNavMesh mesh(file);
    Pathfinder pathfinder(mesh);
    // Detour is given a filter that closes water. Both sides must close the same triangles, or the
    // lengths and times below would compare different tasks.
    DetourMesh theirs(file, [](NodeFlags flags) { return flags.topography != NodeFlags::topographyWater; });
    std::printf("%d triangles\n", mesh.NodeCount());

    // The fixed seed gives the same positions in each run, so results of two runs can be compared.
    Random random(1);
    auto anyPosition = [&] {
        return Vector3{random.Between(0.0f, LandSize * SquareSize), 0, random.Between(0.0f, LandSize * SquareSize)};
    };
    // Both vectors are used again for all searches, so room that they have once gained need not be
    // allocated anew.
    std::vector<Vector2> ourPath, theirPath;
    std::vector<Trip> trips;
    double ourLength = 0, theirLength = 0;
    while (trips.size() < Searches) {
        Trip trip{mesh.GetNearest(anyPosition(), AllPermitted, Radius),
                  mesh.GetNearest(anyPosition(), AllPermitted, Radius)};
        // A pair that Detour finds no path for is dropped and another is drawn, so the loop ends
        // with exactly 1000 trips that count in both sums.
        if (!theirs.FindPath(trip.start, trip.end, theirPath)) continue;
        pathfinder.CalculatePath(trip.start, trip.end, AllPermitted, ourPath);
        ourLength += LengthOf(ourPath);
        theirLength += LengthOf(theirPath);
        trips.push_back(trip);
    }
    // Below 100 our paths are the shorter ones: 1,900 units against 2,000 would print 95.0 %.
    std::printf("our paths have %.1f %% of their length\n", ourLength / theirLength * 100);

    auto findOurs = [&] {
        for (const Trip& trip : trips) {
            pathfinder.CalculatePath(trip.start, trip.end, AllPermitted, ourPath);
        }
    };
    // Each trip has been searched once while it was chosen, so this counts what a repeated search
    // still allocates, not the first growth of the buffers.
    long before = bench::allocations;
    findOurs();
    std::printf("%ld allocations in %d searches\n", bench::allocations - before, Searches);
    bench::Compare("path_search", findOurs, [&] {
        for (const Trip& trip : trips) theirs.FindPath(trip.start, trip.end, theirPath);
    });

    std::vector<Vector3> positions(Searches);
    // Points are drawn beforehand, so that the time of the random numbers is in neither
    // measurement and both sides get the same points.
    std::ranges::generate(positions, anyPosition);
    bench::Compare(
        "path_nearest",
        [&] {
            for (Vector3 position : positions) {
                bench::Keep(mesh.GetNearest(position, AllPermitted, Radius));
            }
        },
        [&] {
            for (Vector3 position : positions) bench::Keep(theirs.GetNearest(position, Radius));
        });
}
