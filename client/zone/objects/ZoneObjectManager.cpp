/*
 * Keeps the zone's characters and ground items under their ids and reuses the objects they live
 * on. A spawn takes an object from its pool, sets it up from the packet and registers it; a
 * despawn takes it out of the dictionaries first and then lets the character leave. The pools are
 * filled when the client starts, and a zone change empties the zone and trims them. Fixed steps
 * advance the fighters and load a few of the waiting models. An entry in the dictionaries of
 * fighters or drops also stands in _zccDictionary under the same id.
 */
#include "client/zone/objects/ZoneObjectManager.h"

#include <algorithm>

#include "client/combat/StatUtil.h"
#include "client/combat/action/ActionDataManager.h"
#include "client/core/GameSteps.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/buffs/BuffContents.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/protocol/Actor.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/MyActor.h"
#include "client/zone/objects/ZoneCharacterBehavior.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

const InitializeClient::Step fillObjectPools(InitializeClient::ZoneObjects,
                                             [] { ZoneObjectManager::Instance().Init(); });
const TickWorld::Step updateZoneObjects(TickWorld::ZoneObjects, [] { ZoneObjectManager::Instance().Update(); });
const ClearZone::Step clearZoneObjects(ClearZone::ZoneObjects, [](eZoneChangeType change) {
    // Changes whose value lies before GotoLobby keep the player's own character; from GotoLobby on
    // it goes too.
    ZoneObjectManager::Instance().Clear(change < eZoneChangeType::GotoLobby);
});
const TakeOver::Step renumberPC(TakeOver::Character, [](const MyActorDetailInfoPacket& info, Arrival) {
    // The player's character may have another id from here on, so it is registered anew under
    // myActorZid. Without a character there is nothing to do.
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (pc) ZoneObjectManager::Instance().ReregistPC(pc->GetCharacterID(), info.myActorZid);
});

// An empty pool grows by this many at once, so that not each further spawn has to create an
// object.
constexpr size_t PoolGrowth = 10;
// In seconds.
constexpr float ReservedLoadModelDelayTime = 0.1f;

// How many objects of a kind wait at most.
size_t MaxPoolCount(eZoneCharacterType type) {
    // Also the size to which Clear trims a pool. Between clears a pool may outgrow it, since
    // PushBaseInstance has no limit.
    if (type == eZoneCharacterType::PC) return 50;
    return type == eZoneCharacterType::NPC ? 100 : 10;
}

// Players have none, and nor has scenery that can be struck.
void GiveBehavior(ZoneCharacter& zcc) {
    eCharacterBaseType type = zcc.GetCharacterBaseType();
    if (type == eCharacterBaseType::Monster || type == eCharacterBaseType::NPC ||
        type == eCharacterBaseType::FieldObject) {
        // Objects are reused, so this one may still have a behavior from an earlier character;
        // GetOrAdd keeps it from getting a second.
        zcc.SetCharacterBehavior(zcc.Object().GetOrAdd<ZoneCharacterBehavior>());
    }
}

// For fighters, ahead of Spawn or Respawn, so that the state, the info and the battle values from
// the packet are in place when either runs.
void SetUp(ZoneBattleCharacter& character, const ActorSyncPacket& sync, bool addQueue) {
    character.SetPCState(sync);
    character.CreateCharacterInfo(sync.profilePacket, sync.guildInfo);
    character.InitBattleInfo(sync, addQueue);
}

}

Ref<ZoneCharacter> ZoneObjectManager::FindCharacterByTableId(int32_t tableId) const {
    for (const auto& [zid, character] : _zccDictionary) {
        if (character->CompareTableId(tableId)) return character;
    }
    return {};
}

Ref<ZoneBattleCharacter> ZoneObjectManager::FindBattleCharacterByZid(int32_t zid) const {
    const Ref<ZoneBattleCharacter>* found = _battleCharacterDictionary.Find(zid);
    return found ? *found : nullptr;
}

