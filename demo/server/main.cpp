#include <csignal>
#include <cstdio>
#include <optional>
#include <string_view>

#include "demo/server/DemoServer.h"
#include "demo/server/Gateway.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/net/TcpNetwork.h"

using namespace engine;
using vanta::demo::DemoServer;

namespace {

struct Options {
    int port = 1313;
    int chatPort = 0;
    int webPort = 8070;
    std::string home;
};

std::optional<Options> ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        std::string_view name = arguments[i];
        if (i + 1 == count) return std::nullopt;
        int* port = name == "--port"        ? &options.port
                    : name == "--chat-port" ? &options.chatPort
                    : name == "--web-port"  ? &options.webPort
                                            : nullptr;
        std::optional<int> number = Parse<int>(arguments[i + 1]);
        if (name == "--home") {
            options.home = arguments[i + 1];
        } else if (port && number) {
            *port = *number;
        } else {
            return std::nullopt;
        }
    }
    return options;
}

}

int main(int count, char** arguments) try {
    std::optional<Options> options = ReadOptions(count, arguments);
    if (!options) {
        Log::Error(
            "usage: demo_server [--port N] [--chat-port N] [--web-port N] [--home DIR]. 0 picks a free port; accounts "
            "are kept in DIR.");
        return 2;
    }

    // Blocked before the network's thread begins, so that they come to this one.
    sigset_t ending;
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);

    TcpNetwork network;
    if (!options->home.empty() && !Files::CreateFolder(options->home)) return 1;
    DemoServer server(options->port, options->chatPort, options->home.empty() ? "" : options->home + "/accounts.json");
    vanta::demo::Gateway gateway(network, options->webPort, server.Port());
    std::printf("game %1$s:%2$d chat %1$s:%3$d web %1$s:%4$d\n", DemoServer::Address, server.Port(), server.ChatPort(),
                gateway.Port());
    std::fflush(stdout);

    // What the network's thread logs is kept until it is delivered.
    const timespec second{.tv_sec = 1};
    while (sigtimedwait(&ending, nullptr, &second) < 0) Log::Deliver();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
