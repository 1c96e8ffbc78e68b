#include "client/startup/login/BrisaLaunchInfo.h"

#include "engine/base/Stopwatch.h"

namespace vanta {

Routine AwaitShortAnswer(HttpRequest request) {
    constexpr double TimeLimit = 15;
    engine::Stopwatch waited;
    co_await Until([&] { return !request.Running() || waited.Seconds() > TimeLimit; });
}

}
