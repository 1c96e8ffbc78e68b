#pragma once

#include <functional>
#include <optional>

namespace vanta {

// Counts the locking requests that wait for their answers, and keeps the player from touching anything meanwhile.
class PacketLock {
public:
    int Count() const { return _count; }
    // Seconds of game time for which a request has waited with nothing sent or answered since.
    float Waited() const { return _waited; }

    // A locking request is on its way.
    void Raise();
    // An unlocking reply has come. Some come unasked: the count stays at 0 then.
    void Lower();
    // The connection is gone, and no answer can come any more.
    void Reset();

    // In place of an earlier one. Unless all requests are answered or it is forgotten first, the action runs when the
    // real time is over; the request, if it was sent, holds the lock no longer then.
    void SetTimeOut(std::function<void()> action, float seconds, bool isSent);
    void ForgetTimeOut() { _timeOut.reset(); }

    // Once a frame.
    void Update();

private:
    struct TimeOut {
        std::function<void()> action;
        double time;
        bool holdsLock;
    };

    void SetCount(int count);
    void CheckTimeOut();
    void UpdatePacketlockScreen();

    int _count = 0;
    int _shownCount = 0;
    float _waited = 0;
    std::optional<TimeOut> _timeOut;
};

}
