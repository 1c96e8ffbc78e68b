// Plays the game by itself, and writes a picture of each stage. After all tours, each window has to be in one.

#include <cstdio>
#include <cstdlib>
#include <optional>

#include "demo/tools/Complaints.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleGame.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/tour/Showcase.h"
#include "demo/tools/tour/Tour.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/gui/SdkPages.h"

using namespace vanta;

namespace {

// The engine is declared first, so it is built before the run and destroyed after it.
struct Game {
    explicit Game(const Engine::Settings& settings) : engine(settings) {}

    Engine engine;
    SteppedRun run;
};

// False if a stage was not reached, or the log has a warning.
bool Play(const Tour& tour, Engine::Settings settings, Latency latency, const std::string& folder) try {
    std::printf("tour %s\n", tour.name.c_str());
    if (!Files::CreateFolder(folder)) return false;
    // Locals are destroyed in reverse order, so the game and the servers are gone before the home
    // that they use.
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources"});
    SampleServers servers;
    servers.game.world.conditions.startState = tour.startState;
    settings.home = home.path;
    if (tour.begin == Tour::Begin::Anew) {
        // With a web address set, the engine opens a remote catalogue that keeps its downloads
        // under the home. The settings are a copy, so the next tour has its local content again.
        settings.content.clear();
        settings.webContent = servers.gateway.ContentAddress();
    }
    SdkPages pages(servers.sdk);
    Complaints complaints;
    MissingTexts missingTexts;
    // Optional, so that a tour can end one game and begin another in the same place. References to
    // its run then name the new game's run.
    std::optional<Game> game;
    auto beginAtLogin = [&] {
        game.reset();
        game.emplace(settings);
        Content::Instance().LoadScene(SceneLoader::LoginScene);
    };
    // The cast gives both branches the type void, as emplace returns a reference.
    tour.begin == Tour::Begin::AtLogin ? beginAtLogin() : static_cast<void>(game.emplace(settings));
    Guide guide(game->run, folder, servers.game.world, beginAtLogin);
    if (tour.begin == Tour::Begin::InLobby || tour.begin == Tour::Begin::InZone) QuickStart::EnterLobby(guide);
    // Set only now, so the way into the lobby is not slowed by it. Entering the zone comes later
    // and does meet the delay, with the longer wait already in force.
    servers.network.delay = latency;
    // Of two requests, as the first reply may lead to another one.
    guide.longestReply = 4 * latency.most + latency.longestStall;
    if (tour.begin == Tour::Begin::InZone) guide.EnterZone();
    if (tour.begin == Tour::Begin::OnStage) StartSampleInterface(game->run, ClientSettings::Instance().language);
    tour.play(guide);
    return complaints.ExitCode() == 0;
} catch (const std::exception& failure) {
    // The locals of the function, the game among them, are already destroyed here; only the
    // parameters can still be used. Returning false lets the remaining tours play.
    Log::Error(Format("the tour {0} has ended early: {1}", tour.name, failure.what()));
    return false;
}

}

int main(int count, char** arguments) try {
    std::string folder;
    std::string name;
    Latency latency;
    Engine::Settings settings{.title = "Tour", .width = 1600, .height = 900, .silent = true};
    CommandLine line(
        "tour",
        "Plays the game by itself, without a display. Fails if the log has warnings, or if no tour shows a "
        "window.");
    line.Add("FOLDER", "where the pictures go, in a folder for each tour", folder);
    line.Add("[NAME]", "the tour to play; all of them by default", name);
    // Written straight into the client's settings, from which Play takes the language for tours on
    // the stage.
    line.Add("--language NAME", "Korean, English or Chinese; Korean by default", ClientSettings::Instance().language);
    line.Add("--latency TIME", Latency::Forms, latency);
    line.AddSize(settings.width, settings.height);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    // The 0 keeps a value that the environment already has, so another driver can be chosen from
    // outside. It must be set before an engine opens its window.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    bool isKnown = false;
    int exitCode = 0;
    for (const Tour* tour : Tour::All()) {
        if (!name.empty() && tour->name != name) continue;
        isKnown = true;
        // A failed tour only marks the exit code; the loop goes on to the next one.
        if (!Play(*tour, settings, latency, folder + "/" + tour->name)) exitCode = 1;
    }
    if (!isKnown) throw std::runtime_error("there is no tour " + name);
    // A single tour can't be expected to show each window, so this is checked only after all have
    // played.
    if (name.empty()) {
        for (const std::string& unseen : Showcase::Unseen()) {
            std::printf("no picture shows %s\n", unseen.c_str());
            exitCode = 1;
        }
    }
    return exitCode;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
