/*
 * Works out what one client must be told by comparing the zone with what it was told before. In
 * Look a newly seen actor is sent in full, a known one only with its changes, and a known one no
 * longer seen as a disappearance; LookDown does the same for drops. The news on the actors is only
 * read here, so it must not be cleared until all players of the zone have looked.
 */
#include "demo/server/Sight.h"

#include <algorithm>

#include "client/core/util/BitFlag.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// What a client is told of its own character in this way. It knows all else by other notices.
constexpr eUserActorDirtyFlag OwnChanges = [] {
    using enum eUserActorDirtyFlag;
    return BitFlag::Of(BattleState, ChangeClass, Guild, PurpleMan, PropensityGrade, PropensityValue);
}();

// With all that any flag may ask for.
UserActorPacket ChangesOf(const Actor& actor, eUserActorDirtyFlag flag) {
    return {.flag = flag,
            .battleState = actor.battleState,
            .changedEquipItemPacket = actor.equipment,
            .level = actor.profile.level,
            .duelstateTime = actor.duelEnd,
            .propensityGradeId = actor.profile.propensityGradeId,
            .changedCharTableId = actor.profile._tableId,
            .guildInfo = actor.guild,
            .propensityValue = actor.profile.propensityValue};
}

void TellChanges(const Actor& actor, SC_SyncEvent& news) {
    if (actor.news.hasMoved) news.moveCharList.push_back(actor.ToMove());
    if (actor.news.changes == eUserActorDirtyFlag::None) return;
    news.actorChangedInfoDic.Add(actor.zId, ChangesOf(actor, actor.news.changes));
}

}

SC_SyncEvent Sight::Look(const Zone& zone, const Actor& own) {
    SC_SyncEvent news;
    std::vector<int32_t> seen;
    // Other changes, such as of level or equipment, are masked out here.
    int32_t changes = static_cast<int32_t>(own.news.changes) & static_cast<int32_t>(OwnChanges);
    if (changes != 0) news.actorChangedInfoDic.Add(own.zId, ChangesOf(own, eUserActorDirtyFlag{changes}));
    for (const auto& [zId, actor] : zone.actors) {
        // A hidden actor does not get into seen, so Forget reports it as gone to a client that
        // knew it.
        if (zId == own.zId || actor.isHidden) continue;
        bool isKnown = Knows(zId);
        // At a distance of 65 a known actor stays and an unknown one is not yet shown, so nobody
        // flickers at the border.
        if ((actor.position - own.position).Length() > (isKnown ? LossRange : Range)) continue;
        // Knows and Forget search these lists by halves, so zone.actors must be walked in
        // ascending order of zId.
        seen.push_back(zId);
        // One who has jumped is sent in full again, as if it were new.
        if (isKnown && !actor.news.hasJumped) {
            TellChanges(actor, news);
            continue;
        }
        news.actorSyncList.push_back(
            actor.ToSync(actor.news.hasSpawned ? eActionSyncType::Spawn : eActionSyncType::Appear, zone.world.now));
        // The walk may have begun in an earlier step, when this client was not told, so isWalking
        // counts here and not hasMoved. The same goes for a duel that is still running.
        if (actor.isWalking) news.moveCharList.push_back(actor.ToMove());
        if (actor.duelEnd > zone.world.now) {
            news.actorChangedInfoDic.Add(zId, ChangesOf(actor, eUserActorDirtyFlag::PurpleMan));
        }
    }
    // It needs the old _known, so the list is replaced only afterwards.
    Forget(seen, news);
    _known = std::move(seen);
    return news;
}

// The reset empties _drops too, so the next LookDown announces all drops in range again.
SC_SyncEvent Sight::LookAnew(const Zone& zone, const Actor& own) {
    *this = {};
    SC_SyncEvent news = Look(zone, own);
    // Set and not Add, because Look may have entered the own character already.
    news.actorChangedInfoDic.Set(own.zId, ChangesOf(own, OwnChanges));
    return news;
}

SC_SyncFieldObject Sight::LookDown(const Zone& zone, const Actor& own) {
    using enum eFieldObjectState;
    SC_SyncFieldObject news;
    // Drops that no longer exist and those beyond the farther limit are both reported as gone.
    std::erase_if(_drops, [&](const auto& entry) {
        auto drop = zone.drops.find(entry.first);
        bool isGone = drop == zone.drops.end();
        if (!isGone && (drop->second.position - own.position).Length() <= LossRange) return false;
        news.fieldObjectList.push_back({.zId = entry.first, .objectState = Disappear});
        return true;
    });
    for (const auto& [dropId, drop] : zone.drops) {
        if ((drop.position - own.position).Length() > Range) continue;
        auto [known, isNew] = _drops.emplace(dropId, drop.OwnerId());
        // A known drop is sent again only when its owner has changed, and then as ChangePriority.
        if (!isNew && known->second == drop.OwnerId()) continue;
        known->second = drop.OwnerId();
        news.fieldObjectList.push_back(drop.ToPacket(dropId, isNew ? Appear : ChangePriority));
    }
    return news;
}

bool Sight::Knows(int32_t zId) const {
    return std::ranges::binary_search(_known, zId);
}

void Sight::Forget(const std::vector<int32_t>& seen, SC_SyncEvent& news) const {
    for (int32_t zId : _known) {
        if (std::ranges::binary_search(seen, zId)) continue;
        news.actorSyncList.push_back({.actionSyncType = eActionSyncType::Disappear, .characterPacket = {.zId = zId}});
    }
}

}
