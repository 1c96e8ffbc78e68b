#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Buff.h"
#include "engine/base/DateTime.h"

namespace vanta {

// A buff that a character has, or that is added or removed.
struct BuffPacket {
    eSEPackageState state{};
    int32_t buffId = 0;
    int32_t skillBuffSetId = 0;
    int32_t casterZid = 0;
    // 0 means one, or all of them when the buff is removed.
    int32_t stack = 0;
    // Seconds. With 0 a new buff lasts as long as the tables say.
    float remainApplyTime = 0;
    // The client uses only remainApplyTime.
    DateTime endTime;
    // What the buff turns its bearer into, and the pet that it calls. 0 for most buffs.
    int32_t morphGroupId = 0;
    int32_t petId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "state", &BuffPacket::state);
        member(2, "buffId", &BuffPacket::buffId);
        member(3, "skillBuffSetId", &BuffPacket::skillBuffSetId);
        member(4, "casterZid", &BuffPacket::casterZid);
        member(5, "stack", &BuffPacket::stack);
        member(6, "remainApplyTime", &BuffPacket::remainApplyTime);
        member(7, "endTime", &BuffPacket::endTime);
        member(8, "morphGroupId", &BuffPacket::morphGroupId);
        member(9, "petId", &BuffPacket::petId);
    }
};

}
