#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "demo/server/Player.h"
#include "engine/base/Members.h"

namespace vanta {

// What one side has of something, a line for each entry.
class Lines {
public:
    // Records are printed with their members, but for the `hidden` ones.
    template <class T>
    void Add(std::string_view name, const T& value, std::initializer_list<std::string_view> hidden = {}) {
        std::string line(name);
        line += ' ';
        PrintValue(line, value, {hidden.begin(), hidden.size()});
        _lines.push_back(std::move(line));
    }
    // A line for each value of a list or map.
    template <class List>
    void AddEach(std::string_view name, const List& list, std::initializer_list<std::string_view> hidden = {}) {
        for (const auto& entry : list) {
            if constexpr (PairValue<decltype(entry)>) {
                Add(name, entry.second, hidden);
            } else {
                Add(name, entry, hidden);
            }
        }
    }

    // In alphabetical order.
    std::vector<std::string> Sorted() && {
        std::ranges::sort(_lines);
        return std::move(_lines);
    }

private:
    std::vector<std::string> _lines;
};

// What the player has, which lasts between windows. Client and server write the same lines of it, unless something is
// on its way. Each feature has its own, in a source of its subject:
//
//     const Holding watchList("watch list", [](demo::Player& player, Lines& client, Lines& server) {
//         client.AddEach("watched", ObservationManager::Instance().GetObservations());
//         server.AddEach("watched", demo::WatchList(player).List());
//     });
//
// It is called while the character plays in a zone, and changes nothing.
struct Holding {
    using Write = std::function<void(demo::Player& player, Lines& client, Lines& server)>;

    Holding(std::string_view name, Write write);

    static const std::vector<const Holding*>& All();

    std::string name;
    Write write;
};

}
