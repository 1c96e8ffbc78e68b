#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <functional>
#include <vector>

#include "client/core/Singleton.h"
#include "client/data/Row.h"
#include "client/player/movement/ICharacterAi.h"
#include "client/protocol/enums/Character.h"
#include "client/zone/DelayLoadCharacterData.h"
#include "engine/base/OrderedMap.h"
#include "engine/content/Template.h"

namespace vanta {

class ZoneCharacterDropObject;
class ZoneCharacterPC;
struct ActorSyncPacket;
struct CharacterBase;
struct CharacterPacket;
struct FieldObjectPacket;

// Everything that stands in the zone, by the ids that the server has given it. Its objects are reused: those that are
// not in use wait in a pool for each kind.
class ZoneObjectManager : public PersistentSingleton<ZoneObjectManager> {
public:
    // They are in the order in which their characters came, which decides between equal ones.
    using Characters = OrderedMap<int32_t, Ref<ZoneCharacter>>;
    using BattleCharacters = OrderedMap<int32_t, Ref<ZoneBattleCharacter>>;

    const Characters& ZCCDictionary() const { return _zccDictionary; }
    const BattleCharacters& BattleCharacterDictionary() const { return _battleCharacterDictionary; }
    // What lies on the ground, by the negative of the id in its packets.
    using DropObjects = OrderedMap<int32_t, Ref<ZoneCharacterDropObject>>;
    const DropObjects& FieldObjectDictionary() const { return _fieldObjectDictionary; }
    // By the id in its packets.
    Ref<ZoneCharacterDropObject> FindDropObjectById(int32_t id) const;
    // Those around whom others walk.
    const std::vector<Ref<ICharacterAi>>& ChracterAiList() const { return _chracterAiList; }

    // The first of its kind, or null.
    Ref<ZoneCharacter> FindCharacterByTableId(int32_t tableId) const;
    // Those that can fight, or null.
    Ref<ZoneBattleCharacter> FindBattleCharacterByZid(int32_t zid) const;
    Ref<ZoneBattleCharacter> FindBattleCharacterByCharId(int64_t charId) const;
    // Valid until the next call.
    const std::vector<Ref<ZoneBattleCharacter>>& GetZccListByIDs(const RowList<CharacterBase>& rows);

    // Fills the pools.
    void Init();

    // Nothing happens for an id that is taken, or a row that does not exist. With `newSpawn` it has just come into the
    // zone; with `addReservedQueue` a monster's model waits for its turn.
    void SpawnCharacter(const ActorSyncPacket& sync, bool newSpawn, bool addReservedQueue);
    // The player's own. The callback runs when its model has loaded.
    void SpawnMyCharacter(const ActorSyncPacket& sync, std::function<void(ZoneCharacter&)> onCallback);
    // The same one in the next zone.
    void ReSpawnMyCharacter(ZoneCharacterPC& pc, const ActorSyncPacket& sync);
    static void ReSpawnCharacter(ZoneCharacter& zcc, const CharacterPacket& character);
    // It stays to be seen for `delay` seconds. False if there is none.
    bool DespawnCharacter(int32_t zid, float delay);
    // The same without notifying its listeners.
    bool EscapeCharacter(int32_t zid, float delay);
    // An item on the ground. Nothing happens for an id that is taken.
    void SpawnDropObject(const FieldObjectPacket& info);
    void DespawnDropObject(const ZoneCharacterDropObject& drop, float delay);
    // The player's character gets another id.
    void ReregistPC(int64_t charId, int32_t newZid);

    // Removes all; `exceptPC` keeps the player's own character.
    void Clear(bool exceptPC);
    void ReLoadActionData();
    void RefreshPCNamePlate();
    void ApplyShadow();

    // Whoever does not fight has an object like what lies on the ground, whatever the kind of its row.
    static eZoneCharacterType PoolOf(eCharacterBaseType type);
    // The object of a character that has left is used again.
    void PushBaseInstance(eZoneCharacterType type, SceneObject& object);
    void AddLoadedQueue(DelayLoadCharacterData entry) { _reservedLoadModelCharacters.push_back(std::move(entry)); }
    // The blob below characters that cast no shadow.
    Ref<SceneObject> DecalShadowOriginal() const;

    // In every fixed step.
    void Update();

protected:
    void OnCreated() override;
    void OnFrame() override {
        for (const auto& [zid, character] : _battleCharacterDictionary) character->ShowLocomotion();
    }

private:
    static Ref<SceneObject> CreateBaseInstance(eZoneCharacterType type);
    void FillPool(eZoneCharacterType type, size_t count);
    SceneObject& PopBaseInstance(eZoneCharacterType type, std::string_view name);
    void RegistContainor(ZoneCharacter& zcc);
    void RemoveContainor(const ZoneCharacter& zcc);
    // It is registered and targeted no longer. Null if there is none.
    Ref<ZoneCharacter> TakeOut(int32_t zid);
    void UpdateLoadAsyncCharacter();

    Characters _zccDictionary;
    BattleCharacters _battleCharacterDictionary;
    DropObjects _fieldObjectDictionary;
    std::vector<Ref<ICharacterAi>> _chracterAiList;
    std::vector<Ref<ZoneBattleCharacter>> _lstSearchTargets;

    std::array<std::deque<Ref<SceneObject>>, static_cast<size_t>(eZoneCharacterType::MAX)> _pools;
    Ref<SceneObject> _poolRoot;
    Asset<Template> _decalShadow;

    std::deque<DelayLoadCharacterData> _reservedLoadModelCharacters;
    // Since the queue was served.
    float _reservedTimeSec = 1;
};

}
