/*
 * Drives tweens in the timer phase of the frame, and clip players followed by timeline players in
 * the animation phase. Members join the lists through Add and are dropped at the start of a later
 * run, when they have stopped, been hidden or been destroyed. An exception from one is logged, and
 * the others go on.
 */
#include "engine/motion/Motion.h"

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/motion/Tween.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"

namespace engine {

Motion::Motion()
    : _timers(FrameLoop::At(Phase::Timers).Subscribe([this] { RunTweens(); })),
      _animation(FrameLoop::At(Phase::Animation).Subscribe([this] {
          Advance(_clipPlayers);
          Advance(_timelinePlayers);
      })) {}

Motion::~Motion() = default;

void Motion::Add(const Tween& tween) {
    for (Tween& other : _tweens) {
        // The newest tween wins; the stopped one stays in the list until the next run.
        if (other.MovesSameAs(tween)) other.Stop();
    }
    _tweens.push_back(tween);
}

void Motion::RunTweens() {
    std::erase_if(_tweens, [](const Tween& tween) { return !tween.IsRunning(); });
    // The count is fixed beforehand, so tweens added by a running one wait for the next frame.
    // They may also move the list in memory, hence the copy.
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
    AddOnce(_clipPlayers, &player);
}
void Motion::Add(TimelinePlayer& player) {
    AddOnce(_timelinePlayers, &player);
}

template <class Player>
void Motion::Advance(Players<Player>& players) {
    std::erase_if(players, [](const Ref<Player>& player) { return !player || !player->IsActiveAndEnabled(); });
    // What moves may show other players, which join at once, or destroy some.
    for (size_t i = 0; i < players.size(); ++i) {
        Player* player = players[i].Get();
        if (!player) continue;
        try {
            player->Advance();
        } catch (...) {
            Log::CurrentException("the motion of " + player->Object().Name());
        }
    }
}

}
