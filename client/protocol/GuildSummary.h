#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Text.h"

namespace vanta {

// The guild of a character, as others see it. The id is 0 without one.
struct GuildSummaryInfoPacket {
    int64_t id = 0;
    Text name;
    int32_t crestId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildSummaryInfoPacket::id);
        member(2, "name", &GuildSummaryInfoPacket::name);
        member(12, "crestId", &GuildSummaryInfoPacket::crestId);
    }
};

}
