#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Parse.h"

namespace engine {

// A program's command-line arguments. One list serves the parser and `--help`:
//
//     CommandLine line("tour", "Plays the game by itself.");
//     line.Add("FOLDER", "where the pictures go", folder);
//     line.Add("--language NAME", "English, Korean or Chinese", language);
//     if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
//
// A form is "--name VALUE" for an option, and the last one given wins; "--name" alone is a switch, which reads "true".
// Other arguments are positional: "NAME" is required, "[NAME]" is optional, and "NAME..." or "[NAME...]" takes all that
// are left.
class CommandLine {
public:
    // Returns false for a value that it rejects.
    using Reader = std::function<bool(std::string_view value)>;

    CommandLine(std::string program, std::string purpose);

    void Add(std::string form, std::string help, Reader read);
    // The target is a string, a list of strings, a number, an enumeration, or of a type with its own Parse. It keeps
    // its value if none is given.
    template <class T>
    void Add(std::string form, std::string help, T& target);
    // Adds "--size WxH".
    void AddSize(int& width, int& height);

    // Returns an exit code if the program is to end here: 0 after printing the help, 2 after printing what is wrong.
    std::optional<int> Read(int count, const char* const* arguments) const;

private:
    struct Parameter {
        std::string form;
        std::string help;
        Reader read;

        bool IsOption() const { return form.starts_with("--"); }
        bool IsSwitch() const { return IsOption() && form.find(' ') == form.npos; }
        std::string Name() const { return form.substr(0, form.find(' ')); }
        void Take(std::string_view value) const;
    };

    void TakeAll(std::span<const std::string_view> words) const;
    const Parameter& Option(std::string_view name) const;
    void TakePositional(std::span<const std::string_view> words) const;
    std::string Usage() const;
    std::string Help() const;

    std::string _program;
    std::string _purpose;
    std::vector<Parameter> _parameters;
};

template <class T>
void CommandLine::Add(std::string form, std::string help, T& target) {
    Add(std::move(form), std::move(help), [&target](std::string_view text) {
        auto store = [&](auto value) {
            if (value) target = *value;
            return value.has_value();
        };
        if constexpr (std::is_arithmetic_v<T>) {
            return store(Parse<T>(text));
        } else if constexpr (DeclaredEnum<T>) {
            return store(FindEnumAnyCase<T>(text));
        } else if constexpr (requires { T::Parse(text); }) {
            return store(T::Parse(text));
        } else if constexpr (std::is_same_v<T, std::string>) {
            return store(std::optional(text));
        } else {
            target.emplace_back(text);
            return true;
        }
    });
}

}
