#pragma once

#include <functional>
#include <memory>

namespace engine {

// Queues callbacks from other threads and runs them on the main thread, in order of arrival, once per frame.
class Answers {
public:
    // Thread-safe. `answer` runs on the main thread with the next delivery, never within this call.
    static void Post(std::function<void()> answer);
    // Runs what was posted before the call. An exception from one callback is logged and the others still run.
    static void Deliver();

    // Marks a result as pending. While any is held, stepped time stands still: otherwise a minute of game time would
    // pass before a worker or a socket can finish. Copies share the mark; any thread may drop it.
    class Due {
    public:
        Due();
        void Drop() { _count.reset(); }

    private:
        std::shared_ptr<void> _count;
    };

    // Blocks until nothing is pending; false on timeout after `realSeconds`.
    static bool WaitForDue(double realSeconds);

    // Discards what was posted and not delivered.
    static void Clear();
};

}
