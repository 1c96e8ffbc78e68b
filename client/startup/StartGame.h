#pragma once

#include "client/core/Client.h"
#include "client/startup/scenes/SceneLoader.h"
#include "engine/content/Content.h"

namespace vanta {

// Shows the logos, then the login. The engine must be running, and ClientSettings set.
inline void StartGame() {
    Client::Instance();
    Content::Instance().LoadScene(SceneLoader::IntroScene);
}

}
