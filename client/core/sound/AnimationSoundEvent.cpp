#include "client/core/sound/AnimationSoundEvent.h"

#include "client/core/sound/SoundManager.h"

namespace vanta {
namespace {

const RegisteredKind<AnimationSoundEvent> registered;

}

void AnimationSoundEvent::PlayAnimationEventUISound(int soundId) {
    if (soundId != 0) SoundManager::PlaySound(soundId);
}

}
