#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Sound.h"
#include "engine/object/Component.h"
#include "engine/physics/TriggerListener.h"

namespace vanta {

// For templates: plays a row of the sound table when something happens to its object.
class UISoundComponent : public Component, public TriggerListener {
public:
    SoundPlayEvent playEvent = SoundPlayEvent::EnableSelf;
    // In seconds, rounded to a tenth.
    float startDelayTime = 0;
    int soundDataID = 0;

    // Its button has been clicked.
    void PlaySound() { PlayOn(SoundPlayEvent::ButtonClick); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("playEvent", &UISoundComponent::playEvent);
        member("startDelayTime", &UISoundComponent::startDelayTime);
        member("soundDataID", &UISoundComponent::soundDataID);
        member("PlaySound", &UISoundComponent::PlaySound);
    }

protected:
    void OnEnabled() override { PlayOn(SoundPlayEvent::EnableSelf); }
    void OnDisabled() override;
    void OnTriggerBegin(Ref<Collider>) override { PlayOn(SoundPlayEvent::TriggerEnter); }
    void OnTriggerStay(Ref<Collider>) override { PlayOn(SoundPlayEvent::TriggerStay); }
    void OnTriggerEnd(Ref<Collider>) override { PlayOn(SoundPlayEvent::TriggerExit); }

private:
    void PlayOn(SoundPlayEvent event);
};

}
