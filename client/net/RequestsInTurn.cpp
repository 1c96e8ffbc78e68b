/*
 * Sends queued requests one at a time; each starts once the previous reply has come or is lost.
 */
#include "client/net/RequestsInTurn.h"

#include <utility>

#include "client/net/NetworkManager.h"

namespace vanta {

RequestsInTurn::RequestsInTurn()
    : _lostReplies(NetworkManager::Instance().OnReplyLost.Subscribe([this] { Continue(); })) {}

AwaitedReply RequestsInTurn::Add(Request request) {
    std::weak_ptr<const Request> added = _waiting.emplace_back(std::make_shared<Request>(std::move(request)));
    Continue();
    // Already expired if Continue has run the request and it awaits no reply.
    return {added, !added.expired()};
}

void RequestsInTurn::Continue() {
    while (!_reply.IsAwaited()) {
        _underWay = nullptr;
        if (_waiting.empty()) return;
        _underWay = std::move(_waiting.front());
        _waiting.pop_front();
        _reply = (*_underWay)();
    }
}

}
