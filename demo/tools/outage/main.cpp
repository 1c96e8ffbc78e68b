// Plays a tour, and cuts the connection after one of its packets. The player has to get back in, and to find everything
// as the server has it.

#include <cstdio>
#include <optional>

#include "demo/tools/Complaints.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/UndrawnEngine.h"
#include "demo/tools/holdings/Comparison.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/WayHome.h"
#include "demo/tools/outage/FragileNetwork.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Parse.h"
#include "engine/gui/SdkPages.h"

using namespace vanta;

namespace {

constexpr int NeverDrawn = 1'000'000;
constexpr int MostAttempts = 5;

// Ends the tour. No code of the game or the tour catches it.
struct Interruption {};

// One run, with servers and a network of its own. Play starts a game, arms the network, plays the
// tour until the cut, brings the player back and compares the client with the server's world. The
// caller has to keep tour, moment and content alive.
class Outage {
public:
    // The moment is a number, or the name of a packet.
    Outage(const Tour& tour, std::string_view moment, const std::string& content)
        : _tour(tour), _moment(moment), _content(content), _servers(content) {
        _servers.game.world.conditions.startState = tour.startState;
        // Movies take more time than all else.
        _servers.gateway.Interfere([](const std::string& path) {
            return path.find("/Video/") == path.npos ? std::nullopt : std::optional(demo::Page("404 Not Found", ""));
        });
    }

    // Throws if the player does not get back in.
    void Play() {
        bool isFromLogin = _tour.begin == Tour::Begin::AtLogin;
        isFromLogin ? BeginAtLogin() : StartGame();
        Guide guide(_game->run, {}, _servers.game.world, [this] { BeginAtLogin(); });
        if (!isFromLogin) {
            QuickStart::EnterLobby(guide);
            if (_tour.begin == Tour::Begin::InZone) guide.EnterZone();
        }
        // Armed after the lobby and the zone have been entered, so that their packets do not
        // count: moment 0 belongs to the first packet from here on.
        if (std::optional<int> number = Parse<int>(_moment)) {
            _network.CutAt(*number);
        } else {
            _network.CutAfter(FindEnum<ePacketId>(_moment).value());
        }
        PlayUntilCut(guide);
        _diary.Note("the connection is cut after " + _network.Cause());
        ComeBack(guide);
        for (int look = 0; look <= Comparison::Looks; ++look) {
            _comparison.Look(_servers.game.world);
            guide.Wait(Comparison::Seconds / Comparison::Looks);
        }
        _complaints.Check();
    }

    // The connection was cut.
    std::string When() const { return _network.HasBegun() ? "after " + _network.Cause() : "never"; }
    const Diary& GetDiary() const { return _diary; }

private:
    struct Game {
        Game(const std::string& home, const std::string& content) : engine(home, content) {}

        UndrawnEngine<> engine;
        SteppedRun& run = engine.run;
    };

    void StartGame() {
        _game.reset();
        // The new game takes the same storage in the optional, so a reference to its run that was
        // handed out before, as to the guide, reaches the new run.
        _game.emplace(_home.path, _content);
        FrameLoop::SetDrawInterval(NeverDrawn);
        // HasCut stays true after the cut, so with the hook below a game that starts again in
        // ComeBack would be interrupted at its first step.
        if (_network.HasCut()) return;
        _game->run.afterStep = [this] {
            if (_network.HasCut()) throw Interruption();
        };
    }
    void BeginAtLogin() {
        StartGame();
        Content::Instance().LoadScene(SceneLoader::LoginScene);
    }

