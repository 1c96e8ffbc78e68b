/*
 * Turns what a player has typed into a line signed by the server, and delivers it to those who may
 * get it. Say is the way in: it signs the line, checks what the channel demands of the speaker,
 * and hands it to Whisper for one partner or to Spread for many. Spread relies on those checks and
 * itself tests only the listeners: their blocks, their filter and whether the channel reaches
 * them. Lines that scripted players are to answer are queued in their Talk.
 */
#include "demo/server/Chat.h"

#include "client/data/ChatChannels.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Characters.h"
#include "demo/server/World.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;

// In UTF-16 units.
constexpr size_t LongestLine = 60;

// A row of the table of system messages.
constexpr int32_t UnheardMessage = 5008;

const Tick tellTheUnheard([](World& world) {
    // A player who is no longer in the game loses the mark without a message; one who is loading
    // keeps it for a later tick.
    for (auto& [uId, player] : world.players) {
        // While the next zone loads, no message is seen.
        if (!player.talk.isUnheard || (player.IsInGame() && !player.IsPlaying())) continue;
        player.talk.isUnheard = false;
        if (player.IsPlaying()) player.Send(SC_SystemMessage{.systemMessageId = UnheardMessage});
    }
});

// Nothing is taken over of what only the server knows.
ChatInfoPacket Sign(const Player& speaker, const ChatInfoPacket& typed) {
    // Only the type, the text and the target's name come from the client. The sender, its guild
    // and its ranking are filled in from the server's records.
    ChatInfoPacket line = Introduce(speaker);
    line.type = typed.type;
    // The cut comes before the cleaning: if 60 spaces precede the first word, nothing is left and
    // Say refuses the line.
    line.context = OneLine(Utf16View(typed.context).Sub(0, LongestLine));
    line.targetName = typed.targetName;
    // One counter serves all channels. It also moves on for a line that Say then refuses as empty,
    // so the numbers that players see can have gaps.
    line.idx = ++speaker.world.lastChatIdx;
    line.regDate = speaker.world.now;
    return line;
}

bool Shows(const Player& listener, eChattingType channel) {
    auto filter = static_cast<uint64_t>(FilterOf(channel));
    // A channel without a filter bit cannot be turned off. For a channel with bit 4, a listener's
    // filter of 5 lets the line through and one of 3 does not.
    return filter == 0 || (listener.talk.filter & filter) != 0;
}

bool IsReached(const Player& listener, const Player& speaker, eChattingType channel) {
    // The speaker must be in a party, or this would dereference null; Say makes sure of it before
    // it calls Spread.
    if (channel == eChattingType::Party) return speaker.world.parties.Of(speaker)->Has(listener);
    if (channel == eChattingType::Guild || channel == eChattingType::Order) {
        return listener.Hero().guild.id == speaker.Hero().guild.id;
    }
    if (channel == eChattingType::ServerGroup) return listener.place.groupId == speaker.place.groupId;
    // What remains is Zone and Near. Both need a listener in the same zone, and Near also one
    // whose sight knows the speaker.
    if (!listener.IsAt(Stage::Zone) || !listener.SharesZone(speaker)) return false;
    return channel == eChattingType::Zone || listener.sight.Knows(speaker.place.zId);
}

void Spread(const Player& speaker, const ChatInfoPacket& line) {
    for (auto& [uId, listener] : speaker.world.players) {
        if (&listener == &speaker || !listener.IsInGame() || HasBlocked(listener.Hero(), line.senderCharId)) continue;
        if (!Shows(listener, line.type) || !IsReached(listener, speaker, line.type)) continue;
        if (line.type == eChattingType::Near) {
            // Nearby lines do not take the chat session that the other channels use, so they reach
            // a player who has no connection to the chat server.
            listener.Send(SC_ChattingNear{Result::Success, 0, line});
        } else {
            listener.Send(SC_Chatting{Result::Success, 0, line}, eClientSessionType::chat);
        }
        // Scripted players do not queue each other's party lines, or their answers could go on
        // without end.
        bool isToScripted = listener.IsScripted() && !speaker.IsScripted();
        if (isToScripted && line.type == eChattingType::Party) listener.talk.unanswered.push_back(line);
    }
}

