/*
 * Keeps the characters in places that don't move: removal leaves a gap, whose index goes on a
 * stack for the next newcomer.
 */
#include "client/startup/lobby/LobbyRoster.h"

namespace vanta {

lobbyCharacterInfo* LobbyRoster::Find(int64_t charId) {
    for (auto& place : _places) {
        if (place && place->charProfile.charId == charId) return &*place;
    }
    return nullptr;
}

std::vector<lobbyCharacterInfo> LobbyRoster::All() const {
    std::vector<lobbyCharacterInfo> all;
    ForEach([&](const lobbyCharacterInfo& info) { all.push_back(info); });
    return all;
}

int64_t LobbyRoster::FirstId() const {
    for (const auto& place : _places) {
        if (place) return place->charProfile.charId;
    }
    return 0;
}

void LobbyRoster::Add(const lobbyCharacterInfo& info) {
    if (lobbyCharacterInfo* known = Find(info.charProfile.charId)) {
        *known = info;
    } else if (_free.empty()) {
        _places.emplace_back(info);
    } else {
        // After removing the first and then the third of three, _free is {0, 2}, and a new
        // character goes to index 2.
        _places[_free.back()] = info;
        _free.pop_back();
    }
}

void LobbyRoster::Remove(int64_t charId) {
    for (size_t i = 0; i < _places.size(); ++i) {
        if (!_places[i] || _places[i]->charProfile.charId != charId) continue;
        // Erasing the element instead would shift the indices held in _free.
        _places[i].reset();
        _free.push_back(i);
    }
}

}
