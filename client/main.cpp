#include <memory>
#include <string>

#include "client/core/Client.h"
#include "engine/Engine.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "engine/net/TcpNetwork.h"
#include "engine/window/WindowedRun.h"

using namespace engine;

namespace {

struct Options {
    std::string home = ".home";
    std::string content = "demo/content";
    std::string resources = "client/resources";
};

// --home DIR --content DIR --resources DIR
bool ReadOptions(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        std::string* value = name == "--home"        ? &options.home
                             : name == "--content"   ? &options.content
                             : name == "--resources" ? &options.resources
                                                     : nullptr;
        if (!value || i + 1 == count) {
            Log::Error("usage: vanta [--home DIR] [--content DIR] [--resources DIR]");
            return false;
        }
        *value = arguments[i + 1];
    }
    return true;
}

}

int main(int count, char** arguments) {
    Options options;
    if (!ReadOptions(count, arguments, options)) return 2;
    if (!Files::CreateFolder(options.home)) return 1;
    Folders::Set({.writable = options.home, .shipped = options.resources, .application = options.content});

    TcpNetwork network;
    HttpClient http;
    Engine engine({.title = "Vanta", .content = options.content, .resources = options.resources, .home = options.home});
    if (!engine.GetWindow().IsOpen()) return 1;
    WindowedRun run(engine.GetWindow());
    vanta::Client::Instance();
    Content::Instance().LoadScene("00CI");
    run.Run();
}