Ref<ZoneBattleCharacter> ZoneObjectManager::FindBattleCharacterByCharId(int64_t charId) const {
    // The character id is no key here, so this goes through the fighters one by one. Where the zid
    // is known, FindBattleCharacterByZid is cheaper.
    for (const auto& [zid, character] : _battleCharacterDictionary) {
        if (character->GetCharacterID() == charId) return character;
    }
    return {};
}

Ref<ZoneCharacterDropObject> ZoneObjectManager::FindDropObjectById(int32_t id) const {
    // The item with packet id 7 is stored under -7.
    const Ref<ZoneCharacterDropObject>* found = _fieldObjectDictionary.Find(-id);
    return found ? *found : nullptr;
}

const std::vector<Ref<ZoneBattleCharacter>>& ZoneObjectManager::GetZccListByIDs(const RowList<CharacterBase>& rows) {
    _lstSearchTargets.clear();
    for (const auto& [zid, character] : _battleCharacterDictionary) {
        // The result follows the order of the characters, not that of the rows. A row that is
        // listed twice adds its character twice.
        for (Row<CharacterBase> row : rows) {
            if (character->CompareTableId(row->Id)) _lstSearchTargets.push_back(character);
        }
    }
    return _lstSearchTargets;
}

void ZoneObjectManager::Init() {
    for (eZoneCharacterType type : {eZoneCharacterType::PC, eZoneCharacterType::NPC, eZoneCharacterType::DROPOBJECT}) {
        FillPool(type, MaxPoolCount(type));
    }
}

void ZoneObjectManager::SpawnCharacter(const ActorSyncPacket& sync, bool newSpawn, bool addReservedQueue) {
    int32_t zid = sync.characterPacket.zId;
    Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(sync.profilePacket._tableId);
    // Without a row there is no kind to choose a pool by, and a taken id must not lose its present
    // character. Both are checked before an object leaves its pool, so nothing has to be put back.
    if (!row || _zccDictionary.Has(zid)) return;
    eCharacterBaseType type = row->CharacterBaseType;
    SceneObject& object = PopBaseInstance(PoolOf(type), Format("{0}{1}", type, zid));
    // These come from the drop pool, whose ZoneCharacterDropObject serves here as a
    // ZoneNonBattleCharacter. It skips SetUp and the steps for status, HP and MP, which are for
    // fighters.
    if (!IsBattleCharacter(type)) {
        auto character = object.Get<ZoneNonBattleCharacter>();
        character->SetPCState(sync);
        character->Spawn(sync, newSpawn);
        GiveBehavior(*character);
        return RegistContainor(*character);
    }
    auto character = object.Get<ZoneBattleCharacter>();
    // NPCs do not wait for their model, even if the caller asks for the queue.
    SetUp(*character, sync, addReservedQueue && type != eCharacterBaseType::NPC);
    character->Spawn(sync, newSpawn);
    character->CalculateOtherStatus(sync);
    character->InitHPMP(sync.characterPacket);
    GiveBehavior(*character);
    // Comes last, because it reads the zId and GetLife() of the finished character.
    RegistContainor(*character);
}

void ZoneObjectManager::SpawnMyCharacter(const ActorSyncPacket& sync, std::function<void(ZoneCharacter&)> onCallback) {
    int32_t zid = sync.characterPacket.zId;
    if (_battleCharacterDictionary.Has(zid)) return;
    SceneObject& object = PopBaseInstance(eZoneCharacterType::PC, Format("PC_{0}", zid));
    auto pc = object.Get<ZoneCharacterPC>();
    // Set before Spawn, so that it is in place however early the model is ready.
    pc->onModelLoadComplited = std::move(onCallback);
    // The player's own model does not wait in the queue behind those of others.
    SetUp(*pc, sync, false);
    pc->Spawn(sync, true);
    pc->CalculateStatus(sync);
    pc->InitHPMP(sync.characterPacket);
    pc->Loco.SetSimulate(true);
    RegistContainor(*pc);
    ZonePlayer::Instance().SetPC(pc, false);
}

