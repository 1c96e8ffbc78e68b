/*
 * Runs coroutines step by step over many frames. Each run owns its outermost coroutine and
 * remembers the innermost one, where the next step goes on. Awaiting a wait puts an entry, which
 * shares ownership of the run, into one of three queues: polled conditions, timed waits or the end
 * of the frame. Resume and ResumeEndOfFrame take entries out and step their runs, which then queue
 * themselves again or end. A step may stop other runs, so a run's ended flag is checked before its
 * coroutine is touched.
 */
#include "engine/base/Routine.h"

#include <algorithm>
#include <queue>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace engine {

class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
public:
    RoutineRun(Routine routine, std::string_view owner) : _routine(std::move(routine)), _owner(owner) {
        _innermost = _routine._coroutine;
        // A raw pointer is enough: the run owns the coroutine that holds this promise.
        _innermost.promise().run = this;
    }

    bool Ended() const { return _ended; }

    void Step() {
        if (_ended) return;
        _inStep = true;
        _innermost.resume();
        _inStep = false;
        if (_routine._coroutine.done()) {
            _ended = true;
            // A failure of an inner routine is rethrown into its waiter, so only what the
            // outermost one did not catch arrives here.
            if (auto failure = _routine._coroutine.promise().failure) LogFailure(failure);
        }
        // Also reached when the routine was stopped during its own step: it could not be destroyed
        // while it was running.
        if (_ended) Free();
    }

    // The condition is a part of the routine, and may stop it.
    bool IsReady(const Until* until) {
        bool ready = true;
        _inStep = true;
        try {
            if (until && until->ready) ready = until->ready();
        } catch (...) {
            LogFailure(std::current_exception());
            // `ready` stays true here, but the Step that the caller makes next returns at once
            // because the run has ended.
            _ended = true;
        }
        _inStep = false;
        if (_ended) Free();
        return ready;
    }

    void Stop() {
        if (_ended) return;
        _ended = true;
        // During a step or a condition the coroutine is still in use, so only the flag is set, and
        // Step or IsReady frees it afterwards.
        if (!_inStep) Free();
    }

    void GoOnIn(Routine::Coroutine innermost) { _innermost = innermost; }

private:
    // Empties `_routine` before the coroutine is destroyed, so destructors that run meanwhile find
    // no coroutine here. Inner routines go with it, as each is held by the one that awaits it.
    void Free() { Routine ended = std::move(_routine); }

    void LogFailure(const std::exception_ptr& failure) const {
        try {
            std::rethrow_exception(failure);
        } catch (...) {
            Log::CurrentException("a routine of " + _owner);
        }
    }

    Routine _routine;
    Routine::Coroutine _innermost;
    std::string _owner;
    bool _inStep = false;
    bool _ended = false;
};

namespace {

struct Waiting {
    std::shared_ptr<RoutineRun> run;
    // Tested once a frame; lives in the suspended routine. None: due in the next frame.
    const Until* until = nullptr;
    uint64_t order = 0;
    int64_t frame = 0;
    double wakeTime = 0;
};

struct WakesLater {
    bool operator()(const Waiting& a, const Waiting& b) const {
        // A priority queue has its greatest element on top, so the comparison is reversed: the
        // earliest time comes first, and among equal times the entry made first.
        return a.wakeTime != b.wakeTime ? a.wakeTime > b.wakeTime : a.order > b.order;
    }
};

struct WaitingRoutines {
    std::vector<Waiting> polled;
    // An empty one, whose memory serves the next round.
    std::vector<Waiting> spare;
    std::priority_queue<Waiting, std::vector<Waiting>, WakesLater> timed;
    std::vector<Waiting> endOfFrame;
    uint64_t lastOrder = 0;

    Waiting Enter(Routine::Coroutine waiting) {
        Waiting entry;
        // The entry shares ownership, so a routine goes on even when nobody keeps its handle.
        entry.run = waiting.promise().run->shared_from_this();
        entry.order = ++lastOrder;
        entry.frame = Clock::Frame();
        return entry;
    }
};

WaitingRoutines& All() {
    static auto* all = new WaitingRoutines;
    return *all;
}

// Appends the timed waits that are over to `due`, the earliest first. Those begun in this frame
// are set aside and put back after the loop, so Seconds(0) still waits for the next frame; putting
// them back inside the loop would never end it.
void TakeTimedOut(std::vector<Waiting>& due) {
    auto& timed = All().timed;
    std::vector<Waiting> begunInThisFrame;
    while (!timed.empty() && Clock::HasReached(timed.top().wakeTime)) {
        auto& list = timed.top().frame < Clock::Frame() ? due : begunInThisFrame;
        list.push_back(timed.top());
        timed.pop();
    }
    for (Waiting& entry : begunInThisFrame) timed.push(std::move(entry));
}

}

