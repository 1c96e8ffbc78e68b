#include <string>

#include "client/core/ClientSettings.h"
#include "client/startup/StartGame.h"
#include "engine/Engine.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/device/ScriptedSdk.h"
#include "engine/net/HttpClient.h"
#include "engine/net/TcpNetwork.h"
#include "engine/window/WindowedRun.h"

using namespace engine;
using vanta::ClientSettings;

namespace {

constexpr std::string_view Usage = R"(usage: vanta [OPTION VALUE]...
  --home DIR             where it stores settings and downloads
  --gateway HOST[:PORT]  the version gateway, which names the other servers
  --server HOST[:PORT]   the login server, for when the gateway does not answer
  --contents URL         the web folder of the content, likewise
  --sdk FILE             what the stand-in for the publisher's SDK says
  --resources DIR        what the program ships with)";

struct Options {
    std::string home = ".home";
    std::string gateway;
    std::string server;
    std::string contents;
    std::string sdk = "demo/data/sdk.json";
    std::string resources = "client/resources";
};

bool ReadOptions(int count, char** arguments, Options& options) {
    const std::map<std::string_view, std::string*> values = {
        {"--home", &options.home},         {"--gateway", &options.gateway}, {"--server", &options.server},
        {"--contents", &options.contents}, {"--sdk", &options.sdk},         {"--resources", &options.resources}};
    for (int i = 1; i < count; i += 2) {
        if (!values.contains(arguments[i]) || i + 1 == count) return false;
        *values.at(arguments[i]) = arguments[i + 1];
    }
    return true;
}

// What the text leaves out stays as it is.
bool ReadAddress(const std::string& text, std::string& host, int& port) {
    size_t colon = text.find(':');
    if (!text.empty()) host = text.substr(0, colon);
    if (colon != std::string::npos) port = Parse<uint16_t>(text.substr(colon + 1)).value_or(0);
    return !host.empty() && port != 0;
}

}

int main(int count, char** arguments) try {
    Options options;
    ClientSettings& settings = ClientSettings::Instance();
    if (!ReadOptions(count, arguments, options) ||
        !ReadAddress(options.gateway, settings.gatewayHost, settings.gatewayPort) ||
        !ReadAddress(options.server, settings.Server_IP, settings.serverPort)) {
        Log::Error(Usage);
        return 2;
    }
    settings.certificationKey = ORRIN_CERTIFICATION_KEY;
    if (options.contents.empty()) options.contents = settings.GatewayAddress() + "/content";
    std::optional<std::string> script = Files::ReadText(options.sdk);
    if (!script || !Files::CreateFolder(options.home)) return 1;
    Folders::Set({.writable = options.home, .shipped = options.resources});

    TcpNetwork network;
    HttpClient http;
    ScriptedSdk sdk(Json::Parse(*script));
    Engine engine({.title = "Vanta",
                   .content = {},
                   .webContent = options.contents,
                   .resources = options.resources,
                   .home = options.home});
    if (!engine.GetWindow().IsOpen()) return 1;
    WindowedRun run(engine.GetWindow());
    vanta::StartGame();
    run.Run();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
