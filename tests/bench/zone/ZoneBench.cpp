// Frames in which 200 characters walk about the village, each with its pet, against ten times as many frames with 20: a
// ratio of 1 says that a character costs the same in a crowd. Then what a quiet frame allocates, and what changes of
// zone leave behind. The graphics card's share is left out.

#include <limits>

#include <malloc.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "tests/bench/Allocations.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

constexpr int FramesPerSecond = bench::VillageRun::FramesPerSecond;
constexpr int Few = 20;
constexpr int Many = 200;

class Bench : public bench::VillageRun {
public:
    // Replaces all others by this many. However many they are, the same share of them is in sight.
    void Gather(int count) {
        _count = count;
        _areAway = false;
        Sheet<PetData> pets = DataManager::Get<LoaderPetData>().GetPetDataList();
        SC_SyncEvent event;
        for (int i = 0; i < count; ++i) {
            ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
            actor.profilePacket = {._tableId = 1 + i % 6, .name = "Someone", .level = 1};
            actor.characterPacket = {.zId = FirstId + i, .HP = 10, .maxHP = 10, .position = {HomeOf(i), 0}};
            actor.buffList = {{.buffId = CallsPet, .petId = pets.begin()[i % pets.Size()].Id}};
            event.actorSyncList.push_back(std::move(actor));
        }
        VillageRun::Gather(event);
    }

    // Each walks to and fro, with a new goal every two seconds.
    void Walk(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            if (second % 2 == 0) SendOn();
            Play(FramesPerSecond);
        }
    }

    // Gives everybody a new goal.
    void SendOn() {
        _areAway = !_areAway;
        SC_SyncEvent event;
        for (int i = 0; i < _count; ++i) {
            Vector3 goal = HomeOf(i) + Vector3{_areAway ? 8.0f : 0.0f, 0, 0};
            event.moveCharList.push_back({FirstId + i, eMoveType::Move, {goal, 0}});
        }
        Notify(event);
    }

    void Travel(int32_t link, int zone) {
        ZonePlayer::Instance().SendTeleport(eTeleportType::Fixed, link);
        player.Await("the other zone", [&] { return SceneLoader::Instance().CurrentZoneId() == zone; });
        player.AwaitZone();
        player.Await("the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
    }

private:
    static constexpr int32_t FirstId = 90001;
    // A row of SkillBuff.
    static constexpr int32_t CallsPet = 901;

    // There are places for Many, in rows of ten. Fewer are spread over all of them.
    Vector3 HomeOf(int i) const {
        int stride = Many / _count;
        int place = i * stride + i % stride;
        return middle + Vector3{static_cast<float>(place % 10 * 3 - 15), 0, static_cast<float>(place / 10 * 2 - 20)};
    }

    int _count = 0;
    bool _areAway = false;
};

void MeasureWalkers(Bench& bench) {
    constexpr int Rounds = 5;
    double many = std::numeric_limits<double>::max();
    double few = many;
    auto walk = [&](int count, int seconds) {
        bench.Gather(count);
        auto frames = [&] { bench.Walk(seconds); };
        return bench::Seconds(frames);
    };
    for (int round = 0; round < Rounds; ++round) {
        many = std::min(many, walk(Many, 2));
        few = std::min(few, walk(Few, 2 * Many / Few));
    }
    std::printf("ratio zone-200-against-20 %.2f\n", few / many);
}

void MeasureFrame(Bench& bench, int count) {
    constexpr int Seconds = 10;
    constexpr int Frames = Seconds * FramesPerSecond;
    bench.Gather(count);
    bench::Phases phases;
    auto walk = [&] { bench.Walk(Seconds); };
    std::printf("a frame with %d: %.3f ms;", count, bench::Seconds(walk) * 1000 / Frames);
    constexpr const char* Names[] = {"input", "network", "steps", "timers", "poses", "layout", "drawing"};
    for (size_t phase = 0; phase < std::size(Names); ++phase) {
        std::printf(" %s %.3f", Names[phase], phases.Milliseconds(static_cast<Phase>(phase)) / Frames);
    }
    bench.SendOn();
    // Between two messages from the server, when everybody is on the way.
    bench.Play(FramesPerSecond / 2);
    long before = bench::allocations;
    bench.Play(FramesPerSecond);
    std::printf("; %.1f allocations\n", (bench::allocations - before) / double(FramesPerSecond));
}

void MeasureMemory(Bench& bench) {
    constexpr int32_t ToTheCave = 4;
    constexpr int32_t ToTheVillage = 1;
    for (int changes = 2; changes <= 200; changes += 2) {
        bench.Travel(ToTheCave, 3);
        bench.Travel(ToTheVillage, 1);
        if (changes == 10 || changes == 100 || changes == 200)
            std::printf("after %d changes of zone: %.2f MB\n", changes, mallinfo2().uordblks / 1e6);
    }
}

}

int main() {
    Bench bench;
    MeasureWalkers(bench);
    MeasureFrame(bench, Few);
    MeasureFrame(bench, Many);
    MeasureMemory(bench);
}
