// From the launch to the login screen of a game that is up to date, against loading the tables alone. Each try is a
// process of its own. Its clock is stepped and only the last frame is drawn, so that neither the logos and the rating
// count, nor the time between frames.

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include <unistd.h>

#include "client/core/RuntimeDataStream.h"
#include "client/data/DataManager.h"
#include "client/startup/StartGame.h"
#include "client/startup/login/LoginManager.h"
#include "demo/tools/Newcomer.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "engine/Engine.h"
#include "engine/base/OrderedMap.h"
#include "engine/graphics/Picture.h"

using namespace vanta;

namespace {

constexpr int Tries = 7;
constexpr int Never = 1'000'000;

// The same in all processes.
double Milliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Tells the parent how long each piece has taken.
class Laps {
public:
    explicit Laps(double start = Milliseconds()) : _last(start) {}

    void Skip() { _last = Milliseconds(); }
    void Note(const char* what) {
        std::printf("%f %s\n", Milliseconds() - _last, what);
        Skip();
    }

private:
    double _last;
};

void Start(const std::string& home, double launched) {
    Laps laps(launched);
    laps.Note("launch: loading and linking the libraries");
    Folders::Set({.writable = home, .shipped = "client/resources"});
    SampleServers servers;
    laps.Skip();
    Engine engine({.content = {}, .webContent = servers.gateway.ContentAddress(), .home = home, .silent = true});
    SteppedRun run;
    Newcomer player(run);
    auto reach = [&](const char* what, const std::function<bool()>& isThere) {
        player.Await("a step", [&] {
            FrameLoop::SetDrawInterval(Never);
            if (Newcomer::Sees("btn_ok")) player.Tap("btn_ok");
            return isThere();
        });
        what ? laps.Note(what) : laps.Skip();
    };
    laps.Note("window, graphics, fonts");

    StartGame();
    reach("intro scene", [] { return Newcomer::Sees("Intro"); });
    reach(nullptr, [] { return Newcomer::Sees("obj_solvik"); });
    reach(nullptr, [] { return !Newcomer::Sees("obj_solvik"); });
    reach("login scene, gateway", [] { return Newcomer::Sees("obj_gamerating"); });
    reach(nullptr, [] { return !Newcomer::Sees("obj_gamerating"); });
    // In a window the movie is decoded beside the frames; a stepped run would wait for each picture.
    Scenes::FindLive<MoviePlayer>()->Stop();
    reach("catalogue, check of the files", [] { return DataManager::Instance().GetStream() != nullptr; });
    reach("tables", [] { return DataManager::Instance().IsLoaded(); });
    reach("scripts, texts, options, interface", [] { return LoginManager::Instance().IsLogin(); });
    reach("sign-in", [] { return Newcomer::Sees("btn_lobby"); });
    FrameLoop::SetDrawInterval(1);
    run.Step();
    GraphicsDevice::Instance().ReadScreen();
    laps.Note("first picture");
}

void LoadTablesAlone() {
    Content content("demo/content", "client/resources");
    SteppedRun run;
    Laps laps;
    DataManager& tables = DataManager::Instance();
    tables.Init(std::make_shared<RuntimeDataStream>(), nullptr, true);
    RoutineHandle preload = Routines::Start(tables.Preload(eRunType::loadBinary));
    run.RunUntil([&] { return !preload.Running(); });
    tables.Load(eRunType::loadBinary);
    laps.Note("the tables alone");
}

// The fastest time of each piece, and answers their sum.
double Measure(const std::string& command, int tries) {
    OrderedMap<std::string, double> best;
    for (int i = 0; i < tries; ++i) {
        FILE* child = popen(Format("exec {0} {1}", command, Milliseconds()).c_str(), "r");
        char what[100];
        for (double time; fscanf(child, "%lf %99[^\n]", &time, what) == 2;) {
            if (!best.TryAdd(what, time)) best.At(what) = std::min(best.At(what), time);
        }
        if (pclose(child) != 0) throw std::runtime_error("a try has failed");
    }
    double sum = 0;
    for (const auto& [what, time] : best) {
        std::printf("  %-44s %7.1f ms\n", what.c_str(), time);
        sum += time;
    }
    return sum;
}

}

int main(int count, char** arguments) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (count == 3) {
        arguments[1] == std::string("tables") ? LoadTablesAlone() : Start(arguments[1], std::atof(arguments[2]));
        return 0;
    }
    Folders::Set({.shipped = "client/resources", .application = "demo/content"});
    std::string home = std::filesystem::temp_directory_path() / Format("vanta_{0}", getpid());
    if (!ConvertContent("demo/content") || !Files::CreateFolder(home)) return 1;

    // The first try downloads the content, and is never the fastest.
    double start = Measure(Format("{0} {1}", arguments[0], home), 1 + Tries);
    std::printf("start %.1f ms\n", start);
    double tables = Measure(Format("{0} tables", arguments[0]), Tries);
    std::printf("ratio start %.3f\n", tables / start);
    std::filesystem::remove_all(home);
}
