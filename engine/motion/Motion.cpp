#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"

namespace engine {

Motion::Motion()
    : _timers(FrameLoop::At(Phase::Timers).Subscribe([this] { RunTweens(); })),
      _animation(FrameLoop::At(Phase::Animation).Subscribe([this] { Animate(); })) {}

Motion::~Motion() = default;

void Motion::Add(const Tween& tween) {
    for (Tween& other : _tweens) {
        if (other.MovesSameAs(tween)) other.Stop();
    }
    _tweens.push_back(tween);
}

void Motion::RunTweens() {
    std::erase_if(_tweens, [](const Tween& tween) { return !tween.IsRunning(); });
    for (size_t i = 0, count = _tweens.size(); i < count; ++i) {
        Tween tween = _tweens[i];
        try {
            tween.GoOn();
        } catch (...) {
            tween.Stop();
            Log::CurrentException("a tween");
        }
    }
}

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
