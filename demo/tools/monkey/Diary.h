#pragma once

#include <cstdio>
#include <deque>
#include <map>
#include <set>
#include <string>

#include "demo/tools/WindowKinds.h"
#include "demo/tools/monkey/ShownWindows.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

// What the monkey has done and seen.
class Diary {
public:
    explicit Diary(bool isPrinted) : _isPrinted(isPrinted) {}

    // Before the step is taken, which may be the last one.
    void Note(std::string_view step) {
        Write(step);
        ++_steps;
    }

    // Takes note of the windows that have opened.
    void LookAround() {
        std::set<std::string> shown;
        for (const Ref<UIBase>& window : ShownWindows()) {
            const std::string& name = window->Kind().Name();
            if (!shown.insert(name).second || _shown.contains(name)) continue;
            ++_reached[name];
            if (IsInTheWay(*window)) Write("    there is " + name);
        }
        _shown = std::move(shown);
    }

    // How many kinds of windows it has seen.
    size_t SeenKinds() const { return _reached.size(); }
    // How often something has been touched or used. Whoever does that counts it.
    int& Uses(const std::string& what) { return _uses[what]; }

    void PrintLastSteps() const {
        for (const std::string& line : _last) Print(line);
    }
    void PrintSummary() const {
        std::string windows;
        for (const auto& [name, count] : _reached) windows += Format(" {0} {1}", name, count);
        Print(Format("{0} steps; windows:{1}", _steps, windows));
        std::string unseen;
        for (const std::string& name : NamesOfWindows(IsWindow)) {
            if (!_reached.contains(name)) unseen += " " + name;
        }
        Print("not seen:" + unseen);
    }

private:
    static constexpr size_t Kept = 20;

    void Write(std::string_view text) {
        std::string line = Format("{0:0.0} s  {1}", Clock::GameTime(), text);
        if (_isPrinted) Print(line);
        _last.push_back(std::move(line));
        if (_last.size() > Kept) _last.pop_front();
    }
    static void Print(const std::string& line) {
        std::puts(line.c_str());
        std::fflush(stdout);
    }

    bool _isPrinted;
    std::deque<std::string> _last;
    int _steps = 0;
    std::set<std::string> _shown;
    std::map<std::string, int> _reached;
    std::map<std::string, int> _uses;
};

}
