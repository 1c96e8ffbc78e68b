#pragma once

#include <functional>
#include <memory>

#include "client/Namespace.h"
#include "client/protocol/enums/Tools.h"
#include "engine/base/Routine.h"

namespace vanta {

// A routine that can be stopped, started again and asked how far it is. Make it with std::make_shared; while it runs,
// it keeps itself alive.
class MCoroutine : public std::enable_shared_from_this<MCoroutine> {
public:
    using Handler = std::function<void(MCoroutine&)>;

    virtual ~MCoroutine() = default;
    MCoroutine(const MCoroutine&) = delete;
    MCoroutine& operator=(const MCoroutine&) = delete;

    COROUTINE_STATE state() const { return _state; }
    bool IsDone() const { return _state == COROUTINE_STATE::DONE; }
    // Called when it has ended by itself.
    void OnComplete(Handler handler) { _doneHandler = std::move(handler); }

    // Its first step is in the next frame. Does nothing while it runs.
    void Start();
    void Stop();
    // Begins anew.
    void ReStart();
    // For another routine, which runs it as a part of itself: they stop together.
    Routine Await();

protected:
    MCoroutine() = default;
    virtual Routine Steps() = 0;

private:
    static Routine Run(std::shared_ptr<MCoroutine> self, int start);

    COROUTINE_STATE _state = COROUTINE_STATE::NONE;
    int _starts = 0;
    Handler _doneHandler;
    RoutineHandle _run;
};

}