// The character is not registered again, because Clear(true) has left it in the dictionaries. Its
// id does not change here either; that is the work of ReregistPC.
void ZoneObjectManager::ReSpawnMyCharacter(ZoneCharacterPC& pc, const ActorSyncPacket& sync) {
    pc.seControl.Clear();
    BuffContents::Instance().Clear();
    // The server tells of them only once play has begun.
    RowList<CollectionData> collections = pc.CharacterStatus.Collections;
    SetUp(pc, sync, false);
    // The copy from before SetUp goes back in here, ahead of CalculateStatus, so that the
    // collections count when the status is worked out.
    StatUtil::ApplyCollectionStat(pc.CharacterStatus, collections);
    pc.Respawn(sync.characterPacket);
    pc.SetBattleState(sync.characterPacket.battleState);
    pc.CalculateStatus(sync);
    pc.InitHPMP(sync.characterPacket);
    ZonePlayer::Instance().Respawn();
}

void ZoneObjectManager::ReSpawnCharacter(ZoneCharacter& zcc, const CharacterPacket& character) {
    zcc.Respawn(character);
    // For a character that does not fight the cast is null, and Respawn is all it gets.
    if (auto* fighter = dynamic_cast<ZoneBattleCharacter*>(&zcc)) {
        fighter->SetBattleState(character.battleState);
        fighter->InitHPMP(character);
    }
    if (auto* pc = dynamic_cast<ZoneCharacterPC*>(&zcc)) pc->RefreshMorph();
}

bool ZoneObjectManager::DespawnCharacter(int32_t zid, float delay) {
    // Taken out first, so the id is free for a newcomer while the one that leaves can still be
    // seen for the delay. A second call for the same id finds nothing and returns false.
    Ref<ZoneCharacter> zcc = TakeOut(zid);
    if (!zcc) return false;
    ZonePlayer* player = ZonePlayer::Existing();
    if (player && zcc == player->currentPickingZC()) player->ReleasePick();
    zcc->Despawn(delay);
    return true;
}

bool ZoneObjectManager::EscapeCharacter(int32_t zid, float delay) {
    Ref<ZoneCharacter> zcc = TakeOut(zid);
    if (!zcc) return false;
    zcc->Escape(delay);
    return true;
}

void ZoneObjectManager::SpawnDropObject(const FieldObjectPacket& info) {
    constexpr float NearRadius = 3;
    int32_t zid = -info.zId;
    // Item ids are negated to keep them apart from those of characters. A packet id of 0 or less
    // is refused: 0 is how Clear recognises those that have left, and a negative one would land
    // among the characters.
    if (zid >= 0 || _zccDictionary.Has(zid)) return;
    Vector3 position{info.posX, 0, info.posZ};
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    NNInfo nearest;
    // Only x and z come from the packet. The nearest walkable point within 3 units supplies the
    // height; if there is none, or the player has no character yet, the item stays at height 0.
    if (pc && PathfindManager::Instance().GetNearest(position, nearest, pc->Loco.AuthBit(), NearRadius)) {
        position = nearest.clampedPosition;
    }
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(info.itemId);
    SceneObject& object =
        PopBaseInstance(eZoneCharacterType::DROPOBJECT, Format("{0}_{1}", CellOf(item, &ItemData::ItemName), zid));
    auto drop = object.Get<ZoneCharacterDropObject>();
    drop->SetTargetObjectPositon(position);
    drop->Spawn(zid, info.itemId);
    drop->SetFieldInfo(info);
    GiveBehavior(*drop);
    RegistContainor(*drop);
}

void ZoneObjectManager::DespawnDropObject(const ZoneCharacterDropObject& drop, float delay) {
    // zId is already the negated id, so it must not be negated again.
    DespawnCharacter(drop.zId, delay);
}

