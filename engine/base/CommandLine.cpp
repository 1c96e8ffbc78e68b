/*
 * Matches a program's arguments against a list of parameters and passes each value to its
 * parameter's reader. The Add calls fill the list, and their order decides which positional word
 * goes where and how the help is laid out. Read looks for a help request first, then TakeAll
 * handles options as they come and sets positional words aside until the end. Unknown, missing and
 * rejected arguments are thrown as DataError, which Read turns into a message and exit code 2.
 * Readers store values along the way, so an error can leave earlier targets changed.
 */
#include "engine/base/CommandLine.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace engine {

CommandLine::CommandLine(std::string program, std::string purpose)
    : _program(std::move(program)), _purpose(std::move(purpose)) {}

void CommandLine::Add(std::string form, std::string help, Reader read) {
    _parameters.push_back({std::move(form), std::move(help), std::move(read)});
}

void CommandLine::AddSize(int& width, int& height) {
    auto side = [](std::string_view text, int& pixels) {
        constexpr int Longest = 8192;
        pixels = Parse<int>(text).value_or(0);
        return pixels > 0 && pixels <= Longest;
    };
    // The reader keeps references to `width` and `height`, so both must live until Read is done;
    // `side` is copied, as it ends with this call. The help is formatted now and shows the values
    // from before any argument is read.
    Add("--size WxH", Format("in pixels; {0}x{1} by default", width, height), [=, &width, &height](auto text) {
        std::vector<std::string_view> sides = Split(text, "x");
        return sides.size() == 2 && side(sides[0], width) && side(sides[1], height);
    });
}

std::optional<int> CommandLine::Read(int count, const char* const* arguments) const {
    // Skips the program's own name; with a count of 0 the range is empty.
    std::vector<std::string_view> words(arguments + std::min(count, 1), arguments + count);
    if (std::ranges::any_of(words, [](std::string_view word) { return word == "--help" || word == "-h"; })) {
        std::fputs(Help().c_str(), stdout);
        return 0;
    }
    try {
        TakeAll(words);
        return std::nullopt;
    } catch (const DataError& wrong) {
        std::fputs(Format("{0}: {1}\n{2}\n--help says more.\n", _program, wrong.what(), Usage()).c_str(), stderr);
        return 2;
    }
}

void CommandLine::Parameter::Take(std::string_view value) const {
    if (!read(value)) throw DataError(Format("{0} cannot be \"{1}\"", Name(), value));
}

void CommandLine::TakeAll(std::span<const std::string_view> words) const {
    std::vector<std::string_view> positional;
    for (auto word = words.begin(); word != words.end(); ++word) {
        if (!word->starts_with('-')) {
            positional.push_back(*word);
            continue;
        }
        const Parameter& option = Option(*word);
        if (option.IsSwitch()) {
            option.Take("true");
            continue;
        }
        // The step comes before the test, so the end is not dereferenced. A value may begin with
        // one dash, such as "-5", but two mean that it was left out.
        if (++word == words.end() || word->starts_with("--")) throw DataError(option.Name() + " needs a value");
        option.Take(*word);
    }
    TakePositional(positional);
}

const CommandLine::Parameter& CommandLine::Option(std::string_view name) const {
    auto* found = FindBy(_parameters, name, &Parameter::Name);
    if (!found) throw DataError(Format("unknown option {0}", name));
    return *found;
}

void CommandLine::TakePositional(std::span<const std::string_view> words) const {
    auto word = words.begin();
    for (const Parameter& parameter : _parameters) {
        if (parameter.IsOption()) continue;
        // An optional parameter takes a word as readily as a required one: with "[A]" added before
        // "B", a single word goes to "[A]" and "B" is reported missing.
        if (word != words.end()) {
            parameter.Take(*word++);
        } else if (!parameter.form.starts_with('[')) {
            throw DataError(parameter.form + " is missing");
        }
        bool takesRest = parameter.form.find("...") != std::string::npos;
        while (takesRest && word != words.end()) parameter.Take(*word++);
    }
    if (word != words.end()) throw DataError(Format("unexpected argument \"{0}\"", *word));
}

std::string CommandLine::Usage() const {
    std::string usage = "usage: " + _program;
    for (const Parameter& parameter : _parameters) {
        if (!parameter.IsOption()) usage += " " + parameter.form;
    }
    return std::ranges::any_of(_parameters, &Parameter::IsOption) ? usage + " [OPTION...]" : usage;
}

std::string CommandLine::Help() const {
    size_t column = 0;
    // The 2 leaves two spaces behind the longest form.
    for (const Parameter& parameter : _parameters) column = std::max(column, parameter.form.size() + 2);
    std::string help = Usage() + "\n" + _purpose + "\n";
    for (const Parameter& parameter : _parameters) {
        help += "  " + parameter.form + std::string(column - parameter.form.size(), ' ') + parameter.help + "\n";
    }
    return help;
}

}
