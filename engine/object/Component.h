#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Routine.h"
#include "engine/object/Ref.h"

namespace engine {

class ComponentKind;
class SceneObject;

// What gives an object its behaviour. A class overrides the callbacks that it needs, as protected or public members;
// the others cost nothing.
//
// Callbacks run inside the call that causes them: adding a component to an active object, or activating the object,
// runs OnCreated (once per component) and OnEnabled before it returns. In a new tree children are created first,
// parents enabled first. A component that was never active gets no callbacks, not even when it is destroyed.
class Component : public Tracked {
public:
    Component();
    ~Component() override;

    // Not available in the constructor.
    SceneObject& Object() const { return *_object; }
    const ComponentKind& Kind() const { return *_kind; }
    // "Door (Hinge)"
    std::string DebugName() const override;

    // A disabled component gets no frame callbacks. Its routines and delayed calls keep running.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    bool IsActiveAndEnabled() const;

    // Runs the routine's first step inside the call. The routine ends when it is stopped, when this component is
    // destroyed, and when its object becomes inactive; on an inactive object none starts.
    RoutineHandle StartRoutine(Routine routine);
    // The same, but replacing the routine that `handle` holds, which is stopped. From the first step on the handle
    // holds the new one, so that the step itself can stop or replace it.
    void StartRoutine(RoutineHandle& handle, Routine routine);
    void StopRoutines();

    // Calls `call` after `seconds` of game time, in the next frame at the earliest. Unlike a routine it also fires
    // while the object is inactive, and is cancelled only by CancelCalls or with the component.
    void CallLater(std::string_view name, float seconds, std::function<void()> call);
    // The same again and again, every `interval` seconds, until it is cancelled.
    void CallRepeatedly(std::string_view name, float seconds, float interval, std::function<void()> call);
    void CancelCalls(std::string_view name);
    void CancelCalls();
    bool HasCalls(std::string_view name) const;
    bool HasCalls() const;

protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Before the first of the frame callbacks.
    virtual void OnStarted() {}
    // After the frame's asynchronous results have been delivered and before anything moves.
    virtual void OnEarlyFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnPaused(bool /*paused*/) {}
    virtual void OnFocused(bool /*focused*/) {}
    // The program is quitting: the objects are torn down after every component has been notified.
    virtual void OnQuit() {}
    // The object has moved in the world since its World() was last read. For components that track its transform: this
    // runs inside the change, active or not, and may only record the fact.
    virtual void OnMoved() {}
    // A child of the object was added, removed, reordered, activated or deactivated. This too runs inside the change,
    // active or not, and may only record the fact.
    virtual void OnChildrenChanged() {}
    // The object stands below another parent, or below none. This runs after the change, active or not.
    virtual void OnParentChanged() {}

private:
    friend class CallbackLists;
    friend class SceneObject;

    void RunCreated();
    // Runs OnEnabled or OnDisabled if the state has changed since the last of them.
    void FollowActive();
    // False when there was nothing to run.
    bool RunDestroyed();
    void Notify(void (Component::*callback)(), const char* name);
    std::string Place(const char* callback) const;

    SceneObject* _object = nullptr;
    const ComponentKind* _kind = nullptr;
    std::unique_ptr<std::vector<RoutineHandle>> _routines;
    // Indices in the lists of frame callbacks; -1 = not listed.
    int32_t _listPlaces[4] = {-1, -1, -1, -1};
    bool _enabled = true;
    bool _created = false;
    bool _on = false;
    bool _started = false;
    bool _dying = false;
};

}
