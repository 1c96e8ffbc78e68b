/*
 * Hooks the client into the program's phases and runs their steps when the device or the zone
 * changes. The step objects above the methods register themselves when they are constructed,
 * before any phase is run.
 */
#include "client/core/Client.h"

#include "client/core/ContentsManager.h"
#include "client/core/GameSteps.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Account.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

const InitializeClient::Step fillPools(InitializeClient::MemoryPools, [] { Client::MemPoolMgr().Init(); });
const EnterGame::Step triggerEntry(EnterGame::ClientTrigger,
                                   [] { Client::EventScheduler().ExecuteTrigger(ClientStateTrigger::OnEnterGame); });
const TakeOver::Step takeCurrencies(TakeOver::Account, [](const MyActorDetailInfoPacket& info, Arrival) {
    Client::Account().SetInfo(info);
});
const LeaveGame::Step triggerExit(LeaveGame::ExitTrigger,
                                  [] { Client::EventScheduler().ExecuteTrigger(ClientStateTrigger::OnExitGame); });

}

void Client::Initialize() {
    if (_isInitialized) return;
    InitializeClient::Run();
    // Set only after the steps have run, so if one throws, a later call starts again.
    _isInitialized = true;
}

void Client::SendBackgroundApp() {
    // Existing is used so that a pause without a network manager does nothing.
    NetworkManager* network = NetworkManager::Existing();
    if (IsOpenEventPromotion || !network) return;
    network->Send(CS_BackgroundApp());
    _isBackgroundMode = true;
}

void Client::SendForegroundApp() {
    NetworkManager* network = NetworkManager::Existing();
    if (!network) return;
    network->Send(CS_ForegroundApp());
    _isBackgroundMode = false;
}

void Client::CheckBackgroundByPromotion() {
    // A pause may have been reported before the promotion opened; this takes the report back.
    if (_isBackgroundMode && IsOpenEventPromotion) SendForegroundApp();
}

void Client::ZoneLeave(eZoneChangeType changeType) {
    ContentsManager::Instance().ExitZone();
    // Relies on the order of the enum: GotoLobby and all values after it leave the game, those
    // before it only the zone. The zone is cleared last in both cases.
    if (changeType >= eZoneChangeType::GotoLobby) LeaveGame::Run();
    ClearZone::Run(changeType);
}

void Client::CleanupFromFastZoneLogin(eZoneChangeType changeType) {
    // Clears the zone alone, without the contents' ExitZone or the steps for leaving the game.
    ClearZone::Run(changeType);
}

void Client::OnCreated() {
    Device::Instance().screenMaySleep = false;
}

void Client::OnFixedStep() {
    TickWorld::Run();
}

void Client::OnPaused(bool paused) {
    paused ? SendBackgroundApp() : SendForegroundApp();
}

}
