#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "demo/server/WebServer.h"

namespace vanta::demo {

// The version gateway, which directs every client to the demo's game server; under /content/ it serves the sample's
// content, as of its start, with the title movie.
class Gateway {
public:
    // Overrides the gateway's response for a path, like WebServer::Answer; nullopt leaves it to the gateway.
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
    // By URL path. No other file is served.
    std::map<std::string, std::string> _files;
    std::string _catalogue;
    std::mutex _lock;
    Interference _interference;
    WebServer _web;
};

}
