#pragma once

#include <string>
#include <string_view>

#include "client/core/util/DevicePrefs.h"
#include "client/net/PermissionManager.h"

namespace vanta {

// For developers, who type in the server to sign in to.
struct LoginServerConnector {
    static constexpr std::string_view DEFAULT_IP = "127.0.0.1";
    static constexpr std::string_view DEFAULT_PORT = "1313";

    // "ID@ADDRESS:PORT", of which address and port may be left out.
    static LoginInfo MakeLoginInfo(std::string_view input);
    static std::string GetIDAddress() { return DevicePrefs::GetString("UserID"); }
};

}
