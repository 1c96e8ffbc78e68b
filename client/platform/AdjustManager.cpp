/*
 * Sends milestone events to the analytics SDK, either directly through SendEvent or after a round
 * trip: a request goes to the server, and its reply triggers the event if the result is true. The
 * handler for that reply is bound in OnEnabled and unbound in OnDisabled.
 */
#include "client/platform/AdjustManager.h"

#include "client/core/util/DevicePrefs.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/Analytics.h"
#include "engine/base/Format.h"

namespace vanta {

const PacketHandlers<AdjustManager> AdjustManager::Handlers = {
    &AdjustManager::OnPacketProgress_AdjustEventTrackingInfo};

// Asking sets the flag, so a caller that then sends nothing has used up the one time.
bool AdjustManager::TakeFirstTime(eAdjustType adjustType) {
    if (DevicePrefs::GetInt(EnumName(adjustType)) != 0) return false;
    DevicePrefs::SetInt(EnumName(adjustType), 1);
    return true;
}

void AdjustManager::SendEvent(eAdjustType adjustType) {
    orrin::Analytics::sendEvent(Format("{0}", adjustType));
}

void AdjustManager::ReqAdjustEventTrackingInfoPacket(eAdjustType adjustType) {
    NetworkManager::Instance().Send(CS_AdjustEventTrackingInfo{adjustType});
}

void AdjustManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
}

void AdjustManager::OnDisabled() {
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void AdjustManager::OnPacketProgress_AdjustEventTrackingInfo(const SC_AdjustEventTrackingInfo& packet) {
    if (packet.result) SendEvent(packet.adjustType);
}

}
