/*
 * Keeps a count of locking requests and turns it into a progress screen on each Update. A request
 * leaves the count by its reply, by its time-out or by being given up. Since a reply may still
 * follow a time-out, `_late` remembers such requests, so that none is subtracted twice.
 */
#include "client/net/PacketLock.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "engine/base/Clock.h"

namespace vanta {

void PacketLock::Raise() {
    SetCount(_count + 1);
}

void PacketLock::Lower() {
    // The request of a late reply was already subtracted when it timed out, so the count stays;
    // SetCount still restarts the wait.
    SetCount(ForgetLate() > 0 ? _count : _count - 1);
    ForgetTimeOut();
}

// With a count of 2, 2 requests given up and 1 left, the result is 1, not 0: one of the two had
// timed out before and was subtracted then.
void PacketLock::GiveUp(int requests, int left) {
    if (requests == 0) return;
    // The time-outs of some may have released it already.
    SetCount(std::clamp(left, _count - requests, _count));
    // The actions of ended requests still run when due, but must not lower the count again.
    for (TimeOut& timeOut : _timeOuts) timeOut.holdsLock = timeOut.holdsLock && timeOut.reply.IsAwaited();
    ForgetLate();
}

void PacketLock::Reset() {
    SetCount(0);
    for (TimeOut& timeOut : _timeOuts) timeOut.holdsLock = false;
    _late.clear();
}

void PacketLock::SetTimeOut(std::function<void()> action, float seconds, AwaitedReply reply) {
    bool holdsLock = reply.IsSent();
    _timeOuts.push_back({std::move(action), Clock::RealTime() + seconds, std::move(reply), holdsLock});
}

void PacketLock::ForgetTimeOut() {
    std::erase_if(_timeOuts, [](const TimeOut& timeOut) { return timeOut.holdsLock && !timeOut.reply.IsAwaited(); });
}

void PacketLock::Update() {
    if (_count > 0) _waited += Clock::FrameTime();
    CheckTimeOut();
    UpdatePacketlockScreen();
}

void PacketLock::SetCount(int count) {
    _count = std::max(count, 0);
    _waited = 0;
}

void PacketLock::CheckTimeOut() {
    auto due = std::ranges::find_if(_timeOuts,
                                    [now = Clock::RealTime()](const TimeOut& timeOut) { return timeOut.time <= now; });
    if (due == _timeOuts.end()) return;
    // Moved out and erased first, because the action may call SetTimeOut and so reallocate the
    // list.
    TimeOut over = std::move(*due);
    _timeOuts.erase(due);
    if (over.holdsLock) {
        SetCount(_count - 1);
        _late.push_back(std::move(over.reply));
    }
    if (over.action) over.action();
}

size_t PacketLock::ForgetLate() {
    return std::erase_if(_late, [](const AwaitedReply& reply) { return !reply.IsAwaited(); });
}

void PacketLock::UpdatePacketlockScreen() {
    bool hasChanged = std::exchange(_shownCount, _count) != _count;
    // Hiding is said in every frame: a screen that was still loading when the answer came appears late.
    if (_count == 0) {
        GameWindows::Get().HideProgressScreen();
    } else if (hasChanged) {
        GameWindows::Get().ShowProgressScreen();
    }
}

}
