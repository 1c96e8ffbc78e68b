// Eight hours of automatic play in stepped time, one of them without a break: what the client and the server hold after
// each quarter of an hour. Measured where the same is loaded each time: in the lobby, once the pools are full, and
// during the hour without a break in the cave. Fails if the client's part grows by 2% in either place. The graphics
// card's share is left out.

#include <cstdio>

#include <malloc.h>

#include "demo/tools/NewHome.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/UndrawnEngine.h"
#include "tests/LongEvening.h"
#include "tests/bench/Frames.h"
#include "tests/bench/evening/HeldMemory.h"

using namespace vanta;

namespace {

constexpr double Hour = 3600;
constexpr double Quarter = Hour / 4;
// By then there is one of all that play needs at the same time.
constexpr double PoolsFull = 4.5 * Hour;
constexpr double Megabyte = 1 << 20;

struct Growth {
    size_t first = 0;
    size_t last = 0;

    void Add(size_t bytes) {
        if (first == 0) first = bytes;
        last = bytes;
    }
    double Percent() const { return (static_cast<double>(last) / first - 1) * 100; }
};

void PlayRound(LongEvening& evening) {
    evening.PlayRound(6 * 60);
    evening.ReturnToLobby();
    evening.EnterZone();
}

}

int main() {
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources", .application = "demo/content"});
    if (!ConvertContent("demo/content")) return 1;
    Log::PrintFrom(LogKind::Warning);

    bench::Allocate(bench::Owner::Server);
    // The server takes its steps between these two.
    Subscription before = FrameLoop::At(Phase::Answers).Subscribe([] { bench::Allocate(bench::Owner::Server); });
    SampleServers servers;
    Subscription after = FrameLoop::At(Phase::Answers).Subscribe([] { bench::Allocate(bench::Owner::Client); });
    bench::Allocate(bench::Owner::Client);
    UndrawnEngine<bench::IdleDevice> engine(home.path, "demo/content");
    engine.run.patience = 60;
    Newcomer player(engine.run);
    QuickStart::EnterLobby(player);

    LongEvening evening(player, servers);
    evening.EnterZone();
    Growth inLobby;
    Growth inCave;
    for (double quarter = Quarter; quarter <= 8 * Hour; quarter += Quarter) {
        bool isBusy = quarter <= Quarter || quarter > Quarter + Hour;
        while (!Clock::HasReached(quarter)) isBusy ? PlayRound(evening) : evening.HuntInCave(5 * 60);
        if (isBusy) evening.ReturnToLobby();
        size_t held = bench::Held(bench::Owner::Client);
        if (!isBusy) inCave.Add(held);
        if (isBusy && quarter > PoolsFull) inLobby.Add(held);
        std::printf("%5.2f h, %s: client %7.2f MB, server %6.2f MB, all %7.2f MB; %6zu objects, %ld exp\n",
                    Clock::GameTime() / Hour, isBusy ? "lobby" : "cave ", held / Megabyte,
                    bench::Held(bench::Owner::Server) / Megabyte,
                    (mallinfo2().uordblks + mallinfo2().hblkhd) / Megabyte, CountObjects(Scenes::LiveRoots()),
                    static_cast<long>(evening.Experience()));
        std::fflush(stdout);
        if (isBusy) evening.EnterZone();
    }
    std::printf("growth: %.1f%% in the lobby, %.1f%% in the cave\n", inLobby.Percent(), inCave.Percent());
    return inLobby.Percent() < 2 && inCave.Percent() < 2 ? 0 : 1;
}
