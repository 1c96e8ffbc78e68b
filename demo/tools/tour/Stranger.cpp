/*
 * Puts a made-up player into the client's zone by handing the object manager a hand-filled Appear
 * packet, as if one had arrived.
 */
#include "demo/tools/tour/Stranger.h"

#include "client/player/ZonePlayer.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {

Ref<ZoneBattleCharacter> Stranger::Appear() const {
    Vector3 here = ZonePlayer::Instance().PC()->Position();
    ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
    // Of any class.
    actor.profilePacket = {._tableId = 1 + zid % 6, .name = name, .level = 9, .charId = zid};
    actor.profilePacket.propensityGradeId = propensityGrade;
    actor.characterPacket = {.zId = zid, .HP = 10, .maxHP = 10};
    // The y of `place` goes into z, since y is the height here: {3, 2} means 3 further in x and 2
    // further in z.
    actor.characterPacket.position = {here + Vector3{place.x, 0, place.y}, 0};
    actor.guildInfo = guild;
    ZoneObjectManager::Instance().SpawnCharacter(actor, false, true);
    return ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
}

}
