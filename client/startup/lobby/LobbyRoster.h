#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Lobby.h"

namespace vanta {

// The account's characters in the order in which they stand. A new one takes the place of the one that went last.
class LobbyRoster {
public:
    // None if there is no such one. It is there until the next change.
    lobbyCharacterInfo* Find(int64_t charId);
    const lobbyCharacterInfo* Find(int64_t charId) const { return const_cast<LobbyRoster*>(this)->Find(charId); }
    std::vector<lobbyCharacterInfo> All() const;
    void ForEach(auto visit) const {
        for (const auto& place : _places) {
            if (place) visit(*place);
        }
    }
    size_t Size() const { return _places.size() - _free.size(); }
    // 0 if it is empty.
    int64_t FirstId() const;

    // One of that id is replaced.
    void Add(const lobbyCharacterInfo& info);
    void Remove(int64_t charId);

private:
    std::vector<std::optional<lobbyCharacterInfo>> _places;
    std::vector<size_t> _free;
};

}
