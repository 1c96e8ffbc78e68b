/*
 * Connects libFuzzer to the two functions that each fuzzer defines: its inputs go to ReadInput,
 * and its mutator is given the sound ones now and then.
 */
#include "tests/fuzz/Fuzzing.h"

#include <algorithm>
#include <cstdint>
#include <cstring>

#include "engine/base/Files.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    vanta::ReadInput({reinterpret_cast<const char*>(data), size});
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t mostSize);

// Now and then begins anew with a sound input.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t mostSize, unsigned seed) {
    static const std::vector<std::string> inputs = vanta::SoundInputs();
    // One seed makes two choices: its remainder by 32 decides whether to begin anew, the rest
    // picks the input. With three inputs, seed 64 begins anew with inputs[2]. The list must not be
    // empty, or this divides by zero.
    const std::string& sound = inputs[seed / 32 % inputs.size()];
    if (seed % 32 == 0 && sound.size() <= mostSize) {
        std::memcpy(data, sound.data(), sound.size());
        size = sound.size();
    }
    return LLVMFuzzerMutate(data, size, mostSize);
}

std::vector<std::string> vanta::SampleFiles(std::string_view extension) {
    constexpr size_t Enough = 30;
    std::vector<std::string> files;
    for (const std::string& path : engine::Files::ListAll("demo/content")) {
        if (path.ends_with(extension)) files.push_back(*engine::Files::Read("demo/content/" + path));
    }
    std::ranges::sort(files, {}, &std::string::size);
    // After the sort the smallest come first. Without the minimum, a shorter list would be filled
    // up with empty strings.
    files.resize(std::min(files.size(), Enough));
    return files;
}
