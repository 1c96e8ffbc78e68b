#include "tests/fuzz/Fuzzing.h"

#include <cstdint>
#include <cstring>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    vanta::ReadInput({reinterpret_cast<const char*>(data), size});
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t mostSize);

// Now and then begins anew with a sound input.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t mostSize, unsigned seed) {
    static const std::vector<std::string> inputs = vanta::SoundInputs();
    const std::string& sound = inputs[seed / 32 % inputs.size()];
    if (seed % 32 == 0 && sound.size() <= mostSize) {
        std::memcpy(data, sound.data(), sound.size());
        size = sound.size();
    }
    return LLVMFuzzerMutate(data, size, mostSize);
}
