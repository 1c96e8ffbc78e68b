/*
 * Keeps the work list in a function-local static, so that it is ready for whichever Tick is
 * constructed first.
 */
#include "demo/server/World.h"

namespace vanta::demo {

std::vector<std::function<void(World&)>>& Tick::All() {
    static std::vector<std::function<void(World&)>> all;
    return all;
}

}
