/*
 * Turns the rails of a layout into numbered points joined by lines, and gives nodes of the
 * navigation mesh the rail point that is the shortest walk away. MakeRails checks a rail against
 * the mesh and then adds it to a RailNetwork, which collects everything in one LinePath. Serve has
 * to follow the last AddRail, since it searches only the points collected so far. Take moves the
 * result out and so comes last.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"
#include "demo/tools/bake/ZoneFiles.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// Between two points, at most.
constexpr float LongestSegment = 10;
// A way follows a rail if it comes so near to one of its points. Farther off, short ways would become long ones.
constexpr float ReachOfRails = 6;

class RailNetwork {
public:
    void AddRail(const std::vector<Vector2>& points) {
        for (size_t i = 1; i < points.size(); ++i) {
            Vector2 way = points[i] - points[i - 1];
            // Rounding up keeps the pieces within LongestSegment: 25 units make ceil(2.5) = 3
            // pieces of about 8.3.
            int count = std::max(static_cast<int>(std::ceil(way.Length() / LongestSegment)), 1);
            for (int step = 1; step <= count; ++step) {
                auto at = [&](int reached) {
                    // The last step gives the point itself, not a sum that rounding may have
                    // shifted. IdOf compares positions, so a shifted end would get an id of its
                    // own and the next stretch would not be joined to it.
                    return reached == count
                               ? points[i]
                               : points[i - 1] + way * (static_cast<float>(reached) / static_cast<float>(count));
                };
                _file.pathLines.push_back({IdOf(at(step - 1)), IdOf(at(step))});
            }
        }
    }

    void Serve(const MarloNavMesh& mesh) {
        Pathfinder walker(mesh);
        for (int32_t node = 0; node < mesh.NodeCount(); ++node) {
            float nearest = ReachOfRails;
            int32_t server = 0;
            for (const LinePath::Point& point : _file.pathLinePoints) {
                // The cheap straight distance is tested before the costly path search. As nearest
                // shrinks, fewer of the remaining points need a search.
                if (Distance(point.position, mesh.PositionOf(node)) >= nearest) continue;
                float way = LengthOfWay(mesh, walker, node, point.position);
                if (way >= nearest) continue;
                nearest = way;
                server = point.id;
            }
            // Ids begin at 1, so a server of 0 means that no rail point was in reach, and the node
            // gets no record.
            if (server > 0) _file.trianglePathPoint.push_back({node, server});
        }
    }

    LinePath Take() { return std::move(_file); }

private:
    // There may be a wall in between.
    static float LengthOfWay(const MarloNavMesh& mesh, Pathfinder& walker, int32_t node, Vector3 end) {
        std::vector<NNInfo> path;
        NNInfo goal = mesh.GetNearest(end, AllPermitted, 1);
        if (walker.CalculatePath({node, mesh.PositionOf(node)}, goal, AllPermitted, path) != ePathfindResult::Success) {
            // Fails the test against nearest in Serve, so a point that cannot be reached is not
            // chosen.
            return std::numeric_limits<float>::max();
        }
        float length = 0;
        for (size_t i = 1; i < path.size(); ++i) {
            length += Distance(path[i - 1].clampedPosition, path[i].clampedPosition);
        }
        return length;
    }

    // 0 means none.
    int32_t IdOf(Vector2 place) {
        Vector3 position = ToVector3(place);
        // Rails that have a point in common get the same id for it, which is what connects them.
        for (const LinePath::Point& point : _file.pathLinePoints) {
            if (point.position == position) return point.id;
        }
        auto id = static_cast<int32_t>(_file.pathLinePoints.size() + 1);
        _file.pathLinePoints.push_back({id, position});
        return id;
    }

    LinePath _file;
};

void CheckRail(const ZoneLayout& layout, const ZoneLayout::Rail& rail, const MarloNavMesh& mesh) {
    Pathfinder walker(mesh);
    for (size_t i = 1; i < rail.points.size(); ++i) {
        Vector2 from = rail.points[i - 1], to = rail.points[i];
        NNInfo start = mesh.GetNearest(ToVector3(from), AllPermitted, 0), reached = start;
        if (walker.GetStraightEndPosition(start, ToVector3(to), AllPermitted, PathMove::walk, reached) ==
            ePathfindResult::Success) {
            continue;
        }
        Vector3 end = mesh.HasNode(start.node) ? reached.clampedPosition : ToVector3(from);
        // Ends the check, so a rail is reported once, at its first break. MakeRails adds it to the
        // network all the same.
        return layout.Complain(rail, Format("one cannot walk on from {0:0.0},{1:0.0}", end.x, end.z));
    }
}

}

LinePath MakeRails(const NavMeshFile& mesh, const ZoneLayout& layout) {
    RailNetwork network;
    MarloNavMesh ground(mesh);
    for (const ZoneLayout::Rail& rail : layout.rails) {
        CheckRail(layout, rail, ground);
        network.AddRail(rail.points);
    }
    network.Serve(ground);
    return network.Take();
}

}
