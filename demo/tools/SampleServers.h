#pragma once

#include <string>

#include "client/core/ClientSettings.h"
#include "demo/server/Gateway.h"
#include "demo/tools/SteppedServer.h"
#include "engine/base/Files.h"
#include "engine/device/ScriptedSdk.h"
#include "engine/net/HttpClient.h"
#include "engine/net/MemoryNetwork.h"
#include "engine/net/TcpNetwork.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

// All the servers that the game talks to, for a stepped run in the same process; and the settings that point to them.
// The gateway is on a real socket, whose responses a stepped run waits for. The game's own network is in memory.
class SampleServers {
    // Of the two networks, the game uses the one created later.
    TcpNetwork _sockets;
    // What a tour or a test has changed in the world is told before the server's next step.
    Subscription _changes = FrameLoop::At(Phase::Answers).Subscribe([this] { game.Flush(); });

public:
    // The content's tables and scripts have to be converted.
    explicit SampleServers(const std::string& content = "demo/content", const std::string& saveFile = {})
        : game(0, 0, saveFile), gateway(_sockets, 0, game.Port(), content) {
        ClientSettings::Instance().gatewayPort = gateway.Port();
        ClientSettings::Instance().serverPort = game.Port();
    }

    MemoryNetwork network;
    SteppedServer game;
    demo::Gateway gateway;
    HttpClient http;
    ScriptedSdk sdk{Json::Parse(Files::ReadText("demo/data/sdk.json").value_or("{}"))};
};

}
