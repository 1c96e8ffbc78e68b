#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/object/Ref.h"

namespace engine {

// Where other parts of the engine hook into the frame. Between them run, in this order: the components' early callbacks
// after Answers, their fixed steps before FixedStep (which may run several times or not at all), their frame callbacks,
// delayed calls and due routines before Timers, their late callbacks after Animation, end-of-frame routines after
// Layout. Finishing is for what changes the whole picture, once all has been drawn.
enum class Phase { Input, Answers, FixedStep, Timers, Animation, Layout, Drawing, Finishing, Count };

// The main loop's frame step, the same in a window and in tests.
class FrameLoop {
public:
    static void Step(double seconds);

    static Event<>& At(Phase phase);

    // Draws only one frame in `frames`: the others skip drawing and run everything else.
    static void SetDrawInterval(int frames);
    static int DrawInterval();
    // No frame is drawn while nobody can see it.
    static void SetVisible(bool visible);
    // Whether this frame is one that is drawn.
    static bool IsDrawn();

    // Notifies all live components. While the program is paused the caller steps no frames.
    static void Pause(bool paused);
    // For listeners that are not components.
    static Event<bool>& Paused();
    static void Focus(bool focused);
    // Notifies all live components that the program is quitting, before anything is torn down.
    static void Quit();
    static bool IsQuitting();

    // Destroyed objects keep their memory until then, so that a running callback of theirs can finish.
    static void FreeAtEndOfFrame(std::unique_ptr<Tracked> destroyed);

    // Resets the loop for a new run.
    static void Restart();
};

}
