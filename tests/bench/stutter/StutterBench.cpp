// The longest frames of a first evening, with all that is drawn: where a player would feel the game stop. What counts
// is the time that the main thread computes, so neither other programs nor the renderer's threads disturb it. Loading
// screens are left out. The first of two evenings is that of a new phone, whose driver has not kept any shader yet.

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include <time.h>

#include "client/features/achievements/UIAchievementWindow.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/ShadersOfPlay.h"
#include "demo/server/Health.h"
#include "demo/server/Zone.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "engine/Engine.h"
#include "engine/graphics/Picture.h"
#include "tests/bench/Comparison.h"

using namespace vanta;

namespace {

// In milliseconds.
constexpr double Felt = 33;
// Looked up by the numeric value of Phase, so the order must follow that enumeration. The last
// name has no phase: it stands for the time after the finishing phase.
constexpr std::array PhaseNames = {"input",  "answers", "fixed steps", "timers",  "animation",
                                   "layout", "drawing", "finishing",   "the rest"};
constexpr size_t Rest = PhaseNames.size() - 1;

// In milliseconds, by this thread.
double Computed() {
    // Processor time of the calling thread, which stands still while the thread sleeps or waits. 2
    // s and 500,000 ns give 2000.5.
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

// Measures all frames that are drawn, from their first phase to the end of their picture.
class Frames {
public:
    struct Frame {
        std::array<double, PhaseNames.size()> phases{};

        double Whole() const {
            double sum = 0;
            for (double phase : phases) sum += phase;
            return sum;
        }
        // An index into PhaseNames. If two phases took equally long, the earlier one is named.
        size_t Longest() const { return std::ranges::max_element(phases) - phases.begin(); }
    };

    // The reset subscribes before the ends of the phases, so that a new frame starts from zero.
    // Finish subscribes after them, so the finishing phase has both an End of its own and the one
    // within Finish.
    Frames() {
        _hooks.push_back(FrameLoop::At(Phase::Input).Subscribe([this] {
            _frame = {};
            _last = Computed();
        }));
        for (size_t phase = 0; phase < Rest; ++phase) {
            _hooks.push_back(FrameLoop::At(static_cast<Phase>(phase)).Subscribe([this, phase] { End(phase); }));
        }
        _hooks.push_back(FrameLoop::At(Phase::Finishing).Subscribe([this] { Finish(); }));
    }

    // Hands over the frames gathered so far and leaves none, which also serves to throw away those
    // that nobody wants measured.
    std::vector<Frame> Take() { return std::exchange(_frames, {}); }

private:
    // What is destroyed is freed after everything else.
    struct LastToBeFreed : Tracked {
        explicit LastToBeFreed(Frames& frames) : frames(frames) {}
        // The destructor is the signal: when this object is freed, the frame is over and can be
        // stored. It holds a plain reference, so the Frames object must still live then.
        ~LastToBeFreed() override { frames.Keep(); }

        Frames& frames;
    };

    void End(size_t phase) {
        double now = Computed();
        // Charges the time since the last call to this phase and moves the mark on, so no stretch
        // is counted twice. It adds rather than assigns, because the finishing phase is ended
        // twice in a frame.
        _frame.phases[phase] += now - std::exchange(_last, now);
    }
    void Finish() {
        // The renderer may still be at work.
        bench::Keep(GraphicsDevice::Instance().ReadScreen());
        // Comes after the read-back, so what this thread computes for that is part of the
        // finishing phase.
        End(static_cast<size_t>(Phase::Finishing));
        FrameLoop::FreeAtEndOfFrame(std::make_unique<LastToBeFreed>(*this));
    }
    void Keep() {
        End(Rest);
        // A frame that ends under a loading screen is dropped whole. Nothing of it lingers, as the
        // next input phase clears the record.
        if (!LoadingManager::Instance().isLoading()) _frames.push_back(_frame);
    }

    Frame _frame;
    double _last = 0;
    std::vector<Frame> _frames;
    // The callbacks hold a pointer to this object, so it must stay where it was built. Declared
    // last, they are destroyed first, before the data that they write to.
    std::vector<Subscription> _hooks;
};

class Evening {
public:
    Evening(SteppedRun& run, SampleServers& servers) : _me(run), _servers(servers) {
        // The loop has no body because Next does the work: it is called until nothing is left to
        // prepare. The lobby is entered only then, so this preparation is in none of the measured
        // parts.
        for (ShaderPreparation shaders = ShadersOfPlay(); shaders.Next();) {
        }
        QuickStart::EnterLobby(_me);
    }

    // The parts are one continuous story and cannot be reordered freely: the first fight must come
    // before the second for first uses to show up in it, and the return to life needs the death
    // before it.
    void Play() {
        Measure("the lobby", [&] { _me.Wait(2); });
        Measure("into the zone", [&] { _me.EnterZone(); });
        Measure("standing", [&] { _me.Wait(3); });
        Measure("walking", [&] { _me.Hold(Key::W, 3); });
        Measure("the first fight, a new level", [&] { Fight(15); });
        Measure("fighting on", [&] { Fight(15); });
        MeasureWindow<UIWidgetInventory>("bag");
        MeasureWindow<UIWidgetSkill>("skill book");
        MeasureWindow<UIWidgetStatEquips>("character sheet");
        MeasureWindow<UIQuestWindow>("quests");
        MeasureWindow<UIAchievementWindow>("achievements");
        MeasureWindow<UIRenewedWindow>("broken items");
        MeasureWindow<UIWindowEnchant>("enchanting");
        MeasureWindow<UIWindowStorage>("warehouse");
        MeasureWindow<UIOptionWindow>("settings");
        Measure("death", [&] { Die(); });
        Measure("the return to life", [&] {
            _me.Push("btn_respawn");
            _me.Wait(3);
        });
        constexpr int64_t Cave = 18;
        Measure("another zone", [&] {
            ZonePlayer::Instance().SendTeleport(eTeleportType::Fixed, Cave);
            _me.Wait(1);
            _me.AwaitZone();
            _me.Await("the cave", [] { return ZonePlayer::Instance().IsReadyComplited(); });
            _me.Wait(5);
        });
        std::printf("%d frames take more than %.0f ms\n\n", _felt, Felt);
    }

private:
    void Measure(const std::string& name, const std::function<void()>& part) {
        // Whatever was drawn between two parts, such as the closing of a window, is thrown away
        // here.
        _frames.Take();
        part();
        std::vector<Frames::Frame> frames = _frames.Take();
        // Happens when all frames of a part were under a loading screen. The median and the list
        // below need at least one.
        if (frames.empty()) return;
        // Longest first, so the front of the list is what gets printed and the middle is the
        // median: of 5 frames it is the one at index 2.
        std::ranges::sort(frames, std::greater(), &Frames::Frame::Whole);
        double median = frames[frames.size() / 2].Whole();
        std::printf("%-30s median %6.1f ms, longest", name.c_str(), median);
        // At most four frames, each with the phase that took most of it, for example "41.0 (layout
        // 30.2)".
        for (size_t i = 0; i < std::min<size_t>(frames.size(), 4); ++i) {
            size_t phase = frames[i].Longest();
            std::printf("%s %.1f (%s %.1f)", i ? "," : "", frames[i].Whole(), PhaseNames[phase],
                        frames[i].phases[phase]);
        }
        std::printf("\n");
        // Results show up part by part even when the output goes to a file or a pipe.
        std::fflush(stdout);
        // Adds up over all parts of the evening. A frame of exactly 33 ms is not counted.
        _felt += std::ranges::count_if(frames, [](const auto& frame) { return frame.Whole() > Felt; });
    }

    template <class T>
    void MeasureWindow(const std::string& name) {
        // Twice, because the first opening may have to load and build what the second finds ready.
        // The difference between the two lines shows that share.
        for (const char* time : {", first", ", again"}) {
            Measure(name + time, [&] {
                UIManager::Instance().ShowUI<T>(nullptr);
                _me.Await(name, [] { return UIManager::Instance().GetActiveUI<T>().Get() != nullptr; });
                _me.Wait(2);
            });
            // Closing is left outside the measurement, and the pause lets it finish before the
            // window is opened again.
            UIManager::Instance().CloseUI<T>();
            _me.Wait(0.5);
        }
    }

    void Fight(double seconds) {
        PlayerAutoPlay& play = ZonePlayer::Instance().AutoPlay();
        play.StartAutoBattle();
        _me.Wait(seconds);
        play.ClearAutoPlay(true, true, true);
    }

    void Die() {
        demo::Player& player = _servers.game.world.players.at(QuickStart::PlayerId);
        demo::Actor& body = player.Body();
        // Takes away exactly the health that is left, so 350 becomes 0. The change is made in the
        // world of the sample server, not in the client's own copy.
        demo::ChangeHealth(player.CurrentZone(), body, -body.HP, 0, body.zId);
        _me.Wait(5);
    }

    Frames _frames;
    Newcomer _me;
    SampleServers& _servers;
    int _felt = 0;
};

// Everything is built anew for each evening. The evening itself is a temporary, gone at the end of
// its line, so its subscriptions end while the run, the engine and the servers still exist.
void PlayEvening() {
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    SampleServers servers;
    servers.game.world.conditions.startState = "fighters";
    Engine engine({.title = "bench", .width = 1280, .height = 720, .home = home.path, .silent = true});
    SteppedRun run;
    Evening(run, servers).Play();
}

}

int main() {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // Converting the content needs these folders before any evening begins. PlayEvening sets them
    // again, with a writable home added.
    Folders::Set({.shipped = "client/resources", .application = "demo/content"});
    if (!ConvertContent("demo/content")) return 1;
    for (bool isNew : {true, false}) {
        std::printf(isNew ? "On a new phone:\n" : "With the shaders that the driver has kept:\n");
        // Set before PlayEvening builds its engine, so that the graphics driver finds it when it
        // starts. Mesa reads this variable and, with "true", keeps no shaders on disk.
        setenv("MESA_SHADER_CACHE_DISABLE", isNew ? "true" : "false", 1);
        PlayEvening();
    }
}
