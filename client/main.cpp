/*
 * Reads the command line, sets the client up and runs the game. Options keeps what only this start
 * needs, while addresses and language go straight into the shared ClientSettings. Next come the
 * network, the SDK, the engine with its window and the game itself, each of which needs the
 * settings or objects made before it. A foreseen failure ends with exit code 1, and an exception
 * is logged and ends with the same code.
 */
#include <string>

#include "client/core/ClientSettings.h"
#include "client/startup/StartGame.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/device/ScriptedSdk.h"
#include "engine/gui/SdkPages.h"
#include "engine/net/HttpClient.h"
#include "engine/net/TcpNetwork.h"
#include "engine/window/WindowedRun.h"

using namespace engine;
using vanta::ClientSettings;

namespace {

struct Options {
    std::string home = ".home";
    std::string contents;
    std::string sdk = "demo/data/sdk.json";
    std::string resources = "client/resources";
};

// What the text leaves out stays as it is.
CommandLine::Reader AddressInto(std::string& host, int& port) {
    // The lambda keeps references to host and port, so both must outlive the command line that
    // holds it.
    return [&](std::string_view text) {
        size_t colon = text.find(':');
        host = text.substr(0, colon);
        // A port that does not parse as 16 bits, such as 70000, becomes 0, which the next line
        // refuses.
        if (colon != text.npos) port = Parse<uint16_t>(text.substr(colon + 1)).value_or(0);
        return !host.empty() && port != 0;
    };
}

CommandLine DescribeOptions(Options& options, ClientSettings& settings) {
    CommandLine line("vanta", "Runs the game.");
    line.Add("--home DIR", "where it stores settings and downloads", options.home);
    line.Add("--language NAME", "Korean, English or Chinese; Korean by default", settings.language);
    line.Add("--gateway HOST[:PORT]", "the version gateway, which names the other servers",
             AddressInto(settings.gatewayHost, settings.gatewayPort));
    line.Add("--server HOST[:PORT]", "the login server, for when the gateway does not answer",
             AddressInto(settings.Server_IP, settings.serverPort));
    line.Add("--contents URL", "the web folder of the content, likewise", options.contents);
    line.Add("--sdk FILE", "what the stand-in for the publisher's SDK says", options.sdk);
    line.Add("--resources DIR", "what the program ships with", options.resources);
    return line;
}

}

// The try covers the whole body, so everything declared in it is already destroyed when the
// handler logs the failure.
int main(int count, char** arguments) try {
    Options options;
    ClientSettings& settings = ClientSettings::Instance();
    // An exit code means that the program ends here, before any folder or window is made.
    if (std::optional<int> exitCode = DescribeOptions(options, settings).Read(count, arguments)) return *exitCode;
    settings.certificationKey = ORRIN_CERTIFICATION_KEY;
    // This has to wait until the options are read, as --gateway may change the address it is built
    // from.
    if (options.contents.empty()) options.contents = settings.GatewayAddress() + "/content";
    std::optional<std::string> script = Files::ReadText(options.sdk);
    if (!script || !Files::CreateFolder(options.home)) return 1;
    Folders::Set({.writable = options.home, .shipped = options.resources});

    // Destruction runs in reverse, so the pages and the run go before the SDK and the engine that
    // they were given.
    TcpNetwork network;
    HttpClient http;
    ScriptedSdk sdk(Json::Parse(*script), options.home + "/guest");
    Engine engine({.title = "Vanta",
                   .content = {},
                   .webContent = options.contents,
                   .resources = options.resources,
                   .home = options.home});
    if (!engine.GetWindow().IsOpen()) return 1;
    SdkPages pages(sdk);
    WindowedRun run(engine.GetWindow());
    vanta::StartGame();
    run.Run();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
