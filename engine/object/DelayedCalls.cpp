/*
 * Holds the scheduled calls in one list ordered by game time, which Add keeps sorted and from
 * which Run takes what is due. A call is tied to its component by a Ref; once that is null, Run
 * drops the call without making it.
 */
#include "engine/object/DelayedCalls.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace engine {
namespace {

struct DelayedCall {
    Ref<Component> component;
    std::string name;
    double time = 0;
    int64_t askedInFrame = 0;
    std::function<void()> call;
    std::optional<float> interval;

    bool Is(const Component& of, std::string_view wanted) const {
        return component.Get() == &of && (wanted.empty() || name == wanted);
    }
    // The frame check leaves a call added during Run for a later frame, even with a delay of 0;
    // otherwise an interval of 0 would keep Run looping.
    bool IsDue() const { return askedInFrame < Clock::Frame() && Clock::HasReached(time); }
};

// The earliest first.
std::vector<DelayedCall>& PendingCalls() {
    static auto* calls = new std::vector<DelayedCall>;
    return *calls;
}

}

void DelayedCalls::Add(Component& component, std::string_view name, float seconds, std::function<void()> call,
                       std::optional<float> interval) {
    // Counts from the current game time, also when Run repeats a call: with an interval of 0.5,
    // one due at 1.0 but run at 1.1 comes again at 1.6.
    double time = Clock::GameTime() + std::max(0.0f, seconds);
    // `upper_bound` places a new call behind those of the same time, so they run in the order in
    // which they were added.
    auto place = std::upper_bound(PendingCalls().begin(), PendingCalls().end(), time,
                                  [](double time, const DelayedCall& call) { return time < call.time; });
    PendingCalls().insert(place, {&component, std::string(name), time, Clock::Frame(), std::move(call), interval});
}

void DelayedCalls::Cancel(const Component& component, std::string_view name) {
    std::erase_if(PendingCalls(), [&](const DelayedCall& call) { return call.Is(component, name); });
}

bool DelayedCalls::Has(const Component& component, std::string_view name) {
    return std::any_of(PendingCalls().begin(), PendingCalls().end(),
                       [&](const DelayedCall& call) { return call.Is(component, name); });
}

void DelayedCalls::Run() {
    // Any call may cancel, add or destroy others, so each round looks for the next one that is due.
    auto isDue = [](const DelayedCall& call) { return !call.component || call.IsDue(); };
    while (true) {
        auto due = std::find_if(PendingCalls().begin(), PendingCalls().end(), isDue);
        if (due == PendingCalls().end()) return;
        // Moved out and erased first, as the call may change the list and thereby invalidate
        // `due`.
        DelayedCall taken = std::move(*due);
        PendingCalls().erase(due);
        if (!taken.component) continue;
        // Ahead of the call, which may cancel it.
        if (taken.interval) Add(*taken.component, taken.name, *taken.interval, taken.call, taken.interval);
        try {
            taken.call();
        } catch (...) {
            Log::CurrentException("the delayed call " + taken.name);
        }
    }
}

void DelayedCalls::Clear() {
    PendingCalls().clear();
}

}
