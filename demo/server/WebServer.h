#pragma once

#include <cstdlib>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/net/Network.h"

namespace vanta::demo {

// An HTTP response. A body shorter than `length` simulates a truncated transfer.
inline std::string Page(const std::string& status, const std::string& body, size_t length) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(length) +
           (length > body.size() ? "\r\nConnection: close" : "") + "\r\n\r\n" + body;
}

inline std::string Page(const std::string& status, const std::string& body) {
    return Page(status, body, body.size());
}

// As much of HTTP as the game needs, on loopback.
class WebServer {
public:
    // Returns the raw response for a path with its query, and the form that was posted to it; empty sends nothing. Runs
    // on the network thread.
    using Answer = std::function<std::string(const std::string& path, const std::string& form)>;

    // Port 0 picks a free one. Throws if it cannot be bound.
    WebServer(engine::Network& network, int port, Answer answer) : _answer(std::move(answer)) {
        _server = network.Listen("127.0.0.1", port, Bytes, [this](std::unique_ptr<engine::Connection> connection) {
            std::erase_if(_visitors, [](const auto& visitor) { return visitor->hasLeft; });
            return _visitors.emplace_back(std::make_unique<Visitor>(_answer, std::move(connection))).get();
        });
        if (!_server) throw std::runtime_error("the web server cannot have the port " + std::to_string(port));
    }

    int Port() const { return _server->Port(); }
    std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(Port()) + path; }

private:
    static constexpr engine::Framing Bytes = {.headerSize = 1,
                                              .bodyLength = [](std::string_view) -> int64_t { return 0; }};
    static constexpr size_t LongestRequest = 8 << 10;

    struct Visitor : engine::ConnectionListener {
        Visitor(const Answer& answer, std::unique_ptr<engine::Connection> connection)
            : answer(answer), connection(std::move(connection)) {}

        void OnConnected(bool) override {}
        void OnClosed() override { hasLeft = true; }
        void OnFrame(std::string_view byte) override {
            request += byte;
            if (request.size() > LongestRequest) return connection->Close();
            if (header.empty()) {
                if (!request.ends_with("\r\n\r\n")) return;
                header = std::exchange(request, {});
            }
            if (request.size() < FormLength()) return;
            size_t path = header.find(' ') + 1;
            auto page = std::make_shared<std::string>(
                answer(header.substr(path, header.find(' ', path) - path), std::exchange(request, {})));
            header.clear();
            if (page->empty()) return;
            connection->Send(*page, [page] {});
            if (page->find("Connection: close") < page->find("\r\n\r\n")) connection->Close();
        }

        size_t FormLength() const {
            constexpr std::string_view Name = "\r\nContent-Length: ";
            size_t place = header.find(Name);
            return place == header.npos ? 0 : std::strtoul(header.c_str() + place + Name.size(), nullptr, 10);
        }

        const Answer& answer;
        std::string header;
        // The part that has come of the header, then of the form.
        std::string request;
        bool hasLeft = false;
        std::unique_ptr<engine::Connection> connection;
    };

    Answer _answer;
    std::vector<std::unique_ptr<Visitor>> _visitors;
    std::unique_ptr<engine::Server> _server;
};

}
