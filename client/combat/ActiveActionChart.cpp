/*
 * Resets the state of one play of a chart and tells whether an event may fire yet. Set rebuilds
 * the event records and branch flags in the order of the chart's own lists; the records point into
 * the chart, which _currentChart keeps alive.
 */
#include "client/combat/ActiveActionChart.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace vanta {

void ActiveActionChart::Set(SharedChart chart) {
    _currentChart = std::move(chart);
    ++_play;
    DefaultActionSpeed = DefaultMoveSpeed = 1;
    Blended = false;
    ActionSetTime = Clock::RealTime();
    TotalDelayedTime = 0;
    _nextActionCode = 0;
    _lstFEExecuteInfo.clear();
    for (const auto& event : _currentChart->lstFrameEvent) _lstFEExecuteInfo.push_back({event.get()});
    _firedBranches.assign(_currentChart->lstActionBranch.size(), false);
}

bool ActiveActionChart::Executable(const FEExecutionInfo& info) const {
    int32_t needId = info._frameEvent->_needId;
    auto hasStruck = [&](const FEExecutionInfo& other) {
        const FrameEvent& event = *other._frameEvent;
        // An event that needs id 3 waits until a normal attack with id 3 is marked as executed in
        // this same play.
        return other._executed && event._type == FrameEventType::CFE_AttackNormal && event._id == needId;
    };
    return needId == FrameEvent::NeedsNothing || std::ranges::any_of(_lstFEExecuteInfo, hasStruck);
}

}
