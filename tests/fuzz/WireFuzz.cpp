#include <cstdint>
#include <cstring>

#include "tests/client/wire/AnyBytes.h"
#include "tests/client/wire/Samples.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    vanta::ReadAnyBytes({reinterpret_cast<const char*>(data), size});
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t mostSize);

// Now and then begins anew with a whole message of some type.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t mostSize, unsigned seed) {
    const auto& samples = vanta::Samples();
    const vanta::Sample& sample = samples[seed / 32 % samples.size()];
    std::string message = vanta::WithKey(sample.key, sample.bytes);
    if (seed % 32 == 0 && message.size() <= mostSize) {
        std::memcpy(data, message.data(), message.size());
        size = message.size();
    }
    return LLVMFuzzerMutate(data, size, mostSize);
}
