#pragma once

#include <string_view>

#include "engine/object/ComponentKind.h"

namespace engine {

// Which components want which callback of the frame. A callback runs over the list as it stands when it begins: who
// joins meanwhile is called from the next frame on, who leaves is skipped.
class CallbackLists {
public:
    static void Join(Component& component);
    static void Leave(Component& component);

    // Starts what has not been started, then calls the callback.
    static void Run(FrameCallback callback);

    // To every component that has been created, in active and inactive objects.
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
