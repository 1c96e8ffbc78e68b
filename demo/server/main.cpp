/*
 * Runs a game server, a chat server and a gateway in one process until SIGINT or SIGTERM comes.
 * The main thread steps the server and waits for the signals, while the network has a thread of
 * its own, whose log lines are delivered here. An exception that reaches the end of main is logged
 * and makes the exit code 1.
 */
#include <csignal>
#include <cstdio>
#include <optional>
#include <string>

#include "demo/server/DemoServer.h"
#include "demo/server/Gateway.h"
#include "engine/base/Clock.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/net/TcpNetwork.h"

using namespace engine;
using vanta::demo::DemoServer;

int main(int count, char** arguments) try {
    uint16_t port = 1313;
    uint16_t chatPort = 0;
    uint16_t webPort = 8070;
    std::string home;
    CommandLine line("demo_server", "Runs a gateway, a game and a chat server on loopback. Port 0 picks a free one.");
    line.Add("--port N", "of the game server; 1313 by default", port);
    line.Add("--chat-port N", "of the chat server; 0 by default", chatPort);
    line.Add("--web-port N", "of the gateway; 8070 by default", webPort);
    line.Add("--home DIR", "where the characters are kept; without it they end with the server", home);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    // Blocked before the network's thread begins, so that they come to this one.
    sigset_t ending;
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);

    TcpNetwork network;
    if (!home.empty() && !Files::CreateFolder(home)) return 1;
    DemoServer server(port, chatPort, home.empty() ? "" : home + "/characters");
    // The seeds differ, as equal ones would give both generators the same numbers.
    server.world.random = Random(Clock::UtcTicks());
    server.world.dice = Random(Clock::UtcTicks() + 1);
    server.world.conditions.makesOffers = true;
    server.world.conditions.holdsEvents = true;
    vanta::demo::Gateway gateway(network, webPort, server.Port());
    // Asks for the ports again, since 0 may have been given.
    std::printf("game %1$s:%2$d chat %1$s:%3$d web %1$s:%4$d\n", DemoServer::Address, server.Port(), server.ChatPort(),
                gateway.Port());
    // Otherwise a reader at a pipe could wait for the ports until the program ends.
    std::fflush(stdout);

    const timespec pause{.tv_nsec = 10'000'000};
    // This is the loop's pause too: -1 after 10 ms without a signal, else the signal's number.
    while (sigtimedwait(&ending, nullptr, &pause) < 0) {
        server.Step();
        // What the network's thread has logged.
        Log::Deliver();
    }
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
