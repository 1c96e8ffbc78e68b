#pragma once

#include <memory>

#include "client/Namespace.h"
#include "client/core/DisposableObject.h"
#include "engine/object/Component.h"

namespace vanta {

// Runs one routine at a time on a host component. Dropping the executor does not stop the routine; disposing of it
// does, permanently.
class CoroutineExecutor : public DisposableObject, public std::enable_shared_from_this<CoroutineExecutor> {
public:
    explicit CoroutineExecutor(Ref<Component> target) : _target(target) { ++_count; }
    ~CoroutineExecutor() override;

    // How many there are that have not been disposed of.
    static int Count() { return _count; }

    // Null once the executor is disposed of.
    Ref<Component> Target() const { return _target; }

    // Replaces the running routine. The first step runs inside the call.
    void Start(Routine process);
    void Stop() { _process.Stop(); }
    bool IsRunning() const { return _process.Running(); }
    // For a routine to await. It lasts for as long as anything runs here.
    While WaitForFinish() const;

private:
    void OnDispose() override;

    static inline int _count = 0;

    Ref<Component> _target;
    RoutineHandle _process;
};

using Executor = std::shared_ptr<CoroutineExecutor>;

}
