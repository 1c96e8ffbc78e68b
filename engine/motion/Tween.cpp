/*
 * Moves a value, carried as a Vector4, between two ends by game time. Start registers the tween
 * with Motion and returns a handle to the same State, so callbacks added or a Stop called through
 * the handle affect the running tween. GoOn performs one step: it sets the value, then calls
 * eachFrame and, on arrival, then.
 */
#include "engine/motion/Tween.h"

#include "engine/base/Clock.h"
#include "engine/motion/Motion.h"

namespace engine {

struct Tween::State {
    Life owner;
    const void* key;
    Vector4 from;
    Vector4 to;
    double start;
    float seconds;
    std::function<void(Vector4)> set;
    // Fast first, then slower: half of the time gives 0.75 of the way.
    std::function<float(float)> easing = [](float share) { return 1 - (1 - share) * (1 - share); };
    std::function<void()> eachFrame = nullptr;
    std::function<void()> then = nullptr;
    bool running = true;
};

Tween Tween::Start(Life owner, const void* key, Vector4 from, Vector4 to, float seconds,
                   std::function<void(Vector4)> set) {
    Motion* motion = Motion::Existing();
    if (!motion) return {};
    Tween started;
    started._state = std::make_shared<State>(State{owner, key, from, to, Clock::GameTime(), seconds, std::move(set)});
    motion->Add(started);
    return started;
}

Tween& Tween::Ease(std::function<float(float)> easing) {
    if (_state) _state->easing = std::move(easing);
    return *this;
}
Tween& Tween::EachFrame(std::function<void()> call) {
    if (_state) _state->eachFrame = std::move(call);
    return *this;
}
Tween& Tween::Then(std::function<void()> call) {
    if (_state) _state->then = std::move(call);
    return *this;
}

bool Tween::IsRunning() const {
    return _state && _state->running && _state->owner.Lasts();
}

void Tween::Stop() {
    if (_state) _state->running = false;
}

bool Tween::MovesSameAs(const Tween& other) const {
    // Both handles must have a state.
    return _state->owner == other._state->owner && _state->key == other._state->key;
}

void Tween::GoOn() {
    if (!IsRunning()) return;
    State& state = *_state;
    bool arrived = Clock::HasReached(state.start + state.seconds);
    float passed = arrived ? 1 : static_cast<float>((Clock::GameTime() - state.start) / state.seconds);
    // On arrival the exact target is set, whatever the easing gives for 1.
    state.set(arrived ? state.to : Lerp(state.from, state.to, state.easing(passed)));
    if (state.eachFrame) state.eachFrame();
    // The setter or eachFrame may have stopped the tween or ended its owner; then must not run
    // after that.
    if (!arrived || !IsRunning()) return;
    Stop();
    if (state.then) state.then();
}

}
