#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Chat.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

class Player;

// What the server remembers of a player's chat.
struct Talk {
    static constexpr uint64_t NoFilter = ~uint64_t{0};

    // What its client shows: bits of eChatDisplayFilter.
    uint64_t filter = NoFilter;
    // When it said its last lines.
    std::vector<DateTime> times;
    // It has said too many, and has to be silent until then.
    DateTime silentUntil;
    // It has spoken to those around it while there were none, on the way to another zone, and does not know it yet.
    bool isUnheard = false;
    // Only of scripted players: what they have yet to answer, and when they next say something by themselves.
    std::vector<ChatInfoPacket> unanswered;
    DateTime nextRemark;
};

// What a player has typed, as one line without control characters.
std::string OneLine(std::string_view typed);
// As the limits of most texts count: a letter of Korean is as wide as two others.
int WidthOf(std::string_view typed);

// A line without words: who says it, of which guild.
ChatInfoPacket Introduce(const Player& speaker);
// The members of its guild can greet the player, who has come online.
void AnnounceToGuild(const Player& member);
// Sends the line to all others who are to get it, and makes it what they get: cleaned, and signed with the speaker's
// name. A partner who has blocked the speaker gets nothing; the speaker is to see the line all the same.
ePacketCommonResult Say(Player& speaker, ChatInfoPacket& line);
// Null unless somebody else of that name can be whispered to.
Player* FindWhisperPartner(const Player& speaker, std::string_view name);

}
