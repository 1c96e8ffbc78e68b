#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Position.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

// What outlasts the server. A member may be added at any time, with a number that its record has never had.
namespace vanta::demo {

// How much there is of each currency, by its item type.
using Purse = OrderedMap<eItemType, int64_t>;

struct CharacterRecord {
    // Who it is, and what others see of it.
    lobbyCharacterInfo info;
    // The currencies that belong to the character, such as experience.
    Purse purse;
    std::vector<ItemPacket> items;
    // Where it stood last, in the zone that `info` names. Without one it begins where travellers arrive.
    std::optional<ZelkPositionPacket> position;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "info", &CharacterRecord::info);
        member(2, "purse", &CharacterRecord::purse);
        member(3, "items", &CharacterRecord::items);
        member(4, "position", &CharacterRecord::position);
    }
};

// What an account has on one server group.
struct HouseholdRecord {
    // The currencies that its characters share, such as gold.
    Purse purse;
    std::vector<CharacterRecord> characters;
    // The one that was played last.
    int64_t lastCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "purse", &HouseholdRecord::purse);
        member(2, "characters", &HouseholdRecord::characters);
        member(3, "lastCharId", &HouseholdRecord::lastCharId);
    }
};

struct AccountRecord {
    int64_t uId = 0;
    // From then on its deletion can be confirmed.
    std::optional<DateTime> leaveTime;
    // By server group.
    OrderedMap<int32_t, HouseholdRecord> households;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &AccountRecord::uId);
        member(2, "leaveTime", &AccountRecord::leaveTime);
        member(3, "households", &AccountRecord::households);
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
