/*
 * Keeps the client's copy of the watch list in step with the server. The Send methods only ask;
 * the map changes in the packet handlers, once an answer or notice has arrived. A handler first
 * updates the map and then raises its event, so listeners that read GetObservations see the new
 * state. A full list replaces the map, while the other packets touch a single character.
 */
#include "client/features/friends/ObservationManager.h"

#include <algorithm>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/text/PlainText.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/startup/StartupNeighbours.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

constexpr int ComesOnline = 2072;

// Notices may come from now on.
const InitPlayerManager::Step beginWatch(InitPlayerManager::Observation, [] { ObservationManager::Instance(); });
// Both entering the game and a renewal ask for the whole list, and the answer replaces whatever
// was held before.
const EnterGame::Step loadWatched(EnterGame::Observation, [] { ObservationManager::Instance().ReqObservationInfo(); });
const Renew::Step renewWatched(Renew::Observation, [] { ObservationManager::Instance().ReqObservationInfo(); });

}

const PacketHandlers<ObservationManager> ObservationManager::Handlers = {
    &ObservationManager::OnPacketProgress_ObservationAction,
    &ObservationManager::OnPacketProgress_ObservationInfoNotify,
    &ObservationManager::OnPacketProgress_ObservationMemo,
    &ObservationManager::OnPacketProgress_SC_ObservationConnectNotify,
};

void ObservationManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
}

void ObservationManager::OnDisabled() {
    // Existing can give null when the network manager is already gone, and then there is nothing
    // to unbind from.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

AwaitedReply ObservationManager::SendObservationAction(eObservationActionType type, std::string_view targetName) {
    return NetworkManager::Instance().Send(CS_ObservationAction{.actionType = type, .targetCharName = targetName});
}

void ObservationManager::SendObservationMemo(std::string_view targetName, std::string_view memo) {
    NetworkManager::Instance().Send(CS_ObservationMemo{.targetCharName = targetName, .memo = memo});
}

// The map is keyed by id, so a name has to be searched for entry by entry. The match is exact, and
// an empty list lets every name through.
bool ObservationManager::CanObservation(std::string_view charName) const {
    return std::ranges::none_of(_allObservationData,
                                [charName](const auto& entry) { return entry.second.charName.Value() == charName; });
}

void ObservationManager::OnPacketProgress_ObservationAction(const SC_ObservationAction& packet) {
    const InstanceObservation& character = packet.observationInfo;
    if (packet.result != Result::Success) {
        UIManager::Instance().ShowPacketResultMessage(packet.result);
        // A failure leaves the map as it was. Listeners get a null character and must check for
        // it.
        return OnObservationActionResult(packet.result, packet.actionType, nullptr);
    }
    if (packet.actionType == eObservationActionType::Picking) {
        _allObservationData.Set(character.charId, character);
    } else if (packet.actionType == eObservationActionType::Remove) {
        // The event below points into the packet and not into the map, so the character can still
        // be read after its removal here.
        _allObservationData.Remove(character.charId);
    }
    UINameplateBase::RefreshNameOf(character.charId);
    OnObservationActionResult(packet.result, packet.actionType, &character);
}

void ObservationManager::OnPacketProgress_ObservationInfoNotify(const SC_ObservationInfoNotify& packet) {
    if (packet.actionType != eObservationActionType::InfoAll) return;
    // The old map is set aside to find whose membership changed. With 1 and 2 before and 2 and 3
    // in the packet, 2 is struck from the old map without a refresh, 3 is not found there and is
    // refreshed, and 1 is left over and refreshed by the last loop.
    Observations before = std::exchange(_allObservationData, {});
    for (const InstanceObservation& character : packet.observationInfoList) {
        _allObservationData.Set(character.charId, character);
        if (!before.Remove(character.charId)) UINameplateBase::RefreshNameOf(character.charId);
    }
    for (const auto& [charId, character] : before) UINameplateBase::RefreshNameOf(charId);
    OnObservationInfoSyncAll();
}

void ObservationManager::OnPacketProgress_ObservationMemo(const SC_ObservationMemo& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    // The whole record is overwritten, not just the memo. An answer about somebody who is no
    // longer on the list is dropped.
    InstanceObservation* character = _allObservationData.Find(packet.observationInfo.charId);
    if (!character) return;
    *character = packet.observationInfo;
    OnObservationInfoSync(*character);
}

void ObservationManager::OnPacketProgress_SC_ObservationConnectNotify(const SC_ObservationConnectNotify& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    InstanceObservation* character = _allObservationData.Find(packet.connectCharId);
    if (!character) return;
    // This notice can only set the flag; it becomes false again when a later packet replaces the
    // record.
    character->isConnected = true;
    OnObservationInfoSync(*character);
    // The option silences the message alone. The event has already been raised, so windows show
    // the new state either way.
    if (VantaOptions::notify.AlramWarnningPlayerConnect) {
        UIManager::Instance().ShowSystemMessage(ComesOnline, {PlainText(character->charName.Value())});
    }
}

}
