// The way to the chat server, what players say there and nearby, and whom they do not want to hear.

#include "client/protocol/Chat.h"

#include <algorithm>
#include <cmath>

#include "client/data/loaders/social/LoaderChatPolicyData.h"
#include "demo/server/Characters.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Encoding.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// The key is the Base64 form of address, port and player, such as "host:9000,42". The visitorKey
// beside it is the token that SignInToChat expects back on the other connection.
SC_GetChattingServerInfo TellChatServer(Player& player, const CS_GetChattingServerInfo&) {
    const Endpoint& server = player.world.chatServer;
    std::string key = Format("{0}:{1},{2}", server.address, server.port, player.uId);
    return {Result::Success, ToBase64(key), player.visitorKey, player.place.groupId};
}

// With the token that the game server has issued. Those who have never signed in there have none, scripted players
// among them.
void SignInToChat(World& world, Session& session, const CS_LoginChattingServer& request) {
    auto found = world.players.find(request.uId);
    // A token of 0 is turned down by itself, or it would match a player whose visitorKey is still
    // 0.
    bool isKnown = found != world.players.end() && request.token != 0 && found->second.visitorKey == request.token;
    session.player = isKnown ? &found->second : nullptr;
    session.Send(SC_LoginChattingServer{isKnown ? Result::Success : Result::FailedLogin});
    if (!isKnown) return;
    session.player->talk.filter = request.filter;
    // One that was lost may still be open at this end.
    for (const auto& other : world.sessions) {
        // The player's session with the game server has to stay, so only sessions of the same
        // server as this one are closed. The player is detached first, so that the old session no
        // longer stands for someone who has just signed in anew.
        if (other.get() == &session || other->player != session.player || other->server != session.server) continue;
        other->player = nullptr;
        other->Close();
    }
}

// The name has to be in the table, since the row is used without a check.
const ChatPolicyData& Policy(std::string_view name) {
    return *Tables::Get<LoaderChatPolicyData>().GetChatPolicyData(name);
}

// How many seconds the player has to be silent. Each line counts, and each report.
int32_t CountLine(Player& speaker) {
    DateTime now = speaker.world.now;
    Talk& talk = speaker.talk;
    // While a silence lasts, further lines are neither counted nor make it longer.
    if (talk.silentUntil <= now) {
        const ChatPolicyData& limit = Policy("ChatBlockCondition");
        // Keeps the lines of the last Value2 seconds. With a Value1 of 5 and a Value2 of 10, the
        // sixth line within 10 seconds begins a silence.
        std::erase_if(talk.times, [&](DateTime time) { return time + TimeSpan::FromSeconds(limit.Value2) <= now; });
        talk.times.push_back(now);
        if (std::ssize(talk.times) <= static_cast<int>(limit.Value1)) return 0;
        // Counting starts from nothing once the silence is over. Otherwise the first line after a
        // short one could bring on the next.
        talk.times.clear();
        talk.silentUntil = now + TimeSpan::FromSeconds(Policy("ChatBlockTime").Value1);
    }
    // Rounded up, because callers take 0 as leave to speak: 0.2 seconds left are told as 1.
    return static_cast<int32_t>(std::ceil((talk.silentUntil - now).TotalSeconds()));
}

// Both kinds of chat reply are made of a result, seconds to wait and the line. A ban is checked
// first, so lines under a ban do not count towards a silence. Refusals go into the reply here and
// are not thrown.
template <class Reply>
Reply Speak(Player& speaker, ChatInfoPacket line) {
    int32_t ban = speaker.world.conditions.chatBanSeconds;
    if (ban > 0) return {Result::ChatBlockUser, ban};
    if (int32_t silence = CountLine(speaker)) return {Result::ChatCountLimitOver, silence};
    Result result = Say(speaker, line);
    return {result, 0, std::move(line)};
}

// The type that the client has sent is replaced, so this request cannot reach another channel.
SC_ChattingNear SpeakNearby(Player& speaker, const CS_ChattingNear& request) {
    ChatInfoPacket line = request.chatInfo;
    line.type = eChattingType::Near;
    return Speak<SC_ChattingNear>(speaker, std::move(line));
}

// The reply describes the partner, not the player who asks.
SC_Chatting CheckWhisper(const Player& speaker, const Text& name) {
    // If nobody is found, the name goes back as it was asked for. If somebody is, the whole reply
    // is replaced, which is why the type is set after both cases.
    SC_Chatting reply{.result = Result::NotFoundWhisperTarget, .chatInfo = {.targetName = name}};
    if (const Player* partner = FindWhisperPartner(speaker, name)) {
        reply = {.result = Result::Success, .chatInfo = Introduce(*partner)};
        reply.chatInfo.targetName = reply.chatInfo.senderName;
    }
    reply.chatInfo.type = eChattingType::WhisperCheck;
    return reply;
}

