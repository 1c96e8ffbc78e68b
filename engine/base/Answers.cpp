/*
 * Takes callbacks from any thread, runs them on the one that delivers, and counts results that are
 * still pending. One mutex guards both the queue and the count.
 */
#include "engine/base/Answers.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <vector>

#include "engine/base/Log.h"

namespace engine {
namespace {

std::mutex lock;
std::condition_variable nothingDue;
std::vector<std::function<void()>> posted;
int due = 0;

}

void Answers::Post(std::function<void()> answer) {
    std::lock_guard guard(lock);
    posted.push_back(std::move(answer));
}

void Answers::Deliver() {
    // Swapped out so that the answers run without the lock. One of them may post again, which then
    // waits for the next delivery.
    std::vector<std::function<void()>> round;
    {
        std::lock_guard guard(lock);
        round.swap(posted);
    }
    for (auto& answer : round) {
        try {
            answer();
        } catch (...) {
            Log::CurrentException("an answer");
        }
        answer = nullptr;
    }
}

Answers::Due::Due() {
    {
        std::lock_guard guard(lock);
        ++due;
    }
    // A null pointer with a deleter still has a reference count, so the deleter runs once, when
    // the last copy goes.
    _count = std::shared_ptr<void>(nullptr, [](void*) {
        std::lock_guard guard(lock);
        if (--due == 0) nothingDue.notify_all();
    });
}

bool Answers::WaitForDue(double realSeconds) {
    std::unique_lock guard(lock);
    return nothingDue.wait_for(guard, std::chrono::duration<double>(realSeconds), [] { return due == 0; });
}

void Answers::Clear() {
    // Declared before the guard and so destroyed after the unlock: a dropped callback may hold a
    // Due, whose deleter takes the same lock.
    std::vector<std::function<void()>> dropped;
    std::lock_guard guard(lock);
    dropped.swap(posted);
}

}
