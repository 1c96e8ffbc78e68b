#include "demo/server/Zone.h"

#include <algorithm>

#include "client/core/util/BitFlag.h"
#include "client/navigation/GroundPlane.h"
#include "client/navigation/Permissions.h"
#include "demo/server/Ground.h"
#include "demo/server/Spawning.h"
#include "demo/server/Travel.h"
#include "demo/server/World.h"
#include "engine/base/Members.h"

namespace vanta::demo {
namespace {

// How far off the mesh a place may be.
constexpr float NearGround = 5;

// The records learn where the character stands, and others see what the records say of it.
void MatchRecord(const Player& player, Actor& body) {
    CharacterRecord& hero = player.Hero();
    if (!player.place.isLeaving && !player.IsScripted()) {
        KeepPlace(hero, {player.place.zoneId, body.position});
    }
    if (body.profile.level != hero.info.charProfile.level) {
        body.SetLevel(hero.info.charProfile.level);
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::Levelup);
    }
    if (!IsSame(body.equipment, hero.info.viewItemList)) {
        body.equipment = hero.info.viewItemList;
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::ChangedEquipItem);
    }
}

}

Zone::Zone(World& world, const ZoneSettingData& data)
    : world(world), data(data), _mesh(GroundOf(data.NavMeshName.Value())), _pathfinder(_mesh) {
    SpawnAll(*this);
}

Actor& Zone::Add(Actor actor, Vector2 place, float angle) {
    actor.zId = world.zones.NewZid();
    actor.JumpTo(place, angle);
    actor.news = {};
    return actors.emplace(actor.zId, std::move(actor)).first->second;
}

void Zone::Step(float seconds) {
    RemoveThoseWhoLeft();
    FindViewers();
    if (_viewers.empty()) return;
    for (auto& [zId, actor] : actors) {
        if (actor.stroll) actor.stroll->Step(*this, actor, seconds);
        actor.Advance(seconds);
        if (actor.IsPlayer()) MatchRecord(world.players.at(actor.profile.uId), actor);
    }
    for (Player* viewer : _viewers) {
        SC_SyncEvent news = viewer->sight.Look(*this, viewer->Body());
        bool isEmpty = news.actorSyncList.empty() && news.moveCharList.empty() && news.actorChangedInfoDic.Empty();
        if (!isEmpty) viewer->Send(news);
    }
    for (auto& [zId, actor] : actors) actor.news = {};
}

std::optional<Vector2> Zone::FindGround(Vector2 place) const {
    NNInfo nearest = Locate(place);
    if (!nearest.HasNode()) return std::nullopt;
    return ToVector2(nearest.clampedPosition);
}

bool Zone::Walk(Actor& actor, Vector2 destination) {
    std::vector<Vector2> path;
    ePathfindResult result = _pathfinder.CalculatePath(Locate(actor.position), Locate(destination), AllPermitted, path);
    if (result != ePathfindResult::Success) return false;
    actor.Walk(std::move(path));
    return true;
}

bool Zone::IsInSight(Vector2 place) const {
    return std::ranges::any_of(_viewers, [place](const Player* viewer) {
        return (viewer->Body().position - place).Length() < Sight::LossRange;
    });
}

NNInfo Zone::Locate(Vector2 place) const {
    return _mesh.GetNearest(ToVector3(place), AllPermitted, NearGround);
}

void Zone::RemoveThoseWhoLeft() {
    std::erase_if(actors, [this](const auto& entry) {
        const Actor& actor = entry.second;
        if (!actor.IsPlayer()) return false;
        auto player = world.players.find(actor.profile.uId);
        return player == world.players.end() || !player->second.IsAt(Stage::Zone) ||
               player->second.place.zId != actor.zId;
    });
}

void Zone::FindViewers() {
    _viewers.clear();
    for (auto& [uId, player] : world.players) {
        if (player.place.zoneId != data.Id || !player.IsAt(Stage::Zone) || player.Body().isHidden) continue;
        if (player.IsConnected()) _viewers.push_back(&player);
    }
}

}
