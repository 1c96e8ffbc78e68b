/*
 * Builds the common waits, delays and repetitions as small routines and runs each on a new
 * executor, or on one that the caller supplies. Most of the wait functions meet in the Wait that
 * takes a condition, which picks a routine according to whether there is a condition and a
 * duration. The manager also keeps a list that ties executors to owners; OnFrame disposes of those
 * whose owner is gone, and OnQuit empties the list.
 */
#include "client/core/CoroutineManager.h"

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

using Callback = CoroutineManager::Callback;
using Condition = CoroutineManager::Condition;

Routine RunAfter(float delay, Callback callback) {
    if (delay > 0) co_await Waiters::Seconds(delay);
    if (callback) callback();
}

Routine RunWithin(float duration, Condition condition, Callback callback) {
    // The condition is tested before time is added. With a duration of 0.1 and frames of 0.04
    // seconds it is tested at 0, 0.04 and 0.08; at 0.12 the loop ends without another test or the
    // callback.
    for (float elapsed = 0; elapsed < duration;) {
        if (condition()) {
            if (callback) callback();
            co_return;
        }
        elapsed += Clock::FrameTime();
        co_await NextFrame();
    }
}

Routine RepeatSound(float wait, float delay, int repeat, int soundId) {
    co_await Waiters::Seconds(wait);
    // The delay also precedes the first sound: a wait of 1, a delay of 0.5 and 3 repeats play at
    // about 1.5, 2 and 2.5 seconds. An id of 0 plays nothing.
    for (int i = 0; i < repeat; ++i) {
        co_await Waiters::Seconds(delay);
        if (soundId != 0) SoundManager::PlaySound(soundId);
    }
}

}

Executor CoroutineManager::Create(Ref<Component> target) {
    return std::make_shared<CoroutineExecutor>(target ? target : Ref<Component>(&Instance()));
}

Executor CoroutineManager::Start(Routine process) {
    Executor executor = Create();
    executor->Start(std::move(process));
    return executor;
}

void CoroutineManager::AutoDispose(Ref<Component> owner, Executor executor) {
    if (executor) Instance()._autoDisposeList.push_back({owner, std::move(executor)});
}

// The returned executor is the one that watches, not the one that was passed in. Disposing of it
// calls off the watch and leaves the other running.
Executor CoroutineManager::DisposeIf(Condition condition, Executor executor) {
    return Wait(std::move(condition), [executor] {
        if (executor) executor->Dispose();
    });
}

Executor CoroutineManager::DisposeIfTargetNull(Ref<Component> checkTarget, Executor executor) {
    return DisposeIf([checkTarget] { return !checkTarget || !checkTarget->IsActiveAndEnabled(); }, std::move(executor));
}

Executor CoroutineManager::Delay(float delay, Callback callback) {
    return Start(RunAfter(delay, std::move(callback)));
}

void CoroutineManager::Delay(const Executor& executor, float delay, Callback callback) {
    if (executor) executor->Start(RunAfter(delay, std::move(callback)));
}

Executor CoroutineManager::WaitForNextFrame(Callback callback) {
    return Start(WaitAndDo(NextFrame(), std::move(callback)));
}

void CoroutineManager::WaitForNextFrame(const Executor& executor, Callback callback) {
    if (executor) executor->Start(WaitAndDo(NextFrame(), std::move(callback)));
}

Executor CoroutineManager::Wait(Condition condition, Callback callback, float duration) {
    // A missing condition counts as met, so the callback runs before this function returns.
    if (!condition) return Do(std::move(callback));
    if (duration > 0) return Start(RunWithin(duration, std::move(condition), std::move(callback)));
    return Start(WaitAndDo(Until(std::move(condition)), std::move(callback)));
}

Executor CoroutineManager::Wait(std::vector<Executor> list, Callback callback, float duration) {
    auto noneRuns = [list = std::move(list)] {
        // Null entries count as finished, and so does an empty list.
        return std::ranges::none_of(list, [](const Executor& executor) { return executor && executor->IsRunning(); });
    };
    return Wait(std::move(noneRuns), std::move(callback), duration);
}

Executor CoroutineManager::Wait(Executor executor, Callback callback, float duration) {
    return Wait(std::vector{std::move(executor)}, std::move(callback), duration);
}

Executor CoroutineManager::PlayUISoundRepeat(float wait, float delay, int repeat, int soundTableID) {
    return Start(RepeatSound(wait, delay, repeat, soundTableID));
}

void CoroutineManager::OnFrame() {
    // What a stopped routine lets go of may add to the list.
    for (size_t i = 0; i < _autoDisposeList.size(); ++i) {
        if (!_autoDisposeList[i].owner) _autoDisposeList[i].executor->Dispose();
    }
    // This also drops executors that were disposed of elsewhere while their owner still lives.
    std::erase_if(_autoDisposeList, [](const Owned& owned) { return owned.executor->IsDisposed(); });
}

void CoroutineManager::OnQuit() {
    // The list is moved out first, so an addition made during a disposal cannot disturb the loop.
    for (const Owned& owned : std::exchange(_autoDisposeList, {})) owned.executor->Dispose();
}

Routine CoroutineManager::RunWhileNot(Condition condition) {
    while (!condition()) co_await NextFrame();
}

Callback CoroutineManager::UnlessDisposed(Executor executor, Callback callback) {
    // The closure shares ownership, so the executor can still be asked after the caller has
    // dropped it. It must not be null.
    return [executor = std::move(executor), callback = std::move(callback)] {
        if (callback && !executor->IsDisposed()) callback();
    };
}

}
