// Plays the game at random, and fails when something goes wrong.

#include <cstdio>
#include <optional>

#include "demo/tools/Complaints.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/UndrawnEngine.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/Mischief.h"
#include "demo/tools/monkey/WayHome.h"
#include "engine/base/CommandLine.h"

using namespace vanta;

namespace {

class Monkey {
public:
    Monkey(int seed, const std::string& menuEntry, const std::string& home, const std::string& content, Diary& diary)
        : _random(seed),
          _serverGroup(seed % 2 == 0 ? NewcomersGroup : QuickStart::VeteranGroup),
          _menuEntry(menuEntry),
          _home(home),
          _content(content),
          _diary(diary),
          _servers(content) {
        _servers.game.world.conditions.makesOffers = true;
        _servers.game.world.conditions.holdsEvents = true;
        _servers.game.world.conditions.startState = VeteranStates[seed / 2 % std::size(VeteranStates)];
    }

    void Play(double seconds) {
        Begin();
        while (_played + Clock::GameTime() < seconds) {
            // Windows are reached best from the plain HUD.
            if (!_menuEntry.empty() || _random.Below(2) == 0) _mischief->OpenFromMenu();
            for (int deed = 0; deed < DeedsInARow; ++deed) {
                _mischief->DoOne();
                _game->player.Wait(_random.Between(0.0f, 0.6f));
                Look();
            }
            WayHome(_game->player, _random, _diary).Go();
            Look();
        }
        _game.reset();
        _complaints.Check();
    }

private:
    static constexpr int DeedsInARow = 30;
    // Where a new account has no character yet, so that the monkey creates one.
    static constexpr int32_t NewcomersGroup = 1;
    // What the veteran begins with on the other one.
    static constexpr std::string_view VeteranStates[] = {"veteran", "guildless", "guild member"};
    // Texts and shapes are made only for what is drawn.
    static constexpr int DrawInterval = 10;

    struct Game {
        Game(const std::string& home, const std::string& content) : engine(home, content) {}

        UndrawnEngine<> engine;
        Newcomer player{engine.run};
    };

    // Also after the player has quit.
    void Begin() {
        if (_game) _played += Clock::GameTime();
        _mischief.reset();
        _game.reset();
        _game.emplace(_home, _content);
        _game->engine.run.patience = 60;
        FrameLoop::SetDrawInterval(DrawInterval);
        _mischief.emplace(_game->player, _servers, _random, _diary, _menuEntry);
        _diary.Note("start the game");
        QuickStart::EnterLobby(_game->player, _serverGroup);
        WayHome(_game->player, _random, _diary).Go();
        Look();
    }

    void Look() {
        _diary.LookAround();
        _complaints.Check();
        if (!Device::Instance().wantsQuit) return;
        _diary.Note("the game quits");
        Begin();
    }

    Random _random;
    const int32_t _serverGroup;
    const std::string& _menuEntry;
    const std::string& _home;
    const std::string& _content;
    Diary& _diary;
    SampleServers _servers;
    Complaints _complaints{Complaints::LostOnTheWay};
    MissingTexts _missingTexts;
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
    CommandLine line("monkey", "Plays the game at random. Fails, with its last steps, when something goes wrong.");
    line.Add("SEED", "the same seed gives the same steps", seed);
    line.Add("MINUTES", "of the game's time", minutes);
    line.Add("--steps", "prints every step", prints);
    line.Add("--menu ENTRY", "opens only this entry of the menu, such as Guild", menuEntry);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    Log::PrintFrom(LogKind::Warning);
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    std::string content = ConvertCopy(home.path);
    Diary diary(!prints.empty());
    std::printf("monkey %d\n", seed);
    try {
        Monkey(seed, menuEntry, home.path, content, diary).Play(minutes * 60);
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
