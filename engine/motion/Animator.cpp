/*
 * Chooses by name which clip of the object's ClipPlayer runs, and falls back to a base clip.
 * Triggers rewind a clip and fade to it, while OnFrame uses the stored floats to pick the moving
 * or the default clip as the base. The base starts again once nothing plays, or at once when
 * moving begins or, given a default clip, ends.
 */
#include "engine/motion/Animator.h"

#include <utility>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Animator);

void Animator::SetTrigger(std::string_view name) {
    Start(name, transition);
}

void Animator::Play(std::string_view name) {
    Start(name, 0);
}

void Animator::SetFloat(std::string_view name, float value) {
    auto known = _floats.find(name);
    if (known == _floats.end()) {
        _floats.emplace(name, value);
    } else {
        known->second = value;
    }
}

void Animator::Start(std::string_view name, float seconds) {
    std::shared_ptr<ClipState> state = _player ? _player->Find(name) : nullptr;
    if (!state) return;
    // CrossFade goes on from the current time, so without this a clip that is already playing
    // would not begin anew.
    state->time = 0;
    _player->CrossFade(name, seconds);
}

float Animator::Float(const std::string& name, float fallback) const {
    auto known = _floats.find(name);
    return known == _floats.end() ? fallback : known->second;
}

void Animator::OnCreated() {
    _player = Object().Get<ClipPlayer>();
}

void Animator::OnFrame() {
    if (!_player) return;
    std::shared_ptr<ClipState> move = moving.empty() ? nullptr : _player->Find(moving);
    bool moves = move && Float(movingBy, 0) > 0;
    if (move) move->speed = Float(speedBy, 1);
    if (std::exchange(_moves, moves) != moves) {
        const Asset<AnimationClip>& rest = _player->DefaultClip();
        if (moves) return _player->CrossFade(moving, transition);
        if (rest) return _player->CrossFade(rest->Name(), transition);
    }
    if (_player->IsPlaying()) return;
    moves ? _player->Play(moving) : _player->Play();
}

}
