#include "client/tools/devkit/routines/MCoroutine.h"

#include <utility>

#include "engine/base/TypeName.h"

namespace vanta {

void MCoroutine::Start() {
    if (_state == COROUTINE_STATE::PROCESSING) return;
    _state = COROUTINE_STATE::PROCESSING;
    _run = Routines::Start(Run(shared_from_this(), ++_starts), TypeName(typeid(*this)));
}

void MCoroutine::Stop() {
    _state = COROUTINE_STATE::STOP;
    // Last, as the run may hold the only reference to this.
    std::exchange(_run, {}).Stop();
}

void MCoroutine::ReStart() {
    Stop();
    Start();
}

Routine MCoroutine::Run(std::shared_ptr<MCoroutine> self, int start) {
    // Also after a failure, and when all routines are stopped.
    struct Ending {
        MCoroutine& routine;
        int start;
        // In its last step it may have stopped itself, or begun anew.
        bool IsRunning() const { return routine._state == COROUTINE_STATE::PROCESSING && routine._starts == start; }
        ~Ending() {
            if (IsRunning()) routine._state = COROUTINE_STATE::STOP;
        }
    };
    Ending ending{*self, start};
    co_await NextFrame();
    co_await self->Steps();
    if (!ending.IsRunning()) co_return;
    self->_state = COROUTINE_STATE::DONE;
    if (self->_doneHandler) self->_doneHandler(*self);
}

Routine MCoroutine::Await() {
    // It is destroyed with the routine that waits.
    struct Part {
        std::shared_ptr<MCoroutine> routine;
        bool IsRunning() const { return routine->state() == COROUTINE_STATE::PROCESSING; }
        ~Part() {
            if (IsRunning()) routine->Stop();
        }
    };
    Part part{shared_from_this()};
    part.routine->Start();
    co_await While([&part] { return part.IsRunning(); });
}

}
