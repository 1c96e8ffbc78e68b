#pragma once

#include <type_traits>

#include "client/combat/action/AttackEvents.h"
#include "client/combat/action/ShowEvents.h"

namespace vanta {

// Calls `call.operator()<Record>()` with the record of a type, if it has one.
template <class Call>
void WithRecordType(FrameEventType type, Call&& call) {
    [&]<class... Records>() {
        ((type == Records::Type ? call.template operator()<Records>() : void()), ...);
    }.template
    operator()<FrameEventAttackNormal, FrameEventAttackRange, FrameEventAttackMove, FrameEventEffect,
               FrameEventEffectRemove, FrameEventChainEffect, FrameEventMeshSlotShow, FrameEventAnimatorControl,
               FrameEventCameraShake, FrameEventForce, FrameEventMaterialFX, FrameEventPlayerValue, FrameEventSound>();
}

// Passes an event to `call` as its concrete record type.
template <class Event, class Call>
void WithRecord(Event& event, Call&& call) {
    WithRecordType(event._type, [&]<class Record>() {
        call(static_cast<std::conditional_t<std::is_const_v<Event>, const Record&, Record&>>(event));
    });
}

}
