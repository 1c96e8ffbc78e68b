#pragma once

#include <string>

#include "client/ui/UIManager.h"
#include "demo/tools/QuickStart.h"
#include "tests/client/startup/StartWorld.h"

namespace vanta {

// The whole game with its servers, for tests of any feature: the veteran, or another start state, stands in the lobby,
// and nobody has played through a login.
//
//     class BagTest : public FeatureWorld {};
//
//     class GuildTest : public FeatureWorld {
//     protected:
//         GuildTest() : FeatureWorld("guildless") {}
//     };
class FeatureWorld : public StartWorld {
protected:
    explicit FeatureWorld(std::string startState = "veteran") {
        Conditions().startState = std::move(startState);
        LaunchEngine();
        QuickStart::EnterLobby(Me());
    }

    // Leaves the lobby with the selected character.
    void EnterZone() { Me().EnterZone(); }

    // The open window of that class, or null.
    template <class T>
    static Ref<T> Shown() {
        return UIManager::Instance().GetActiveUI<T>();
    }

    // The player, as the server knows it.
    demo::Player& ServerPlayer() { return servers->game.world.players.at(QuickStart::PlayerId); }
};

}
