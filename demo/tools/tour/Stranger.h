#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/GuildSummary.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/base/Maths.h"

namespace vanta {

// Another player whom only the client knows, so that it keeps still.
struct Stranger {
    // The server gives out none from here on.
    static constexpr int32_t FirstZid = 90001;

    // Also the id of its character.
    int32_t zid = FirstZid;
    std::string name;
    // East and north of the player.
    Vector2 place;
    int32_t propensityGrade = 2;
    GuildSummaryInfoPacket guild;

    Ref<ZoneBattleCharacter> Appear() const;
};

}
