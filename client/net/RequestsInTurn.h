#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "client/Namespace.h"
#include "client/net/AwaitedReply.h"
#include "engine/base/Event.h"

namespace vanta {

// Requests about something that changes with the replies only, such as the quick slots. Each one waits for the reply to
// the one before it, and is then made from what is there by then:
//
//     void Shelf::MoveUp(int32_t bookId) {
//         _moves.Add([=, this] { return NetworkManager::Instance().Send(CS_Shelf{bookId, PlaceOf(bookId) + 1}); });
//     }
//
// The handler of the reply calls Continue once it has taken over the change.
class RequestsInTurn {
public:
    // Returns the last reply that it awaits, or none if it makes no sense any more.
    using Request = std::function<AwaitedReply()>;

    RequestsInTurn();

    // The result also counts as awaited until it has its turn.
    AwaitedReply Add(Request request);
    void Continue();
    // Those that wait are dropped.
    void Clear() { _waiting.clear(); }

private:
    std::deque<std::shared_ptr<const Request>> _waiting;
    std::shared_ptr<const Request> _underWay;
    AwaitedReply _reply;
    Subscription _lostReplies;
};

}
