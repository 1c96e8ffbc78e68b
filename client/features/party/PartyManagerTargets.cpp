/*
 * Handles the target that the leader shares and the places of the members. A target set by
 * ShareTarget or by the server's packet is kept as an id, and AssistAttack looks it up in the zone
 * only when the player joins the fight. Places are requested by one routine, which runs while at
 * least one bit of _posSync is set, and the answers are written into the members.
 */
#include <utility>

#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/WorldMap.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

// In seconds.
constexpr float SyncWait = 3;

}

void PartyManager::ShareTarget() {
    if (!AmILeader()) return;
    // Set here without waiting for the server. If the player fights nobody this is 0, which ends
    // the sharing.
    SetLeaderTarget(_lastMyTargetZid);
    SendPartyLeaderCommand(ePartyLeaderCommand::SetTarget, _lastMyTargetZid);
}

void PartyManager::SetLeaderTarget(int32_t zid) {
    // Sharing 7 after 7 raises the event again, 0 after 0 does not.
    bool isNew = std::exchange(_lastLeaderTargetZid, zid) != zid;
    // The leader may share the same one again.
    if (isNew || zid != 0) OnLeaderTargetChange();
}

void PartyManager::Process_SC_PartyLeaderTarget(const SC_PartyLeaderTarget& packet) {
    if (packet.isSet) {
        // A set packet without a positive id leaves the current target as it is.
        if (packet.leaderTargetZid > 0) SetLeaderTarget(packet.leaderTargetZid);
        return;
    }
    SetLeaderTarget(0);
    switch (packet.reason) {
        case ePartyTargetReason::SetTarget:
            return Tell("SystemMessage_Party_NoneTarget");
        case ePartyTargetReason::TimeOut:
            return Tell("SystemMessage_Party_AssistUnlock");
        case ePartyTargetReason::TargetDead:
            return Tell("SystemMessage_Party_AssistMemberDead");
    }
}

bool PartyManager::AssistAttack() {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!CanAssistAttack() || !player || !player->PC()) return false;
    Ref<ZoneBattleCharacter> target = ZoneObjectManager::Instance().FindBattleCharacterByZid(_lastLeaderTargetZid);
    if (!target || target->Dead()) {
        // An id that is not found in the zone counts as too far away, which differs from a target
        // that is there but dead.
        Tell(target ? "SystemMessage_Party_AssistMemberDead" : "SystemMessage_Party_FarAwayAssistMember");
        return false;
    }
    if (target->IsPC() || player->IsValidAttackTarget(target) != TargetTestResult::Ok) return false;
    player->AutoPlay().SetPartyTarget(target);
    Tell("SystemMessage_Party_AssistActvation");
    return true;
}

void PartyManager::OnRemoveZC(int32_t zid) {
    // Otherwise ShareTarget could send an id that has left the zone.
    if (_lastMyTargetZid == zid) _lastMyTargetZid = 0;
}

void PartyManager::AddPartyPosSync(ePartyPosSync condition) {
    bool wasOff = _posSync == 0;
    _posSync |= static_cast<int32_t>(condition);
    // Only the first reason starts the routine. With bits 1 and 2, adding 2 after 1 changes
    // nothing here, and the routine stops only when both are removed.
    if (wasOff && _posSync != 0) StartRoutine(_posSyncCo, PartySyncPacketCo());
}

void PartyManager::RemovePartyPosSync(ePartyPosSync condition) {
    _posSync &= ~static_cast<int32_t>(condition);
    if (_posSync == 0) _posSyncCo.Stop();
}

Routine PartyManager::PartySyncPacketCo() {
    while (true) {
        // Checked in each round, so the routine may start before there is a party and outlast it.
        if (HaveParty()) NetworkManager::Instance().Send(CS_WorldMapSync());
        co_await Seconds(SyncWait);
    }
}

void PartyManager::On_SC_WorldMapSync(const std::vector<ActorPosPacket>& actorList) {
    for (const ActorPosPacket& place : actorList) {
        InstancePartyMember* member = Find(place.charId);
        // The list may name characters outside the party.
        if (!member) continue;
        member->positionX = static_cast<float>(place.posX);
        member->positionZ = static_cast<float>(place.posZ);
    }
}

}