bool RoutineHandle::Running() const {
    return _run && !_run->Ended();
}

void RoutineHandle::Stop() {
    if (_run) _run->Stop();
}

// Links `inner` to the run and to its waiter. The returned handle is resumed at once, so the inner
// routine begins within the same step, and later steps resume it directly.
Routine::Coroutine Routine::Enter(Coroutine inner, Coroutine waiting) {
    RoutineRun* run = waiting.promise().run;
    inner.promise().run = run;
    inner.promise().waiter = waiting;
    run->GoOnIn(inner);
    return inner;
}

std::coroutine_handle<> Routine::promise_type::End() noexcept {
    // The outermost routine has no waiter; the no-op returns control to Step, which finds the
    // coroutine done.
    if (!waiter) return std::noop_coroutine();
    run->GoOnIn(waiter);
    return waiter;
}

void Until::await_suspend(Routine::Coroutine waiting) {
    Waiting entry = All().Enter(waiting);
    entry.until = this;
    All().polled.push_back(std::move(entry));
}

void EndOfFrame::await_suspend(Routine::Coroutine waiting) {
    All().endOfFrame.push_back(All().Enter(waiting));
}

// The order of the arguments to std::max matters: it returns the first one when the comparison
// with NaN is false.
void Seconds::await_suspend(Routine::Coroutine waiting) {
    Waiting entry = All().Enter(waiting);
    // What is not a number counts as 0: in the queue it would hold up all others.
    entry.wakeTime = Clock::GameTime() + std::max(0.0f, seconds);
    All().timed.push(std::move(entry));
}

// What is not a number is over at once.
RealSeconds::RealSeconds(float seconds)
    : Until([end = Clock::RealTime() + seconds] { return !(Clock::RealTime() < end); }) {}

RoutineHandle Routines::Start(Routine routine, std::string_view owner) {
    RoutineHandle handle = Prepare(std::move(routine), owner);
    Begin(handle);
    return handle;
}

RoutineHandle Routines::Prepare(Routine routine, std::string_view owner) {
    return RoutineHandle(std::make_shared<RoutineRun>(std::move(routine), owner));
}

void Routines::Begin(const RoutineHandle& prepared) {
    prepared._run->Step();
}

void Routines::Resume() {
    // Waits begun during this round go into the emptied `polled` and not into the list being
    // walked.
    std::vector<Waiting> round = std::exchange(All().polled, std::move(All().spare));
    TakeTimedOut(round);
    for (Waiting& entry : round) {
        // A step earlier in this round may have stopped this run. Its coroutine is then destroyed,
        // and `entry.until` with it, so this check must come before IsReady.
        if (entry.run->Ended()) continue;
        if (entry.frame < Clock::Frame() && entry.run->IsReady(entry.until)) {
            entry.run->Step();
        } else if (!entry.run->Ended()) {
            // Not ready, or begun in this frame: kept for the next round, unless the condition
            // itself ended the run.
            All().polled.push_back(std::move(entry));
        }
    }
    round.clear();
    All().spare = std::move(round);
}

void Routines::ResumeEndOfFrame() {
    std::vector<Waiting> round;
    // Taken out first, so a routine that awaits the end of the frame again is not resumed twice in
    // one call.
    round.swap(All().endOfFrame);
    for (Waiting& entry : round) entry.run->Step();
}

void Routines::Clear() {
    WaitingRoutines stopped;
    // Stopping a run destroys its local objects, and their destructors may start routines. The
    // queues are swapped out first, so such additions cannot disturb these loops.
    std::swap(stopped, All());
    for (Waiting& entry : stopped.polled) entry.run->Stop();
    for (Waiting& entry : stopped.endOfFrame) entry.run->Stop();
    for (; !stopped.timed.empty(); stopped.timed.pop()) stopped.timed.top().run->Stop();
}

}
