#include <csignal>
#include <cstdio>
#include <optional>
#include <string_view>

#include "demo/server/DemoServer.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/net/TcpNetwork.h"

using namespace engine;
using vanta::demo::DemoServer;

namespace {

struct Options {
    int port = 7100;
    int chatPort = 0;
};

std::optional<Options> ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        std::string_view name = arguments[i];
        int* port = name == "--port" ? &options.port : name == "--chat-port" ? &options.chatPort : nullptr;
        std::optional<int> value = i + 1 < count ? Parse<int>(arguments[i + 1]) : std::nullopt;
        if (!port || !value) return std::nullopt;
        *port = *value;
    }
    return options;
}

}

int main(int count, char** arguments) try {
    std::optional<Options> options = ReadOptions(count, arguments);
    if (!options) {
        Log::Error("usage: demo_server [--port N] [--chat-port N], where 0 picks a free port");
        return 2;
    }

    // Blocked before the network's thread begins, so that they come to this one.
    sigset_t ending;
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);

    TcpNetwork network;
    DemoServer server(options->port, options->chatPort);
    std::printf("game %s:%d chat %s:%d\n", DemoServer::Address, server.Port(), DemoServer::Address, server.ChatPort());
    std::fflush(stdout);

    // What the network's thread logs is kept until it is delivered.
    const timespec second{.tv_sec = 1};
    while (sigtimedwait(&ending, nullptr, &second) < 0) Log::Deliver();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
