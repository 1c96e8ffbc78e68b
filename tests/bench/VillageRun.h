#pragma once

#include <stdexcept>
#include <string>

#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/NewHome.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/UndrawnEngine.h"
#include "engine/Engine.h"
#include "tests/bench/Frames.h"

namespace bench {

using namespace vanta;

// A window without a display, in which all is drawn.
struct DrawnEngine {
    DrawnEngine(const std::string& home, const std::string& content, int width, int height)
        : engine(
              {.title = "bench", .width = width, .height = height, .content = content, .home = home, .silent = true}) {}

    Engine engine;
    SteppedRun run;
};

// The veteran stands in the village, and the benchmark decides who else is there.
template <class UsedEngine>
class VillageOn {
    struct ConvertedHome : NewHome {
        explicit ConvertedHome(const std::string& content) {
            Folders::Set({.writable = path, .shipped = "client/resources", .application = "demo/content"});
            if (!ConvertContent(content)) throw std::runtime_error("the content cannot be converted");
        }
    };

    ConvertedHome _home;
    SampleServers _servers;
    UsedEngine _engine;

public:
    static constexpr int FramesPerSecond = 60;

    template <class... Settings>
    explicit VillageOn(const std::string& content = "demo/content", Settings... settings)
        : _home(content), _servers(content), _engine(_home.path, content, settings...) {
        QuickStart::EnterLobby(player);
        player.EnterZone();
        middle = ZonePlayer::Instance().PC()->Position();
    }

    // Replaces all others by these. Returns when their models are there.
    void Gather(const SC_SyncEvent& crowd) {
        ZoneObjectManager::Instance().Clear(true);
        player.Wait(3);
        Notify(crowd);
        player.Await("the crowd",
                     [&] { return ZoneObjectManager::Instance().ZCCDictionary().Size() > crowd.actorSyncList.size(); });
        player.Wait(10);
    }

    template <Packet T>
    void Notify(const T& packet, eClientSessionType server = eClientSessionType::game) {
        _servers.game.Notify(packet, server);
    }

    // As the server knows it.
    demo::Player& Veteran() { return _servers.game.world.players.at(QuickStart::PlayerId); }

    void Play(int frames) {
        for (int frame = 0; frame < frames; ++frame) _engine.run.Step(1.0 / FramesPerSecond);
    }

    Newcomer player{_engine.run};
    // Where the veteran stands.
    Vector3 middle;
};

// The graphics card's share is left out.
class VillageRun : public VillageOn<UndrawnEngine<IdleDevice>> {
public:
    using VillageOn::VillageOn;
};

}
