#include "engine/device/CallStack.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <iterator>
#include <memory>
#include <unordered_map>

#include <cxxabi.h>
#include <elfutils/libdwfl.h>
#include <execinfo.h>
#include <unistd.h>

#include "engine/base/Strings.h"

namespace engine {
namespace {

constexpr int DeepestStack = 64;

// What the program's file tells of its addresses.
class DebugInformation {
public:
    DebugInformation() {
        static const Dwfl_Callbacks callbacks = {.find_elf = dwfl_linux_proc_find_elf, .find_debuginfo = FindNoOther};
        _session = dwfl_begin(&callbacks);
        if (!_session) return;
        dwfl_linux_proc_report(_session, getpid());
        dwfl_report_end(_session, nullptr, nullptr);
    }

    StackFrame Find(uintptr_t address) {
        StackFrame frame;
        Dwfl_Module* module = _session ? dwfl_addrmodule(_session, address) : nullptr;
        if (!module) return frame;
        if (const char* symbol = dwfl_module_addrname(module, address)) frame.function = FunctionName(Demangle(symbol));

        Dwarf_Addr start = 0;
        Dwarf_Die* unit = FindUnit(module, address, start);
        Dwarf_Line* line = unit ? dwarf_getsrc_die(unit, address - start) : nullptr;
        const char* file = line ? dwarf_linesrc(line, nullptr, nullptr) : nullptr;
        if (!file) return frame;
        frame.file = SourcePath(file);
        dwarf_lineno(line, &frame.line);
        return frame;
    }

private:
    struct Range {
        Dwarf_Addr start;
        Dwarf_Addr end;
        Dwarf_Die* unit;
    };
    struct Module {
        // Where it was loaded.
        Dwarf_Addr start = 0;
        std::vector<Range> ranges;
    };

    // Only the program's own file counts: debug information is neither searched for nor downloaded.
    static int FindNoOther(Dwfl_Module*, void**, const char*, Dwarf_Addr, const char*, const char*, GElf_Word, char**) {
        return -1;
    }

    static std::string Demangle(const char* symbol) {
        std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr),
                                                         &std::free);
        return name ? name.get() : symbol;
    }

    // The compiler writes no table from addresses to compilation units.
    Dwarf_Die* FindUnit(Dwfl_Module* module, Dwarf_Addr address, Dwarf_Addr& start) {
        auto [entry, isNew] = _modules.try_emplace(module);
        Module& known = entry->second;
        if (isNew) ReadRanges(module, known);
        start = known.start;
        address -= start;
        auto after = std::ranges::upper_bound(known.ranges, address, {}, &Range::start);
        return after != known.ranges.begin() && address < std::prev(after)->end ? std::prev(after)->unit : nullptr;
    }

    static void ReadRanges(Dwfl_Module* module, Module& known) {
        for (Dwarf_Die* unit = nullptr; (unit = dwfl_module_nextcu(module, unit, &known.start));) {
            Dwarf_Addr base = 0;
            Range range{.unit = unit};
            ptrdiff_t next = 0;
            while ((next = dwarf_ranges(unit, next, &base, &range.start, &range.end)) > 0) {
                // Functions that the linker has dropped are at 0.
                if (range.start != 0) known.ranges.push_back(range);
            }
        }
        std::ranges::sort(known.ranges, {}, &Range::start);
    }

    Dwfl* _session = nullptr;
    std::unordered_map<Dwfl_Module*, Module> _modules;
};

const StackFrame* FindFrame(void* returnAddress) {
    static auto& information = *new DebugInformation;
    static auto& frames = *new std::unordered_map<void*, StackFrame>;
    auto [entry, isNew] = frames.try_emplace(returnAddress);
    // The call itself stands before the place to which it returns.
    if (isNew) entry->second = information.Find(reinterpret_cast<uintptr_t>(returnAddress) - 1);
    return &entry->second;
}

}

[[gnu::noinline]] std::vector<const StackFrame*> CaptureCallStack() {
    void* addresses[DeepestStack];
    void** end = addresses + backtrace(addresses, DeepestStack);
    // Before it are this function and, with a sanitizer, what that has put in between.
    void** caller = std::find(addresses, end, __builtin_return_address(0));
    std::vector<const StackFrame*> frames;
    std::transform(caller, end, std::back_inserter(frames), FindFrame);
    return frames;
}

std::string FunctionName(std::string_view signature) {
    std::string text = ReplaceAll(signature, "(anonymous namespace)::", "");
    // A std::function's call names what it calls, which is mostly inlined there, behind the types.
    size_t called = text.starts_with("std::_Function_handler<") ? text.find("), ") : text.npos;
    if (called != text.npos) text.erase(0, called + 3);
    // The parameters begin at the first bracket that is not within a template's arguments, the name after the last
    // letter before it that belongs to the type.
    constexpr std::string_view Operator = "::operator";
    size_t start = 0;
    size_t end = 0;
    for (int depth = 0; end < text.size(); ++end) {
        char letter = text[end];
        if (depth == 0 && text.compare(end, Operator.size(), Operator) == 0) {
            // Its own signs, which may be brackets, are a part of the name.
            end = text.find('(', end + Operator.size() + 1);
            break;
        }
        if (letter == '<') ++depth;
        if (letter == '>') --depth;
        if (depth > 0) continue;
        if (letter == '(' || depth < 0) break;
        if (letter == ' ' || letter == '*' || letter == '&') start = end + 1;
    }
    std::string name = text.substr(start, end - start);
    // The compiler numbers functions without a name: "$_7".
    size_t number = name.rfind("$_");
    if (number != name.npos && name.find("::", number) == name.npos) name.replace(number, name.npos, "lambda");
    return name;
}

std::string_view SourcePath(std::string_view path) {
    // It leads through the build folder, which may be another checkout's: they share what they have compiled.
    size_t up = path.rfind("/../");
    return up == path.npos ? path : path.substr(up + 4);
}

}
