/*
 * Answers questions about the ground of the current zone by handing them to a mesh and to a path
 * search built on it, and keeps the zone's areas and triggers beside them. Mesh and search are
 * replaced together, starting with an empty mesh in the constructor, so the queries need no null
 * checks. The loading routines drop the old data first and then wait for files. The path methods
 * start from mesh records, which GetNearest makes from positions; a few of them add steps of their
 * own, such as cutting or rounding a path.
 */
#include "client/player/navigation/PathfindManager.h"

#include <memory>
#include <string>

#include "client/core/GameSteps.h"
#include "client/core/util/ClientPathUtil.h"
#include "client/core/util/Vectors.h"
#include "client/navigation/LinePath.h"
#include "client/navigation/MarloNavMesh.h"
#include "client/navigation/NavMeshFile.h"
#include "client/navigation/Pathfinder.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

// Of the arcs on ways along the rails.
constexpr float RoundingLength = 2;
constexpr float RoundingSmoothness = 0.3f;

// Goes through Existing and tests for null, so a zone change does nothing here while there is no
// manager.
const ClearZone::Step clearPathfinding(ClearZone::Pathfinding, [](eZoneChangeType type) {
    if (PathfindManager* manager = PathfindManager::Existing()) manager->Clear(type);
});

// As Content reads it, which logs one that cannot be read.
template <class File>
struct GroundFile : File {
    static Asset<GroundFile> Decode(std::string bytes, const std::string&) {
        auto file = std::make_shared<GroundFile>();
        ByteReader reader(bytes);
        ReadBinary(reader, static_cast<File&>(*file));
        return file;
    }
};

// A zone may do without any of them.
template <class File>
Loading<Asset<GroundFile<File>>> LoadGroundFile(const std::string& address) {
    if (!Content::Instance().Has(address)) return {};
    return Content::Instance().Load<GroundFile<File>>(address);
}

}

PathfindManager::PathfindManager() {
    LoadNavmesh(std::make_unique<MarloNavMesh>());
}
// Stands here because the header only declares MarloNavMesh and Pathfinder, and unique_ptr needs
// the whole types to delete them.
PathfindManager::~PathfindManager() = default;

Routine PathfindManager::LoadAreaData(std::string spawnerName) {
    // Emptied before the wait, so until the file is there GetArea gives 0 rather than an area
    // loaded earlier.
    _areaData.Clear();
    _triggerData.Clear();
    auto file = co_await LoadGroundFile<AreaFile>(ClientPathUtil::GetPath_Areas(spawnerName));
    if (!file) co_return;
    for (const AreaData& area : file->areas) _areaData.GetOrAdd(area.Index()).push_back(area);
    for (const AreaData& trigger : file->triggers) _triggerData.GetOrAdd(trigger.Index()).push_back(trigger);
}

// The name is taken by value, as it is needed again after the first wait, when a caller's string
// might be gone.
Routine PathfindManager::LoadNavmesh(std::string navMeshName) {
    // Queries during the two waits meet an empty mesh instead of the previous one.
    LoadNavmesh(std::make_unique<MarloNavMesh>());
    auto mesh = co_await LoadGroundFile<NavMeshFile>(ClientPathUtil::GetPath_NavMesh(navMeshName));
    auto rails = co_await LoadGroundFile<LinePath>(ClientPathUtil::GetPath_LinePath(navMeshName));
    if (mesh) LoadNavmesh(std::make_unique<MarloNavMesh>(*mesh, rails ? *rails : LinePath()));
}

void PathfindManager::Clear(eZoneChangeType type) {
    if (type != eZoneChangeType::ZoneMove && type != eZoneChangeType::GotoLobby) return;
    LoadNavmesh(std::make_unique<MarloNavMesh>());
}

void PathfindManager::LoadNavmesh(std::unique_ptr<MarloNavMesh> navmesh) {
    // The search is built from the mesh object itself. Moving the pointer afterwards leaves that
    // object where it is, so a reference to it stays good. In this order the old search also goes
    // before the old mesh. `navmesh` must not be null.
    _pathfinder = std::make_unique<Pathfinder>(*navmesh);
    _navmesh = std::move(navmesh);
}

bool PathfindManager::GetNearest(Vector3 position, NNInfo& nearest, uint64_t permissions, float radius) {
    nearest = _navmesh->GetNearest(position, permissions, radius);
    return nearest.HasNode();
}

ePathfindResult PathfindManager::CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                               std::vector<NNInfo>& path) {
    return _pathfinder->CalculatePath(start, end, permissions, path);
}

ePathfindResult PathfindManager::CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                               std::vector<Vector2>& path) {
    return _pathfinder->CalculatePath(start, end, permissions, path);
}

float PathfindManager::CalculatePathLength(const NNInfo& start, const NNInfo& end, uint64_t permissions) {
    // Works in _path, so each call overwrites the way measured last. A way of one point has length
    // 0, which differs from the -1 of a failure.
    if (CalculatePath(start, end, permissions, _path) != ePathfindResult::Success) return -1;
    float length = 0;
    for (size_t i = 1; i < _path.size(); ++i) {
        length += DistanceXZ(_path[i - 1].clampedPosition, _path[i].clampedPosition);
    }
    return length;
}

