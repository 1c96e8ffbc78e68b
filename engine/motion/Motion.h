/*
 * Holds the lists of everything that moves and the subscriptions that run them. Adding is left to
 * the friend classes, and the lists of players hold references, not the players themselves.
 */
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/Ref.h"

namespace engine {

class ClipPlayer;
class TimelinePlayer;
class Tween;

// Advances all animations, tweens and timelines each frame.
class Motion : public Module<Motion> {
public:
    Motion();
    // Defined where Tween is complete, which destroying the vector of tweens requires.
    ~Motion();

private:
    friend class ClipPlayer;
    friend class TimelinePlayer;
    friend class Tween;

    template <class Player>
    using Players = std::vector<Ref<Player>>;

    void Add(const Tween& tween);
    void Add(ClipPlayer& player);
    void Add(TimelinePlayer& player);
    void RunTweens();
    template <class Player>
    static void Advance(Players<Player>& players);

    std::vector<Tween> _tweens;
    Players<ClipPlayer> _clipPlayers;
    // They run last, so they override other animation.
    Players<TimelinePlayer> _timelinePlayers;
    // Declared after the lists, so the subscriptions are destroyed before what their callbacks
    // use.
    Subscription _timers;
    Subscription _animation;
};

}
