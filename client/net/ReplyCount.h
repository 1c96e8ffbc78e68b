#pragma once

#include <algorithm>

#include "client/net/NetworkManager.h"
#include "engine/base/Clock.h"

namespace vanta {

// Some replies do not say what they answer, but come in the order of the requests. Of requests that replace one another
// only the last one matters, and this tells its reply from the earlier ones.
class ReplyCount {
public:
    // A request is sent. What has not been answered for so long has been lost.
    void Expect() {
        if (!IsRecent()) _due = 0;
        ++_due;
        _awaitedUntil = Clock::RealTime() + NetworkManager::LongestReply;
    }
    // To be called for each reply. Whether it answers the last request.
    bool TakeReply() {
        _due = std::max(_due - 1, 0);
        return _due == 0;
    }
    // The last request was sent so lately that its reply may still come, or be taking effect.
    bool IsRecent() const { return Clock::RealTime() < _awaitedUntil; }

private:
    int _due = 0;
    // By real time.
    double _awaitedUntil = 0;
};

}
