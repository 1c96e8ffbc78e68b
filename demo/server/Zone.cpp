/*
 * Runs one zone: its actors move, fight, die and return, and the players who look on are told.
 * StepFights advances skills, buffs and recovery and sends the battle results; Step does movement,
 * respawns, drops and the matching with the records. Both find the viewers anew and go no further
 * without any. Changes gather in each actor's news until the end of Step, when every viewer's
 * sight has read them. Questions about ground and ways go through the mesh and the pathfinder.
 */
#include "demo/server/Zone.h"

#include <algorithm>
#include <utility>

#include "client/core/util/BitFlag.h"
#include "client/navigation/GroundPlane.h"
#include "client/navigation/Permissions.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Ground.h"
#include "demo/server/Growth.h"
#include "demo/server/Health.h"
#include "demo/server/Monsters.h"
#include "demo/server/Quests.h"
#include "demo/server/Spawning.h"
#include "demo/server/Stats.h"
#include "demo/server/Travel.h"
#include "demo/server/World.h"
#include "engine/base/Members.h"

namespace vanta::demo {
namespace {

// How far off the mesh a place may be.
constexpr float NearGround = 5;
// The client shows a corpse for some time more.
constexpr TimeSpan CorpseTime(TimeSpan::TicksPerSecond);

// The records learn where the character stands, and others see what the records say of it.
void MatchRecord(Player& player, Actor& body) {
    CharacterRecord& hero = player.Hero();
    // Someone who is leaving keeps the place recorded before, and scripted players have none
    // recorded here.
    if (!player.place.isLeaving && !player.IsScripted()) {
        KeepPlace(hero, {player.place.zoneId, body.position, player.place.instance});
    }
    Grow(player, body);
    // Stats are worked out again only when the gear's share differs from what the body already
    // has.
    if (auto gear = StatsOfGear(hero); !IsSame(body.gear, gear)) {
        body.gear = std::move(gear);
        body.UpdateStats();
        if (!body.IsDead()) TellHealth(player.CurrentZone(), body, body.zId);
    }
    body.skillsOfGear = SkillsOfGear(hero);
    if (!body.IsDead()) UpdateBurden(player.CurrentZone(), body, hero);
    UpdateGuildBuffs(player.CurrentZone(), body, player.world.realm.guilds.Find(hero.guild.id));
    if (!IsSame(body.equipment, hero.info.viewItemList)) {
        body.equipment = hero.info.viewItemList;
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::ChangedEquipItem);
    }
    if (!IsSame(body.guild, hero.guild)) {
        body.guild = hero.guild;
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::Guild);
    }
    const ProfilePacket& profile = hero.info.charProfile;
    // exchange copies the record's value to the body and returns the old one, so the flag is set
    // only on a real change.
    if (std::exchange(body.profile.propensityValue, profile.propensityValue) != profile.propensityValue) {
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::PropensityValue);
    }
    if (std::exchange(body.profile.propensityGradeId, profile.propensityGradeId) != profile.propensityGradeId) {
        BitFlag::Set(body.news.changes, eUserActorDirtyFlag::PropensityGrade);
    }
    if (body.profile._tableId != profile._tableId) {
        body.ChangeClass(profile._tableId);
        if (!body.IsDead()) TellHealth(player.CurrentZone(), body, body.zId);
    }
}

}

Zone::Zone(World& world, const ZoneSettingData& data, int64_t instance)
    : world(world), data(data), instance(instance), _mesh(GroundOf(data.NavMeshName.Value())), _pathfinder(_mesh) {
    // Comes last because spawning gets the whole zone, and by now its mesh and pathfinder exist.
    SpawnAll(*this);
}

Actor& Zone::Add(Actor actor, Vector2 place, float angle) {
    actor.zId = world.zones.NewZid();
    actor.JumpTo(place, angle);
    // Cleared after the jump, so that a newcomer carries no news from before it stood here.
    actor.news = {};
    return actors.emplace(actor.zId, std::move(actor)).first->second;
}

void Zone::Step(float seconds) {
    // Done before the early return, so that bodies of players who left go even when nobody looks
    // on.
    RemoveThoseWhoLeft();
    FindViewers();
    if (_viewers.empty()) return;
    ReplaceTheDead();
    StepDrops(*this);
    for (auto& [zId, actor] : actors) {
        if (actor.IsDead()) continue;
        StepMonster(*this, actor);
        if (actor.stroll && !actor.hunt && !actor.skill) actor.stroll->Step(*this, actor, seconds);
        actor.Advance(seconds);
        eBattleState state = actor.IsFighting(world.now) ? eBattleState::Battle : eBattleState::Normal;
        if (std::exchange(actor.battleState, state) != state) {
            BitFlag::Set(actor.news.changes, eUserActorDirtyFlag::BattleState);
        }
        // A client that is still loading would not learn what changes: it does once the character plays.
        if (!actor.IsPlayer() || actor.isHidden) continue;
        // RemoveThoseWhoLeft has just dropped the bodies whose player is not in world.players, so
        // the lookup finds one.
        Player& player = world.players.at(actor.profile.uId);
        MatchRecord(player, actor);
        if (!player.IsPlaying() || player.IsScripted()) continue;
        Quests(player).Step();
        Deeds(player).Stay();
    }
    // Looks only after all actors have moved, so that every viewer is told of the same moment.
    for (Player* viewer : _viewers) {
        SC_SyncEvent news = viewer->sight.Look(*this, viewer->Body());
        bool isEmpty = news.actorSyncList.empty() && news.moveCharList.empty() && news.actorChangedInfoDic.Empty();
        if (!isEmpty) viewer->Send(news);
        SC_SyncFieldObject objects = viewer->sight.LookDown(*this, viewer->Body());
        if (!objects.fieldObjectList.empty()) viewer->Send(objects);
    }
    // Must wait for the last viewer: cleared any earlier, the changes would be lost to those who
    // look later.
    for (auto& [zId, actor] : actors) actor.news = {};
}

