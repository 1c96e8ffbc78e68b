#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Module.h"

namespace engine {

// The way to the publisher's SDK, which runs beside the program: texts go out with an immediate reply, and others come
// in later.
class NativeBridge : public Module<NativeBridge> {
public:
    virtual ~NativeBridge() = default;

    virtual std::string CallNative(const std::string& request) = 0;
    // What the SDK has to say, on the main thread, never inside CallNative.
    Event<const std::string&> Called;

protected:
    // Any thread.
    static void CallEngine(std::string text);
};

}
