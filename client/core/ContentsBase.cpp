/*
 * Gives a feature its pool of reusable executors and connects its virtual hooks to the messages
 * that ContentsManager sends.
 */
#include "client/core/ContentsBase.h"

#include "client/core/CoroutineManager.h"

namespace vanta {

// Dropping an executor would leave its routine running, so each one is disposed of explicitly.
ContentsBase<>::~ContentsBase() {
    for (const Executor& executor : _coroutinePool) executor->Dispose();
}

// An executor counts as idle until a routine is started on it, so two calls without a start in
// between return the same one.
Executor ContentsBase<>::GetCoroutineFromPool() {
    std::erase_if(_coroutinePool, [](const Executor& executor) { return executor->IsDisposed(); });
    for (const Executor& executor : _coroutinePool) {
        if (!executor->IsRunning()) return executor;
    }
    return _coroutinePool.emplace_back(CoroutineManager::Create());
}

void ContentsBase<>::StopAllCoroutines() {
    for (const Executor& executor : _coroutinePool) executor->Stop();
}

void ContentsBase<>::DeclareHandlers(MessageHandlers& handlers) {
    handlers.Listen<ContentsManager::OnReset>([this] { OnReset(); });
    handlers.Listen<ContentsManager::OnCleanup>([this] { OnCleanup(); });
    handlers.Listen<ContentsManager::OnEnterGame>([this] { OnEnterGame(); });
    handlers.Listen<ContentsManager::OnEnterZone>([this] { OnEnterZone(); });
    handlers.Listen<ContentsManager::OnReadyZone>([this] { OnReadyZone(); });
    handlers.Listen<ContentsManager::OnExitZone>([this] { OnExitZone(); });
    handlers.Listen<ContentsManager::OnExitGame>([this] { OnExitGame(); });
}

}
