#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/net/TcpNetwork.h"

namespace engine {

// What a web server answers. One that is shorter than its length ends in the middle.
inline std::string Page(const std::string& status, const std::string& body, size_t length) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(length) +
           (length > body.size() ? "\r\nConnection: close" : "") + "\r\n\r\n" + body;
}
inline std::string Page(const std::string& status, const std::string& body) {
    return Page(status, body, body.size());
}

// Answers requests with the bytes that stand under their path, others never.
class WebServer {
public:
    explicit WebServer(std::map<std::string, std::string> answers = {}) : _answers(std::move(answers)) {}

    std::string Address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(_server->Port()) + path;
    }
    void Answer(const std::string& path, const std::string& answer) {
        std::lock_guard guard(_lock);
        _answers[path] = answer;
    }
    // The paths that were asked for since the last call.
    std::vector<std::string> TakeAsked() {
        std::lock_guard guard(_lock);
        return std::exchange(_asked, {});
    }

private:
    struct Visitor : ConnectionListener {
        void OnConnected(bool) override {}
        void OnClosed() override {}
        void OnFrame(std::string_view byte) override {
            request += byte;
            if (!request.ends_with("\r\n\r\n")) return;
            size_t path = request.find(' ') + 1;
            auto answer = server->Find(request.substr(path, request.find(' ', path) - path));
            request.clear();
            if (!answer) return;
            connection->Send(*answer, [answer] {});
            if (answer->find("Connection: close") != std::string::npos) connection->Close();
        }

        WebServer* server;
        std::string request;
        std::unique_ptr<Connection> connection;
    };

    static constexpr Framing Bytes = {.headerSize = 1, .bodyLength = [](std::string_view) -> int64_t { return 0; }};

    std::shared_ptr<const std::string> Find(const std::string& path) {
        std::lock_guard guard(_lock);
        _asked.push_back(path);
        auto answer = _answers.find(path);
        return answer == _answers.end() ? nullptr : std::make_shared<std::string>(answer->second);
    }

    std::mutex _lock;
    std::map<std::string, std::string> _answers;
    std::vector<std::string> _asked;
    TcpNetwork _network;
    std::vector<std::unique_ptr<Visitor>> _visitors;
    std::unique_ptr<Server> _server =
        _network.Listen("127.0.0.1", 0, Bytes, [this](std::unique_ptr<Connection> connection) {
            Visitor& visitor = *_visitors.emplace_back(std::make_unique<Visitor>());
            visitor.server = this;
            visitor.connection = std::move(connection);
            return &visitor;
        });
};

}
