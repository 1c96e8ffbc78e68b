/*
 * Carries out the starting, awaiting and disposal of an executor's routine.
 */
#include "client/core/CoroutineExecutor.h"

namespace vanta {

CoroutineExecutor::~CoroutineExecutor() {
    // OnDispose has already lowered the count for a disposed executor.
    if (!IsDisposed()) --_count;
}

void CoroutineExecutor::Start(Routine process) {
    if (_target) _target->StartRoutine(_process, std::move(process));
}

While CoroutineExecutor::WaitForFinish() const {
    // The shared pointer keeps the executor alive while someone waits.
    return While([self = shared_from_this()] { return self->IsRunning(); });
}

void CoroutineExecutor::OnDispose() {
    --_count;
    _target = nullptr;
    Stop();
}

}