    void PlayUntilCut(Guide& guide) {
        // Interruption does not derive from std::exception, so a handler for that on the way does
        // not stop it. A tour may also end by itself, or fail once the outage has begun.
        try {
            _tour.play(guide);
        } catch (const Interruption&) {
        } catch (const std::exception&) {
            // What the tour expects does not come to a deaf client.
            if (!_network.HasBegun()) throw;
        }
        // Has to go before the run below, which would otherwise throw as soon as the connection is
        // cut.
        _game->run.afterStep = nullptr;
        // The tour may have set the server to ignore requests.
        _servers.game.world.conditions.ignored.clear();
        _servers.game.world.conditions.hangsUpAt.clear();
        if (!_network.HasBegun()) {
            // Only CutAt makes the network count, and so a packet's name leaves 0 here. A tour
            // with 10 moments has the numbers 0 to 9.
            bool isCounted = _network.Moments() > 0;
            throw std::runtime_error(isCounted ? Format("the tour has only {0} moments", _network.Moments())
                                               : "the tour has no such packet");
        }
        // If the tour ends while the client is still deaf, the cut is yet to come: after 2 deaf
        // seconds at most, with one more to spare.
        _game->run.RunUntil([this] { return _network.HasCut(); }, FragileNetwork::DeafSeconds + 1);
    }

    void ComeBack(Guide& guide) {
        for (int attempt = 0; attempt < MostAttempts && !IsBack(); ++attempt) {
            // The game waits for a while before it tells the player.
            guide.Wait(NetworkManager::TIMEOUT_DISCONNECT_TIME + 1);
            if (Newcomer::Sees("btn_yes")) guide.Push("btn_yes");
            if (Device::Instance().wantsQuit) guide.Restart();
            // Go also returns when the game is to quit. IsBack is false then, and the next attempt
            // starts the game again.
            WayHome(guide, _random, _diary).Go();
        }
        if (!IsBack()) throw std::runtime_error("the player does not get back in");
    }

    static bool IsBack() {
        return NetworkManager::Instance().IsConnected() && !Device::Instance().wantsQuit && ZonePlayer::FindPC();
    }

    const Tour& _tour;
    const std::string_view _moment;
    const std::string& _content;
    NewHome _home;
    // The order matters: _sdkPages and _network are built on _servers, and _game, declared last,
    // is destroyed before them.
    SampleServers _servers;
    SdkPages _sdkPages{_servers.sdk};
    FragileNetwork _network{_servers.network};
    Random _random{1};
    Diary _diary{false};
    Complaints _complaints{Complaints::LostOnTheWay};
    MissingTexts _missingTexts;
    Comparison _comparison;
    std::optional<Game> _game;
};

bool Try(const Tour& tour, const std::string& moment, const std::string& content) {
    // Stands outside the try, because its diary and its cause are still printed after a failure.
    // What its constructor throws ends the whole program.
    Outage outage(tour, moment, content);
    std::string failure;
    try {
        outage.Play();
    } catch (const std::exception& thrown) {
        outage.GetDiary().PrintLastSteps();
        failure = thrown.what();
    }
    std::printf("outage %s %s, %s: %s\n", tour.name.c_str(), moment.c_str(), outage.When().c_str(),
                failure.empty() ? "ok" : failure.c_str());
    std::fflush(stdout);
    return failure.empty();
}

}

int main(int count, char** arguments) try {
    std::vector<std::pair<const Tour*, std::string>> outages;
    const Tour* tour = &Tour::Find("evening");
    CommandLine line("outage", "Cuts the connection during tours. Fails unless the player gets back in.");
    line.Add(
        "TOUR|MOMENT...",
        "when, with a run for each; from 0 on, there are some for each packet. They are those of the tour that is "
        "named before them, or of the evening. With an odd one the client is deaf first. The name of a packet stands "
        "for the first of its kind: once the server has handled it, or it has come from there",
        [&](std::string_view word) {
            // A number or a packet's name goes with the tour that was named last. In "3 NAME 0 5",
            // 3 belongs to the evening, 0 and 5 to the tour NAME.
            if (Parse<int>(word) || FindEnum<ePacketId>(word)) {
                outages.emplace_back(tour, word);
                return true;
            }
            tour = &Tour::Find(word);
            // Play can begin at the login, in the lobby or in the zone, and so tours that begin
            // otherwise are refused.
            return tour->begin != Tour::Begin::Anew && tour->begin != Tour::Begin::OnStage;
        });
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    Log::PrintFrom(LogKind::Warning);
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    std::string content = ConvertCopy(home.path);
    int failed = 0;
    // One failed run does not keep the others from being played.
    for (const auto& [tour, moment] : outages) failed += !Try(*tour, moment, content);
    return failed > 0 ? 1 : 0;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
