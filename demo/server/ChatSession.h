#pragma once

#include "client/protocol/Chat.h"
#include "demo/server/Session.h"

namespace vanta::demo {

// One player at the chat server, who connects with the token that the game server has issued.
class ChatSession : public Session {
public:
    using Session::Session;

private:
    void Handle(ePacketId id, std::string_view body) override { Dispatch(id, body, &ChatSession::SignIn); }

    void SignIn(const CS_LoginChattingServer& request) {
        bool isKnown = _shared.realm.IsVisitor(request.uId, request.token);
        Send(SC_LoginChattingServer{isKnown ? ePacketCommonResult::Success : ePacketCommonResult::FailedLogin});
    }
};

}
