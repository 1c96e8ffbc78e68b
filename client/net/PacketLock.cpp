#include "client/net/PacketLock.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "engine/base/Clock.h"

namespace vanta {

void PacketLock::Raise() {
    SetCount(_count + 1);
}

void PacketLock::Lower() {
    SetCount(_count - 1);
    if (_count == 0 && _timeOut && _timeOut->holdsLock) ForgetTimeOut();
}

void PacketLock::Reset() {
    SetCount(0);
    if (_timeOut) _timeOut->holdsLock = false;
}

void PacketLock::SetTimeOut(std::function<void()> action, float seconds, bool isSent) {
    _timeOut = TimeOut{std::move(action), Clock::RealTime() + seconds, isSent};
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
    if (!_timeOut || Clock::RealTime() < _timeOut->time) return;
    TimeOut over = std::move(*_timeOut);
    ForgetTimeOut();
    if (over.holdsLock) Lower();
    if (over.action) over.action();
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
