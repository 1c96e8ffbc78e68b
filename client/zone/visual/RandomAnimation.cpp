/*
 * Plays a clip again and again with a random pause of 5 to 20 seconds before each, and sets the
 * `_Play` value of the renderer.
 */
#include "client/zone/visual/RandomAnimation.h"

#include "client/core/Waiters.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(RandomAnimation);

void RandomAnimation::OnCreated() {
    if (!renderer) renderer = Object().Find<SkinnedRenderer>(Search::WithInactive);
    _anim = Object().Get<ClipPlayer>();
}

void RandomAnimation::OnDestroyed() {
    // This drops all overrides of the renderer, not just `_Play`.
    if (renderer) renderer->overrides.Clear();
}

void RandomAnimation::SetPlay(float play) {
    if (renderer) renderer->overrides.SetFloat("_Play", play);
}

Routine RandomAnimation::RndAnimation() {
    while (true) {
        co_await Waiters::Seconds(static_cast<float>(Random::Shared().Between(5, 20)));
        if (_anim) _anim->Play("SwordChain_Stand");
    }
}

}
