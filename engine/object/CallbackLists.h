#pragma once

#include <string_view>

#include "engine/object/ComponentKind.h"

namespace engine {

// Which components receive which frame callback. A pass runs over the list as it is when the pass begins: components
// added meanwhile are called from the next frame on, removed ones are skipped.
class CallbackLists {
public:
    static void Join(Component& component);
    static void Leave(Component& component);

    // Starts what has not been started, then calls the callback.
    static void Run(FrameCallback callback);

    // Notify every component that has been created, in active and inactive objects.
    static void TellPaused(bool paused);
    static void TellFocused(bool focused);
    static void TellQuit();

private:
    struct List;

    template <void (Component::*Callback)()>
    static void Run(List& list, size_t count, const char* name);
    static void RunStarted();
    template <class Tell>
    static void TellAll(const char* name, Tell tell);
};

}
