#pragma once

#include <algorithm>
#include <deque>
#include <iterator>
#include <mutex>
#include <optional>
#include <utility>

namespace engine {

// A FIFO queue for any number of writer threads and one reader.
template <class T>
class ConcurrentQueue {
public:
    void Push(T value) {
        std::lock_guard lock(_lock);
        _incoming.push_back(std::move(value));
    }

    // For the reader: the oldest value, or nullopt.
    std::optional<T> Pop() {
        if (_taken.empty()) {
            std::lock_guard lock(_lock);
            _taken.swap(_incoming);
        }
        if (_taken.empty()) return std::nullopt;
        std::optional<T> oldest(std::move(_taken.front()));
        _taken.pop_front();
        return oldest;
    }

    // For the reader: everything queued so far.
    std::deque<T> TakeAll() {
        std::deque<T> all;
        all.swap(_taken);
        std::lock_guard lock(_lock);
        std::move(_incoming.begin(), _incoming.end(), std::back_inserter(all));
        _incoming.clear();
        return all;
    }

private:
    std::mutex _lock;
    std::deque<T> _incoming;
    // Only the reader touches it, so that popping does not wait for the writers each time.
    std::deque<T> _taken;
};

}
