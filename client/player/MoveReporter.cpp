/*
 * Decides when a move report is due and fills it. A report holds either predicted segments that
 * continue the last one, or a single segment from the character's real position. Both leave their
 * end in _lastDestPos, where the next prediction goes on.
 */
#include "client/player/MoveReporter.h"

#include "client/net/NetworkManager.h"
#include "client/player/movement/Locomotion.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// In seconds.
constexpr double Interval = 0.3;
constexpr double IntervalAfterNewPath = 0.1;
// What rounding may take off an interval.
constexpr double Slack = 0.0001;
constexpr double FirstSegmentAfter = 0.13;
constexpr double SegmentLength = 0.3;

// In one report.
constexpr size_t MostSegments = 4;

}

void MoveReporter::Report(Locomotion& locomotion, bool force) {
    double now = Clock::GameTime();
    bool stands = locomotion.IsStop() || locomotion.IsHeldUp();
    if (stands) {
        // With 0 here, the first report after a stand starts from the real position.
        _lastPacketBuildTime = 0;
        if (_isPlaceKnown && !force) return;
    }
    // A full stop is told without waiting for the interval; a character that is only held up waits
    // for it.
    force = force || locomotion.IsStop();
    double interval = locomotion.IsChangedPath() ? IntervalAfterNewPath : Interval;
    if (!force && now - _lastTime + Slack < interval) return;
    locomotion.SetChangedPathFlag(false);

    ZelkPositionPacket position = locomotion.GetZelkPosition();
    _movePacket.moveInfoList.clear();
    if (_lastPacketBuildTime > 0) Predict(locomotion, position, now);
    // Nothing was predicted: the character stands, has just set off, or the last report is less
    // than 0.13 seconds old, as it can be on a new path.
    if (_movePacket.moveInfoList.empty()) {
        _lastDestPos = locomotion.GetMoveDestZelkPosition();
        _movePacket.moveInfoList.push_back({_lastDestPos, position, stands ? eMoveType::Stop : eMoveType::Move});
    }
    NetworkManager::Instance().Send(_movePacket);
    _lastTime = now;
    _isPlaceKnown = stands;
    if (!stands) _lastPacketBuildTime = now;
}

void MoveReporter::Predict(const Locomotion& locomotion, const ZelkPositionPacket& position, double now) {
    float frameTravel = locomotion.Speed * Clock::FrameTime();
    // The first segment goes on from the end of the last report, unless the character is somewhere else.
    if ((_lastDestPos.GetPosition2D() - position.GetPosition2D()).Length() >= frameTravel) _lastDestPos = position;
    std::vector<UserMoveInfo>& segments = _movePacket.moveInfoList;
    // If the last report was at 10.0 and it is now 10.5, the first segment is due from 10.13 and
    // moves the time to 10.3, the second from 10.43 and moves it to 10.6. A third would be due at
    // 10.73, so two are sent. Report then sets the time to now.
    while (segments.size() < MostSegments && now >= _lastPacketBuildTime + FirstSegmentAfter) {
        ZelkPositionPacket end = locomotion.GetMoveDestZelkPosition(_lastDestPos, SegmentLength);
        segments.push_back({end, _lastDestPos, locomotion.GetState()});
        _lastDestPos = end;
        _lastPacketBuildTime += SegmentLength;
    }
}

}
