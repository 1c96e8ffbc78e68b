// Plays the game at random, and fails when something goes wrong.

#include <cstdio>
#include <optional>

#include <unistd.h>

#include "demo/tools/Complaints.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/UndrawnEngine.h"
#include "demo/tools/holdings/Comparison.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/MadServer.h"
#include "demo/tools/monkey/Mischief.h"
#include "demo/tools/monkey/WayHome.h"
#include "engine/base/CommandLine.h"

using namespace vanta;

namespace {

enum class ServerMind { Sound, Mad };

class Monkey {
public:
    Monkey(int seed, ServerMind mind, Latency latency, const std::string& menuEntry, const std::string& home,
           const std::string& content, Diary& diary)
        : _random(seed),
          _serverGroup(seed % 2 == 0 ? NewcomersGroup : QuickStart::VeteranGroup),
          _latency(latency),
          _menuEntry(menuEntry),
          _home(home),
          _content(content),
          _diary(diary),
          _servers(content) {
        _servers.game.world.conditions.makesOffers = true;
        _servers.game.world.conditions.holdsEvents = true;
        _servers.network.random = Random(seed);
        _servers.game.world.conditions.startState = VeteranStates[seed / 2 % std::size(VeteranStates)];
        if (mind == ServerMind::Mad) {
            _madServer.emplace(_servers.network, _random, _diary);
        } else {
            _complaints.emplace(Complaints::LostOnTheWay);
        }
    }

    void Play(double seconds) {
        bool hasBegun = false;
        do {
            try {
                if (!std::exchange(hasBegun, true)) Begin();
                PlayOnce();
            } catch (const std::exception& failure) {
                // What a mad server says may leave the player stuck. The game only has to go on.
                if (!_madServer) throw;
                _diary.Note(Format("stuck: {0}", failure.what()));
                hasBegun = false;
            }
        } while (_played + Clock::GameTime() < seconds);
        _game.reset();
        if (_complaints) _complaints->Check();
    }

private:
    static constexpr int DeedsInARow = 30;
    // No frame takes as long, unless the game hangs.
    static constexpr int MostSecondsForAFrame = 120;
    // What is gone sooner is not missed.
    static constexpr int FramesBetweenLooks = 5;
    static constexpr int FramesOfAWait = 60;
    static constexpr int LongestQueue = 4;
    // Where a new account has no character yet, so that the monkey creates one.
    static constexpr int32_t NewcomersGroup = 1;
    // What the veteran begins with on the other one.
    static constexpr std::string_view VeteranStates[] = {"veteran", "guildless", "guild member", "fighters"};
    // Texts and shapes are made only for what is drawn.
    static constexpr int DrawInterval = 10;

    struct Game {
        Game(const std::string& home, const std::string& content) : engine(home, content) {}

        UndrawnEngine<> engine;
        Newcomer player{engine.run};
    };

    void PlayOnce() {
        // Windows are reached best from the plain HUD.
        if (!_menuEntry.empty() || _random.Below(4) > 0) _mischief->OpenFavorite();
        size_t seen = _diary.SeenKinds();
        for (int deed = 0; deed < DeedsInARow; ++deed) {
            _mischief->DoOne();
            _game->player.Wait(_random.Between(0.0f, 0.6f));
            Look();
            // Where something new is, there may be more.
            if (_diary.SeenKinds() > seen) deed = 0;
            seen = _diary.SeenKinds();
        }
        WayHome(_game->player, _random, _diary).Go();
        Look();
    }

