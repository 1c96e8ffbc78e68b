#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "client/combat/action/ActionChart.h"

namespace vanta {

// It keeps its script alive, which a character may give up while the chart still plays.
using SharedChart = std::shared_ptr<const ActionChart>;

// What has become of an event in one play of its chart.
struct FEExecutionInfo {
    const FrameEvent* _frameEvent;
    bool _executed = false;
};

// One character's play of a chart.
class ActiveActionChart {
public:
    // As they were when it began. The speed of the action is a factor, that of walking in units a second.
    float CurrentModelSize = 1;
    float DefaultActionSpeed = 1;
    float DefaultMoveSpeed = 1;
    // Another clip was laid over it.
    bool Blended = false;
    // When it began, by the real clock. What holds a character still moves this on.
    double ActionSetTime = 0;
    // The seconds by which its blows have halted it.
    float TotalDelayedTime = 0;

    // For each event and each branch of the chart.
    std::vector<FEExecutionInfo> _lstFEExecuteInfo;
    std::vector<bool> _firedBranches;

    // What follows in place of the chart's own end: as a branch has chosen, and as it was forced. 0 is none.
    int32_t _nextActionCode = 0;
    int32_t _forcedChangeActionCode = 0;
    // These follow in place of standing idle.
    std::deque<int32_t> nextSkillHash;
    // The frames of the next cross-fade; 0 is the usual.
    int32_t _blendTerm = 0;

    // The last three stay as they are.
    void Set(SharedChart chart);

    bool IsValid() const { return _currentChart != nullptr; }
    const SharedChart& Chart() const { return _currentChart; }
    int32_t ActionCode() const { return _currentChart ? _currentChart->dwHashcode : 0; }
    // Counts the starts, by which a caller sees that another play has begun under its hands.
    uint32_t Play() const { return _play; }

    // False while the blow that it waits for has not struck.
    bool Executable(const FEExecutionInfo& info) const;

private:
    SharedChart _currentChart;
    uint32_t _play = 0;
};

}
