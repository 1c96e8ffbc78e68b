// The way to the chat server.

#include "client/protocol/Chat.h"

#include "demo/server/Requests.h"
#include "engine/base/Encoding.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

SC_GetChattingServerInfo TellChatServer(Player& player, const CS_GetChattingServerInfo&) {
    const Endpoint& server = player.world.chatServer;
    std::string key = Format("{0}:{1},{2}", server.address, server.port, player.uId);
    return {Result::Success, ToBase64(key), player.visitorKey, player.place.groupId};
}

// With the token that the game server has issued.
void SignInToChat(World& world, Session& session, const CS_LoginChattingServer& request) {
    auto found = world.players.find(request.uId);
    bool isKnown = found != world.players.end() && found->second.visitorKey == request.token;
    session.player = isKnown ? &found->second : nullptr;
    session.Send(SC_LoginChattingServer{isKnown ? Result::Success : Result::FailedLogin});
}

const Requests chatInfoRequests = {{Stage::SignedIn, TellChatServer}};
const Requests chatRequests(eClientSessionType::chat, {{SignInToChat, RefusedBy<SC_LoginChattingServer>()}});

}
}
