#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "client/platform/sdk/AuthRecords.h"

namespace vanta {

// The parameters of a sign-in.
struct LoginInfo {
    std::string ip;
    // Of a developer, who signs in without the publisher.
    std::string id;
    std::string port;
    orrin::PlayerInfo orrinPlayerInfo;

    ProviderType GetProviderType() const { return orrinPlayerInfo.GetProviderType(); }
};

// Keeps the sign-in details, and signs in with them again on a new connection.
class PermissionManager : public PersistentSingleton<PermissionManager> {
public:
    // "1.2.3"
    std::string ClientVersion;

    const LoginInfo& GetLogininfo() const { return _currentLoginInfo; }
    void SetLoginInfo(LoginInfo loginInfo) { _currentLoginInfo = std::move(loginInfo); }

    // Whether the graphics are those of a desktop machine.
    bool IsEmulator() const { return _emulator; }
    // "0A-1B-2C-3D-4E-5F", of the first network interface; or empty.
    static std::string GetMacAddress();

    // The reply is SC_Login. Without a connection the player can only quit.
    void OnReConnectLoginNetwork(bool inIsLobby);
    // The player leaves the account. Servers hang up then, so the client does too, and misses no connection.
    static void LogOut();

protected:
    void OnCreated() override;

private:
    void ShowNetworkError();

    LoginInfo _currentLoginInfo;
    bool _emulator = false;
};

}
