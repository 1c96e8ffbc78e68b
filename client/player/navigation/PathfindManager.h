#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/navigation/AreaFile.h"
#include "client/navigation/NNInfo.h"
#include "client/navigation/Permissions.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Routine.h"

namespace vanta {

class MarloNavMesh;
class Pathfinder;

// Finds ways through the zone in which the player is. `permissions` has a bit for each gate that is open; all are set
// for one whom nothing stops. Before a mesh is loaded, and for points off it, the queries return a failure.
class PathfindManager : public PersistentSingleton<PathfindManager> {
public:
    // How far off the mesh a point may be.
    static constexpr float NearRadius = 5;

    PathfindManager();
    ~PathfindManager();

    // Without the file, or with one that cannot be read, there are no areas, no mesh.
    Routine LoadAreaData(std::string spawnerName);
    Routine LoadNavmesh(std::string navMeshName);
    // Takes one that is made already.
    void LoadNavmesh(std::unique_ptr<MarloNavMesh> navmesh);
    // The mesh goes when the player leaves the zone for another one or for the lobby.
    void Clear(eZoneChangeType type);

    // The nearest point of the mesh. False, with an empty record, if none is within the radius.
    bool GetNearest(Vector3 position, NNInfo& nearest, uint64_t permissions, float radius = NearRadius);

    // The corners of a short way, from start to end, as points or on the ground. They are replaced.
    ePathfindResult CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                  std::vector<NNInfo>& path);
    ePathfindResult CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                  std::vector<Vector2>& path);
    // On the ground; -1 if there is no way.
    float CalculatePathLength(const NNInfo& start, const NNInfo& end, uint64_t permissions);
    // Takes up to `length` off the last leg. False if that leg was shorter and nothing is left of the path.
    static bool CalculateShortenPath(std::vector<NNInfo>& path, float length);
    // To a target behind a closed gate it leads as far as one may go.
    ePathfindResult CalculateChasePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                       std::vector<NNInfo>& path);
    // A long way follows the rails. Points on its rounded corners have no node. Below 0, `rightSideDepth` is chosen by
    // the end point, so that not all walk in one line.
    ePathfindResult CalculatePathByLinePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                            std::vector<NNInfo>& path, float rightSideDepth = -1);

    // Straight on until the ground ends; with Slide a little further along the border. Modify means that it ended
    // early.
    ePathfindResult CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                          std::vector<NNInfo>& path, ePathSlideType slide, PathMove move);
    ePathfindResult CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                          std::vector<Vector2>& path, ePathSlideType slide, PathMove move);
    ePathfindResult GetStraightEndPosition(const NNInfo& start, Vector3 end, uint64_t permissions, PathMove move,
                                           NNInfo& reached);

    // Moves a path to the right, as seen by one who walks it.
    void WalkOnTheRight(uint64_t permissions, std::vector<NNInfo>& path, float depth);
    // Replaces the corners by arcs that begin `length` before them. Both lists may be the same one.
    bool GetRoundingPath(const std::vector<NNInfo>& path, float length, std::vector<NNInfo>& rounded, float smoothness);
    // On the ground, from 0 along +x over 90 along +z to 360. Facing angles run the other way.
    static float GetAngle(Vector3 direction);

    // Whether region B, by the numbers in the mesh, cannot be reached from region A.
    bool IsBlockedArea(uint32_t regionA, uint32_t regionB, uint64_t permissions);
    // The same for the regions of two places on the mesh.
    bool IsBlockedArea(const NNInfo& from, const NNInfo& to, uint64_t permissions);

    // The number of the area at that place, by which the tables know it; 0 for none.
    int GetArea(Vector3 position) const;
    const AreaData* GetAreaData(Vector3 position) const;
    const std::vector<AreaData>* EditorDebugGetTrigger(int32_t index) const;

    // In the middle of any triangle.
    NNInfo GetRandomPoint() const;
    // The square that the map's picture shows; of size 0 without a mesh.
    Vector2 GetOffset() const;
    Vector2 GetSize() const;

    // False before the first mesh is loaded, and for an empty one.
    bool HasMesh() const;

private:
    using AreasByIndex = OrderedMap<int32_t, std::vector<AreaData>>;

    std::unique_ptr<MarloNavMesh> _navmesh;
    std::unique_ptr<Pathfinder> _pathfinder;
    // Of the last call that measured one.
    std::vector<NNInfo> _path;
    AreasByIndex _areaData;
    AreasByIndex _triggerData;
};

}
