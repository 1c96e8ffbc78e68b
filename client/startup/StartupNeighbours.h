#pragma once

#include "client/core/GameSteps.h"

// What the start-up flow and the zone need from the features, in the manner of core/GameSteps.h.
namespace vanta {

// The lobby's scene has loaded.
struct EnterLobbyOrder {
    enum Name { Contents, Party, Guild, ShowQueue, Count };
};
using EnterLobby = GameSteps<EnterLobbyOrder>;

// The first zone is loaded, and the player's character is requested next.
struct InitPlayerManagerOrder {
    enum Name { Quests, Chat, Friends, Achievements, Observation, Count };
};
using InitPlayerManager = GameSteps<InitPlayerManagerOrder>;

}