// Shortens by one leg at most. For points at x = 0, 10 and 14, a length of 1 moves the end to 13.
// A length of 6 exceeds the last leg of 4, so that leg goes and the path ends at 10; the other 2
// are not taken off. A length of 0 or less succeeds even for an empty path.
bool PathfindManager::CalculateShortenPath(std::vector<NNInfo>& path, float length) {
    if (length <= 0) return true;
    if (path.size() < 2) return false;
    Vector3& last = path.back().clampedPosition;
    Vector3 leg = last - path[path.size() - 2].clampedPosition;
    // A leg of no length fails this test, so the division below is never by 0.
    if (length < leg.Length()) {
        last -= leg * (length / leg.Length());
        return true;
    }
    if (path.size() < 3) {
        path.clear();
        return false;
    }
    path.pop_back();
    return true;
}

ePathfindResult PathfindManager::CalculateChasePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                                    std::vector<NNInfo>& path) {
    if (CalculatePath(start, end, permissions, path) == ePathfindResult::Success) return ePathfindResult::Success;
    // This search ignores the gates to learn which way the target lies; the loop then tries each
    // leg with the real permissions.
    if (CalculatePath(start, end, AllPermitted, path) != ePathfindResult::Success) return ePathfindResult::PathIsNull;
    for (size_t i = 1; i < path.size(); ++i) {
        NNInfo reached;
        // Only Modify cuts the path. If the leg to point 3 ends early, points 0 to 2 stay and
        // `reached` becomes the fourth and last.
        if (GetStraightEndPosition(path[i - 1], path[i].clampedPosition, permissions, PathMove::walk, reached) !=
            ePathfindResult::Modify) {
            continue;
        }
        path.resize(i);
        path.push_back(reached);
        break;
    }
    return ePathfindResult::Success;
}

ePathfindResult PathfindManager::CalculatePathByLinePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                                         std::vector<NNInfo>& path, float rightSideDepth) {
    ePathfindResult result = _pathfinder->CalculatePathByLinePath(start, end, permissions, path, rightSideDepth);
    if (result == ePathfindResult::Success) {
        // Reads and writes the same list. Its result is not looked at, so the return value tells
        // about the search alone.
        _pathfinder->GetRoundingPath(path, permissions, RoundingLength, path, RoundingSmoothness);
    }
    return result;
}

ePathfindResult PathfindManager::CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                       std::vector<NNInfo>& path, ePathSlideType slide, PathMove move) {
    return _pathfinder->CalculateStraightPath(start, end, permissions, path, slide, move);
}

ePathfindResult PathfindManager::CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                       std::vector<Vector2>& path, ePathSlideType slide,
                                                       PathMove move) {
    return _pathfinder->CalculateStraightPath(start, end, permissions, path, slide, move);
}

ePathfindResult PathfindManager::GetStraightEndPosition(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                        PathMove move, NNInfo& reached) {
    return _pathfinder->GetStraightEndPosition(start, end, permissions, move, reached);
}

void PathfindManager::WalkOnTheRight(uint64_t permissions, std::vector<NNInfo>& path, float depth) {
    _pathfinder->WalkOnTheRight(permissions, path, depth);
}

bool PathfindManager::GetRoundingPath(const std::vector<NNInfo>& path, float length, std::vector<NNInfo>& rounded,
                                      float smoothness) {
    return _pathfinder->GetRoundingPath(path, AllPermitted, length, rounded, smoothness);
}

float PathfindManager::GetAngle(Vector3 direction) {
    return Pathfinder::GetAngle(direction);
}

bool PathfindManager::IsBlockedArea(uint32_t regionA, uint32_t regionB, uint64_t permissions) {
    return _navmesh->IsBlockedRegion(regionA, regionB, permissions);
}

bool PathfindManager::IsBlockedArea(const NNInfo& from, const NNInfo& to, uint64_t permissions) {
    return IsBlockedArea(_navmesh->FlagsOf(from.node).area, _navmesh->FlagsOf(to.node).area, permissions);
}

int PathfindManager::GetArea(Vector3 position) const {
    const AreaData* area = GetAreaData(position);
    return area ? area->Area() : 0;
}

const AreaData* PathfindManager::GetAreaData(Vector3 position) const {
    // Height does not count. Where areas overlap, the first one met wins. The pointer leads into
    // _areaData and holds until LoadAreaData clears it.
    for (const auto& [index, areas] : _areaData) {
        for (const AreaData& area : areas) {
            if (area.IsInFigure(ToVector2(position))) return &area;
        }
    }
    return nullptr;
}

const std::vector<AreaData>* PathfindManager::EditorDebugGetTrigger(int32_t index) const {
    return _triggerData.Find(index);
}

NNInfo PathfindManager::GetRandomPoint() const {
    if (!HasMesh()) return {};
    // The check above keeps the bound over 0. The draw is among nodes, not over surface, so large
    // triangles get no extra weight.
    int32_t node = Random::Shared().Below(_navmesh->NodeCount());
    return {node, _navmesh->PositionOf(node)};
}

Vector2 PathfindManager::GetOffset() const {
    return _navmesh->MapOffset();
}

Vector2 PathfindManager::GetSize() const {
    return _navmesh->MapSize();
}

bool PathfindManager::HasMesh() const {
    return _navmesh->NodeCount() > 0;
}

}
