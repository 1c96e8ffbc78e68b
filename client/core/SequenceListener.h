#pragma once

#include <algorithm>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Event.h"

namespace vanta {

// Checks that keys come in the order in which they were added.
template <class T>
class SequenceListener {
public:
    Event<> OnStarted;
    Event<> OnCompleted;

    void Add(T key) { _sequenceKeys.push_back(std::move(key)); }
    void Remove(const T& key) { RemoveAt(std::ranges::find(_sequenceKeys, key) - _sequenceKeys.begin()); }
    void RemoveAt(size_t keyIndex) {
        if (keyIndex < Count()) _sequenceKeys.erase(_sequenceKeys.begin() + keyIndex);
    }

    // Those that are still expected.
    const std::vector<T>& SequenceKeys() const { return _sequenceKeys; }
    size_t Count() const { return _sequenceKeys.size(); }
    bool IsStarted() const { return _isStarted; }

    void Start() {
        _isStarted = true;
        OnStarted();
    }
    void Stop() {
        _sequenceKeys.clear();
        _isStarted = false;
    }

    // Consumes the key if it is the one that is expected next.
    bool Listener(const T& key) {
        if (!_isStarted || _sequenceKeys.empty() || _sequenceKeys.front() != key) return false;
        RemoveAt(0);
        if (_sequenceKeys.empty()) {
            OnCompleted();
            Stop();
        }
        return true;
    }

private:
    std::vector<T> _sequenceKeys;
    bool _isStarted = false;
};

}