Result Whisper(const Player& speaker, ChatInfoPacket& line) {
    Player* partner = FindWhisperPartner(speaker, line.targetName);
    if (!partner) return Result::NotFoundWhisperTarget;
    // The speaker gets this line back as well, so both see the name as the partner writes it: ann
    // becomes Ann.
    line.targetName = partner->Hero().info.charProfile.name;
    if (!Shows(*partner, line.type)) return Result::NotReceiveWhisper;
    if (HasBlocked(partner->Hero(), line.senderCharId)) return Result::CannotWhisperBlockCharacter;
    partner->Send(SC_Chatting{Result::Success, 0, line}, eClientSessionType::chat);
    if (partner->IsScripted()) partner->talk.unanswered.push_back(line);
    return Result::Success;
}

}

std::string OneLine(std::string_view typed) {
    std::string line(typed);
    for (char& letter : line) {
        // Where char is signed, the bytes of letters beyond ASCII are negative; without the first
        // test they would be taken for control characters and blanked.
        if ((letter >= 0 && letter < ' ') || letter == '\x7F') letter = ' ';
    }
    return std::string(Trim(line));
}

int WidthOf(std::string_view typed) {
    int width = 0;
    // Two Latin letters and one Korean syllable make 4. A letter that takes two UTF-16 units, as
    // most emoji do, counts 4 by itself.
    for (char16_t letter : Utf16View(typed)) width += letter < 0x80 ? 1 : 2;
    return width;
}

ChatInfoPacket Introduce(const Player& speaker) {
    const CharacterRecord& hero = speaker.Hero();
    const ProfilePacket& who = hero.info.charProfile;
    return {.rankingGradeType = speaker.world.rankings.GradeOf(who.charId),
            .IconNum = hero.guild.crestId,
            .senderName = who.name,
            .senderCharId = who.charId,
            .guildId = hero.guild.id,
            .guildName = hero.guild.name};
}

// This goes straight to Spread because the line has no text, which Say would refuse. Blocks and
// the guild filter apply to it all the same.
void AnnounceToGuild(const Player& member) {
    ChatInfoPacket line = Introduce(member);
    line.type = eChattingType::Guild;
    line.subType = eChatSubType::STGuildNotification_Push;
    line.regDate = member.world.now;
    Spread(member, line);
}

ePacketCommonResult Say(Player& speaker, ChatInfoPacket& line) {
    // The caller's line is replaced before any check, so it comes back signed even if the result
    // is a refusal.
    line = Sign(speaker, line);
    if (line.context.Empty()) return Result::InvalidChatProcess;
    switch (line.type) {
        case eChattingType::Near:
        case eChattingType::Zone:
            // Until the next zone is loaded, the player writes to those who were in the last one.
            if (!speaker.IsAt(Stage::Zone) || speaker.Body().isHidden) {
                speaker.talk.isUnheard = true;
                return Result::NotFoundAcotrInZone;
            }
            Spread(speaker, line);
            return Result::Success;
        case eChattingType::ServerGroup:
            Spread(speaker, line);
            return Result::Success;
        case eChattingType::Whisper:
            return Whisper(speaker, line);
        case eChattingType::Party:
            if (!speaker.world.parties.Of(speaker)) return Result::NotFoundChatPartyUser;
            Spread(speaker, line);
            return Result::Success;
        case eChattingType::Guild:
            if (!speaker.world.guilds.Of(speaker.Hero())) return Result::NotFoundChatGuildUser;
            Spread(speaker, line);
            return Result::Success;
        // What those who lead the guild want its members to do.
        case eChattingType::Order:
            speaker.world.guilds.Expect(speaker, Guilds::Grade::ViceMaster);
            Spread(speaker, line);
            return Result::Success;
        default:
            return Result::CannotUseChatType;
    }
}

Player* FindWhisperPartner(const Player& speaker, std::string_view name) {
    for (auto& [uId, player] : speaker.world.players) {
        if (&player == &speaker || !player.IsInGame()) continue;
        if (!EqualsIgnoringCase(player.Hero().info.charProfile.name, name)) continue;
        // The first match settles it, as names are unique. Someone in the game but without a chat
        // connection counts as not found; scripted players need no connection.
        return player.IsScripted() || player.IsConnected(eClientSessionType::chat) ? &player : nullptr;
    }
    return nullptr;
}

}
