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

// How much of a load is done: of a download its bytes, of anything else its files.
struct LoadProgress {
    int64_t done = 0;
    int64_t total = 0;

    float Share() const { return total > 0 ? static_cast<float>(done) / static_cast<float>(total) : 0; }
};

// What a load has to wait for: a file that is being decoded, a download.
class LoadStep {
public:
    virtual ~LoadStep() = default;
    // Goes on as far as it can without waiting. True when it has ended.
    virtual bool GoOn() = 0;
    // Waits on the spot until it has ended, if it can end without further frames.
    virtual void Finish() = 0;
    virtual LoadProgress Progress() const = 0;
};

using LoadSteps = std::vector<std::shared_ptr<LoadStep>>;

// What the handles of one load share. The queue of loads ends it.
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

// A load that is under way or has ended. Loads end in a later frame than they were asked for, on the main thread, with
// a result or none. Copies speak of the same load; dropping all of them calls nothing off.
template <class T = void>
class Loading;

template <>
class Loading<void> {
public:
    // Of no load at all: it has ended without a result.
    Loading() = default;
    // `end` runs when all steps have ended, and throws the reason if the load has failed.
    static Loading Start(std::string_view address, LoadSteps steps, std::function<void()> end);
    explicit operator bool() const { return _state != nullptr; }

    bool Done() const { return !_state || _state->Done(); }
    bool Succeeded() const { return _state && _state->Done() && _state->Error().empty(); }
    // Why there is no result.
    std::string Error() const { return _state ? _state->Error() : std::string(); }
    LoadProgress Progress() const { return _state ? _state->Progress() : LoadProgress(); }

    // Listeners are called in the order of attaching when the load ends, or in the next frame when it has ended. A
    // failing one is logged and ends alone.
    void Then(std::function<void()> listener) const;
    // Ends the load on the spot; a download cannot and goes on. Listeners are called in a later frame all the same.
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
    // `make` gives the result when all steps have ended, or throws the reason why there is none.
    static Loading Start(std::string_view address, LoadSteps steps, std::function<T()> make) {
        return Loading(std::make_shared<State>(address, std::move(steps), std::move(make)));
    }

    // None while the load is under way, and when it has failed.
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
