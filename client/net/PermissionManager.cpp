/*
 * Repeats the last sign-in over a new connection and ends the session on log-out.
 * OnReConnectLoginNetwork sends whatever player details SetLoginInfo stored last, so these have to
 * be set before it; the user id and visitor key are read from the account at that moment. Whether
 * the device looks like an emulator is judged once, on creation.
 */
#include "client/net/PermissionManager.h"

#include <algorithm>

#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/AuthV4.h"
#include "client/protocol/Account.h"
#include "client/protocol/Login.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

// One sign is enough: a texture limit such as 32768, or one of the marks anywhere in the graphics
// name. The name is lowered first, so the marks must be in lower case: "NVIDIA GeForce" matches
// "nvidia".
bool CheckAndroidEmulator(const Device& device) {
    constexpr std::string_view Marks[] = {"nvidia", "radeon", "intel", "emulated"};
    std::string graphics = ToLower(device.graphicsName);
    return device.largestTexture > 32000 ||
           std::ranges::any_of(Marks, [&](std::string_view mark) { return graphics.find(mark) != std::string::npos; });
}

}

std::string PermissionManager::GetMacAddress() {
    std::vector<std::string> bytes;
    // Two digits for each byte, so 10 becomes "0A"; without bytes the result is an empty string.
    for (uint8_t byte : Device::HardwareAddress()) bytes.push_back(Format("{0:X2}", byte));
    return Join(bytes, "-");
}

void PermissionManager::OnReConnectLoginNetwork(bool inIsLobby) {
    // The error popup of an earlier failed try has this owner, and would otherwise stay up beside
    // the new attempt.
    GameWindows::Get().WithdrawPopups(this);
    NetworkManager& network = NetworkManager::Instance();
    if (!network.IsConnected()) return ShowNetworkError();
    const orrin::PlayerInfo& player = _currentLoginInfo.orrinPlayerInfo;
    network.Send(CS_OrrinLogin{.loginType = inIsLobby ? eLoginType::FastLobbyLogin : eLoginType::FastZoneLogin,
                               .player_id = player.playerId,
                               .playerToken = player.playerToken,
                               .did = player.did,
                               .uId = Client::Account().UID(),
                               .appID = orrin::Configuration::getAppId(),
                               .visitorKey = Client::Account().VisitorKey()});
}

void PermissionManager::LogOut() {
    // This must go out first, as it needs the connection that the next line closes.
    NetworkManager::Instance().Send(CS_Logout{eUserLogoutType::UserLogout});
    NetworkManager::Instance().DisconnectServer(true, false);
}

void PermissionManager::OnCreated() {
    _emulator = CheckAndroidEmulator(Device::Instance());
}

// The player may have connected again meanwhile.
void PermissionManager::ShowNetworkError() {
    auto popup = PopupOKParam::Localized("Data_Popup_Title_CommonError", "SystemMessage_Network_Error",
                                         "Data_Popup_Button_Ok", [] {
                                             if (!NetworkManager::Instance().IsConnected()) Device::Quit();
                                         });
    popup.owner = this;
    GameWindows::Get().ShowPopup(std::move(popup));
}

}
