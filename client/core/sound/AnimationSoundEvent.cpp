/*
 * Passes the sound id of an animation event to SoundManager; 0 plays nothing.
 */
#include "client/core/sound/AnimationSoundEvent.h"

#include "client/core/sound/SoundManager.h"

namespace vanta {

REGISTER_KIND(AnimationSoundEvent);

void AnimationSoundEvent::PlayAnimationEventUISound(int soundId) {
    if (soundId != 0) SoundManager::PlaySound(soundId);
}

}
