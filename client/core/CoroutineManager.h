#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "client/core/CoroutineExecutor.h"
#include "client/core/Singleton.h"
#include "engine/content/Content.h"

namespace vanta {

class NetworkManager;

// Hosts the routines that outlive scenes and hidden windows, and starts the common ones. Each function that returns an
// executor creates a new one. A callback may be null.
class CoroutineManager : public PersistentSingleton<CoroutineManager> {
public:
    using Callback = std::function<void()>;
    using Condition = std::function<bool()>;

    // Hosted by the manager when there is no target.
    static Executor Create(Ref<Component> target = {});
    static Executor Start(Routine process);

    // In the first frame after the owner is destroyed.
    static void AutoDispose(Ref<Component> owner, Executor executor);
    static Executor DisposeIf(Condition condition, Executor executor);
    // Also when it is only disabled or inactive.
    static Executor DisposeIfTargetNull(Ref<Component> checkTarget, Executor executor);

    // Runs the callback synchronously.
    static Executor Do(Callback callback) { return Delay(0, std::move(callback)); }
    // Rounded to a tenth of a second; synchronous unless the delay is above 0.
    static Executor Delay(float delay, Callback callback);
    static void Delay(const Executor& executor, float delay, Callback callback);
    static Executor WaitForNextFrame(Callback callback);
    static void WaitForNextFrame(const Executor& executor, Callback callback);

    // With a duration the condition is first tested inside the call, and the wait times out silently when the time is
    // over. Without one it is first tested in the next frame.
    static Executor Wait(Condition condition, Callback callback, float duration = 0);
    // Until none of them runs.
    static Executor Wait(std::vector<Executor> list, Callback callback, float duration = 0);
    static Executor Wait(Executor executor, Callback callback, float duration = 0);
    // Runs until all pass the check, which is first made inside the call.
    template <class T, std::predicate<const T&> Check>
    static Executor Wait(std::vector<T> list, Check check) {
        return Start(RunWhileNot([list = std::move(list), check] { return std::ranges::all_of(list, check); }));
    }

    static Executor PlayUISoundRepeat(float wait, float delay, int repeat, int soundTableID);

    // Sends a locking request at once. The action runs if no reply arrives in time, unless the executor has been
    // disposed of by then. The caller includes NetworkManager.h.
    template <class T, class Network = NetworkManager>
    static Executor WaitForLockPacket(const T& packet, float timeoutWaitTime, Callback timeoutAction) {
        Executor executor = Create();
        Network::Instance().SendPacketWithTimeoutDelegate(packet, UnlessDisposed(executor, std::move(timeoutAction)),
                                                          timeoutWaitTime);
        return executor;
    }

    // `complate` is also called, with null, when the load fails.
    template <class T>
    static Executor LoadAssetAsync(std::string_view path, std::function<void(Asset<T>)> complate) {
        return Start(HandOver<T>(Content::Instance().Load<T>(path), std::move(complate)));
    }

protected:
    void OnFrame() override;
    void OnQuit() override;

private:
    struct Owned {
        Ref<Component> owner;
        Executor executor;
    };

    static Routine RunWhileNot(Condition condition);
    static Callback UnlessDisposed(Executor executor, Callback callback);
    template <class T>
    static Routine HandOver(Loading<Asset<T>> loading, std::function<void(Asset<T>)> complate) {
        Asset<T> asset = co_await loading;
        if (complate) complate(std::move(asset));
    }

    std::vector<Owned> _autoDisposeList;
};

}
