/*
 * Carries a load from its steps to its listeners. A handle built from a state puts it into
 * LoadQueue, which advances the steps, calls End and then TellListeners; Wait takes the shorter
 * way through EndNow. The stage keeps a load from ending twice.
 */
#include "engine/content/Loading.h"

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/content/LoadQueue.h"

namespace engine {

LoadState::LoadState(std::string_view address, LoadSteps steps, std::function<void()> end)
    : _address(address), _steps(std::move(steps)), _end(std::move(end)), _askedInFrame(Clock::Frame()) {}

LoadProgress LoadState::Progress() const {
    LoadProgress sum = _lastProgress;
    for (auto& step : _steps) {
        LoadProgress progress = step->Progress();
        sum.done += progress.done;
        sum.total += progress.total;
    }
    return sum;
}

void LoadState::Then(std::function<void()> listener) {
    if (_stage != Stage::Told) {
        _listeners.push_back(std::move(listener));
    } else {
        // The wrapped listener of a Loading<T> has a bare pointer to the state, so `self` keeps
        // that alive until the call.
        Answers::Post([self = shared_from_this(), listener = std::move(listener)] { listener(); });
    }
}

bool LoadState::GoOn() {
    bool ended = true;
    // No short-circuit: each step advances in parallel with the others.
    for (auto& step : _steps) ended &= step->GoOn();
    return ended;
}

void LoadState::Finish() {
    for (auto& step : _steps) step->Finish();
}

void LoadState::End(std::string_view failure) {
    // The queue's round comes here again for a load that EndNow has ended.
    if (_stage != Stage::UnderWay) return;
    _stage = Stage::Ending;
    try {
        if (!failure.empty()) throw std::runtime_error(std::string(failure));
        _end();
    } catch (const std::exception& reason) {
        // An empty message would make the failure look like success.
        _error = *reason.what() ? reason.what() : "failed";
    }
    // Before the steps go, since the sum comes from them.
    _lastProgress = Progress();
    // They may hold more than the result needs.
    _end = nullptr;
    _steps.clear();
    _stage = Stage::Done;
}

void LoadState::TellListeners() {
    // Set first, so that a listener attached by another one is posted instead of lost.
    _stage = Stage::Told;
    for (auto& listener : std::exchange(_listeners, {})) {
        try {
            listener();
        } catch (...) {
            Log::CurrentException("an answer to the load of " + _address);
        }
    }
}

Loading<void> Loading<void>::Start(std::string_view address, LoadSteps steps, std::function<void()> end) {
    return Loading(std::make_shared<LoadState>(address, std::move(steps), std::move(end)));
}

Loading<void>::Loading(std::shared_ptr<LoadState> state) : _state(std::move(state)) {
    LoadQueue::Instance().Add(_state);
}

void Loading<void>::Then(std::function<void()> listener) const {
    if (_state) {
        _state->Then(std::move(listener));
    } else {
        Answers::Post(std::move(listener));
    }
}

void Loading<void>::Wait() const {
    if (!Done()) LoadQueue::Instance().EndNow(*_state);
}

}
