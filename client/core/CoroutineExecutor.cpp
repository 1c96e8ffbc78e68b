#include "client/core/CoroutineExecutor.h"

namespace vanta {

void CoroutineExecutor::Start(Routine process) {
    if (_target) _target->StartRoutine(_process, std::move(process));
}

While CoroutineExecutor::WaitForFinish() const {
    return While([self = shared_from_this()] { return self->IsRunning(); });
}

void CoroutineExecutor::OnDispose() {
    _target = nullptr;
    Stop();
}

}
