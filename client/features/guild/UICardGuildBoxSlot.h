#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"

namespace vanta {

struct ChatMessage;

// The crest of somebody's guild, with what it is to the player's guild.
class UICardGuildBoxSlot : public UICard {
public:
    // Only the most important mark is shown.
    void SetData(int64_t charId, int64_t guildId, int32_t crestId);
    // Shows all that hold for the sender.
    void SetData(const ChatMessage& line);

private:
    // Without a crest the last one stays.
    void SetCrestIcon(int32_t crestId);
};

}