SC_Chatting SpeakOnChannel(Player& speaker, const CS_Chatting& request) {
    const ChatInfoPacket& line = request.chatInfo;
    // A check is not a line: it passes by the ban and the count.
    if (line.type == eChattingType::WhisperCheck) return CheckWhisper(speaker, line.targetName);
    return Speak<SC_Chatting>(speaker, line);
}

// Writes the same filter as ChangeNearFilter and the sign-in to chat, so the last of them holds.
SC_ChangeDisplayFilter ChangeFilter(Player& player, const CS_ChangeDisplayFilter& request) {
    player.talk.filter = request.filter;
    return {Result::Success};
}

SC_ChangeNearFilter ChangeNearFilter(Player& player, const CS_ChangeNearFilter& request) {
    player.talk.filter = request.filter;
    return {Result::Success};
}

// The line may be from before the server's start, so only its speaker is checked.
SC_ChattingReport Report(Player& player, const CS_ChattingReport& request) {
    // Wrong names and reports of oneself are turned down before CountLine, so they do not bring
    // the player closer to a silence.
    const CharacterRecord* other = FindCharacter(player.world, request.chatCharName);
    if (!other || other == &player.Hero()) return {Result::InvalidChatReportInfo};
    if (CountLine(player) > 0) return {Result::ChatCountLimitOver};
    // The log is where a report ends up. The reply repeats what the client has sent.
    Log::Info(Format("{0} reports line {1} of {2}: {3}", player.Hero().info.charProfile.name, request.reportChatIdx,
                     other->info.charProfile.name, eChatReportFlag(request.flag)));
    return {Result::Success, request.reportChatIdx, request.chatCharId, request.chatCharName, request.flag};
}

UserChatBlockPacket Block(Player& player, std::string_view name) {
    CharacterRecord& hero = player.Hero();
    const CharacterRecord* other = FindCharacter(player.world, name);
    if (!other) throw Refusal(Result::NotFoundChatBlockUser);
    if (other == &hero) throw Refusal(Result::CannotBlockChatSelf);
    const ProfilePacket& who = other->info.charProfile;
    // Checked before the limit, so that a repeated name gets this answer even when the list is
    // full. With a limit of 50, the 51st block is refused.
    if (HasBlocked(hero, who.charId)) throw Refusal(Result::AlreadyBlockedChatState);
    if (std::ssize(hero.chatBlocks) >= static_cast<int>(Policy("MaxBlockUser").Value1)) {
        throw Refusal(Result::FullChattingBlockCount);
    }
    hero.chatBlocks.push_back({who.charId, who.name});
    return {who.charId, who.name, eChatUserDirtyFlag::Insert};
}

// Searches the player's own list and not the characters, by the name stored when the block was
// made. So it needs no character of that name to exist.
UserChatBlockPacket Unblock(Player& player, std::string_view name) {
    std::vector<UserChatBlockPacket>& blocks = player.Hero().chatBlocks;
    auto found = std::ranges::find_if(
        blocks, [&](const UserChatBlockPacket& other) { return EqualsIgnoringCase(other.charName, name); });
    if (found == blocks.end()) throw Refusal(Result::NotFoundBlockedUserChat);
    // A copy, since the entry is gone after the erase and the client still has to learn which one
    // it was.
    UserChatBlockPacket removed = *found;
    blocks.erase(found);
    removed.dirtyFlag = eChatUserDirtyFlag::Delete;
    return removed;
}

// The list in the reply is the whole one for InfoAll, and otherwise the single entry that has
// changed, with its dirtyFlag telling how.
SC_ChatBlockAction ChangeBlocks(Player& player, const CS_ChatBlockAction& request) {
    switch (request.actionType) {
        case eChatBlockActionType::InfoAll:
            return {Result::Success, player.Hero().chatBlocks, request.actionType};
        case eChatBlockActionType::Block:
            return {Result::Success, {Block(player, request.targetCharName)}, request.actionType};
        case eChatBlockActionType::UnBlock:
            return {Result::Success, {Unblock(player, request.targetCharName)}, request.actionType};
        default:
            return {Result::InvalidBlockType};
    }
}

const Requests nearChatRequests = {
    {Stage::SignedIn, TellChatServer},
    {Stage::Game, SpeakNearby},
    {Stage::SignedIn, ChangeNearFilter},
    {Stage::Game, ChangeBlocks},
};
// These come over the chat connection. SignInToChat names no stage and takes the session, as there
// is no player before it has succeeded.
const Requests chatRequests(eClientSessionType::chat, {
                                                          {SignInToChat, RefusedBy<SC_LoginChattingServer>()},
                                                          {Stage::Game, SpeakOnChannel},
                                                          {Stage::SignedIn, ChangeFilter},
                                                          {Stage::Game, Report},
                                                      });

}
}