    // Also after the player has quit.
    void Begin() {
        if (_game) _played += Clock::GameTime();
        _mischief.reset();
        _comparison = {};
        _game.reset();
        _game.emplace(_home, _content);
        _game->engine.run.patience = 60;
        _game->engine.run.afterStep = ExpectNextFrame;
        FrameLoop::SetDrawInterval(DrawInterval);
        _mischief.emplace(_game->player, _servers, _random, _diary, _menuEntry);
        _diary.Note("start the game");
        // It takes no queue, and no latency.
        _servers.game.world.conditions.queueLength = 0;
        _servers.network.delay = 0;
        // What the last game has sent arrives first.
        if (_played > 0) _game->player.Wait(_latency.most);
        // Nor does a player who has given up the account get in.
        demo::Realm& realm = _servers.game.world.realm;
        if (demo::AccountRecord* account = realm.accounts.Find(QuickStart::PlayerId)) account->leaveTime.reset();
        QuickStart::EnterLobby(_game->player, _serverGroup);
        _servers.network.delay = _latency;
        _game->engine.run.afterStep = [this] {
            ExpectNextFrame();
            if (++_frames % FramesBetweenLooks == 0) _diary.LookAround();
            // Whoever signs in has to wait for some seconds, or not at all.
            _servers.game.world.conditions.queueLength = _frames / FramesOfAWait % LongestQueue;
        };
        ChooseCharacter();
        WayHome(_game->player, _random, _diary).Go();
        Look();
    }

    void ChooseCharacter() {
        std::vector<Ref<LobbyCharacterIdentify>> slots = Scenes::FindAllLive<LobbyCharacterIdentify>();
        if (!Newcomer::IsOnStage(eLobbyMoveType::Select) || slots.empty()) return;
        int slot = slots[_random.Below(slots.size())]->Key;
        _diary.Note(Format("choose the character in slot {0}", slot));
        _game->player.TouchStage(slot);
        _game->player.Wait(1);
    }

    // Ends the process unless it comes in time.
    static void ExpectNextFrame() { alarm(MostSecondsForAFrame); }

    void Look() {
        if (_complaints) {
            _complaints->Check();
            // During a stall the two differ for longer.
            if (_servers.network.IsStalled()) _comparison = {};
            _comparison.Look(_servers.game.world);
        }
        if (!Device::Instance().wantsQuit) return;
        _diary.Note("the game quits");
        Begin();
    }

    Random _random;
    const int32_t _serverGroup;
    const Latency _latency;
    const std::string& _menuEntry;
    const std::string& _home;
    const std::string& _content;
    Diary& _diary;
    SampleServers _servers;
    // Nonsense from the server is worth a warning.
    std::optional<Complaints> _complaints;
    std::optional<MadServer> _madServer;
    MissingTexts _missingTexts;
    Comparison _comparison;
    int64_t _frames = 0;
    // In earlier runs of the game.
    double _played = 0;
    std::optional<Game> _game;
    std::optional<Mischief> _mischief;
};

}

int main(int count, char** arguments) try {
    int seed = 0;
    double minutes = 0;
    std::string prints;
    std::string menuEntry;
    std::string mind;
    Latency latency;
    CommandLine line("monkey", "Plays the game at random. Fails, with its last steps, when something goes wrong.");
    line.Add("SEED", "the same seed gives the same steps", seed);
    line.Add("MINUTES", "of the game's time", minutes);
    line.Add("--steps", "prints every step", prints);
    line.Add("--menu ENTRY", "opens only this entry of the menu, such as Guild", menuEntry);
    line.Add("--latency TIME", Latency::Forms, latency);
    line.Add("--mad-server", "the server sends nonsense, too; then only a crash or a game that hangs is a failure",
             mind);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    Log::PrintFrom(LogKind::Warning);
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    std::string content = ConvertCopy(home.path);
    Diary diary(!prints.empty());
    std::printf("monkey %d\n", seed);
    try {
        Monkey(seed, mind.empty() ? ServerMind::Sound : ServerMind::Mad, latency, menuEntry, home.path, content, diary)
            .Play(minutes * 60);
    } catch (const std::exception& failure) {
        diary.PrintLastSteps();
        diary.PrintSummary();
        std::printf("monkey %d has failed: %s\n", seed, failure.what());
        return 1;
    }
    diary.PrintSummary();
    return 0;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
