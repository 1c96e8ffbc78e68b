/*
 * Keeps a register of functions that prepare a new player, by name. Each StartState object enters
 * its function when it is constructed, and Find looks it up later.
 */
#include "demo/server/StartState.h"

#include <map>
#include <stdexcept>
#include <string>

#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

// A static inside a function is made at its first use, so objects in other source files can
// register whatever order they are constructed in.
std::map<std::string, StartState::Make, std::less<>>& AllStartStates() {
    static std::map<std::string, StartState::Make, std::less<>> all;
    return all;
}

const StartState nobody("nobody", [](Player&) {});

}

StartState::StartState(std::string_view name, Make make) {
    if (AllStartStates().emplace(name, std::move(make)).second) return;
    throw std::logic_error(Format("two start states are called {0}", name));
}

const StartState::Make& StartState::Find(std::string_view name) {
    auto found = AllStartStates().find(name);
    if (found == AllStartStates().end()) throw std::invalid_argument(Format("there is no start state {0}", name));
    return found->second;
}

}