void ZoneObjectManager::ReregistPC(int64_t charId, int32_t newZid) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    Ref<ZoneBattleCharacter> found = FindBattleCharacterByCharId(charId);
    if (!pc || !found) return;
    // Someone else may still have that id.
    if (found->zId != newZid) DespawnCharacter(newZid, 0);
    // This uses the old id, as does the effect manager below, so both must come before SetMySpawn.
    // Afterwards the old entries could no longer be found by zId and would stay.
    RemoveContainor(*found);
    EffectManager::Instance().OnChangeZid(pc->zId, newZid);
    pc->SetMySpawn(newZid);
    RegistContainor(*pc);
}

void ZoneObjectManager::Clear(bool exceptPC) {
    // Goes over a copy, since DespawnCharacter removes entries from _zccDictionary on the way.
    for (const auto& [zid, zcc] : Characters(_zccDictionary)) {
        if (!exceptPC || !zcc->IsMyPC) DespawnCharacter(zid, 0);
    }
    // Those that have left may still be seen.
    for (const Ref<SceneObject>& child : Object().Children()) {
        Ref<ZoneCharacter> zcc = child->Get<ZoneCharacter>();
        if (zcc && zcc->zId == 0) zcc->Escape(0);
    }
    // Otherwise models would still be loaded for characters that have just been removed.
    _reservedLoadModelCharacters.clear();
    for (size_t type = 0; type < _pools.size(); ++type) {
        // A pool that has grown to 63 player objects loses the first 13 and keeps 50.
        while (_pools[type].size() > MaxPoolCount(static_cast<eZoneCharacterType>(type))) {
            if (Ref<SceneObject> object = TakeFirst(_pools[type])) object->Destroy();
        }
    }
}

void ZoneObjectManager::ReLoadActionData() {
    // The shared data goes first, so that the reloads below do not pick up the old entries.
    ActionDataManager::Instance().ClearSharedDataAll();
    for (const auto& [zid, character] : _battleCharacterDictionary) {
        auto* pc = dynamic_cast<ZoneCharacterPC*>(character.Get());
        // True only for a player character whose check returns false; for anyone else it is false.
        character->ReLoadAction(pc && !pc->CheckReLoadActionData(false));
    }
}

void ZoneObjectManager::RefreshPCNamePlate() {
    for (const auto& [zid, character] : _battleCharacterDictionary) {
        if (character->Nameplate) character->Nameplate->RefreshName();
    }
}

void ZoneObjectManager::ApplyShadow() {
    for (const auto& [zid, character] : _battleCharacterDictionary) character->ApplyShadow(false);
}

eZoneCharacterType ZoneObjectManager::PoolOf(eCharacterBaseType type) {
    // The pool has to match the component that SpawnCharacter then asks the object for.
    return IsBattleCharacter(type) ? ToZoneCharacterType(type) : eZoneCharacterType::DROPOBJECT;
}

void ZoneObjectManager::PushBaseInstance(eZoneCharacterType type, SceneObject& object) {
    // _poolRoot is inactive, which keeps waiting objects out of sight until PopBaseInstance moves
    // them below the manager.
    object.SetParent(_poolRoot, Placing::KeepLocal);
    _pools[static_cast<size_t>(type)].push_back(&object);
}

Ref<SceneObject> ZoneObjectManager::DecalShadowOriginal() const {
    return _decalShadow ? _decalShadow->Root() : nullptr;
}

void ZoneObjectManager::Update() {
    for (const auto& [zid, character] : _battleCharacterDictionary) character->UpdateDelta(Clock::FixedStep);
    UpdateLoadAsyncCharacter();
}

// Has to run before Init, which puts the first objects below _poolRoot.
void ZoneObjectManager::OnCreated() {
    Object().SetName("CharacterRoot");
    _poolRoot = SceneObject::Create("PoolRoot", &Object());
    _poolRoot->SetActive(false);
    _decalShadow = Content::Instance().LoadNow<Template>("System/FX_DecalShadow");
}

