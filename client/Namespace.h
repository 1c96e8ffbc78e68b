#pragma once

// The game's code uses the engine's names as its own. Where both have a name, the game's counts.
namespace engine {}
namespace vanta {
using namespace engine;
}
