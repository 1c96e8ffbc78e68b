/*
 * Carries a component through its life and runs the callbacks for it. `_enabled` is what was asked
 * for, `_on` the state last reported; FollowActive works out the new state, and on a change joins
 * or leaves the frame lists before it notifies. RunCreated has to come first, since nothing is
 * switched on while `_created` is false. Delayed calls are handed to DelayedCalls.
 */
#include "engine/object/Component.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/object/CallbackLists.h"
#include "engine/object/DelayedCalls.h"
#include "engine/object/SceneObject.h"

namespace engine {

Component::Component() = default;
Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    FollowActive();
}

std::string Component::DebugName() const {
    return _object->Name() + " (" + _kind->Name() + ")";
}

bool Component::IsActiveAndEnabled() const {
    return _enabled && _object->IsActive();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    RoutineHandle handle;
    StartRoutine(handle, std::move(routine));
    return handle;
}

void Component::StartRoutine(RoutineHandle& handle, Routine routine) {
    // The old routine is stopped even if the object is inactive; `handle` is then left empty.
    handle.Stop();
    handle = {};
    if (!_object->IsActive()) return;
    if (!_routines) _routines = std::make_unique<std::vector<RoutineHandle>>();
    std::erase_if(*_routines, [](const RoutineHandle& started) { return !started.Running(); });
    RoutineHandle prepared = Routines::Prepare(std::move(routine), Kind().Name());
    // Listed before Begin, so that a first step which calls StopRoutines stops its own routine
    // too.
    _routines->push_back(prepared);
    handle = prepared;
    Routines::Begin(prepared);
}

void Component::StopRoutines() {
    if (!_routines) return;
    std::vector<RoutineHandle> running;
    running.swap(*_routines);
    for (RoutineHandle& handle : running) handle.Stop();
}

void Component::CallLater(std::string_view name, float seconds, std::function<void()> call) {
    DelayedCalls::Add(*this, name, seconds, std::move(call));
}

void Component::CallRepeatedly(std::string_view name, float seconds, float interval, std::function<void()> call) {
    DelayedCalls::Add(*this, name, seconds, std::move(call), interval);
}

void Component::CancelCalls(std::string_view name) {
    DelayedCalls::Cancel(*this, name);
}
void Component::CancelCalls() {
    DelayedCalls::Cancel(*this);
}
bool Component::HasCalls(std::string_view name) const {
    return DelayedCalls::Has(*this, name);
}
bool Component::HasCalls() const {
    return DelayedCalls::Has(*this);
}

void Component::RunCreated() {
    // `_dying` stays set after RunDestroyed has cleared `_created`, so a destroyed component is
    // not created again.
    if (_created || _dying) return;
    _created = true;
    Notify(&Component::OnCreated, "OnCreated");
}

void Component::FollowActive() {
    bool on = _created && !_dying && _enabled && _object->IsActive();
    if (on == _on) return;
    // Set before the callback, which may come back here: SetEnabled(false) inside OnEnabled finds
    // `_on` true, leaves the lists and runs OnDisabled before the outer call returns.
    _on = on;
    if (on) {
        CallbackLists::Join(*this);
        Notify(&Component::OnEnabled, "OnEnabled");
    } else {
        CallbackLists::Leave(*this);
        Notify(&Component::OnDisabled, "OnDisabled");
    }
}

bool Component::RunDestroyed() {
    if (!_created) return false;
    // Makes FollowActive switch the component off, so OnDisabled precedes OnDestroyed.
    _dying = true;
    FollowActive();
    // OnDisabled may have led to a nested RunDestroyed, which has then run OnDestroyed already.
    if (!_created) return true;
    _created = false;
    Notify(&Component::OnDestroyed, "OnDestroyed");
    return true;
}

void Component::Notify(void (Component::*callback)(), const char* name) {
    try {
        (this->*callback)();
    } catch (...) {
        Log::CurrentException(Place(name));
    }
}

std::string Component::Place(const char* callback) const {
    // For example "Hinge.OnFrame of Door".
    return Kind().Name() + "." + callback + " of " + _object->Name();
}

}