void Zone::StepFights() {
    FindViewers();
    // Results that nobody could see are dropped, not kept for the next viewer.
    if (_viewers.empty()) return _results.clear();
    for (auto& [zId, actor] : actors) {
        StepSkill(*this, actor);
        // The player of a hidden one would not learn of it.
        if (!actor.isHidden) StepBuffs(*this, actor);
        Recover(*this, actor);
    }
    TellResults();
}

void Zone::TellResults() {
    if (_results.empty()) return;
    for (const Player* viewer : _viewers) {
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        // The viewer's own zId is compared separately from what its sight knows. Knowing one side
        // is enough: whoever knows only the one being hit still gets the blow.
        auto sees = [&](int32_t zId) { return zId == viewer->place.zId || viewer->sight.Knows(zId); };
        std::ranges::copy_if(_results, std::back_inserter(event.battleActionList),
                             [&](const auto& result) { return sees(result.senderZid) || sees(result.receiverZid); });
        if (!event.battleActionList.empty()) viewer->Send(event);
    }
    _results.clear();
}

std::optional<Vector2> Zone::FindGround(Vector2 place) const {
    NNInfo nearest = Locate(place);
    // No node means that the mesh has nothing within NearGround of the place.
    if (!nearest.HasNode()) return std::nullopt;
    return ToVector2(nearest.clampedPosition);
}

bool Zone::HasWay(Vector2 from, Vector2 to) {
    std::vector<Vector2> path;
    return FindWay(from, to, path);
}

Vector2 Zone::FindGroundBeside(Vector2 someone, Vector2 place) {
    std::optional<Vector2> ground = FindGround(place);
    // Falls back to where the other stands both when there is no ground near and when no way leads
    // to it.
    return ground && HasWay(someone, *ground) ? *ground : someone;
}

bool Zone::Walk(Actor& actor, Vector2 destination) {
    std::vector<Vector2> path;
    if (!FindWay(actor.position, destination, path)) return false;
    actor.Walk(std::move(path));
    return true;
}

Vector2 Zone::GoStraight(Vector2 from, Vector2 to) {
    NNInfo reached;
    _pathfinder.GetStraightEndPosition(Locate(from), ToVector3(to), AllPermitted, PathMove::walk, reached);
    // Without a node the actor stays where it was, so callers get a usable place in either case.
    return reached.HasNode() ? ToVector2(reached.clampedPosition) : from;
}

bool Zone::IsInSight(Vector2 place) const {
    return std::ranges::any_of(_viewers, [place](const Player* viewer) {
        // Uses the viewers found at the last step, and a place at exactly LossRange is already out
        // of sight.
        return (viewer->Body().position - place).Length() < Sight::LossRange;
    });
}

bool Zone::FindWay(Vector2 from, Vector2 to, std::vector<Vector2>& path) {
    return _pathfinder.CalculatePath(Locate(from), Locate(to), AllPermitted, path) == ePathfindResult::Success;
}

NNInfo Zone::Locate(Vector2 place) const {
    return _mesh.GetNearest(ToVector3(place), AllPermitted, NearGround);
}

void Zone::RemoveThoseWhoLeft() {
    std::erase_if(actors, [this](const auto& entry) {
        const Actor& actor = entry.second;
        if (!actor.IsPlayer()) return false;
        auto player = world.players.find(actor.profile.uId);
        // A player who is in a zone but has another zId now stands in another body, so this one is
        // left over.
        return player == world.players.end() || !player->second.IsAt(Stage::Zone) ||
               player->second.place.zId != actor.zId;
    });
}

// Only monsters: a player's character waits for its return to life.
void Zone::ReplaceTheDead() {
    std::erase_if(actors, [this](const auto& entry) {
        const Actor& actor = entry.second;
        if (actor.IsPlayer() || !actor.IsDead() || world.now < actor.deathTime + CorpseTime) return false;
        // Without a spawner, or where the body does not use respawn, the monster is gone for good.
        if (actor.spawner && actor.body->UseRespawn) {
            TimeSpan absence = TimeSpan::FromSeconds(actor.spawner->respawnTime);
            // Counted from the death, not from the corpse's removal. With a respawnTime of 30, one
            // that dies at second 100 is removed from second 101 on and is due at 130.
            _respawns.push_back({actor.deathTime + absence, actor.spawner, actor.body->Id});
        }
        return true;
    });
    std::erase_if(_respawns, [this](const Respawn& respawn) {
        if (world.now < respawn.due) return false;
        // The entry goes once it is due, even if Spawn returns no actor. hasSpawned is set on the
        // finished actor, and this step's viewers still read it.
        if (Actor* actor = Spawn(*this, *respawn.spawner, respawn.bodyId)) actor->news.hasSpawned = true;
        return true;
    });
}

void Zone::FindViewers() {
    _viewers.clear();
    for (auto& [uId, player] : world.players) {
        // The stage is checked first, so that the zone and the body are only asked of a player who
        // is in a zone.
        if (!player.IsAt(Stage::Zone) || &player.CurrentZone() != this || player.Body().isHidden) continue;
        if (player.IsConnected()) _viewers.push_back(&player);
    }
}

}
