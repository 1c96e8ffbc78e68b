#pragma once

#include "client/Namespace.h"
#include "client/protocol/Party.h"
#include "engine/object/Ref.h"

namespace vanta {

class ZoneBattleCharacter;

// A member of the player's party, the player included.
class InstancePartyMember : public PartyMemberPacket {
public:
    InstancePartyMember(const PartyMemberPacket& record, bool isLeader)
        : PartyMemberPacket(record), IsPartyLeader(isLeader) {}

    bool IsPartyLeader = false;

    bool IsMe() const;
    bool IsSameZone() const;
    // Null unless it is in sight.
    Ref<ZoneBattleCharacter> GetZC() const;
    // From 0 to 1.
    float GetHPRatio() const { return static_cast<float>(hpRatio) * 0.01f; }
    float GetMPRatio() const { return static_cast<float>(mpRatio) * 0.01f; }
};

}
