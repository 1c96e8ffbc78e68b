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
// runs OnCreated (once in a life) and OnEnabled before it returns. In a new tree children are created first, parents
// enabled first. What was never active has run nothing, and runs nothing when it is destroyed.
class Component : public Tracked {
public:
    Component();
    ~Component() override;

    // There is none yet in the constructor.
    SceneObject& Object() const { return *_object; }
    const ComponentKind& Kind() const { return *_kind; }

    // A component that is off gets no frame callbacks. Its routines and delayed calls go on.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    bool IsActiveAndEnabled() const;

    // Runs the routine's first step inside the call. The routine ends when it is stopped, when this component is
    // destroyed, and when its object becomes inactive; on an inactive object none starts.
    RoutineHandle StartRoutine(Routine routine);
    // The same in place of the routine that `handle` holds, which is stopped. From the first step on the handle holds
    // the new one, so that the step itself can stop or replace it.
    void StartRoutine(RoutineHandle& handle, Routine routine);
    void StopRoutines();

    // Calls `call` after `seconds` of game time, in the next frame at the earliest. Unlike a routine it also comes
    // while the object is inactive, and ends only by CancelCalls or with the component.
    void CallLater(std::string_view name, float seconds, std::function<void()> call);
    void CancelCalls(std::string_view name);
    void CancelCalls();
    bool HasCalls(std::string_view name) const;
    bool HasCalls() const;

protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Before the first of the frame callbacks.
    virtual void OnStarted() {}
    // After the frame's answers have arrived and before anything moves.
    virtual void OnEarlyFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnPaused(bool /*paused*/) {}
    virtual void OnFocused(bool /*focused*/) {}
    // The program ends: the objects are torn down after every component has heard of it.
    virtual void OnQuit() {}
    // The object has moved in the world since its World() was last read. For components that keep track of its place:
    // this runs inside the change, active or not, and may only take note.
    virtual void OnMoved() {}
    // A child of the object has come, left, taken another place among its siblings, or been switched on or off. This
    // too runs inside the change, active or not, and may only take note.
    virtual void OnChildrenChanged() {}

private:
    friend class CallbackLists;
    friend class SceneObject;

    void RunCreated();
    // Runs OnEnabled or OnDisabled if the one is due that did not run last.
    void FollowActive();
    // False when there was nothing to run.
    bool RunDestroyed();
    void Notify(void (Component::*callback)(), const char* name);
    std::string Place(const char* callback) const;

    SceneObject* _object = nullptr;
    const ComponentKind* _kind = nullptr;
    std::unique_ptr<std::vector<RoutineHandle>> _routines;
    // Places in the lists of frame callbacks; -1 = in none.
    int32_t _listPlaces[4] = {-1, -1, -1, -1};
    bool _enabled = true;
    bool _created = false;
    bool _on = false;
    bool _started = false;
    bool _dying = false;
};

}
