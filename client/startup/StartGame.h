#pragma once

#include "client/core/Client.h"
#include "client/startup/scenes/SceneLoader.h"
#include "engine/content/Content.h"

namespace vanta {

// The logos, then the login. The engine runs, and ClientSettings are set.
inline void StartGame() {
    Client::Instance();
    Content::Instance().LoadScene(SceneLoader::IntroScene);
}

}
