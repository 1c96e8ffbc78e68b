/*
 * Hands a mount's speed unchanged to its animator, and does nothing if there is none.
 */
#include "client/zone/visual/RideModel.h"

#include "engine/motion/Animator.h"

namespace vanta {

REGISTER_KIND(RideModel);

void RideModel::AnimateMove(float curSpeed) {
    Ref<Animator> animator = Object().Get<Animator>();
    if (animator) animator->SetFloat(AnimatorKey(eAnimatorTrigger::MoveAniSpeed), curSpeed);
}

}
