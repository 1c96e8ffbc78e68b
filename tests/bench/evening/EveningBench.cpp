// Four hours of automatic play in stepped time, one of them without a break: what the client and the server hold after
// each quarter of an hour. Fails if the client's part at the end is more than 5% above that after the first quarter.
// The graphics card's share is left out.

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
constexpr double Megabyte = 1 << 20;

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
    size_t first = 0;
    size_t last = 0;
    for (double quarter = Quarter; quarter <= 4 * Hour; quarter += Quarter) {
        bool isBusy = quarter <= Quarter || quarter > Quarter + Hour;
        while (!Clock::HasReached(quarter)) isBusy ? PlayRound(evening) : evening.HuntInCave(5 * 60);
        last = bench::Held(bench::Owner::Client);
        if (first == 0) first = last;
        std::printf("%5.2f h: client %7.2f MB, server %6.2f MB, all %7.2f MB; %6zu objects, %ld exp\n",
                    Clock::GameTime() / Hour, last / Megabyte, bench::Held(bench::Owner::Server) / Megabyte,
                    (mallinfo2().uordblks + mallinfo2().hblkhd) / Megabyte, CountObjects(Scenes::LiveRoots()),
                    static_cast<long>(evening.Experience()));
        std::fflush(stdout);
    }
    double growth = (static_cast<double>(last) / first - 1) * 100;
    std::printf("growth since the first quarter of an hour: %.1f%%\n", growth);
    return growth < 5 ? 0 : 1;
}
