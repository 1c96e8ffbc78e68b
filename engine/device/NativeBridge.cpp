/*
 * Defers each incoming message to a posted task, which drops it if no bridge exists by then.
 */
#include "engine/device/NativeBridge.h"

#include <utility>

#include "engine/base/Answers.h"

namespace engine {

void NativeBridge::CallEngine(std::string text) {
    Answers::Post([text = std::move(text)] {
        if (NativeBridge* bridge = Existing()) bridge->Called(text);
    });
}

}
