#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Language.h"

namespace vanta {

// Where this installation finds its servers, and which language it speaks. Whoever starts the game sets it.
struct ClientSettings : Singleton<ClientSettings> {
    std::string gatewayHost = "127.0.0.1";
    int gatewayPort = 8070;
    // The fallback for when the gateway has named no login server.
    std::string Server_IP = "127.0.0.1";
    int serverPort = 1313;
    // A secret that the publisher has issued for the game.
    std::string certificationKey;
    Language language = Language::Korean;

    std::string GatewayAddress() const { return "http://" + gatewayHost + ":" + std::to_string(gatewayPort); }
};

}
