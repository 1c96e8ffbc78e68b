#pragma once

#include <exception>
#include <functional>
#include <memory>

namespace engine {

// A function that runs on a worker thread. Copies refer to the same task; dropping them does not cancel it. A routine
// waits for it with co_await, which continues at once when the task has already ended. In a stepped run it ends in the
// next frame at the earliest, so that a fast worker changes nothing.
class WorkerTask {
public:
    enum class State { Running, Done, Failed, Cancelled };

    // A task that is done.
    WorkerTask() = default;
    static WorkerTask Run(std::function<void()> work);

    State Now() const;
    bool Running() const { return Now() == State::Running; }
    // Blocks until the work has ended. Work that has not started yet runs on the calling thread.
    void Wait() const;
    // Cancels the work if it has not started yet.
    void Cancel();
    // Throws what the work threw, if it failed.
    void Rethrow() const;

private:
    struct Work;
    std::shared_ptr<Work> _work;
    std::shared_ptr<std::exception_ptr> _failure;
};

}
