/*
 * Compares this step's contacts with the last step's and tells listeners on both objects: ends
 * first, then begins and stays.
 */
#include "engine/physics/TriggerContacts.h"

#include "engine/base/Lists.h"
#include "engine/object/Handlers.h"

namespace engine {
namespace {

using Notice = void (TriggerListener::*)(Ref<Collider>);

void Tell(const TriggerContact& contact, Notice notice) {
    if (contact.trigger) TellHandlers(&contact.trigger->Object(), notice, contact.other);
    if (contact.other) TellHandlers(&contact.other->Object(), notice, contact.trigger);
}

}

void TriggerContacts::Update(std::vector<TriggerContact> now) {
    // The new list is stored before any listener is called, and copied because it is still read
    // below.
    std::vector<TriggerContact> before = std::exchange(_contacts, now);
    for (const TriggerContact& contact : before) {
        if (!Contains(now, contact)) Tell(contact, &TriggerListener::OnTriggerEnd);
    }
    for (const TriggerContact& contact : now) {
        Tell(contact, Contains(before, contact) ? &TriggerListener::OnTriggerStay : &TriggerListener::OnTriggerBegin);
    }
}

}
