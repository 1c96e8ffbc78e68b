#pragma once

#include "client/Namespace.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

// For a decorative model: plays its clip "SwordChain_Stand" now and then. The clip's events switch an effect of its
// material.
class RandomAnimation : public Component {
public:
    // If the scene sets none, the first one of the model.
    Ref<SkinnedRenderer> renderer;

    void ShowEffect() { SetPlay(1); }
    void HideEffect() { SetPlay(0); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("renderer", &RandomAnimation::renderer);
        member("ShowEffect", &RandomAnimation::ShowEffect);
        member("HideEffect", &RandomAnimation::HideEffect);
    }

protected:
    void OnCreated() override;
    void OnEnabled() override { StartRoutine(RndAnimation()); }
    void OnDestroyed() override;

private:
    void SetPlay(float play);
    Routine RndAnimation();

    Ref<ClipPlayer> _anim;
};

}
