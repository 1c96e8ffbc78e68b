#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include <stdlib.h>

#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "engine/content/Content.h"
#include "engine/device/Preferences.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Interface.h"
#include "engine/world/WorldDrawing.h"
#include "tests/bench/Frames.h"

namespace bench {

using namespace vanta;

// The veteran stands in the village, and the benchmark decides who else is there. The graphics card's share is left
// out.
class VillageRun {
    // With the content converted. It goes with the run.
    struct NewHome {
        std::string path = std::filesystem::temp_directory_path() / "vanta_XXXXXX";

        NewHome() {
            if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made: " + path);
            Folders::Set({.writable = path, .shipped = "client/resources", .application = "demo/content"});
            if (!ConvertContent("demo/content")) throw std::runtime_error("the content cannot be converted");
        }
        ~NewHome() { std::filesystem::remove_all(path); }
    };

    NewHome _home;
    SampleServers _servers;
    Device _device;
    Input _input;
    PointerEvents _pointers;
    Preferences _preferences;
    Content _content;
    Physics _physics;
    Motion _motion;
    Sound _sound;
    IdleDevice _graphics;
    WorldDrawing _world;
    Interface _interface;
    SteppedRun _run;

public:
    static constexpr int FramesPerSecond = 60;

    VillageRun() : _preferences(_home.path + "/preferences.json"), _content("demo/content", "client/resources") {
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
    void Notify(const T& packet) {
        _servers.game.Notify(packet);
    }

    void Play(int frames) {
        for (int frame = 0; frame < frames; ++frame) _run.Step(1.0 / FramesPerSecond);
    }

    Newcomer player{_run};
    // Where the veteran stands.
    Vector3 middle;
};

}
