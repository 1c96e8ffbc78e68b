#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"

namespace engine {

Motion::Motion() : _animation(FrameLoop::At(Phase::Animation).Subscribe([this] { Animate(); })) {}

void Motion::Add(ClipPlayer& player) {
    Ref<ClipPlayer> added = &player;
    if (std::find(_players.begin(), _players.end(), added) == _players.end()) _players.push_back(added);
}

void Motion::Animate() {
    std::erase_if(_players, [](const Ref<ClipPlayer>& player) { return !player || !player->IsActiveAndEnabled(); });
    // What moves may show other players, which join at once, or destroy some.
    for (size_t i = 0; i < _players.size(); ++i) {
        ClipPlayer* player = _players[i].Get();
        if (!player) continue;
        try {
            player->Advance();
        } catch (...) {
            Log::CurrentException("a clip of " + player->Object().Name());
        }
    }
}

}
