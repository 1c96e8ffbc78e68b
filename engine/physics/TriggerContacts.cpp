#include "engine/physics/TriggerContacts.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace engine {
namespace {

using Notice = void (TriggerListener::*)(Ref<Collider>);

void Tell(const Ref<Collider>& collider, const Ref<Collider>& other, Notice notice) {
    if (!collider) return;
    for (const Ref<Component>& component : collider->Object().Components()) {
        auto* listener = dynamic_cast<TriggerListener*>(component.Get());
        if (!listener || !component->IsActiveAndEnabled()) continue;
        try {
            (listener->*notice)(other);
        } catch (...) {
            Log::CurrentException("a trigger contact of " + component->Kind().Name());
        }
    }
}

void Tell(const TriggerContact& contact, Notice notice) {
    Tell(contact.trigger, contact.other, notice);
    Tell(contact.other, contact.trigger, notice);
}

bool Has(const std::vector<TriggerContact>& contacts, const TriggerContact& contact) {
    return std::find(contacts.begin(), contacts.end(), contact) != contacts.end();
}

}

void TriggerContacts::Update(std::vector<TriggerContact> now) {
    std::vector<TriggerContact> before = std::exchange(_contacts, now);
    for (const TriggerContact& contact : before) {
        if (!Has(now, contact)) Tell(contact, &TriggerListener::OnTriggerEnd);
    }
    for (const TriggerContact& contact : now) {
        Tell(contact, Has(before, contact) ? &TriggerListener::OnTriggerStay : &TriggerListener::OnTriggerBegin);
    }
}

}
