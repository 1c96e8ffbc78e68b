#pragma once

#include <utility>

#include "client/Namespace.h"
#include "client/core/DisposableObject.h"
#include "engine/base/Event.h"

namespace vanta {

// A state, with events for its listeners.
template <class T>
class SimpleFSM : public DisposableObject {
public:
    explicit SimpleFSM(T state) : _state(state) {}

    Event<T> OnState;
    // The old state and the new one, which may be the same.
    Event<T, T> OnTransition;

    T State() const { return _state; }
    void DoState() { OnState(_state); }
    void DoTransition(T nextState, bool executeState) {
        OnTransition(std::exchange(_state, nextState), nextState);
        if (executeState) DoState();
    }

private:
    void OnDispose() override {
        OnState.Clear();
        OnTransition.Clear();
    }

    T _state;
};

}
