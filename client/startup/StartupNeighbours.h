#pragma once

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"

// What the start-up flow and the zone need from the features, in the manner of core/Neighbours.h and core/GameSteps.h.
namespace vanta {

class GameSettings : public Neighbour<GameSettings> {
public:
    virtual void ApplyStoredGraphicsPreset() {}
    virtual void ShowOptionWindow() {}
};

// The lobby's scene has loaded.
struct EnterLobbyOrder {
    enum Name { Contents, Party, Guild, ShowQueue };
};
using EnterLobby = GameSteps<EnterLobbyOrder>;

// The first zone is loaded, and the player's character is requested next.
struct InitPlayerManagerOrder {
    enum Name { Quests, Chat, Friends, Achievements, Observation };
};
using InitPlayerManager = GameSteps<InitPlayerManagerOrder>;

}
