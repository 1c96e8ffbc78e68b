#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Lobby.h"

namespace vanta {

// The account's characters in display order. A new one takes the slot of the one removed last.
class LobbyRoster {
public:
    // Null if not found. Valid until the next change.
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

    // Replaces an entry with the same id.
    void Add(const lobbyCharacterInfo& info);
    void Remove(int64_t charId);

private:
    std::vector<std::optional<lobbyCharacterInfo>> _places;
    std::vector<size_t> _free;
};

}
