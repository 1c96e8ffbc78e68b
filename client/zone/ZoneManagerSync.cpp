// Who is in the zone, and where they go.

#include "client/combat/action/ActionConstants.h"
#include "client/core/util/BitFlag.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/net/PacketEntries.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

// The player's own character comes by other packets. By these it may only be placed anew.
bool IsStrangeNewsOfPC(const ActorSyncPacket& sync) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Before the player has a character, nothing counts as strange and all news passes.
    if (!pc) return false;
    bool isItsId = sync.characterPacket.zId == pc->zId;
    bool isItself = sync.profilePacket.charId == pc->GetCharacterID();
    // The id in the zone and the character's own id must match together or not at all. If only one
    // of them matches, the news is strange. If both match, the table id has to be the same too,
    // and then ProcessActor places the character anew. If neither does, it is about somebody else.
    return isItsId != isItself || (isItself && !pc->CompareTableId(sync.profilePacket._tableId));
}

// How long one who leaves is still seen, in seconds.
float LeavingTime(const ZoneCharacter& character) {
    // Players are asked for first, so they take 1 second dead or alive. Anyone else takes 2 when
    // dead and 0.5 when alive.
    if (character.IsPC()) return 1;
    return character.Dead() ? 2 : 0.5f;
}

}

void ZoneManager::Process_SC_SyncEvent(const SC_SyncEvent& packet) {
    constexpr std::string_view Place = "ZoneManager.Process_SC_SyncEvent";
    // Those who appear are handled first, because moves and changes look characters up by id and
    // drop the news of one they do not find.
    ForEachEntry(Place, packet.actorSyncList, [](const ActorSyncPacket& sync) { ProcessActor(sync); });
    ForEachEntry(Place, packet.moveCharList, [](const MoveSyncPacket& move) { ProcessBehaviorState(move); });
    ForEachEntry(Place, packet.actorChangedInfoDic,
                 [](const auto& change) { ProcessChangedInfo(change.first, change.second); });
}

// The server has refused the last steps of the player.
void ZoneManager::Process_SC_UserMove(const SC_UserMove& packet) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // On success there is nothing to do, since only a refusal calls for a correction.
    if (packet.result == ePacketCommonResult::Success || !pc) return;
    pc->CorrectionPosition(packet.currentPos);
    // The walk has to end as well, or the character would set out again from the corrected place
    // on the path that was refused.
    pc->Loco.Stop();
    ZonePlayer::Instance().OnMoveCorrected();
}

// Items on the ground.
void ZoneManager::Process_SC_SyncFieldObject(const SC_SyncFieldObject& packet) {
    constexpr float FadingTime = 2;
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    for (const FieldObjectPacket& info : packet.fieldObjectList) {
        // Entries without a positive id are left out.
        if (info.zId <= 0) continue;
        // Looked up before anything is spawned, so it holds what was there before this entry.
        // Disappear and ChangePriority do nothing without it.
        Ref<ZoneCharacterDropObject> drop = objects.FindDropObjectById(info.zId);
        if (info.objectState == eFieldObjectState::Appear) objects.SpawnDropObject(info);
        if (info.objectState == eFieldObjectState::Disappear && drop) objects.DespawnDropObject(*drop, FadingTime);
        if (info.objectState == eFieldObjectState::ChangePriority && drop) drop->SetFieldInfo(info);
    }
}

void ZoneManager::ProcessActor(const ActorSyncPacket& sync) {
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    int32_t zid = sync.characterPacket.zId;
    const Ref<ZoneCharacter>* found = objects.ZCCDictionary().Find(zid);
    // A Ref of its own rather than the pointer into the dictionary, since the calls below may take
    // that entry out.
    Ref<ZoneCharacter> present = found ? *found : nullptr;
    switch (sync.actionSyncType) {
        case eActionSyncType::Spawn:
        case eActionSyncType::Appear:
            if (IsStrangeNewsOfPC(sync)) return;
            // The same id with the same table row is the same character, so it is placed anew and
            // not built again.
            if (present && present->CompareTableId(sync.profilePacket._tableId)) {
                return ZoneObjectManager::ReSpawnCharacter(*present, sync.characterPacket);
            }
            // The id now belongs to another kind of character. The old one has to go at once, with
            // a delay of 0, before the new one takes its id.
            if (present) objects.DespawnCharacter(zid, 0);
            return objects.SpawnCharacter(sync, sync.actionSyncType == eActionSyncType::Spawn, true);
        case eActionSyncType::Disappear:
            // The player's own character is not removed by such news, and neither is one that is
            // not here.
            if (present && !present->IsMyPC) objects.DespawnCharacter(zid, LeavingTime(*present));
            return;
        case eActionSyncType::Escape:
            if (present && !present->IsMyPC) objects.EscapeCharacter(zid, LeavingTime(*present));
            return;
        default:
            return;
    }
}

void ZoneManager::ProcessBehaviorState(const MoveSyncPacket& move) {
    Ref<ZoneBattleCharacter> character = ZoneObjectManager::Instance().FindBattleCharacterByZid(move.zId);
    // The player's own steps are not driven from here. The server corrects them by
    // Process_SC_UserMove.
    if (!character || character->IsMyPC) return;
    if (character->IsRestriction() || character->Dead()) {
        // It takes no steps now, but may have taken some before that have not been seen.
        if (move.actorMoveType == eMoveType::Stop) character->SetPosition(move.position.Position());
        // Returns before animationMoveState is touched. AbnormalStates::Release sets that to Stop
        // when the restriction ends.
        return;
    }
    character->animationMoveState = move.actorMoveType;
    // Nothing else tells that a player has stepped out of a blow.
    if (move.actorMoveType == eMoveType::Move && character->IsCancelable && character->BattleControl()) {
        character->BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, true);
    }
    // A Stop comes here as well, so the character walks the rest of the way and does not jump to
    // its last place.
    character->MoveDest(move.position.Position(), ePathfindMethod::PathFind);
}

void ZoneManager::ProcessChangedInfo(int32_t zid, const UserActorPacket& actor) {
    Ref<ZoneBattleCharacter> character = ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
    // Unlike the moves above, changes are applied to the player's own character too.
    if (!character) return;
    bool hasChanged = character->ApplyChangedInfo(actor);
    character->CharacterInfo.CheckCharacterInfoChange(actor, actor.flag);
    bool hasNewGuild = BitFlag::Is(actor.flag, eUserActorDirtyFlag::Guild);
    // The plate is drawn again only for a new guild, and after both updates above, so that it
    // reads the new values.
    if (hasNewGuild && character->Nameplate) character->Nameplate->RefreshName();
    // Comes last, so that listeners find all the changes in place, and is left out if
    // ApplyChangedInfo reports none.
    if (hasChanged) character->CharacterStatus.Notify();
}

}
