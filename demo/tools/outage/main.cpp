// Plays the tour of a first evening, and cuts the connection after one of its packets. The player has to get back in,
// and to find everything as the server has it.

#include <cstdio>
#include <optional>

#include "demo/tools/Complaints.h"
#include "demo/tools/Holdings.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/UndrawnEngine.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/WayHome.h"
#include "demo/tools/outage/FragileNetwork.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Parse.h"

using namespace vanta;

namespace {

constexpr int NeverDrawn = 1'000'000;
constexpr int MostAttempts = 5;

// Ends the tour. No code of the game or the tour catches it.
struct Interruption {};

class Evening {
public:
    Evening(int moment, const std::string& content)
        : _content(content), _servers(content), _network(_servers.network, moment) {
        _servers.game.world.conditions.startState = Tour::Find("evening").startState;
        // Movies take more time than all else.
        _servers.gateway.Interfere([](const std::string& path) {
            return path.find("/Video/") == path.npos ? std::nullopt : std::optional(demo::Page("404 Not Found", ""));
        });
        Restart();
    }

    // Throws if the player does not get back in.
    void Play() {
        Guide guide(_game->run, {}, _servers.game.world, [this] { Restart(); });
        try {
            Tour::Find("evening").play(guide);
            throw std::runtime_error("the evening has ended before");
        } catch (const Interruption&) {
            _diary.Note("the connection is cut after " + _network.Cut());
            _game->run.afterStep = nullptr;
        }
        ComeBack(guide);
    }

    // The connection was cut.
    std::string When() const { return _network.HasCut() ? "after " + _network.Cut() : "never"; }
    const Diary& GetDiary() const { return _diary; }

private:
    struct Game {
        Game(const std::string& home, const std::string& content) : engine(home, content) {}

        UndrawnEngine<> engine;
        SteppedRun& run = engine.run;
    };

    void Restart() {
        _game.reset();
        _game.emplace(_home.path, _content);
        FrameLoop::SetDrawInterval(NeverDrawn);
        Content::Instance().LoadScene(SceneLoader::LoginScene);
        if (_network.HasCut()) return;
        _game->run.afterStep = [this] {
            if (_network.HasCut()) throw Interruption();
        };
    }

    void ComeBack(Guide& guide) {
        for (int attempt = 0; attempt < MostAttempts && !IsBack(); ++attempt) {
            // The game waits for a while before it tells the player.
            guide.Wait(NetworkManager::TIMEOUT_DISCONNECT_TIME + 1);
            if (Newcomer::Sees("btn_yes")) guide.Push("btn_yes");
            if (Device::Instance().wantsQuit) guide.Restart();
            WayHome(guide, _random, _diary).Go();
        }
        if (!IsBack()) throw std::runtime_error("the player does not get back in");
        demo::Player& player = _servers.game.world.players.at(QuickStart::PlayerId);
        bool isEqual = _game->run.RunUntil([&] { return Holdings::OfClient() == Holdings::OfServer(player); }, 5);
        if (!isEqual) {
            Holdings client = Holdings::OfClient();
            Holdings server = Holdings::OfServer(player);
            throw std::runtime_error(
                Format("the client has {0}, but the server has {1}", client.Beside(server), server.Beside(client)));
        }
        _complaints.Check();
    }

    static bool IsBack() {
        return NetworkManager::Instance().IsConnected() && !Device::Instance().wantsQuit && ZonePlayer::FindPC();
    }

    const std::string& _content;
    NewHome _home;
    SampleServers _servers;
    FragileNetwork _network;
    Random _random{1};
    Diary _diary{false};
    Complaints _complaints{Complaints::LostOnTheWay};
    MissingTexts _missingTexts;
    std::optional<Game> _game;
};

bool Try(int moment, const std::string& content) {
    Evening evening(moment, content);
    std::string failure;
    try {
        evening.Play();
    } catch (const std::exception& thrown) {
        evening.GetDiary().PrintLastSteps();
        failure = thrown.what();
    }
    std::printf("outage %d, %s: %s\n", moment, evening.When().c_str(), failure.empty() ? "ok" : failure.c_str());
    std::fflush(stdout);
    return failure.empty();
}

}

int main(int count, char** arguments) try {
    std::vector<int> moments;
    CommandLine line("outage", "Cuts the connection of a first evening. Fails unless the player gets back in.");
    line.Add("MOMENT...", "when, with an evening for each; from 0 on, there are some for each packet",
             [&](std::string_view text) {
                 std::optional<int> moment = Parse<int>(text);
                 if (moment) moments.push_back(*moment);
                 return moment.has_value();
             });
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    Log::PrintFrom(LogKind::Warning);
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    std::string content = ConvertCopy(home.path);
    int failed = 0;
    for (int moment : moments) failed += !Try(moment, content);
    return failed > 0 ? 1 : 0;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
