#include "engine/motion/Animator.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Animator);

void Animator::SetTrigger(std::string_view name) {
    std::shared_ptr<ClipState> state = _player ? _player->Find(name) : nullptr;
    if (!state) return;
    state->time = 0;
    _player->CrossFade(name, transition);
}

void Animator::OnCreated() {
    _player = Object().Get<ClipPlayer>();
}

void Animator::OnFrame() {
    if (_player && !_player->IsPlaying()) _player->Play();
}

}
