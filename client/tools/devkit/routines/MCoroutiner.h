#pragma once

#include <functional>
#include <memory>

#include "client/tools/devkit/routines/MCoroutine.h"

namespace vanta {

// Runs the given steps.
class MCoroutiner : public MCoroutine {
public:
    // Makes the steps for each start. It outlives them, so it may be a lambda with captures.
    using Source = std::function<Routine()>;

    explicit MCoroutiner(Source steps) : _steps(std::move(steps)) {}
    // Null, with a warning, if there are no steps.
    static std::shared_ptr<MCoroutiner> StartCoroutine(Source steps, Handler completeHandler = {});

protected:
    Routine Steps() override { return _steps(); }

private:
    Source _steps;
};

}