// The component added here decides what the spawn methods can get from the object. A kind other
// than these three gets an object without one.
Ref<SceneObject> ZoneObjectManager::CreateBaseInstance(eZoneCharacterType type) {
    Ref<SceneObject> object = SceneObject::Create(EnumName(type));
    if (type == eZoneCharacterType::PC) object->Add<ZoneCharacterPC>();
    if (type == eZoneCharacterType::NPC) object->Add<ZoneCharacterNPC>();
    if (type == eZoneCharacterType::DROPOBJECT) object->Add<ZoneCharacterDropObject>();
    return object;
}

// The count is the size to reach, not the number to add. PopBaseInstance calls this only for an
// empty pool, so there the two are the same.
void ZoneObjectManager::FillPool(eZoneCharacterType type, size_t count) {
    while (_pools[static_cast<size_t>(type)].size() < count) PushBaseInstance(type, *CreateBaseInstance(type));
}

SceneObject& ZoneObjectManager::PopBaseInstance(eZoneCharacterType type, std::string_view name) {
    std::deque<Ref<SceneObject>>& pool = _pools[static_cast<size_t>(type)];
    if (pool.empty()) FillPool(type, PoolGrowth);
    // Taken from the front, while PushBaseInstance adds at the back, so the object that has waited
    // longest goes first.
    SceneObject& object = *TakeFirst(pool);
    object.SetName(name);
    object.SetParent(&Object(), Placing::KeepLocal);
    object.SetActive(true);
    return object;
}

void ZoneObjectManager::RegistContainor(ZoneCharacter& zcc) {
    _zccDictionary.Add(zcc.zId, &zcc);
    if (auto* character = dynamic_cast<ZoneBattleCharacter*>(&zcc)) {
        _chracterAiList.emplace_back(character, character->GetLife());
        _battleCharacterDictionary.Add(zcc.zId, character);
    } else if (auto* drop = dynamic_cast<ZoneCharacterDropObject*>(&zcc); drop && drop->IsDropObject()) {
        // Characters that do not fight have the same component; IsDropObject keeps them out of the
        // dictionary of items.
        _fieldObjectDictionary.Add(zcc.zId, drop);
    }
}

void ZoneObjectManager::RemoveContainor(const ZoneCharacter& zcc) {
    _zccDictionary.Remove(zcc.zId);
    _fieldObjectDictionary.Remove(zcc.zId);
    // Only fighters were put on the list, so the search through it is spared for everything else.
    if (_battleCharacterDictionary.Remove(zcc.zId)) {
        std::erase_if(_chracterAiList, [&](const auto& other) { return other.Get() == &zcc; });
    }
    if (PartyManager* party = PartyManager::Existing()) party->OnRemoveZC(zcc.zId);
}

Ref<ZoneCharacter> ZoneObjectManager::TakeOut(int32_t zid) {
    const Ref<ZoneCharacter>* found = _zccDictionary.Find(zid);
    if (!found) return {};
    // A copy of its own, because found points into the dictionary from which RemoveContainor takes
    // the entry.
    Ref<ZoneCharacter> zcc = *found;
    // The target is released while the character is still registered, so the player does not keep
    // one that no lookup finds.
    if (ZonePlayer* player = ZonePlayer::Existing(); player && player->curEnemy() == zcc) player->ReleaseTarget(zcc);
    RemoveContainor(*zcc);
    return zcc;
}

// So that a crowd that comes into view does not load at once.
void ZoneObjectManager::UpdateLoadAsyncCharacter() {
    constexpr size_t ManyWait = 30;
    _reservedTimeSec += Clock::FixedStep;
    if (_reservedTimeSec < ReservedLoadModelDelayTime) return;
    _reservedTimeSec = 0;
    // One model in a round of 0.1 seconds makes about ten a second; from 30 waiting on, a round
    // loads five. With 34 waiting, one round leaves 29 and the next loads a single one.
    // _reservedTimeSec starts at 1, so the very first step already serves the queue.
    size_t count = _reservedLoadModelCharacters.size() < ManyWait ? 1 : 5;
    for (; count > 0 && !_reservedLoadModelCharacters.empty(); --count) TakeFirst(_reservedLoadModelCharacters).Load();
}

}
