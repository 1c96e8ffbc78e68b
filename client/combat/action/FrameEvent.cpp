/*
 * Creates frame events by type, ties them to their chart after loading, and decides whether they
 * fall in a span of frames.
 */
#include "client/combat/action/FrameEvent.h"

#include "client/combat/action/ActionChart.h"
#include "client/combat/action/FrameEventKinds.h"

namespace vanta {

std::unique_ptr<FrameEvent> FrameEvent::Create_FrameEvent(FrameEventType type) {
    std::unique_ptr<FrameEvent> made;
    WithRecordType(type, [&]<class Record>() { made = std::make_unique<Record>(); });
    return made;
}

// Both ends are inclusive: frame 10 matches the span 8 to 10 and also 10 to 12.
bool FrameEvent::Executable(double preFrame, float nowFrame) const {
    return (preFrame <= _frame && _frame <= nowFrame) || IsCheckAllFrame();
}

void FrameEvent::DoAfterLoad(const ActionChart& chart) {
    _actionCode = chart.dwHashcode;
    TimeSec = chart.SecondsUntil(_frame);
}

// The result refers to one of the arguments, so they must outlive it. An empty high or low name
// falls back to the middle one, which may itself be empty.
const std::string& FileOfGrade(int grade, const std::string& high, const std::string& middle, const std::string& low) {
    if (grade == 2 && !high.empty()) return high;
    return grade == 0 && !low.empty() ? low : middle;
}

}
