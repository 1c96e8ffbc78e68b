#pragma once

#include <type_traits>

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

// Some components also implement a small interface, through which they are notified of touches, collisions and the
// like. Only those that are active and enabled are notified.
namespace engine {

template <class Handler>
Handler* HandlerOf(const Ref<Component>& component) {
    return component && component->IsActiveAndEnabled() ? dynamic_cast<Handler*>(component.Get()) : nullptr;
}

// Calls the handlers of one object, unless it is null. An exception from one handler is logged and the others still
// run.
//     TellHandlers(outerList, &DragHandler::OnDrag, event);
template <class Handler, class... Args>
void TellHandlers(const Ref<SceneObject>& object, void (Handler::*call)(Args...), std::type_identity_t<Args>... args) {
    if (!object) return;
    for (const Ref<Component>& component : object->Components()) {
        Handler* handler = HandlerOf<Handler>(component);
        if (!handler) continue;
        // It may destroy the component.
        const ComponentKind& kind = component->Kind();
        try {
            (handler->*call)(args...);
        } catch (...) {
            Log::CurrentException("a handler of " + kind.Name());
        }
    }
}

// The nearest object, this one or an ancestor, that has such a handler.
template <class Handler>
Ref<SceneObject> FindHandling(Ref<SceneObject> object) {
    for (; object; object = object->Parent()) {
        for (const Ref<Component>& component : object->Components()) {
            if (HandlerOf<Handler>(component)) return object;
        }
    }
    return {};
}

}
