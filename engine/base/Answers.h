#pragma once

#include <functional>
#include <memory>

namespace engine {

// Brings what other threads have finished to the main thread, in order of arrival, once per frame.
class Answers {
public:
    // Any thread. `answer` runs on the main thread, in a later frame.
    static void Post(std::function<void()> answer);
    // Runs what was posted before the call. A failing answer is logged and ends alone.
    static void Deliver();

    // Says that an answer is under way. While any is held, stepped time stands still: otherwise a minute of game time
    // would pass before a worker or a socket can answer. Copies hold it together; any thread may drop it.
    class Due {
    public:
        Due();
        void Drop() { _count.reset(); }

    private:
        std::shared_ptr<void> _count;
    };

    // Sleeps until nothing is due any more; false when `realSeconds` have passed before.
    static bool WaitForDue(double realSeconds);

    // Forgets what was posted and not delivered.
    static void Clear();
};

}
