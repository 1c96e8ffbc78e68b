#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Lobby.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

// What outlasts the server. A member may be added at any time, with a number that its record has never had.
namespace vanta::demo {

struct CharacterRecord {
    // Who it is, and what others see of it.
    lobbyCharacterInfo info;
    int64_t exp = 0;
    int64_t gold = 0;
    std::vector<ItemPacket> items;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "info", &CharacterRecord::info);
        member(2, "exp", &CharacterRecord::exp);
        member(3, "gold", &CharacterRecord::gold);
        member(4, "items", &CharacterRecord::items);
    }
};

struct AccountRecord {
    int64_t uId = 0;
    int64_t freeCash = 0;
    // The character that was played last.
    int64_t lastCharId = 0;
    // From then on its deletion can be confirmed.
    std::optional<DateTime> leaveTime;
    // By server group.
    OrderedMap<int32_t, std::vector<CharacterRecord>> characters;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &AccountRecord::uId);
        member(2, "freeCash", &AccountRecord::freeCash);
        member(3, "lastCharId", &AccountRecord::lastCharId);
        member(4, "leaveTime", &AccountRecord::leaveTime);
        member(5, "characters", &AccountRecord::characters);
    }
};

// All of it.
struct Realm {
    int64_t lastCharId = 0;
    int64_t lastItemSerial = 0;
    OrderedMap<int64_t, AccountRecord> accounts;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "lastCharId", &Realm::lastCharId);
        member(2, "lastItemSerial", &Realm::lastItemSerial);
        member(3, "accounts", &Realm::accounts);
    }
};

}
