#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a fuzzer defines; the rest is Fuzzing.cpp.
namespace vanta {

// Sound inputs. Most others are made of them, and so get past the reader's first checks.
std::vector<std::string> SoundInputs();

// Whatever the bytes are, this returns.
void ReadInput(std::string_view bytes);

// The smallest of the sample's files with this extension.
std::vector<std::string> SampleFiles(std::string_view extension);

}
