/*
 * Runs functions on a small pool of threads and lets the holders of a task wait for it, cancel it
 * or ask for its state. A task and its queued job share one Work, and whoever first sets its
 * claimed flag, be it a pool thread, a waiter or a canceller, alone settles how it ends. The end
 * is published through the atomic state, which wakes the waiters.
 */
#include "engine/base/WorkerTask.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace engine {

constexpr int64_t NoFrame = -1;

struct WorkerTask::Work {
    std::function<void()> run;
    // The tasks own it, so that it is not the worker who frees what they have read.
    std::weak_ptr<std::exception_ptr> failure;
    std::atomic<State> state = State::Running;
    std::atomic<bool> claimed = false;
    // The frame of a stepped run in which nobody sees yet that it has ended.
    std::atomic<int64_t> unseenIn = Clock::IsStepped() ? Clock::Frame() : NoFrame;
    Answers::Due due;

    void Run() {
        // A job stays in the queue after Wait or Cancel has claimed its work, so the pool thread
        // that reaches it later leaves here.
        if (claimed.exchange(true)) return;
        State end = State::Done;
        try {
            run();
        } catch (...) {
            // Stored before Finish publishes Failed, so whoever sees that state finds the
            // exception. It is discarded when no task is left.
            if (auto kept = failure.lock()) *kept = std::current_exception();
            end = State::Failed;
        }
        Finish(end);
    }

    void Finish(State end) {
        run = nullptr;
        state = end;
        state.notify_all();
        due.Drop();
    }
};

namespace {

class Workers {
public:
    static Workers& Instance() {
        static Workers workers;
        return workers;
    }

    void Add(std::function<void()> job) {
        {
            std::lock_guard guard(_lock);
            _jobs.push_back(std::move(job));
            // Idle threads are compared with queued jobs, not with zero, because a notified thread
            // counts as idle until it wakes: with 1 idle and 2 jobs another thread starts.
            if (_idle < static_cast<int>(_jobs.size()) && _threads.size() < MaxThreads()) {
                _threads.emplace_back([this] { Work(); });
            }
        }
        _wake.notify_one();
    }

private:
    // From 1 to 4 threads: 8 cores give 4, and an unknown count, reported as 0, gives 1.
    static size_t MaxThreads() { return std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1; }

    ~Workers() {
        {
            std::lock_guard guard(_lock);
            _closing = true;
            _jobs.clear();
        }
        _wake.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }

    void Work() {
        std::unique_lock guard(_lock);
        while (true) {
            ++_idle;
            _wake.wait(guard, [this] { return _closing || !_jobs.empty(); });
            --_idle;
            if (_closing) return;
            auto job = TakeFirst(_jobs);
            guard.unlock();
            job();
            // Frees the job's captures, perhaps the last reference to the Work, while the lock is
            // not held.
            job = nullptr;
            guard.lock();
        }
    }

    std::mutex _lock;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _jobs;
    std::vector<std::thread> _threads;
    int _idle = 0;
    bool _closing = false;
};

}

WorkerTask WorkerTask::Run(std::function<void()> work) {
    WorkerTask task;
    task._work = std::make_shared<Work>();
    task._work->failure = task._failure = std::make_shared<std::exception_ptr>();
    task._work->run = std::move(work);
    Workers::Instance().Add([work = task._work] { work->Run(); });
    return task;
}

WorkerTask::State WorkerTask::Now() const {
    if (!_work) return State::Done;
    int64_t unseenIn = _work->unseenIn;
    // Work created in frame 7 of a stepped run reads as Running until frame 8, even if it has
    // ended, unless Wait or Cancel has cleared the mark.
    return unseenIn != NoFrame && unseenIn == Clock::Frame() ? State::Running : _work->state.load();
}

void WorkerTask::Wait() const {
    if (!_work) return;
    // Does nothing if the work is already claimed; the wait below then blocks until the claimant
    // has finished.
    _work->Run();
    _work->state.wait(State::Running);
    _work->unseenIn = NoFrame;
}

void WorkerTask::Cancel() {
    if (!_work || _work->claimed.exchange(true)) return;
    _work->Finish(State::Cancelled);
    _work->unseenIn = NoFrame;
}

void WorkerTask::Rethrow() const {
    if (Now() == State::Failed) std::rethrow_exception(*_failure);
}

}
