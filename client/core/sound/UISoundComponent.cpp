/*
 * Plays the configured sound when the one event it is set to occurs, at once or after a delay, and
 * stops the object's own source when the component is disabled.
 */
#include "client/core/sound/UISoundComponent.h"

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"

namespace vanta {

REGISTER_KIND(UISoundComponent);

void UISoundComponent::OnDisabled() {
    if (Ref<SoundSource> source = Object().Get<SoundSource>()) source->Stop();
}

void UISoundComponent::PlayOn(SoundPlayEvent event) {
    if (event != playEvent || soundDataID <= 0) return;
    auto play = [this] { SoundManager::PlaySound(soundDataID, &Object()); };
    if (startDelayTime == 0) {
        play();
    } else {
        vanta::StartRoutine(*this, play, startDelayTime);
    }
}

}
