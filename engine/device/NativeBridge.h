#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Module.h"

namespace engine {

// The bridge to the publisher's SDK, which runs beside the program: string messages go out and get an immediate reply,
// and others come in asynchronously.
class NativeBridge : public Module<NativeBridge> {
public:
    virtual ~NativeBridge() = default;

    virtual std::string CallNative(const std::string& request) = 0;
    // Messages from the SDK, raised on the main thread, never inside CallNative.
    Event<const std::string&> Called;

protected:
    // Thread-safe.
    static void CallEngine(std::string text);
};

}
