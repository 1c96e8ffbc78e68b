#pragma once

#include <functional>
#include <string_view>

#include "demo/server/Player.h"

namespace vanta::demo {

// What a new player finds on a server group, by name, so that a test or tour can begin there too:
//
//     const StartState guildless("guildless", [](Player& player) { ... });
class StartState {
public:
    using Make = std::function<void(Player&)>;

    // Throws std::logic_error if there is one of that name.
    StartState(std::string_view name, Make make);

    // Throws std::invalid_argument if there is none of that name.
    static const Make& Find(std::string_view name);
};

}
