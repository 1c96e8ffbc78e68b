#pragma once

#include <functional>
#include <string>

namespace vanta {

class Guide;

// What more than one tour plays. They throw if it does not come to its end.

// The whole tutorial, up to the arrival in the village. The player presses only what the guides point at. `look` is
// called once for each new sight: a step of a guide by its window and number, a "talk", or a "reward".
void LearnToPlay(Guide& guide, const std::function<void(const std::string& sight)>& look);

// A quest of the main story, by touches on its card alone.
void PlayMainQuest(Guide& guide, int questId);

// Closes the window of the store's offers, which opens by itself after deeds and levels.
void DeclineOffer(Guide& guide);

}
