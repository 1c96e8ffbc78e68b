#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>

#include "engine/base/WorkerTask.h"

namespace engine {

class RoutineRun;

// A handle to a started routine. Also reports "ended" when the routine ended inside the start call.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : _run(std::move(run)) {}

    bool Running() const;
    // No further step runs. Harmless when the routine has ended; inside its own step it lets that step finish.
    void Stop();

private:
    friend class Routines;
    std::shared_ptr<RoutineRun> _run;
};

// A coroutine that runs over many frames:
//
//     Routine FadeOut(Ref<FadeGroup> group) {
//         co_await Seconds(0.5f);
//         while (group->Alpha() > 0) {
//             group->SetAlpha(group->Alpha() - Clock::FrameTime());
//             co_await NextFrame();
//         }
//     }
//
// Nothing runs until it is started on a component or awaited by another routine. Every wait lasts until the next frame
// at least. A routine that awaits another one in place owns it: they stop together. Take parameters by value, and write
// no capturing lambda: its captures are destroyed before the routine is.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

    auto operator co_await() &&;

private:
    friend class RoutineRun;
    explicit Routine(Coroutine coroutine) : _coroutine(coroutine) {}
    static Coroutine Enter(Coroutine inner, Coroutine waiting);

    Coroutine _coroutine;
};

struct Routine::promise_type {
    RoutineRun* run = nullptr;
    Coroutine waiter;
    std::exception_ptr failure;

    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct BackToWaiter {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Coroutine ended) noexcept { return ended.promise().End(); }
            void await_resume() noexcept {}
        };
        return BackToWaiter{};
    }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    // Returns the coroutine to resume: the routine that awaits this one in place, or a no-op.
    std::coroutine_handle<> End() noexcept;
};

// What a routine can wait for. `ready` is polled once a frame, from the next frame on.
struct Until {
    std::function<bool()> ready;

    explicit Until(std::function<bool()> ready) : ready(std::move(ready)) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Coroutine waiting);
    void await_resume() const {}
};

struct While : Until {
    explicit While(std::function<bool()> holds) : Until([holds = std::move(holds)] { return !holds(); }) {}
};

struct NextFrame : Until {
    NextFrame() : Until(nullptr) {}
};

// The end of this frame, when all sizes are final; of the next one when this frame's end has been reached.
struct EndOfFrame {
    bool await_ready() const { return false; }
    void await_suspend(Routine::Coroutine waiting);
    void await_resume() const {}
};

// Seconds of game time.
struct Seconds {
    float seconds;

    explicit Seconds(float seconds) : seconds(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Coroutine waiting);
    void await_resume() const {}
};

// Seconds of real time, which also pass while the game is paused or its frames are slow.
struct RealSeconds : Until {
    explicit RealSeconds(float seconds);
};

inline Until operator co_await(RoutineHandle other) {
    return Until([other = std::move(other)] { return !other.Running(); });
}

inline auto operator co_await(WorkerTask task) {
    struct Ended : Until {
        WorkerTask task;
        explicit Ended(WorkerTask task) : Until([task] { return !task.Running(); }), task(std::move(task)) {}
        bool await_ready() const { return !task.Running(); }
        void await_resume() const { task.Rethrow(); }
    };
    return Ended(std::move(task));
}

inline auto Routine::operator co_await() && {
    struct InPlace {
        Routine inner;
        bool await_ready() const { return !inner._coroutine; }
        Coroutine await_suspend(Coroutine waiting) { return Enter(inner._coroutine, waiting); }
        void await_resume() const {
            if (inner._coroutine && inner._coroutine.promise().failure) {
                std::rethrow_exception(inner._coroutine.promise().failure);
            }
        }
    };
    return InPlace{std::move(*this)};
}

// The scheduler of routines. The first step runs inside Start; the frame loop resumes them afterwards: first those that
// wait for a frame or a condition, then those whose time has come, the earliest first. An uncaught exception is logged
// and ends only that routine.
class Routines {
public:
    // `owner` names the routine in the log.
    static RoutineHandle Start(Routine routine, std::string_view owner = {});
    // The same in two steps, for callers that must be able to stop the routine within its first step.
    static RoutineHandle Prepare(Routine routine, std::string_view owner);
    static void Begin(const RoutineHandle& prepared);

    static void Resume();
    static void ResumeEndOfFrame();
    // Stops all.
    static void Clear();
};

}
