#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Routine.h"

namespace engine {

// How much of a load is done: in bytes for a download, otherwise in files.
struct LoadProgress {
    int64_t done = 0;
    int64_t total = 0;

    float Share() const { return total > 0 ? static_cast<float>(done) / static_cast<float>(total) : 0; }
};

// What a load has to wait for: a file that is being decoded, a download.
class LoadStep {
public:
    virtual ~LoadStep() = default;
    // Advances as far as it can without blocking. True when it has ended.
    virtual bool GoOn() = 0;
    // Blocks until it has ended, if it can end without further frames.
    virtual void Finish() = 0;
    virtual LoadProgress Progress() const = 0;
};

using LoadSteps = std::vector<std::shared_ptr<LoadStep>>;

// The state shared by the handles of one load. LoadQueue completes it.
class LoadState : public std::enable_shared_from_this<LoadState> {
public:
    LoadState(std::string_view address, LoadSteps steps, std::function<void()> end);
    virtual ~LoadState() = default;

    const std::string& Address() const { return _address; }
    bool Done() const { return _stage == Stage::Done || _stage == Stage::Told; }
    const std::string& Error() const { return _error; }
    LoadProgress Progress() const;
    void Then(std::function<void()> listener);

private:
    friend class LoadQueue;
    enum class Stage { UnderWay, Ending, Done, Told };

    bool GoOn();
    void Finish();
    void End(std::string_view failure);
    void TellListeners();

    std::string _address;
    LoadSteps _steps;
    std::function<void()> _end;
    std::vector<std::function<void()>> _listeners;
    std::string _error;
    LoadProgress _lastProgress;
    int64_t _askedInFrame;
    Stage _stage = Stage::UnderWay;
};

// A handle to an asynchronous load, pending or ended. Loads end on the main thread, in a later frame than they were
// requested, with or without a result. Copies refer to the same load; dropping all of them does not cancel it.
template <class T = void>
class Loading;

template <>
class Loading<void> {
public:
    // An empty handle: it counts as ended without a result.
    Loading() = default;
    // `end` runs when all steps have ended, and throws if the load has failed.
    static Loading Start(std::string_view address, LoadSteps steps, std::function<void()> end);
    explicit operator bool() const { return _state != nullptr; }

    bool Done() const { return !_state || _state->Done(); }
    bool Succeeded() const { return _state && _state->Done() && _state->Error().empty(); }
    // Why there is no result.
    std::string Error() const { return _state ? _state->Error() : std::string(); }
    LoadProgress Progress() const { return _state ? _state->Progress() : LoadProgress(); }

    // Listeners are called in the order of attaching when the load ends, or soon after this call when it has already
    // ended. An exception from one is logged and the others still run.
    void Then(std::function<void()> listener) const;
    // Completes the load synchronously; a download cannot be, and continues. Listeners are still called after
    // this call.
    void Wait() const;

protected:
    // Puts a new load into the queue.
    explicit Loading(std::shared_ptr<LoadState> state);

    std::shared_ptr<LoadState> _state;
};

template <class T>
class Loading : public Loading<void> {
public:
    Loading() = default;
    // `make` returns the result when all steps have ended, or throws if the load has failed.
    static Loading Start(std::string_view address, LoadSteps steps, std::function<T()> make) {
        return Loading(std::make_shared<State>(address, std::move(steps), std::move(make)));
    }

    // Null or empty while the load is pending, and when it has failed.
    T Result() const { return _state ? static_cast<State&>(*_state).result : T(); }

    using Loading<void>::Then;
    void Then(std::function<void(T)> listener) const {
        auto* state = static_cast<State*>(_state.get());
        Then([state, listener = std::move(listener)] { listener(state ? state->result : T()); });
    }
    T Wait() const {
        Loading<void>::Wait();
        return Result();
    }

private:
    struct State : LoadState {
        State(std::string_view address, LoadSteps steps, std::function<T()> make)
            : LoadState(address, std::move(steps), [this, make = std::move(make)] { result = make(); }) {}

        T result{};
    };

    using Loading<void>::Loading;
};

template <class T>
auto operator co_await(Loading<T> loading) {
    struct Ended : Until {
        Loading<T> loading;
        explicit Ended(Loading<T> loading) : Until([loading] { return loading.Done(); }), loading(std::move(loading)) {}
        T await_resume() const {
            if constexpr (!std::is_void_v<T>) return loading.Result();
        }
    };
    return Ended(std::move(loading));
}

}
