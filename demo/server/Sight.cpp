#include "demo/server/Sight.h"

#include <algorithm>

#include "demo/server/Zone.h"

namespace vanta::demo {
namespace {

void TellChanges(const Actor& actor, SC_SyncEvent& news) {
    if (actor.news.hasMoved) news.moveCharList.push_back(actor.ToMove());
    if (actor.news.changes == eUserActorDirtyFlag::None) return;
    news.actorChangedInfoDic.Add(
        actor.zId,
        {.flag = actor.news.changes, .changedEquipItemPacket = actor.equipment, .level = actor.profile.level});
}

}

SC_SyncEvent Sight::Look(const Zone& zone, const Actor& own) {
    SC_SyncEvent news;
    std::vector<int32_t> seen;
    for (const auto& [zId, actor] : zone.actors) {
        if (zId == own.zId || actor.isHidden) continue;
        bool isKnown = Knows(zId);
        if ((actor.position - own.position).Length() > (isKnown ? LossRange : Range)) continue;
        seen.push_back(zId);
        if (isKnown && !actor.news.hasJumped) {
            TellChanges(actor, news);
            continue;
        }
        news.actorSyncList.push_back(
            actor.ToSync(actor.news.hasSpawned ? eActionSyncType::Spawn : eActionSyncType::Appear));
        if (actor.isWalking) news.moveCharList.push_back(actor.ToMove());
    }
    Forget(seen, news);
    _known = std::move(seen);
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
