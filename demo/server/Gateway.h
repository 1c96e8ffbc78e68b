#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "demo/server/WebServer.h"

namespace vanta::demo {

// The version gateway, which sends every client to the demo's game server; and below /content/ the sample's content, as
// it is when this starts, with the title movie.
class Gateway {
public:
    // Answers a path in the gateway's place, as WebServer::Answer does; or leaves it to the gateway.
    using Interference = std::function<std::optional<std::string>(const std::string& path)>;

    Gateway(engine::Network& network, int port, int gamePort, const std::string& content = "demo/content");

    int Port() const { return _web.Port(); }
    std::string ContentAddress() const { return _web.Address("/content"); }
    // It runs on the network's thread.
    void Interfere(Interference interference);

private:
    std::string Answer(const std::string& path);
    std::string Launch() const;

    int _gamePort;
    // By their paths on the web. No other file is given out.
    std::map<std::string, std::string> _files;
    std::string _catalogue;
    std::mutex _lock;
    Interference _interference;
    WebServer _web;
};

}
