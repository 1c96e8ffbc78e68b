#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/features/party/InstancePartyMember.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Party.h"

namespace vanta {

// How a party shares its loot: who gets it, from which rank on.
struct PartyLoot {
    ePartyDistributionType distributionType{};
    eItemRank itemRank{};

    bool operator==(const PartyLoot&) const = default;
};

// Somebody whom the player has invited, and who has not answered.
struct InviteWaitData {
    int64_t charId = 0;
    std::string name;
    eCharacterClass charClass{};
    int32_t level = 0;
    // By real time.
    double inviteStartTime = 0;
};

enum class eInviteWaiting { Begins, Accepted, Ended };

// Somebody who has invited the player.
struct PartyRequestData {
    ePartyActionType actionType{};
    eCharacterClass characterClass{};
    int64_t characterId = 0;
    std::string name;
    int32_t level = 0;
    // By real time.
    double requestStartTime = 0;
    // Of the party that the player would join.
    PartyLoot loot;
};

using PartyMembers = std::vector<InstancePartyMember>;

struct PartyChange {
    // All members. Empty: the player has no party any more.
    PartyMembers current;
    PartyMembers added;
    PartyMembers removed;
};

}
