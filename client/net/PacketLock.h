#pragma once

#include <functional>
#include <vector>

#include "client/net/AwaitedReply.h"

namespace vanta {

// Counts the locking requests that await their replies, and blocks the player's input meanwhile.
class PacketLock {
public:
    int Count() const { return _count; }
    // Seconds of game time for which a request has waited with nothing sent or answered since.
    float Waited() const { return _waited; }

    // A locking request has been sent.
    void Raise();
    // An unlocking reply has arrived. Some are unsolicited: the count never drops below 0. A late one changes nothing.
    void Lower();
    // So many locking requests are given up, and `left` others still await their replies.
    void GiveUp(int requests, int left);
    // The connection is lost, so no reply can arrive any more.
    void Reset();

    // The action runs after `seconds` of real time, unless the request is answered first; if it was sent, it then
    // releases the lock.
    void SetTimeOut(std::function<void()> action, float seconds, AwaitedReply reply);
    // Those of requests that have been answered. Lower sees to it by itself.
    void ForgetTimeOut();

    // Once a frame.
    void Update();

private:
    struct TimeOut {
        std::function<void()> action;
        double time;
        AwaitedReply reply;
        bool holdsLock;
    };

    void SetCount(int count);
    // Those that have come, or never will. How many there were.
    size_t ForgetLate();
    void CheckTimeOut();
    void UpdatePacketlockScreen();

    int _count = 0;
    int _shownCount = 0;
    float _waited = 0;
    std::vector<TimeOut> _timeOuts;
    // Their requests have timed out, and hold the lock no longer.
    std::vector<AwaitedReply> _late;
};

}
