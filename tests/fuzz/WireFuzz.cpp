/*
 * Passes any bytes to the check for wire messages, beginning with every sample message joined to
 * its key.
 */
#include "tests/client/wire/AnyBytes.h"
#include "tests/client/wire/Samples.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    std::vector<std::string> messages;
    for (const Sample& sample : Samples()) messages.push_back(WithKey(sample.key, sample.bytes));
    return messages;
}

void vanta::ReadInput(std::string_view bytes) {
    ReadAnyBytes(bytes);
}
