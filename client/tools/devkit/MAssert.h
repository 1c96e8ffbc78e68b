#pragma once

#include <exception>
#include <functional>
#include <source_location>
#include <string_view>

namespace vanta {

// Assertions that only warn, and may halt the game. They return whether they hold.
struct MAssert {
    using Place = std::source_location;

    static bool Assert(const std::function<bool()>& assertion, std::string_view assertString, bool pauseEnable,
                       const Place& caller = Place::current());
    static bool Assert(const std::function<bool()>& assertion, const std::exception& exception, bool pauseEnable,
                       const Place& caller = Place::current());
    // Of a pointer, a Ref, a function or whatever else may be empty.
    template <class T>
    static bool AssertNotNull(const T& object, std::string_view assertString, bool pauseEnable,
                              const Place& caller = Place::current()) {
        return Assert([&] { return static_cast<bool>(object); }, assertString, pauseEnable, caller);
    }
};

}
