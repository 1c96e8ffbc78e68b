#pragma once

#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "demo/server/WebServer.h"
#include "engine/net/TcpNetwork.h"

namespace engine {

using vanta::demo::Page;

// Replies to a request with the bytes stored under its path, and never replies to other paths.
class WebServer {
public:
    explicit WebServer(std::map<std::string, std::string> answers = {}) : _answers(std::move(answers)) {}

    std::string Address(const std::string& path) const { return _server.Address(path); }

    void Answer(const std::string& path, const std::string& answer) {
        std::lock_guard guard(_lock);
        _answers[path] = answer;
    }

    // The paths that were requested since the last call, each with the form that was posted to it, if any.
    std::vector<std::string> TakeAsked() {
        std::lock_guard guard(_lock);
        return std::exchange(_asked, {});
    }

private:
    std::string Find(const std::string& path, const std::string& form) {
        std::lock_guard guard(_lock);
        _asked.push_back(form.empty() ? path : path + " " + form);
        return _answers[path];
    }

    std::mutex _lock;
    std::map<std::string, std::string> _answers;
    std::vector<std::string> _asked;
    TcpNetwork _network;
    vanta::demo::WebServer _server{
        _network, 0, [this](const std::string& path, const std::string& form) { return Find(path, form); }};
};

}
