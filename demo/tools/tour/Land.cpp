// A knight walks from the village to the ruin and through the cave, on stages without a server.

#include <algorithm>
#include <cmath>
#include <set>

#include "client/core/util/ClientPathUtil.h"
#include "client/core/util/Ground.h"
#include "client/core/util/ServerTime.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/tools/MapDrawing.h"
#include "demo/tools/SampleCharacters.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/BinaryForm.h"
#include "engine/content/Content.h"
#include "engine/content/RenderSettings.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

// A zone with one character in it, whom the camera follows.
class Land {
public:
    Land(Guide& guide, int zoneId, Vector3 start) : _guide(guide) {
        TroskUtil::SetServerTime(DateTime::Now());
        Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
        _meshName = zone->NavMeshName.Value();
        Guide::Expect("the scene loads", Content::Instance().LoadScene(zone->SceneName.Value()).Wait() != nullptr);
        _camera = SceneObject::Create("Camera")->Add<Camera>();
        _camera->background = RenderSettings::Instance().fog.color;
        _camera->farPlane = RenderSettings::Instance().fog.end + 15;
        _camera->fieldOfView = 50;
        RoutineHandle areas = Routines::Start(PathfindManager::Instance().LoadAreaData(zone->SpawnerName.Value()));
        RoutineHandle mesh = Routines::Start(PathfindManager::Instance().LoadNavmesh(_meshName));
        _guide.Await("the ground", [&] { return !areas.Running() && !mesh.Running(); });

        ActorSyncPacket actor = _characters.Actor(1);
        actor.characterPacket.position = {start, 0};
        _hero = _characters.Spawn(actor);
        ZoneStreaming::Instance().Init();
        RoutineHandle stream = ZoneStreaming::Instance().StartStream(&_hero->Object());
        _guide.Await("the scenery", [&] { return !stream.Running() && _hero->Model(); });
        LookAtHero();
    }

    void WalkTo(Vector3 place) {
        Guide::Expect("there is a way", _hero->MoveDest(place, ePathfindMethod::PathFindByLinePath));
    }
    void AwaitArrival() {
        _guide.Await("the arrival", [&] { return _hero->Loco.IsStop(); }, 180);
    }
    void AwaitPlace(const std::string& name, Vector3 place, float distance) {
        _guide.Await(name, [&] { return DistanceXZ(_hero->Position(), place) < distance; }, 180);
    }
    int Area() const { return PathfindManager::Instance().GetArea(_hero->Position()); }

    // By place, since a prop that comes again is another object.
    static std::set<std::pair<float, float>> Scenery() {
        std::set<std::pair<float, float>> places;
        for (const Ref<SceneObject>& prop : ZoneStreaming::Instance().Object().Children()) {
            places.insert({prop->Position().x, prop->Position().z});
        }
        return places;
    }

    // The mesh, and ways from here to places all over it.
    Picture DrawPaths(int count) const {
        auto mesh = Load<NavMeshFile>(ClientPathUtil::GetPath_NavMesh(_meshName));
        std::string map = Format("Art/Icon_RuntimeLoad/MapImage/Minimap/{0}.png", _meshName);
        Picture picture = *Content::Instance().Load<Picture>(map).Wait();
        MapDrawing drawing(picture, mesh);
        drawing.DrawMesh(mesh);
        PathfindManager& paths = PathfindManager::Instance();
        std::vector<NNInfo> path;
        for (int i = 0; i < count; ++i) {
            paths.CalculatePath(_hero->Loco.NNPosition(), paths.GetRandomPoint(), AllPermitted, path);
            for (size_t k = 1; k < path.size(); ++k) {
                drawing.DrawLine(ToVector2(path[k - 1].clampedPosition), ToVector2(path[k].clampedPosition),
                                 {255, 140, 0, 255}, 5);
            }
        }
        return picture;
    }

private:
    static constexpr Vector3 CameraOffset{0, 5.5f, -9};

    template <class File>
    static File Load(const std::string& address) {
        Asset<FileContent> content = Content::Instance().Load<FileContent>(address).Wait();
        ByteReader reader(content->bytes);
        File file;
        ReadBinary(reader, file);
        return file;
    }

    // From behind; it turns more slowly than the hero does.
    void LookAtHero() {
        Vector3 place = _hero->Object().Position();
        Guide::Expect("the hero stands on the ground",
                      std::abs(place.y - TroskUtil::GetGround(place).position.y) < 0.01f);
        Guide::Expect("the hero keeps to the mesh", _hero->Loco.MakeNNInfo(_hero->Loco.Position2D()).HasNode());
        _heading = (_heading + _hero->Loco.Forward() * 0.03f).Normalized();
        Quaternion turn = Quaternion::Look(_heading);
        _camera->Object().SetPosition(place + turn * CameraOffset);
        _camera->Object().SetRotation(turn * Quaternion::Euler({22, 0, 0}));
    }

    Guide& _guide;
    std::string _meshName;
    GamePlatform::Replaced<FineGraphics> _shadows;
    SampleCharacters _characters;
    Ref<Camera> _camera;
    Ref<ZoneCharacterPC> _hero;
    Vector3 _heading{0, 0, 1};
    Subscription _frames = FrameLoop::At(Phase::Animation).Subscribe([this] {
        if (_hero) LookAtHero();
    });
};

void WalkThroughVale(Guide& guide) {
    constexpr Vector3 Square{-1, 0, -8}, Bridge{42, 0, 58}, Court{124, 0, 134};
    Land vale(guide, 1, Square);
    auto scenery = Land::Scenery();
    guide.Reach("square", 1);
    int town = vale.Area();
    vale.WalkTo(Court);
    vale.AwaitPlace("the gate", {26, 0, 35}, 8);
    guide.Reach("gate");
    vale.AwaitPlace("the bridge", Bridge, 3);
    guide.Reach("bridge");
    vale.AwaitPlace("the ruin", Court, 45);
    guide.Reach("ruin");
    vale.AwaitArrival();
    guide.Reach("court", 1);
    Guide::Expect("the ruin is another area", vale.Area() != town && vale.Area() != 0);
    // Towers are seen from afar, so a few have stayed.
    auto now = Land::Scenery();
    auto stayed = std::ranges::count_if(now, [&](const auto& place) { return scenery.contains(place); });
    Guide::Expect("other scenery has come", now.size() > 50 && stayed < 20);
    guide.Keep("vale-from-above", vale.DrawPaths(60));
}

void WalkThroughCave(Guide& guide) {
    Land cave(guide, 3, {4, 0, -59});
    guide.Reach("cave", 1);
    cave.WalkTo({33, 0, 43});
    cave.AwaitPlace("the middle of the cave", {10, 0, 0}, 25);
    guide.Reach("cave-middle");
    cave.AwaitArrival();
    guide.Reach("cave-hall", 1);
    guide.Keep("cave-from-above", cave.DrawPaths(30));
}

const Tour land(
    "land",
    [](Guide& guide) {
        WalkThroughVale(guide);
        WalkThroughCave(guide);
    },
    Tour::Begin::OnStage);

}
}
