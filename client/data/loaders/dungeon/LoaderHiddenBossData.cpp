/*
 * Resolves a hidden boss's spawn row into a zone and a character, and indexes bosses by target
 * zone. Connect does this from the rows that ReadStream keyed by id. Check needs its result, and
 * tests that the zone is of the UserCount kind and that the character exists and does not respawn.
 */
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

void LoaderHiddenBossData::Connect() {
    for (const auto& [id, boss] : _byId) {
        Row<MonsterSpawnData> spawn = Get<LoaderMonsterSpawnData>().GetMonsterSpawnData(boss->MonsterSpawnDataId);
        if (!spawn) {
            Report(*boss, "LoaderHiddenBossData() MonsterSpawnData is NULL - MonsterSpawnDataId({0})",
                   boss->MonsterSpawnDataId);
            // The boss can still be found by id, but has neither a target zone entry nor a spawn,
            // so CheckSpawn reports it again.
            continue;
        }
        // A later boss with the same target zone is reported, yet still gets its spawn below.
        if (!_byTargetZone.TryAdd(boss->SpawnTargetZoneId, boss)) {
            Report(*boss, "LoaderHiddenBossData() ZoneId is duplicate - ZoneId({0})", boss->SpawnTargetZoneId);
        }
        _spawns.Add(id, {spawn->ZoneId, spawn->CharacterBaseId});
    }
}

void LoaderHiddenBossData::Check() const {
    for (const auto& [id, boss] : _byId) CheckSpawn(*boss);
}

// Stops at the first fault, as each step needs what the one before it found.
void LoaderHiddenBossData::CheckSpawn(const HiddenBossData& boss) const {
    Row<HiddenBossConnectData> spawn = GetHiddenBossConnectData(boss.Id);
    if (!spawn) return Report(boss, "LoaderHiddenBossData() data connect failed - HiddenBossId({0})", boss.Id);
    auto [zoneId, bodyId] = *spawn;

    Row<ZoneSettingData> zone = Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    if (!zone) {
        return Report(boss, "LoaderHiddenBossData() not found zone - ZoneId({0}), HiddenBossId({1})", zoneId, boss.Id);
    }
    if (zone->ZoneDisposeType != eZoneDisposeType::UserCount) {
        return Report(boss, "LoaderHiddenBossData() not instance zone - ZoneId({0}), ZoneDisposeType({1})", zoneId,
                      zone->ZoneDisposeType);
    }

    Row<CharacterBase> body = Get<LoaderCharacterBase>().GetCharacterBaseData(bodyId);
    // The missing body is tested first, since UseRespawn can only be read from a row that exists.
    if (!body || body->UseRespawn) {
        Report(boss, "LoaderHiddenBossData() {0} - HiddenBossId({1}), CharacterBaseId({2})",
               body ? "UseRespawn is TRUE" : "not found character", boss.Id, bodyId);
    }
}

}
