#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct StackFrame {
    // With its class, without its parameters: "vanta::Mail::Send". Empty if the program has been stripped of its names.
    std::string function;
    // From the repository's root on. Empty where there is no debug information.
    std::string file;
    int line = 0;
};

// The calls that lead to the caller, itself first. Main thread only. The first time at a place takes some milliseconds;
// its frames are kept for as long as the program runs.
std::vector<const StackFrame*> CaptureCallStack();

// Cuts a signature, as debuggers and compilers write it, down to the name: "void vanta::Mail::Send(int) const".
std::string FunctionName(std::string_view signature);
// The path from the repository's root on, of one that the compiler has written.
std::string_view SourcePath(std::string_view path);

}
