#pragma once

#include <memory>
#include <string>

#include "client/core/Singleton.h"
#include "client/platform/sdk/AuthRecords.h"

namespace vanta {

// What the publisher's SDK has been asked to do with an account since that has signed in. It may answer late, or never.
struct AccountRequests {
    // Without an answer yet.
    int unlinkings = 0;
    int signOuts = 0;
    // The game may go on for a while.
    bool isSignedOut = false;

    bool IsLeaving() const { return signOuts > 0 || isSignedOut; }
};

// The parameters of a sign-in.
struct LoginInfo {
    std::string ip;
    // Of a developer, who signs in without the publisher.
    std::string id;
    std::string port;
    orrin::PlayerInfo orrinPlayerInfo;
    // Shared by all copies. The next sign-in begins anew, and waits for none of them.
    std::shared_ptr<AccountRequests> requests = std::make_shared<AccountRequests>();

    ProviderType GetProviderType() const { return orrinPlayerInfo.GetProviderType(); }
    // Nobody gets back into the account of a guest who has signed out, nor into one that is being unlinked.
    bool HasWayBack() const { return GetProviderType() != ProviderType::GUEST && requests->unlinkings == 0; }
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
