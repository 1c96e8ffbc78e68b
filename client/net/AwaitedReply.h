#pragma once

#include <memory>

namespace vanta {

// What has become of a request. While its reply is awaited, the same request is not sent again:
//
//     void Shop::Buy() {
//         _purchase = NetworkManager::Instance().Send(CS_ShopBuy{...});
//         UpdateButton();  // Which is disabled while _purchase.IsAwaited().
//     }
//
// The handler of the reply updates the button again, and so does NetworkManager::OnReplyLost.
class AwaitedReply {
public:
    AwaitedReply() = default;
    AwaitedReply(std::weak_ptr<const void> request, bool isSent)
        : _request(std::move(request)), _wasAwaited(IsAwaited()), _isSent(isSent) {}

    // Until the reply has come, just before its handler runs; or until none can come any more. If the same request was
    // under way already, its reply is awaited. Of several requests for a list this tells the last one's reply: the
    // handler of an earlier one sees that another is awaited.
    bool IsAwaited() const { return !_request.expired(); }
    // A reply was awaited, and has come or is lost.
    bool HasEnded() const { return _wasAwaited && !IsAwaited(); }
    // False if nothing has left: there is no connection, or the same request is under way.
    bool IsSent() const { return _isSent; }

private:
    std::weak_ptr<const void> _request;
    bool _wasAwaited = false;
    bool _isSent = false;
};

}
